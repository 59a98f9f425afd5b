// Damaged and forged saves. With -DSANITIZE=ON: fuzz-SavedShop FOLDER tests/fuzz/seeds -max_total_time=180
// (new findings go to FOLDER).
#include "engine/core/Log.h"
#include "engine/storage/ObjectGraph.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/saves/MSPPlayerData.h"
#include "game/foundation/saves/NpsPlayerData.h"
#include "game/foundation/saves/ShopSaveData.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    try
    {
        const auto saved = Engine::ReadObjectGraph<Marrowby::ShopSaveData>({reinterpret_cast<const char*>(bytes), size});
        const std::string again = Engine::WriteObjectGraph(saved); // what was accepted can be saved, and stays the same
        if (Engine::WriteObjectGraph(Engine::ReadObjectGraph<Marrowby::ShopSaveData>(again)) != again) __builtin_trap();
    }
    catch (const Engine::ObjectGraphError&) {}
    return 0;
}
