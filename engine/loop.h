// The main loop: hands what the window reports to the engine, runs its frames and draws them, until it quits.
//
// By default frames follow real time, as many a second as `engine().frameRate()` says. With `byHand` the clock moves in
// equal frames as fast as they can be worked out, always from the same date: the same script then sees the same pictures.
#pragma once

struct LoopOptions {
  bool byHand = false;
};

// Gives the status with which the engine quit.
int runLoop(const LoopOptions& options = {});
