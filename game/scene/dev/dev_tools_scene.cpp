/*
 * Builds the tools of a test build on the canvases the game already has, and returns before adding
 * anything for other build types. The cheats manager lives in the scene, fills the developer panel
 * with its entries and holds the displays. The last three panels subscribe to managers they look
 * up in the scene, so those managers have to exist by then.
 */
#include "game/scene/dev/dev_tools_scene.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/scene/dev/CheatMenuPanel.h"
#include "game/scene/dev/DevCheatsManager.h"
#include "game/scene/dev/DevPanel.h"
#include "game/scene/dev/DevPanelManager.h"
#include "game/scene/dev/DeveloperPrompt.h"
#include "game/scene/dev/FPSDisplay.h"
#include "game/scene/dev/MemoryProfilerDisplay.h"
#include "game/scene/dev/ProductCheatPanel.h"
#include "game/scene/dev/testers/ABTestingPanel.h"
#include "game/scene/dev/testers/JsonBasedABTestingPanel.h"
#include "game/scene/dev/testers/SmartConfigTestPanel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
Widget* AddDisplays(Canvas& canvas)
{
    Widget* displays = canvas.Attach(std::make_unique<SafeArea>());
    // The displays start hidden and let touches through; the pointer returned here goes to
    // DevCheatsManager.
    displays->SetActive(false);
    displays->SetTakesTouches(false);
    displays->Put(Overlay{.width = kFill, .height = kFill}(
        At{kBottomLeft, {0, 70}}(Column{.look = Surface::Pill, .padX = 28, .padY = 18, .align = Align::Start}(
            Made<FPSDisplay>(), Made<MemoryProfilerDisplay>()))));
    return displays;
}
}

void AddDevTools(Object& scene, const GameCanvases& canvases)
{
    if (MonetizationSettings::Instance()->buildType != BuildType::Test) return;
    // This panel comes first because both the cheats manager, which adds entries to it, and
    // DevPanelManager take it.
    auto* panel = AddPanel<DevPanel>(*canvases.panels);
    scene.AddChild("Developer tools")->Add<DevCheatsManager>(AddDisplays(*canvases.hud))->AddEntriesTo(*panel);
    auto* manager = AddHud<DevPanelManager>(*canvases.hud, panel);
    // The prompt opens the panel through the manager, so the manager has to be made before it.
    if (DeveloperPrompt::IsOffered()) AddHud<DeveloperPrompt>(*canvases.hud, Action(manager, &DevPanelManager::OpenDevPanel));
    AddPanel<CheatMenuPanel>(*canvases.panels);
    AddPanel<ProductCheatPanel>(*canvases.panels);
    // They listen before their managers wake.
    AddPanel<ABTestingPanel>(*canvases.panels)->ListenIn(scene);
    AddPanel<JsonBasedABTestingPanel>(*canvases.panels)->ListenIn(scene);
    AddPanel<SmartConfigTestPanel>(*canvases.panels)->ListenIn(scene);
}
}
