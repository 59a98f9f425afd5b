/*
 * Offers the day's free goods for energy or for watching an advertisement. Both answers enter
 * SpawnFreeGoods; the energy way pays and hands out at once, the other waits for OnAdWatched, and
 * both end in HandOut. Opening slides the HUD's holders away and closing brings them back, so the
 * two calls have to stay paired.
 */
#include "game/live_ops/presents/FreeGoodsUiHandler.h"
#include "game/ads_analytics/AdsManager.h"
#include "game/foundation/economy/Item.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/HudPlaces.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/presents/FreeGoodsManager.h"
#include "game/live_ops/presents/FreeGoodsRewardHandler.h"
#include "game/live_ops/presents/PresentParts.h"
#include "game/store_computer/GoodsPictures.h"

namespace Marrowby
{
using namespace Engine;

Node FreeGoodsUiHandler::Layout()
{
    using Self = FreeGoodsUiHandler;
    // The price of 0 is a placeholder, replaced by CallOpenPanel; the reference to the button is
    // kept for that.
    Answer forEnergy = ForEnergy(0, {this, &Self::SpawnFreeGoods, false});
    forEnergy.as = &_energyButton;
    const Ask ask{.title = "FreeGoodsTitle", .icon = "🎁", .no = {"NoThanks", {this, &Self::CallClosePanel}},
                  .yes = {forEnergy, ForAd({this, &Self::SpawnFreeGoods, true})}};
    return kBelowBalances(ask(Showcase{.picture = "", .as = &_productImage}(
        Column{.look = Surface::Well, .width = kFill, .gap = 4, .padX = 22, .padY = 26}(
            Label{.term = "FreeGoodsDescription", .role = TextRole::Heading, .tint = Tint::Good, .wrap = true, .as = &_description},
            Label{.term = "FreeGoodsWhere", .role = TextRole::Label}),
        Row{.look = Surface::Well, .width = kFill, .height = 92, .gap = 18}(
            Icon{.icon = "⏳", .size = 52}, Label{.term = "", .role = TextRole::Heading, .as = &_uiTimerText},
            Label{.term = "FreeGoodsTimeLeft", .role = TextRole::Label}))));
}

void FreeGoodsUiHandler::Describe(const Item& item, int units)
{
    _productImage->SetPicture(UnitIcon(item.itemType));
    _description->SetParameterTerm("VALUE", item.name);
    _description->SetParameter("VALUE2", std::to_string(units));
}

void FreeGoodsUiHandler::CallOpenPanel()
{
    // A second call would repeat the sound and move the holders again.
    if (IsPanelActive()) return;
    UIManager::Get().PlayTapSound();
    // Read at each opening, so the caption shows the price that SpawnFreeGoods will look up.
    _energyButton->Caption()->SetText(std::to_string(FreeGoodsManager::Test().claimEnergy));
    HUDButtonHolder::Instance()->MoveHoldersInsideCanvas(false);
    OpenPanel();
}

void FreeGoodsUiHandler::CallClosePanel()
{
    if (!IsPanelActive()) return;
    UIManager::Get().PlayTapSound();
    ClosePanel();
    HUDButtonHolder::Instance()->MoveHoldersInsideCanvas(true);
}

void FreeGoodsUiHandler::SpawnFreeGoods(bool watchAd)
{
    // Once the goods are handed out the panel is closed, so a further press neither pays nor
    // starts an advertisement.
    if (!IsPanelActive()) return;
    if (watchAd) return AdsManager::Get().PlayRewardedAd(AdCallLocation::FreeGoodsRV, {this, &FreeGoodsUiHandler::OnAdWatched});
    const int price = FreeGoodsManager::Test().claimEnergy;
    // Checked before the deduction, with the same price for both; without enough energy the panel
    // stays open.
    if (!ShopManager::Get().HasEnoughEnergy(price, true)) return;
    UIManager::Get().DeductEnergy(price, EnergySinkType::FreeGoods);
    HandOut();
}

/// They may have been bought for energy while the advertisement was on its way.
void FreeGoodsUiHandler::OnAdWatched(bool success)
{
    // The stand's active state tells whether there are still goods to hand out, so they aren't
    // given twice.
    if (success && FreeGoodsManager::Get().freeGoodsRewardHandler->Owner()->IsActive()) HandOut();
}

void FreeGoodsUiHandler::HandOut()
{
    FreeGoodsManager& manager = FreeGoodsManager::Get();
    manager.freeGoodsRewardHandler->SpawnProductBoxes();
    manager.InitializeAfterTimer();
    // Does nothing if the player closed the panel in the meantime; the goods are handed out all
    // the same.
    CallClosePanel();
}
}
