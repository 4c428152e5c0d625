// The slot games that the service can play.
#include "practice/slots/catalogue.h"

#include "practice/slots/games/att/att.h"
#include "practice/slots/games/bcgm/bcgm.h"
#include "practice/slots/games/bl/bl.h"
#include "practice/slots/games/bsfk/bsfk.h"
#include "practice/slots/games/cjsh/cjsh.h"
#include "practice/slots/games/ck/ck.h"
#include "practice/slots/games/clfl/clfl.h"
#include "practice/slots/games/dc/dc.h"
#include "practice/slots/games/dz/dz.h"
#include "practice/slots/games/ebwl/ebwl.h"
#include "practice/slots/games/fff/fff.h"
#include "practice/slots/games/fj/fj.h"
#include "practice/slots/games/gb/gb.h"
#include "practice/slots/games/hb/hb.h"
#include "practice/slots/games/htw/htw.h"
#include "practice/slots/games/huga/huga.h"
#include "practice/slots/games/ig/ig.h"
#include "practice/slots/games/ksj/ksj.h"
#include "practice/slots/games/pk5/pk5.h"
#include "practice/slots/games/qor/qor.h"
#include "practice/slots/games/s8/s8.h"
#include "practice/slots/games/sbhz/sbhz.h"
#include "practice/slots/games/shg/shg.h"
#include "practice/slots/games/sml/sml.h"
#include "practice/slots/games/xx/xx.h"

namespace practice {

// Hands the class of each slot game to the caller's catalogue, once each and in the alphabetical
// order of the includes above. Only types are passed: this function makes no game itself and has
// no World to give to one. A game that is included but not added here does not reach the catalogue
// through this function, so a new one needs both its header above and a line below. The names must
// match the classes, as with QOR_, which ends in an underscore.
void addSlotGames(Catalogue& catalogue) {
  catalogue.add<ATT>();
  catalogue.add<BCGM>();
  catalogue.add<BL>();
  catalogue.add<BSFK>();
  catalogue.add<CJSH>();
  catalogue.add<CK>();
  catalogue.add<CLFL>();
  catalogue.add<DC>();
  catalogue.add<DZ>();
  catalogue.add<EBWL>();
  catalogue.add<FFF>();
  catalogue.add<FJ>();
  catalogue.add<GB>();
  catalogue.add<HB>();
  catalogue.add<HTW>();
  catalogue.add<HUGA>();
  catalogue.add<IG>();
  catalogue.add<KSJ>();
  catalogue.add<PK5>();
  catalogue.add<QOR_>();
  catalogue.add<S8>();
  catalogue.add<SBHZ>();
  catalogue.add<SHG>();
  catalogue.add<SML>();
  catalogue.add<XX>();
}

}  // namespace practice
