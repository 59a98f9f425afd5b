/*
 * Wires up the offers: managers go on child objects of the scene, panels on the panel canvas and
 * buttons on the HUD. For the rolling offer and the daily goods the panel is made first, since the
 * button's action points to it, and the manager keeps both. The queue of offers gets no panel or
 * button here.
 */
#include "game/live_ops/offers/offers_scene.h"
#include "engine/storage/Json.h"
#include "game/game_ui/game_ui_scene.h"
#include "game/live_ops/models/GiftModel.h"
#include "game/live_ops/offers/ChatServerPanel.h"
#include "game/live_ops/offers/FreeGoodsDailyOfferManager.h"
#include "game/live_ops/offers/FreeGoodsPanel.h"
#include "game/live_ops/offers/IAPOfferManager.h"
#include "game/live_ops/offers/OfferButton.h"
#include "game/live_ops/offers/OffersManager.h"
#include "game/live_ops/offers/RateUsPanel.h"
#include "game/live_ops/offers/RollingOffersManager.h"
#include "game/live_ops/offers/RollingOffersPanel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// What prompts.json provides: a flag for the manager, a schedule for each of the two prompts, and
// two numbers that go to the chat server's panel alone.
struct PromptSettings
{
    bool showOffersAtStart = false;
    OfferSchedule chatServer, rateUs;
    int rewardEnergyCount = 0;
    float validApplicationPauseDuration = 0; // seconds
    ENGINE_FIELDS(showOffersAtStart, chatServer, rateUs, rewardEnergyCount, validApplicationPauseDuration)
};

void AddPrompts(OffersManager& manager, Canvas& panels)
{
    const auto settings = LoadContent<PromptSettings>("prompts.json");
    manager.showOffersAtStart = settings.showOffersAtStart;
    // The list holds the chat server's prompt before the one for rating; keep that order when
    // adding another.
    manager.priorityViseOffers = {
        AddPanel<ChatServerPanel>(panels, settings.chatServer, settings.rewardEnergyCount, settings.validApplicationPauseDuration),
        AddPanel<RateUsPanel>(panels, settings.rateUs)};
}

void AddRollingOffer(RollingOffersManager& manager, const GameCanvases& canvases)
{
    // Registers the gift icons before the panel of the rolling offer is made.
    AddGiftIcons();
    manager.panel = AddPanel<RollingOffersPanel>(*canvases.panels);
    const Action open{manager.panel.Get(), &RollingOffersPanel::OpenRollingOffersPanel};
    manager.button = OfferButton::Add(*canvases.hud, {.name = "GiftPath", .icon = "🎁", .press = open}, Key::O, "O");
}

void AddDailyGoods(FreeGoodsDailyOfferManager& manager, const GameCanvases& canvases)
{
    manager.claimGoodsBasePanel = AddPanel<FreeGoodsPanel>(*canvases.panels);
    const Action open{manager.claimGoodsBasePanel.Get(), &FreeGoodsPanel::Open};
    manager.openPanelButton = OfferButton::Add(*canvases.hud, {.name = "DailyGoods", .icon = "📦", .press = open}, Key::I, "I");
}
}

// Expects both canvases to exist already, as they are dereferenced without a check.
void AddOffers(Object& scene, const GameCanvases& canvases)
{
    AddPrompts(*scene.AddChild("Prompts of the morning")->Add<OffersManager>(), *canvases.panels);
    scene.AddChild("Queue of offers")->Add<IAPOfferManager>();
    AddRollingOffer(*scene.AddChild("Rolling offer")->Add<RollingOffersManager>(), canvases);
    AddDailyGoods(*scene.AddChild("Daily goods")->Add<FreeGoodsDailyOfferManager>(), canvases);
}
}
