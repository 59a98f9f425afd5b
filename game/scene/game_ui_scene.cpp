/*
 * Assembles the game's interface in a scene that already holds its managers. AddGameUi makes the
 * canvases, hangs behaviour on parts of the store, and then fills the canvases from the HUD up to
 * the cover. The order matters in two ways: parts added later to a canvas lie above earlier ones,
 * and several steps look up or link to something an earlier step has added. The developer tools
 * and the splash screen come near the end for that reason.
 */
#include "game/scene/game_ui_scene.h"
#include "engine/ui/Panel.h"
#include "game/customers/till/CheckoutPanel.h"
#include "game/guide/IntroStory.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/CurrencyCollector.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/ItemInfoPanel.h"
#include "game/kit/LanguagesPanel.h"
#include "game/kit/OverlayFade.h"
#include "game/kit/PrivacyPanelHandler.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ToastPanel.h"
#include "game/kit/ads/AdBreakPrompt.h"
#include "game/kit/ads/MrecLoadingScreen.h"
#include "game/kit/ads/SimpleAdBreak.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/GuideParts.h"
#include "game/models/street/StoreParts.h"
#include "game/ordering/DeliveryQueuePanelHandler.h"
#include "game/ordering/NextDeliveryPopUp.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/ProductLevelUpPanel.h"
#include "game/ordering/ProductUpgradePanel.h"
#include "game/play/ActionPanelManager.h"
#include "game/play/BuildPanel.h"
#include "game/play/DayClock.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/DeviceToast.h"
#include "game/play/FurnitureSellPanel.h"
#include "game/play/Gate.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/Kitten.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/NewShopBuildingSwitch.h"
#include "game/play/PauseInterstitialPanel.h"
#include "game/play/SaveNotice.h"
#include "game/play/SettingsPanel.h"
#include "game/play/UIManager.h"
#include "game/play/hands/DoorTrigger.h"
#include "game/play/news/ChangeLogPanel.h"
#include "game/scene/dev/dev_tools_scene.h"
#include "game/store/SeasonEndPanel.h"
#include "game/store/ShopLaptop.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/racks/AutoRefillInfo.h"
#include "game/store/racks/AutoRefillPanelHandler.h"

namespace Marrowby
{
namespace
{
Engine::Canvas* AddCanvas(Engine::Object& scene, std::string name, int order)
{
    // The scene owns the canvas; the pointer returned is for adding to it.
    Engine::Canvas* canvas = scene.Attach(std::make_unique<Engine::Canvas>(order));
    canvas->name = std::move(name);
    return canvas;
}

/// Lies over the store and fades out while a panel covers it.
template <class T> T* AddHudPart(Engine::Canvas& canvas, FullScreenType hiddenBy)
{
    T* part = Engine::AddHud<T>(canvas);
    // The fade goes on the object that carries the part, beside it. The word template is needed
    // because the type of Owner() depends on T.
    part->Owner()->template Add<OverlayFade>(hiddenBy);
    return part;
}

/// Points at a thing in the store while players learn. ServingLesson says when and where.
void AddHand(Engine::Canvas& canvas, Engine::Ref<Engine::WorldPin>* as)
{
    // The hand starts hidden and without a target. The reference filled through `as` is what lets
    // other code aim and show it later.
    canvas.Put(Engine::Pinned{.to = nullptr, .shown = false, .as = as}(TappingHand{.size = 130, .turn = TappingHand::kFromAbove}));
}

// The order of the calls is the order of stacking, so moving a line can put a touch area or a
// panel over buttons that have to stay in reach.
void AddHud(const GameCanvases& canvases, UIManager& hub)
{
    using enum FullScreenType;
    // The touch areas cover the whole screen, including its edges; buttons lie above them.
    auto controls = Engine::Made<ControlsPanelManager>();
    controls->SetSize({Engine::kFill, Engine::kFill});
    controls->Add<OverlayFade>(ControlsUIDisable);
    canvases.hud->Attach(std::move(controls));
    CheckoutPanel::AddTo(*canvases.hud); // the balances and their buttons stay in reach above it
    AddHudPart<ActionPanelManager>(*canvases.hud, ControlsUIDisable);
    AddHudPart<HUDButtonHolder>(*canvases.hud, ControlsUIDisable);
    AddHudPart<NextDeliveryPopUp>(*canvases.hud, ControlsUIDisable); // below the amounts that float out of the balances
    auto* balances = AddHudPart<HUDPanelManager>(*canvases.hud, HudUIDisable);
    // This part of the balances goes on the cover canvas and not on the HUD with the rest, which
    // puts it above panels and messages too.
    canvases.cover->Put(balances->FadeLayout());
    AddHudPart<DayClock>(*canvases.hud, HudUIDisable);
    AddHudPart<AutoRefillInfo>(*canvases.hud, ControlsUIDisable);
    AddHudPart<ItemInfoPanel>(*canvases.hud, ControlsUIDisable);
    Engine::AddHud<BuildPanel>(*canvases.hud)->Owner()->SetActive(false); // a panel, but the store stays in sight
    // The references belong to UIManager, so each hand can be reached through it once this loop
    // has run.
    for (auto* hand : {&hub.itemPickHand, &hub.cashPickHand, &hub.customerInteractionHand}) AddHand(*canvases.hud, hand);
    // The collector needs the star of the balances as its end point, so it can't be added before
    // them.
    Engine::AddHud<CurrencyCollector>(*canvases.hud)->endingPoint = balances->LevelStar();
}

void AddPressedThings(const StoreParts& parts)
{
    // The gate sits on the parent of its open shape and is given both shapes. This needs gateOpen
    // to have a parent.
    parts.gateOpen->Parent()->Add<Gate>(parts.gateOpen.Get(), parts.gateClosed.Get());
    parts.door->Add<DoorTrigger>();
    parts.laptopTable->Add<ShopLaptop>(std::vector{parts.laptopTable.Get()});
    AssetInteractArea::AddTo(*parts.laptopTable, AssetInteractAreaTypes::Shop);
    // The head is found by its name, so renaming that child of the model breaks the link.
    parts.kitten->Add<Kitten>(parts.kitten->FindChild("Head"));
}
}

GameCanvases AddGameUi(Engine::Object& scene)
{
    if (const auto* parts = scene.Get<StoreParts>()) AddPressedThings(*parts); // a test may have no store
    scene.AddChild("House across the street")->Add<NewShopBuildingSwitch>();

    // The braces fill GameCanvases by position, so this order has to match its members. The
    // numbers rise from the HUD to the cover, with room between them for more canvases.
    const GameCanvases canvases{AddCanvas(scene, "HUD", 0), AddCanvas(scene, "Panels", 10), AddCanvas(scene, "Messages", 20),
                                AddCanvas(scene, "Cover", 30)};
    // The scene has to contain a UIManager by now, as the pointer is used without a check. AddHud
    // then stores the three hands in it.
    UIManager* hub = scene.GetInChildren<UIManager>();
    hub->mainCanvas = canvases.panels;
    AddHud(canvases, *hub);
    // The arrow is made here but AlertSystem needs it, so the link is set as soon as both exist.
    scene.GetInChildren<AlertSystem>()->screenArrowHandler = Engine::AddHud<ScreenArrowHandler>(*canvases.hud);
    auto settings = Engine::Made<SettingsPanel>();
    settings->SetSize({Engine::kFill, Engine::kFill});
    canvases.panels->Attach(std::move(settings));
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
    // The pointer is kept because the splash screen is connected to this panel further down.
    auto* changeLog = Engine::AddPanel<ChangeLogPanel>(*canvases.panels);
    IntroStory::AddTo(*canvases.panels);
    // The balances are looked up in the scene, which works because AddHud has already put
    // HUDPanelManager there.
    Engine::AddHud<ToastPanel>(*canvases.messages)->balances = scene.GetInChildren<HUDPanelManager>(true)->Balances();
    Engine::AddHud<AdBreakPrompt>(*canvases.messages);
    Engine::AddHud<SimpleAdBreak>(*canvases.messages)->Owner()->SetActive(false);
    Engine::AddHud<DeviceToast>(*canvases.messages);
    Engine::AddHud<PauseInterstitialPanel>(*canvases.messages);
    scene.AddChild("Save notice")->Add<SaveNotice>();
    // The tools come after the game's own panels and share their canvases, so they lie above them.
    AddDevTools(scene, canvases);
    auto splash = Engine::Made<SplashScreenManager>();
    splash->SetSize({Engine::kFill, Engine::kFill});
    splash->Get<SplashScreenManager>()->invokeSplashScreenEndedOnSceneLoad = true; // otherwise a restored store isn't set up
    // The change log gets its chance to open when loading is done. The connection is made while
    // the splash is still held here, before Attach takes it over.
    splash->Get<SplashScreenManager>()->onSplashScreenLoadingCompleted.Add(changeLog, &ChangeLogPanel::CheckToOpenPanel);
    splash->SetActive(false); // UIManager switches it on as it wakes, so that the managers after it find the game loading
    canvases.cover->Attach(std::move(splash));
    // This canvas isn't part of GameCanvases, so callers don't get it. Its order of 31 is one
    // above the cover, which puts the loading screen over the splash as well.
    Engine::AddHud<MrecLoadingScreen>(*AddCanvas(scene, "Loading", 31));
    return canvases;
}
}
