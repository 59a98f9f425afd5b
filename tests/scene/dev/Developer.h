#pragma once
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/scene/dev/DevPanel.h"
#include "tests/world/TestWorld.h"
#include <gmock/gmock.h>

/// What a developer does with his panel.
namespace Marrowby::Developer
{
/// For the rest of the test the game starts with his tools. As a fixture's first base it comes before the fixture's world.
struct UsesTestBuild
{
    UsesTestBuild() { MonetizationSettings::chosenBuildType = BuildType::Test; }
};

/// Opens the panel, goes to the entry's tab and presses it.
inline void Press(TestWorld& world, std::string_view entry)
{
    DevPanel* panel = SceneRef<DevPanel>().Get();
    if (!panel->IsPanelActive()) world.Strike(Engine::Key::F12, 0.25);
    for (const TabType tab : Engine::ValuesOf<TabType>())
        if (std::ranges::count(panel->EntriesOf(tab), entry, &DevEntry::name)) Engine::Tap(panel, Engine::NameOf(tab));
    Engine::Tap(panel, entry);
}

/// In place of what the line holds. The typing goes on until something else is pressed.
inline void Type(TestWorld& world, std::string_view line, std::string_view text, int nth = 0)
{
    Engine::Tap(line, nth);
    Engine::Interface::Current().Focus()->SetValue("");
    Engine::Input::Current().Type(text);
    world.Frame();
}

/// How many texts on the screen contain that.
inline int Reads(std::string_view part)
{
    return int(std::ranges::count_if(Engine::ShownTexts(), [&](const std::string& text) { return text.find(part) != text.npos; }));
}
}
