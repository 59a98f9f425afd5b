#pragma once

namespace Backend
{
/// Call it before there are other threads. Software drawing takes and returns large blocks for each frame: kept by the program, they cost
/// half of the time. And all threads share what is free, because workers would keep 50 MB of their own.
void SetUpMemory();
/// All that the program has let go of; it takes about as long as drawing a frame.
void GiveBackUnusedMemory();
}
