// Damaged and forged texts of goals and daily tasks. With -DSANITIZE=ON:
// fuzz-SavedTasks FOLDER tests/fuzz/seeds -max_total_time=180 (new findings go to FOLDER).
#include "game/guide/tasks/SavedTasks.h"
#include "engine/core/Log.h"

using namespace Marrowby;

template <class Data> static void Check(std::string_view text)
{
    const std::string written = EncodeTasks(DecodeTasks<Data>(text));
    if (EncodeTasks(DecodeTasks<Data>(written)) != written) __builtin_trap(); // what was accepted once must stay the same
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    const std::string_view text(reinterpret_cast<const char*>(bytes), size);
    Check<KeyTaskData>(text);
    Check<DailyTaskData>(text);
    return 0;
}
