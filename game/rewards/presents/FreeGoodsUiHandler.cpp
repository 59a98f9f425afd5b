/*
 * Gives out the stand's goods for energy or for an advertisement; both ways end in HandOut. The
 * stand sends its goods, price and time here through Describe and SetTime, whether the panel is
 * open or not. Energy is paid and the goods handed out within one call, while the advertisement
 * answers later through OnAdWatched.
 */
#include "game/rewards/presents/FreeGoodsUiHandler.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Item.h"
#include "game/economy/Purse.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/ads/AdsManager.h"
#include "game/rewards/presents/FreeGoodsManager.h"
#include "game/rewards/presents/FreeGoodsRewardHandler.h"
#include "game/rewards/presents/PresentParts.h"

namespace Marrowby
{
using namespace Engine;

Node FreeGoodsUiHandler::Layout()
{
    using Self = FreeGoodsUiHandler;
    // Describe sets the real price later through _energyButton, with each draw of goods.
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

void FreeGoodsUiHandler::Describe(const Item& item, int units, int energyPrice)
{
    _productImage->SetPicture(UnitIcon(item.itemType));
    _description->SetParameterTerm("VALUE", item.name);
    _description->SetParameter("VALUE2", std::to_string(units));
    _energyButton->Caption()->SetText(std::to_string(energyPrice));
    _energyButton->SetActive(energyPrice > 0);
    PriceCheck::Set(*_energyButton, {.energy = energyPrice});
}

void FreeGoodsUiHandler::CallOpenPanel()
{
    // The checks here and in CallClosePanel keep the two moves of the HUD's buttons paired, even
    // when either method is called twice.
    if (IsPanelActive()) return;
    HUDButtonHolder::Instance()->MoveHoldersInsideCanvas(false);
    OpenPanel();
}

void FreeGoodsUiHandler::CallClosePanel()
{
    if (!IsPanelActive()) return;
    ClosePanel();
    HUDButtonHolder::Instance()->MoveHoldersInsideCanvas(true);
}

void FreeGoodsUiHandler::SpawnFreeGoods(bool watchAd)
{
    // HandOut closes the panel, so a late second press neither pays nor starts an advertisement.
    if (!IsPanelActive()) return;
    if (watchAd) return AdsManager::Get().PlayRewardedAd(AdCallLocation::FreeGoodsRV, {this, &FreeGoodsUiHandler::OnAdWatched});
    const int price = FreeGoodsManager::Test().claimEnergy;
    // With too little energy the panel stays open and nothing is handed out.
    if (!Purse::HasEnoughEnergy(price, true)) return;
    Purse::DeductEnergy(price, EnergySinkType::FreeGoods);
    HandOut();
}

/// They may have been bought for energy while the advertisement was on its way.
void FreeGoodsUiHandler::OnAdWatched(bool success)
{
    // A claim switches the stand off, so an inactive one means that its goods are gone.
    if (success && FreeGoodsManager::Get().freeGoodsRewardHandler->Owner()->IsActive()) HandOut();
}

void FreeGoodsUiHandler::HandOut()
{
    FreeGoodsManager& manager = FreeGoodsManager::Get();
    // Gives what the stand holds now, which may differ from what it held when the advertisement
    // was asked for.
    manager.freeGoodsRewardHandler->SpawnProductBoxes();
    manager.InitializeAfterTimer();
    // Does nothing if the player has closed the panel in the meantime.
    CallClosePanel();
}
}
