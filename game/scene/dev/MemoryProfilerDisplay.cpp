/*
 * Starts a routine on enabling that rewrites one label in an endless loop, giving up control only
 * at its wait.
 */
#include "game/scene/dev/MemoryProfilerDisplay.h"
#include "engine/core/Numbers.h"
#include "engine/services/Device.h"

namespace Marrowby
{
using namespace Engine;

Node MemoryProfilerDisplay::Layout() { return Label{.term = "", .role = TextRole::HudSmall, .align = Align::Start, .as = &_myText}; }

void MemoryProfilerDisplay::OnEnable() { StartRoutine(Follow()); }

Routine MemoryProfilerDisplay::Follow()
{
    // A megabyte is 1,048,576 bytes here, and halves go to the even number: 2,621,440 bytes are
    // 2.5 and show as 2.
    const auto megabytes = [](int64_t bytes) { return RoundHalfToEven(double(bytes) / (1 << 20)); };
    for (;;)
    {
        const Device::Memory used = Device::Used();
        _myText->SetText(fmt::format("Allocated: {}MBs \nReserved: {}MBs", megabytes(used.allocated), megabytes(used.reserved)));
        co_await RealSeconds(2);
    }
}
}
