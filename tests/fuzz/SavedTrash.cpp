// Damaged and forged files of litter and spills, read and laid on the floor. With -DSANITIZE=ON:
// fuzz-SavedTrash FOLDER tests/fuzz/seeds -max_total_time=180 (new findings go to FOLDER).
#include "game/services/cleaning/TrashFileData.h"
#include "tests/fuzz/SavedStore.h"

using namespace Marrowby;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    const std::string_view content(reinterpret_cast<const char*>(bytes), size);
    const TrashFileData data = DecodeTrashData(content);
    const std::string written = EncodeTrashData(data);
    if (EncodeTrashData(DecodeTrashData(written)) != written) __builtin_trap(); // what was accepted once must stay the same
    if (!data._litterFileData.empty() || !data._spillageFileData.empty()) StartWith(kTrashFile, content);
    return 0;
}
