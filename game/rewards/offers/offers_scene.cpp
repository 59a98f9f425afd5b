/*
 * Builds the scene's offers: each manager gets an object of its own, its panels go on the panel
 * canvas, and the rolling offer and the daily goods also get a HUD button. A panel is made before
 * its button, because the button's action points to it.
 */
#include "game/rewards/offers/offers_scene.h"
#include "engine/storage/Json.h"
#include "game/kit/GameCanvases.h"
#include "game/models/presents/GiftModel.h"
#include "game/rewards/offers/ChatServerPanel.h"
#include "game/rewards/offers/FreeGoodsDailyOfferManager.h"
#include "game/rewards/offers/FreeGoodsPanel.h"
#include "game/rewards/offers/IAPOfferManager.h"
#include "game/rewards/offers/OfferButton.h"
#include "game/rewards/offers/OffersManager.h"
#include "game/rewards/offers/RateUsPanel.h"
#include "game/rewards/offers/RollingOffersManager.h"
#include "game/rewards/offers/RollingOffersPanel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// The panels take their settings as they are created, so the file has to be read first.
void AddPrompts(OffersManager& manager, Canvas& panels)
{
    const auto settings = LoadContent<PromptSettings>("prompts.json");
    manager.showOffersAtStart = settings.showOffersAtStart;
    manager.priorityViseOffers = {
        AddPanel<ChatServerPanel>(panels, settings.chatServer, settings.rewardEnergyCount, settings.validApplicationPauseDuration),
        AddPanel<RateUsPanel>(panels, settings.rateUs)};
}

// Both references must be set before the manager's Start: its KeepTime writes the remaining time
// to button and panel without checking them.
void AddRollingOffer(RollingOffersManager& manager, const GameCanvases& canvases)
{
    AddGiftIcons();
    manager.panel = AddPanel<RollingOffersPanel>(*canvases.panels);
    const Action open{manager.panel.Get(), &RollingOffersPanel::OpenRollingOffersPanel};
    manager.button = OfferButton::Add(*canvases.hud, {"GiftPath", "🎁", open, Key::O, "O"});
}

void AddDailyGoods(FreeGoodsDailyOfferManager& manager, const GameCanvases& canvases)
{
    manager.claimGoodsBasePanel = AddPanel<FreeGoodsPanel>(*canvases.panels);
    const Action open{manager.claimGoodsBasePanel.Get(), &FreeGoodsPanel::Open};
    manager.openPanelButton = OfferButton::Add(*canvases.hud, {"DailyGoods", "📦", open, Key::I, "I"});
}
}

void AddOffers(Object& scene, const GameCanvases& canvases)
{
    AddPrompts(*scene.AddChild("Prompts of the morning")->Add<OffersManager>(), *canvases.panels);
    // Comes before the rolling offer, whose manager reaches for IAPOfferManager::Get() in OnAwake.
    scene.AddChild("Queue of offers")->Add<IAPOfferManager>();
    AddRollingOffer(*scene.AddChild("Rolling offer")->Add<RollingOffersManager>(), canvases);
    AddDailyGoods(*scene.AddChild("Daily goods")->Add<FreeGoodsDailyOfferManager>(), canvases);
}
}
