// What moves by itself: tweens, timelines, frame animations and particles; and areas that tell when things touch.
#pragma once

// Makes their classes known to data files. The engine calls it.
void registerMotion();
