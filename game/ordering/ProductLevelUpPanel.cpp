/*
 * Shows a product's new level and price rise on a card, with a sound and bursts of pictures. Open
 * fills the card, opens it, closes the panel it was called from if there is one, and starts
 * Celebrate, which runs on by itself.
 */
#include "game/ordering/ProductLevelUpPanel.h"
#include "engine/ui/Panel.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/Burst.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/SoundManager.h"
#include "game/ordering/ProductPriceRise.h"

namespace Marrowby
{
using namespace Engine;

Node ProductLevelUpPanel::Layout()
{
    Node prices = Made<ProductPriceRise>();
    _prices = prices->Get<ProductPriceRise>();
    // The pointer is kept before ownership passes to the overlay.
    auto particles = std::make_unique<Burst>();
    _particles = particles.get();
    return Overlay{.width = kFill, .height = kFill}(
        kBelowBalances(Card{.title = "", .icon = "⭐", .width = 900, .titleAs = &_levelText}(
            Overlay{.height = 240}(Rays(300, 0xFFC23D), Floating(Icon{.icon = "", .size = 190, .as = &_itemImage})),
            std::move(prices),
            PushButton{.term = "ProductLevelGreat", .press = {this, &ProductLevelUpPanel::Close}, .leaves = true})),
        std::move(particles));
}

void ProductLevelUpPanel::Open(ItemType itemType, UIPanelBaseHandler* queuedUIPanelBaseHandler)
{
    // The level is read from the shop data, so it must have been raised before this is called.
    const Item& item = ShopDataManager::Get().GetItem(itemType);
    ShowProductLevel(*_levelText, item.ProductLevel());
    _itemImage->SetPicture(UnitIcon(itemType));
    _prices->Show(item);
    OpenPanel({}, queuedUIPanelBaseHandler); // first, so that the controls don't flash up between the two
    if (queuedUIPanelBaseHandler) queuedUIPanelBaseHandler->ClosePanel();
    StartRoutine(Celebrate(itemType));
}

void ProductLevelUpPanel::Close() { ClosePanel(); }

Routine ProductLevelUpPanel::Celebrate(ItemType itemType)
{
    // Waits in real time, so it also runs while the game is paused. The sound comes after 0.2 s,
    // the bursts at about 0.25, 0.35 and 0.45 s.
    co_await RealSeconds(0.2);
    SoundManager::Get().PlaySound(SoundType::Product_Upgrade);
    co_await RealSeconds(0.05);
    const std::string pictures[] = {"⭐", UnitIcon(itemType), "✨"};
    for (const std::string& picture : pictures)
    {
        _particles->Play(_itemImage->Centre(), {picture}, 12);
        co_await RealSeconds(0.1);
    }
}
}
