// Damaged and forged lists of boxes, read and built. With -DSANITIZE=ON: fuzz-SavedBoxes FOLDER tests/fuzz/seeds -max_total_time=180
// (new findings go to FOLDER).
#include "engine/storage/ObjectGraphReader.h"
#include "game/foundation/saves/BoxFile.h"
#include "tests/fuzz/SavedStore.h"

using namespace Marrowby;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    const std::string_view content(reinterpret_cast<const char*>(bytes), size);
    size_t count = 0;
    try { count = ReadBoxFile(content)->size(); }
    catch (const Engine::ObjectGraphError&) { return 0; }
    if (ReadBoxFile(StartWith("box.dat", content))->size() > count) __builtin_trap(); // no box comes out of nothing
    return 0;
}
