/*
 * Registers the component classes of motion under the names by which data ask for them. The
 * abstract base Tween is not among them, since only its kinds can be created. Each string must
 * match the data, so renaming one cuts off layouts that use it.
 */
#include "engine/motion/motion.h"

#include "engine/motion/frame_animation.h"
#include "engine/motion/overlap.h"
#include "engine/motion/particles.h"
#include "engine/motion/timeline.h"
#include "engine/motion/tweens.h"

void registerMotion() {
  registerComponent<TweenPosition>("TweenPosition");
  registerComponent<TweenX>("TweenX");
  registerComponent<TweenY>("TweenY");
  registerComponent<TweenFlight>("TweenFlight");
  registerComponent<TweenRotation>("TweenRotation");
  registerComponent<TweenScale>("TweenScale");
  registerComponent<TweenSize>("TweenSize");
  registerComponent<TweenAlpha>("TweenAlpha");
  registerComponent<TweenColour>("TweenColour");
  registerComponent<Timeline>("Timeline");
  registerComponent<FrameAnimation>("FrameAnimation");
  registerComponent<Particles>("Particles");
  registerComponent<Area>("Area");
}
