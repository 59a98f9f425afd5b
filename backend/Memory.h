#pragma once

namespace Backend
{
/// Call it before there are other threads. Software drawing takes and returns large blocks for each frame: kept by the program, they cost
/// half of the time. Workers share what is free: each would keep some of its own, 50 MB in all. The main thread doesn't wait for them.
void SetUpMemory();
/// All that the program has let go of; it takes about as long as drawing a frame.
void GiveBackUnusedMemory();
}
