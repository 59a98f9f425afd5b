#pragma once

namespace Backend
{
/// Call it before other threads start. Software rendering allocates and frees large blocks in every frame: keeping them in the program
/// halves the time. Workers share one heap, because separate ones would hold 50 MB in all; the main thread has its own and never waits.
void SetUpMemory();
/// Returns all freed memory to the system, which takes about as long as drawing a frame.
void GiveBackUnusedMemory();
}
