#pragma once
#include "engine/Application.h"
#include "engine/core/Assert.h"
#include "engine/storage/SaveFile.h"
#include "engine/storage/Storage.h"
#include "game/economy/EconomyContent.h"
#include "game/foundation/Static.h"
#include "game/foundation/StaticDataManager.h"
#include "game/scene/GameScene.h"
#include "game/store/BoxDataManager.h"

// The font libraries keep what they loaded until the program ends.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libpango\nleak:libglib\n"; }

namespace Marrowby
{
inline Engine::Tree BuildManagersAlone()
{
    static const auto economy = std::make_shared<const EconomyContent>(EconomyContent::Load());
    auto scene = std::make_unique<Engine::Object>("Scene");
    AddManagers(*scene, economy);
    return scene;
}

/// Starts the managers with that file among the saves, lets what it held stand and fall, and returns what they save in its place.
inline std::string StartWith(const std::string& name, std::string_view content, Engine::Tree (*buildScene)() = BuildManagersAlone)
{
    Engine::Workers::SetImmediate(true);
    Engine::Storage::OpenInMemory();
    Engine::SaveFile::Write(name, std::string(content));
    ResetStatics();
    Engine::Application app;
    Engine::World::Current().Attach(buildScene());
    for (int frame = 0; !StaticDataManager::AllDataLoaded(); ++frame)
    {
        if (frame > 200) __builtin_trap(); // the store never opens
        app.Frame(0.25);
    }
    BoxDataManager::Get().RestoreAllBoxes();
    app.Advance(1.25, 0.25);
    if (Engine::FailedAssertions() > 0) __builtin_trap();
    return Engine::SaveFile::Read(name).value();
}
}
