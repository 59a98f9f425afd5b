/*
 * Sells a shelf a pack of 1, 3 or 5 refills for cash and energy together. Opening the panel stores
 * the tag, prices the packs for its product and starts the slide; until OnOpened runs, purchases
 * and closing are ignored. A purchase checks the shelf again, then both balances, charges them and
 * switches the refilling on. Layout has to run before the first opening, because it binds the
 * widgets that the prices are written to.
 */
#include "game/store/racks/AutoRefillPanelHandler.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/SoundManager.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
Engine::Node AutoRefillPanelHandler::Layout()
{
    using namespace Engine;
    return Overlay{.width = kFill, .height = kFill, .as = &_card}(kBelowBalances(
        Card{.title = "AutoRefill", .icon = "🔄", .close = {this, &AutoRefillPanelHandler::CloseClicked}, .width = 1300}(
            Label{.term = "AutoRefillExplained", .wrap = true},
            Grid{.columns = int(_autoRefillPacks.size()), .gap = Theme::kGap}(
                Each(_autoRefillPacks, [this](const AutoRefillPacks&, int i) { return PackCard(i); })))));
}

Engine::Node AutoRefillPanelHandler::PackCard(int i)
{
    using namespace Engine;
    // Has to be a reference: the layout binds its widgets into the pack itself, and
    // InitializePanelContent later writes through them.
    AutoRefillPacks& pack = _autoRefillPacks[size_t(i)];
    return Column{.look = Surface::Well, .width = kFill, .gap = 10, .padX = 24, .padY = 24}(
        Label{.term = "RefillCount", .role = TextRole::Heading, .value = std::to_string(pack.totalCount)},
        Icon{.icon = "📦", .size = 104, .as = &pack.productIcon},
        Label{.term = "", .as = &pack.itemName},
        Label{.term = "RefillUnits", .role = TextRole::Label, .as = &pack.orderCount},
        Row{.gap = 8}(Label{.term = "", .role = TextRole::Price, .as = &pack.orderPrice}, Label{.term = "+", .role = TextRole::Label},
                      Icon{.icon = "⚡", .size = 44}, Label{.term = "", .role = TextRole::Heading, .as = &pack.orderEnergy}),
        PushButton{.term = "BuyRefill", .press = {this, &AutoRefillPanelHandler::PurchaseRefill, i}, .width = kFill,
                   .as = &pack.buyButton});
}

void AutoRefillPanelHandler::OpenPanel(PriceTag* priceTag)
{
    // A second call while the panel is up is ignored, so the tag and prices don't change under the
    // player.
    if (IsPanelActive()) return;
    constexpr glm::vec2 kClosedAt{0, 2200}; // it rises into view and leaves at the top
    constexpr float kSeconds = 0.8f;
    Engine::Widget* whole = Engine::WidgetOf(this);
    const AnimationTiming opening{.duration = kSeconds, .useStartValue = true}, closing{.duration = kSeconds};
    // The card starts at -2200, comes to rest at 0 and leaves towards +2200, fading in and out on
    // the way.
    _openAnimations = {CanvasGroupFadeAnimation{whole, 0, 1, opening}, MoveAnimation{_card, -kClosedAt, glm::vec2(0), opening}};
    _closeAnimations = {CanvasGroupFadeAnimation{whole, 1, 0, closing}, MoveAnimation{_card, glm::vec2(0), kClosedAt, closing}};
    _currentPriceTag = priceTag;
    // Reset on each opening, or the value from the last one would let the buttons act during the
    // slide.
    _hasOpened = false;
    InitializePanelContent();
    HapticsManager::Get().PlayHaptics(hapticForce::Light);
    OpenPanel(Engine::Action{this, &AutoRefillPanelHandler::OnOpened});
}

void AutoRefillPanelHandler::InitializePanelContent()
{
    const Item& item = ShopDataManager::Get().GetItem(_currentPriceTag->itemType);
    constexpr float kLeastForEnergy = 2.5f; // $: early on, energy is worth next to nothing
    // Energy for one refill is the value of its units divided by what energy is worth in cash,
    // rounded up. With 12 units at $2 and a factor of 1, the floor of 2.5 applies: 24 / 2.5 = 9.6,
    // so 10 energy, and 30 for the pack of three.
    energyMultiplier = std::ceil(item.UnitPrice() * float(item.unitCount) / std::max(Purse::EnergyToCashFactor(), kLeastForEnergy));
    for (AutoRefillPacks& pack : _autoRefillPacks)
    {
        pack.currentPrice = item.MarketPrice() * pack.totalCount;
        pack.currentEnergy = energyMultiplier * pack.totalCount;
        pack.productIcon->SetPicture(UnitIcon(item.itemType));
        pack.itemName->SetTerm(item.name);
        pack.orderCount->SetParameter("VALUE", std::to_string(pack.totalCount * item.unitCount));
        pack.orderPrice->SetText(MoneyWithCents(pack.currentPrice));
        pack.orderEnergy->SetText(fmt::format("{:g}", pack.currentEnergy));
        PriceCheck::Set(*pack.buyButton, {pack.currentPrice, int(pack.currentEnergy)});
    }
    // Remembered so that PurchaseRefill can tell whether the shelf still has the product that was
    // priced.
    _currentItem = item.itemType;
}

void AutoRefillPanelHandler::PurchaseRefill(int i)
{
    // The tag can disappear while the panel is open, so its reference is checked before the shelf
    // is reached through it.
    if (!_hasOpened || !IsPanelActive() || !_currentPriceTag) return;
    ProductShelf& shelf = *_currentPriceTag->productShelf;
    // A shelf that already refills itself isn't sold another pack; nothing is charged and the
    // panel stays open.
    if (shelf.isAutoRefill) return;
    if (shelf.itemType != _currentItem) return CloseClicked(); // a shelver has taken it for something else
    const AutoRefillPacks& pack = _autoRefillPacks.at(size_t(i));
    const int energy = int(pack.currentEnergy);
    // Both balances are checked before either is charged, so a lack of energy can't cost the
    // player the cash.
    if (!Purse::HasEnoughCash(pack.currentPrice, true) || !Purse::HasEnoughEnergy(energy, true)) return;
    Prefs::AddProductPurchased(pack.currentPrice);
    Purse::DeductCash(pack.currentPrice, CashSinkType::AutoRackFill);
    Purse::DeductEnergy(energy, EnergySinkType::AutoRackFill);
    shelf.SetAutoFill(true, pack.totalCount);
    // Has to follow SetAutoFill: BaseInteract shows the card with the remaining refills only if
    // the shelf already refills itself, and only if no box or trolley is held.
    _currentPriceTag->BaseInteract(true);
    ClosePanel();
}

void AutoRefillPanelHandler::CloseClicked()
{
    if (!_hasOpened || !IsPanelActive()) return;
    ClosePanel();
}
}
