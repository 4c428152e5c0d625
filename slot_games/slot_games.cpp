/*
 * Gathers the games' registrations behind one function, so that a caller needs none of their
 * headers.
 */
#include "slot_games/slot_games.h"

#include "slot_games/att/att.h"
#include "slot_games/bcgm/bcgm.h"
#include "slot_games/bl/bl.h"
#include "slot_games/bsfk/bsfk.h"
#include "slot_games/cjsh/cjsh.h"
#include "slot_games/ck/ck.h"
#include "slot_games/clfl/clfl.h"
#include "slot_games/dc/dc.h"
#include "slot_games/dz/dz.h"
#include "slot_games/ebwl/ebwl.h"
#include "slot_games/fff/fff.h"
#include "slot_games/fj/fj.h"
#include "slot_games/gb/gb.h"
#include "slot_games/hb/hb.h"
#include "slot_games/htw/htw.h"
#include "slot_games/huga/huga.h"
#include "slot_games/ig/ig.h"
#include "slot_games/ksj/ksj.h"
#include "slot_games/pk5/pk5.h"
#include "slot_games/qor/qor.h"
#include "slot_games/s8/s8.h"
#include "slot_games/sbhz/sbhz.h"
#include "slot_games/shg/shg.h"
#include "slot_games/sml/sml.h"
#include "slot_games/xx/xx.h"

// Each call registers one game's components under their names, as `registerSBHZ` does for
// "SBHZ_RouletteController". A new game needs its include and its call here; with the include
// alone its names stay unknown. The calls keep the order of the includes, which makes a missing
// one easy to see.
void registerSlotGames() {
  registerATT();
  registerBCGM();
  registerBL();
  registerBSFK();
  registerCJSH();
  registerCK();
  registerCLFL();
  registerDC();
  registerDZ();
  registerEBWL();
  registerFFF();
  registerFJ();
  registerGB();
  registerHB();
  registerHTW();
  registerHUGA();
  registerIG();
  registerKSJ();
  registerPK5();
  registerQOR();
  registerS8();
  registerSBHZ();
  registerSHG();
  registerSML();
  registerXX();
}
