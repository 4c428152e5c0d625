// What moves by itself: tweens, timelines, frame animations and particles.
#pragma once

// Makes their classes known to data files. The engine calls it.
void registerMotion();
