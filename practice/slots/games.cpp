// The slot games that the service can play.
#include "practice/slots/catalogue.h"
#include "practice/slots/bsfk/bsfk.h"
#include "practice/slots/ck/ck.h"
#include "practice/slots/ebwl/ebwl.h"
#include "practice/slots/cjsh/cjsh.h"
#include "practice/slots/bl/bl.h"
#include "practice/slots/clfl/clfl.h"
#include "practice/slots/gb/gb.h"
#include "practice/slots/fff/fff.h"
#include "practice/slots/fj/fj.h"
#include "practice/slots/dc/dc.h"
#include "practice/slots/dz/dz.h"
#include "practice/slots/ig/ig.h"
#include "practice/slots/huga/huga.h"
#include "practice/slots/ksj/ksj.h"
#include "practice/slots/shg/shg.h"
#include "practice/slots/hb/hb.h"
#include "practice/slots/bcgm/bcgm.h"
#include "practice/slots/htw/htw.h"
#include "practice/slots/sbhz/sbhz.h"
#include "practice/slots/s8/s8.h"
#include "practice/slots/sml/sml.h"
#include "practice/slots/att/att.h"
#include "practice/slots/pk5/pk5.h"
#include "practice/slots/qor/qor.h"
#include "practice/slots/xx/xx.h"

namespace practice {

// One line each: catalogue.add<XX>();
void addSlotGames(Catalogue& catalogue) {
  // Fills the catalogue with the rules of the slot games. Each call makes one game with the
  // catalogue's world and hands it over as a unique_ptr, so the catalogue owns it and
  // Catalogue::rules gives out a plain pointer. Constructors such as those of CK and DC also take
  // their game.json and build their rules from it, so that happens here once and not with each
  // spin. A new game needs its header above and its own line here.
  catalogue.add<BSFK>();
  catalogue.add<CK>();
  catalogue.add<EBWL>();
  catalogue.add<CJSH>();
  catalogue.add<BL>();
  catalogue.add<CLFL>();
  catalogue.add<GB>();
  catalogue.add<FFF>();
  catalogue.add<FJ>();
  catalogue.add<DC>();
  catalogue.add<DZ>();
  catalogue.add<IG>();
  catalogue.add<HUGA>();
  catalogue.add<KSJ>();
  catalogue.add<SHG>();
  catalogue.add<HB>();
  catalogue.add<BCGM>();
  catalogue.add<HTW>();
  catalogue.add<SBHZ>();
  catalogue.add<S8>();
  catalogue.add<SML>();
  catalogue.add<ATT>();
  catalogue.add<PK5>();
  catalogue.add<QOR_>();
  catalogue.add<XX>();
}

}  // namespace practice
