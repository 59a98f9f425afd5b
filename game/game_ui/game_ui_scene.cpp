#include "game/game_ui/game_ui_scene.h"
#include "engine/ui/Panel.h"
#include "game/foundation/SplashScreenManager.h"
#include "game/game_ui/ActionPanelManager.h"
#include "game/game_ui/ControlsPanelManager.h"
#include "game/game_ui/DayClock.h"
#include "game/game_ui/HUDPanelManager.h"
#include "game/game_ui/HapticsManager.h"
#include "game/game_ui/NewShopBuildingSwitch.h"
#include "game/game_ui/OverlayFade.h"
#include "game/game_ui/SeasonEndPanel.h"
#include "game/game_ui/SettingsPanel.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/SoundManager.h"
#include "game/game_ui/ToastPanel.h"
#include "game/game_ui/UIManager.h"
#include "game/game_ui/UIPanelQueueHandler.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
namespace
{
template <class T> T* AddManager(Engine::Object& scene, std::string name) { return scene.AddChild(std::move(name))->template Add<T>(); }

Engine::Canvas* AddCanvas(Engine::Object& scene, std::string name, int order)
{
    Engine::Canvas* canvas = scene.Attach(std::make_unique<Engine::Canvas>(order));
    canvas->name = std::move(name);
    return canvas;
}

/// On the HUD, and hidden with it.
template <class T> void AddHudPart(Engine::Canvas& canvas)
{
    Engine::AddHud<T>(canvas)->Owner()->template Add<OverlayFade>(FullScreenType::HudUIDisable);
}
}

GameCanvases AddGameUi(Engine::Object& scene)
{
    // They wake in this order. The hub listens to the first; the others ask the hub.
    AddManager<InteractionSystem>(scene, "Interactions");
    UIManager* hub = AddManager<UIManager>(scene, "Hub");
    AddManager<ShopManager>(scene, "Store manager");
    AddManager<HapticsManager>(scene, "Haptics");
    AddManager<SoundManager>(scene, "Sounds");
    AddManager<UIPanelQueueHandler>(scene, "Panel queue");
    AddManager<NewShopBuildingSwitch>(scene, "House across the street");

    const GameCanvases canvases{AddCanvas(scene, "HUD", 0), AddCanvas(scene, "Panels", 10), AddCanvas(scene, "Messages", 20),
                                AddCanvas(scene, "Cover", 30)};
    hub->mainCanvas = canvases.panels;
    AddManager<HUDPanelManager>(scene, "Balances");
    AddManager<ControlsPanelManager>(scene, "Controls");
    AddManager<ActionPanelManager>(scene, "Action buttons");
    AddHudPart<DayClock>(*canvases.hud);
    AddManager<SettingsPanel>(scene, "Settings");
    Engine::AddPanel<SeasonEndPanel>(*canvases.panels);
    Engine::AddHud<ToastPanel>(*canvases.messages);
    AddManager<SplashScreenManager>(scene, "Splash");
    return canvases;
}
}
