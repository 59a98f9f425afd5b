/*
 * Builds the game's user interface into a scene. Handlers go onto the things of the store first,
 * then the canvases are made and filled: HUD, panels, messages, cover and, last, a loading screen
 * of its own. UIManager and AlertSystem must already be in the scene, as they are looked up here
 * and used without a check. Parts put on a canvas later lie above earlier ones, so moving a line
 * can change what covers what or which button gets a touch.
 */
#include "game/game_ui/game_ui_scene.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Panel.h"
#include "game/ads_analytics/AdBreakPrompt.h"
#include "game/ads_analytics/MrecLoadingScreen.h"
#include "game/ads_analytics/SimpleAdBreak.h"
#include "game/customers/till/CheckoutPanel.h"
#include "game/dev_tools/dev_tools_scene.h"
#include "game/foundation/DeviceToast.h"
#include "game/foundation/PrivacyPanelHandler.h"
#include "game/foundation/SaveNotice.h"
#include "game/foundation/SplashScreenManager.h"
#include "game/game_ui/ActionPanelManager.h"
#include "game/game_ui/ControlsPanelManager.h"
#include "game/game_ui/CurrencyCollector.h"
#include "game/game_ui/DayClock.h"
#include "game/game_ui/DayEndPanelHandler.h"
#include "game/game_ui/Gate.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/HUDPanelManager.h"
#include "game/game_ui/ItemInfoPanel.h"
#include "game/game_ui/Kitten.h"
#include "game/game_ui/LanguagesPanel.h"
#include "game/game_ui/LevelUpPanelHandler.h"
#include "game/game_ui/NewShopBuildingSwitch.h"
#include "game/game_ui/OverlayFade.h"
#include "game/game_ui/PauseInterstitialPanel.h"
#include "game/game_ui/SeasonEndPanel.h"
#include "game/game_ui/SettingsPanel.h"
#include "game/game_ui/ShopLaptop.h"
#include "game/game_ui/ToastPanel.h"
#include "game/game_ui/UIManager.h"
#include "game/game_ui/news/ChangeLogPanel.h"
#include "game/ordering/DeliveryQueuePanelHandler.h"
#include "game/ordering/NextDeliveryPopUp.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/ProductLevelUpPanel.h"
#include "game/ordering/ProductUpgradePanel.h"
#include "game/player/DoorTrigger.h"
#include "game/player/ScreenArrowHandler.h"
#include "game/scene/StoreParts.h"
#include "game/store_world/BuildPanel.h"
#include "game/store_world/FurnitureSellPanel.h"
#include "game/store_world/fixtures/AssetInteractArea.h"
#include "game/store_world/racks/AutoRefillInfo.h"
#include "game/store_world/racks/AutoRefillPanelHandler.h"
#include "game/tutorial_tasks/AlertSystem.h"
#include "game/tutorial_tasks/IntroStory.h"

namespace Marrowby
{
namespace
{
// The scene owns the canvas; the pointer returned is for use and must not be deleted.
Engine::Canvas* AddCanvas(Engine::Object& scene, std::string name, int order)
{
    Engine::Canvas* canvas = scene.Attach(std::make_unique<Engine::Canvas>(order));
    canvas->name = std::move(name);
    return canvas;
}

/// Stands over the store and fades out while a panel covers that.
template <class T> T* AddHudPart(Engine::Canvas& canvas, FullScreenType hiddenBy)
{
    T* part = Engine::AddHud<T>(canvas);
    // The word template is required since the type of part depends on T. The fade is added to the
    // owner.
    part->Owner()->template Add<OverlayFade>(hiddenBy);
    return part;
}

/// Points at a thing of the store while players learn. The hub says when and where.
void AddHand(Engine::Canvas& canvas, Engine::Ref<Engine::WorldPin>* as)
{
    Engine::Ref<Engine::Image> hand;
    // The hand starts hidden and without a target. Put fills two references: the hub's, through
    // which the tutorial later moves and shows the pin, and the local one to the image for the
    // tween below.
    canvas.Put(Engine::Pinned{.to = nullptr, .shown = false, .as = as}(Engine::Icon{.icon = "👇", .size = 96, .as = &hand}));
    // The swing moves the image within its pin, so it doesn't disturb the position that the pin
    // takes from its target. It runs without end.
    Engine::Tween::Offset(hand.Get(), {0, 18}, 0.45f,
                          {.ease = Engine::Ease::InOutSine, .repeat = Engine::TweenSettings::kForever, .backAndForth = true});
}

void AddHud(const GameCanvases& canvases, UIManager& hub)
{
    using enum FullScreenType;
    // The fingers' areas cover the whole screen, also its edges; buttons lie above.
    auto controls = Engine::Made<ControlsPanelManager>();
    // Size and fade are set while this function still holds the object; Attach takes it over and
    // leaves controls empty.
    controls->SetSize({Engine::kFill, Engine::kFill});
    controls->Add<OverlayFade>(ControlsUIDisable);
    canvases.hud->Attach(std::move(controls));
    CheckoutPanel::AddTo(*canvases.hud); // the balances and their buttons stay in reach above it
    AddHudPart<ActionPanelManager>(*canvases.hud, ControlsUIDisable);
    AddHudPart<HUDButtonHolder>(*canvases.hud, ControlsUIDisable);
    AddHudPart<NextDeliveryPopUp>(*canvases.hud, ControlsUIDisable); // below the amounts that float out of the balances
    // Kept in a variable because the cover and the currency collector below both need it. It fades
    // with HudUIDisable, unlike the buttons, which go with ControlsUIDisable.
    auto* balances = AddHudPart<HUDPanelManager>(*canvases.hud, HudUIDisable);
    // Lies on the cover canvas rather than with the balances, so it is ordered with what covers
    // the panels and messages.
    canvases.cover->Put(balances->FadeLayout());
    AddHudPart<DayClock>(*canvases.hud, HudUIDisable);
    AddHudPart<AutoRefillInfo>(*canvases.hud, ControlsUIDisable);
    AddHudPart<ItemInfoPanel>(*canvases.hud, ControlsUIDisable);
    // Added without OverlayFade and switched off until it is opened.
    Engine::AddHud<BuildPanel>(*canvases.hud)->Owner()->SetActive(false); // a panel, but the store stays in sight
    // Goes over the addresses of the hub's members, so that AddHand writes each pin straight into
    // the hub.
    for (auto* hand : {&hub.itemPickHand, &hub.cashPickHand, &hub.customerInteractionHand}) AddHand(*canvases.hud, hand);
    // The collector is aimed at the level star, so the balances have to exist before this line.
    Engine::AddHud<CurrencyCollector>(*canvases.hud)->endingPoint = balances->LevelStar();
}

void AddPressedThings(const StoreParts& parts)
{
    // The handler sits on the parent of the open gate and is given both states of the gate.
    parts.gateOpen->Parent()->Add<Gate>(parts.gateOpen.Get(), parts.gateClosed.Get());
    parts.door->Add<DoorTrigger>();
    parts.laptopTable->Add<ShopLaptop>(std::vector{parts.laptopTable.Get()});
    AssetInteractArea::AddTo(*parts.laptopTable, AssetInteractAreaTypes::Shop);
    // Found by its name, so the kitten's model has to keep a child called Head.
    parts.kitten->Add<Kitten>(parts.kitten->FindChild("Head"));
}
}

GameCanvases AddGameUi(Engine::Object& scene)
{
    if (const auto* parts = scene.Get<StoreParts>()) AddPressedThings(*parts); // a test may have no store
    scene.AddChild("House across the street")->Add<NewShopBuildingSwitch>();

    // The braces fill the fields by position and are evaluated from left to right, so the canvases
    // are also attached in this order. The steps of 10 leave room between them for others.
    const GameCanvases canvases{AddCanvas(scene, "HUD", 0), AddCanvas(scene, "Panels", 10), AddCanvas(scene, "Messages", 20),
                                AddCanvas(scene, "Cover", 30)};
    UIManager* hub = scene.GetInChildren<UIManager>();
    // Set before the HUD and the panels are made, so that they can already find it through the
    // hub.
    hub->mainCanvas = canvases.panels;
    AddHud(canvases, *hub);
    scene.GetInChildren<AlertSystem>()->screenArrowHandler = Engine::AddHud<ScreenArrowHandler>(*canvases.hud);
    // The settings fill the canvas and are attached directly, not through AddPanel like the panels
    // that follow.
    auto settings = Engine::Made<SettingsPanel>();
    settings->SetSize({Engine::kFill, Engine::kFill});
    canvases.panels->Attach(std::move(settings));
    // The order of these panels is just a starting point: one that opens through
    // UIPanelBaseHandler moves itself to the front.
    Engine::AddPanel<LevelUpPanelHandler>(*canvases.panels);
    Engine::AddPanel<DayEndPanelHandler>(*canvases.panels);
    Engine::AddPanel<FurnitureSellPanel>(*canvases.panels);
    Engine::AddPanel<DeliveryQueuePanelHandler>(*canvases.panels);
    Engine::AddPanel<AutoRefillPanelHandler>(*canvases.panels);
    Engine::AddPanel<PriceChangePanel>(*canvases.panels);
    Engine::AddPanel<ProductUpgradePanel>(*canvases.panels);
    Engine::AddPanel<ProductLevelUpPanel>(*canvases.panels);
    Engine::AddPanel<ProductUpgradeTutorialPanel>(*canvases.panels);
    Engine::AddPanel<SeasonEndPanel>(*canvases.panels);
    Engine::AddPanel<PrivacyPanelHandler>(*canvases.panels);
    Engine::AddPanel<LanguagesPanel>(*canvases.panels);
    // Kept because the splash screen calls it further down.
    auto* changeLog = Engine::AddPanel<ChangeLogPanel>(*canvases.panels);
    IntroStory::AddTo(*canvases.panels);
    Engine::AddHud<ToastPanel>(*canvases.messages);
    Engine::AddHud<AdBreakPrompt>(*canvases.messages);
    // Inactive from the start, unlike its neighbours here, which are left as AddHud makes them.
    Engine::AddHud<SimpleAdBreak>(*canvases.messages)->Owner()->SetActive(false);
    Engine::AddHud<DeviceToast>(*canvases.messages);
    Engine::AddHud<PauseInterstitialPanel>(*canvases.messages);
    scene.AddChild("Save notice")->Add<SaveNotice>();
    // Takes the finished canvases, so it comes after they are made.
    AddDevTools(scene, canvases);
    auto splash = Engine::Made<SplashScreenManager>();
    splash->SetSize({Engine::kFill, Engine::kFill});
    splash->Get<SplashScreenManager>()->invokeSplashScreenEndedOnSceneLoad = true; // else a restored store isn't set up
    // Connected before the splash screen is attached, so its completion can't be missed.
    splash->Get<SplashScreenManager>()->onSplashScreenLoadingCompleted.Add(changeLog, &ChangeLogPanel::CheckToOpenPanel);
    splash->SetActive(false); // the hub switches it on as it wakes: the managers behind it find the game loading
    // Attached after it was switched off, so it is never active in the scene before the hub wants
    // it. Attach takes ownership, and splash is empty from here on.
    canvases.cover->Attach(std::move(splash));
    // With order 31 it has a canvas just above the cover at 30, where the splash screen lies.
    Engine::AddHud<MrecLoadingScreen>(*AddCanvas(scene, "Loading", 31));
    // The canvases are plain pointers into the scene and are valid as long as the scene keeps
    // them.
    return canvases;
}
}
