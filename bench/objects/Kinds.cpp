/*
 * Steps each component's own number with cheap arithmetic, different in all four classes.
 */
#include "bench/objects/Kinds.h"

void Clock::Update() { time += 0.01f; }
void Lamp::Update() { if ((time += 0.02f) > 1) time = 0; }
void Door::Update() { time = time * 0.5f + 1; }
void Walker::Update() { time -= 0.01f; }
