// Damaged and forged layouts, read and built. With -DSANITIZE=ON: fuzz-SavedLayout FOLDER tests/fuzz/seeds -max_total_time=180
// (new findings go to FOLDER).
#include "engine/storage/Json.h"
#include "game/foundation/saves/RackFile.h"
#include "tests/fuzz/SavedStore.h"

using namespace Marrowby;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    const std::string_view text(reinterpret_cast<const char*>(bytes), size);
    try { if (!ReadRackFile(text)) return 0; }
    catch (const Engine::JsonError&) { return 0; }
    if (ReadRackFile(StartWith("rack.json", text)).value().isIncomplete) __builtin_trap(); // what was built is saved soundly
    return 0;
}
