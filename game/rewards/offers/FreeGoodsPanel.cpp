/*
 * Shows the day's goods in a grid of three columns and passes presses on to
 * FreeGoodsDailyOfferManager. Layout builds the frame and names the widgets that SetupUI and
 * SetRemainingTime write to, so it has to run before them. SetupUI is called again after a claim
 * or on a new day and rebuilds the cells.
 */
#include "game/rewards/offers/FreeGoodsPanel.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/OfferParts.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/offers/FreeGoodsDailyOfferManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
Node FreeGoodsRewardHolder(const DailyGoods::RewardItem& reward, int index)
{
    const Item& item = ShopDataManager::Get().GetItem(reward.product);
    // The index is the cell's place in rewards, by which ClaimReward and OnWatched find it again.
    const Action claim{&FreeGoodsDailyOfferManager::Get(), &FreeGoodsDailyOfferManager::ClaimReward, index};
    Node take = reward.isClaimed ? Column{.width = 110}(Icon{.icon = "✅", .size = 62})
                                 : RewardedAdButton{.term = "", .press = claim, .width = 110, .height = 100, .name = "WatchAd"}.Make();
    return Column{.look = Surface::Well, .height = 200, .gap = 6, .padX = 22}(
        Row{.width = kFill, .gap = 12}(
            Icon{.icon = UnitIcon(reward.product), .size = 92},
            Row{.width = kFill, .gap = 6}(Icon{.icon = "📦", .size = 44},
                                          Label{.term = fmt::format("×{0}", reward.quantity), .role = TextRole::Price}),
            std::move(take)),
        Label{.term = item.name, .role = TextRole::Label});
}
}

Node FreeGoodsPanel::Layout()
{
    return Ask{.title = "DailyGoodsTitle", .icon = "📦", .no = {"Later", {this, &FreeGoodsPanel::Close}}, .width = 1360}(
        Grid{.columns = 3, .gap = 20, .as = &_cells},
        Row{.gap = 12}(Label{.term = "DayNumber", .role = TextRole::Chip, .as = &_dayCountText}, Space{20}, Icon{.icon = "⏳", .size = 40},
                       Label{.term = "DailyGoodsRenewal", .role = TextRole::Label, .as = &_timerText}));
}

void FreeGoodsPanel::Open()
{
    Hands::Get().RackCancelPlaceClicked();
    OpenPanel();
}

void FreeGoodsPanel::Close() { ClosePanel(); }

void FreeGoodsPanel::SetupUI(const DailyGoods& goods)
{
    // Days count from 0 but are shown from 1. Widening first keeps the + 1 from overflowing when
    // the saved text holds the largest int.
    _dayCountText->SetParameter("VALUE", std::to_string(int64_t(goods.dayIndex) + 1));
    // Without this, the cells of the previous call would stay beside the new ones.
    _cells->Clear();
    _cells->Put(Each(goods.rewards, FreeGoodsRewardHolder));
}
}
