/*
 * Gives the chores a player's hands: walking, looking, pressing keys, tapping buttons and shopping
 * at the computer. Each action lets the game's time pass and then checks that the game has
 * followed; if it hasn't, Stumble throws and the chore ends there. Since anything may vanish while
 * time passes, targets are held by Ref and looked at again before use. Walking and opening the
 * computer leave the till first. Payments are compared with the balance by the auditor, which is
 * also told which boxes to expect.
 */
#include "bench/shopkeeper/Keeper.h"
#include "bench/shopkeeper/Auditor.h"
#include "engine/physics/Collider.h"
#include "game/computer/MarketItem.h"
#include "game/computer/ShopMarketCart.h"
#include "game/computer/TabTitle.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/Places.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/services/cleaning/Litter.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/ShopLaptop.h"
#include "game/store/boxes/UnitBox.h"
#include "game/store/racks/Rack.h"
#include "game/store/racks/Shelf.h"
#include "tests/store/Survey.h"

namespace Marrowby
{
using Engine::Key;
using StoreFacts::IsComputerOpen;

namespace
{
constexpr int kTriesOfAWalk = 3;    // people and boxes get in the way
constexpr float kNearEnough = 0.4f; // metres

// Null gives false, which KeepLookingAt relies on when nothing is in view.
bool IsLitter(const Interactable* thing) { return dynamic_cast<const Litter*>(thing); }

// Searches anew at each call. Don't keep the result across frames, since the cards may be
// replaced.
MarketItem& CardFor(const OrderItem& goods)
{
    for (MarketItem* card : Engine::World::Current().FindAll<MarketItem>())
        if (IsSameGoods(card->Selection(), goods)) return *card;
    Keeper::Stumble(fmt::format("the market has no card of {} {}", goods.orderType, goods.index));
}
}

Keeper::Keeper(TestWorld& world, const Options& options, Auditor& auditor)
    : world(world), habit(*options.habit), auditor(auditor), server(world), takesOffers(options.takesOffers),
      _asksForAds(options.ads != Ads::None && options.ads != Ads::Ignore)
{
    server.hesitation = habit.hesitation;
}

// Agenda::Attend catches this, notes the text and lets the chore rest for five seconds.
void Keeper::Stumble(std::string_view over) { throw std::runtime_error(std::string(over)); }

void Keeper::Await(std::string_view what, const std::function<bool()>& condition, double longest)
{
    if (!world.AdvanceUntil(condition, longest)) Stumble(fmt::format("waited in vain for {}", what));
}

void Keeper::Press(Key key)
{
    world.Advance(habit.hesitation);
    world.Strike(key);
}

void Keeper::Tap(std::string_view button, const Engine::Component* within)
{
    const Engine::Ref<Engine::Widget> top(within ? Engine::WidgetOf(within) : nullptr);
    world.Advance(habit.hesitation);
    world.AdvanceUntil([&] { return Engine::WhyNotTap(top.Get(), button).empty(); }, 2);
    // A null widget means the whole screen. Without this check he could press a button of the same
    // name somewhere else.
    if (within && !top) Stumble(fmt::format("{} was replaced under his finger", button));
    Engine::Tap(top.Get(), button);
    world.Frame();
}

bool Keeper::CanTap(std::string_view button) { return Engine::WhyNotTap(static_cast<const Engine::Widget*>(nullptr), button).empty(); }

// Returns false at once, without letting time pass, if he doesn't ask for advertisements or the
// button can't be tapped.
bool Keeper::TryAd(std::string_view button)
{
    if (!_asksForAds || !CanTap(button)) return false;
    Tap(button);
    world.Advance(1.5); // it comes and goes between two of his frames
    return true;
}

// In the store

void Keeper::LeaveTill()
{
    if (CashCounterManager::anyCounterActivatedByUser) server.Leave();
    // The flag is read again, because asking to leave doesn't prove that he has left.
    if (CashCounterManager::anyCounterActivatedByUser) Stumble("the till doesn't let him go");
}

void Keeper::WalkTo(const glm::vec3& place)
{
    LeaveTill();
    // Being within 0.4 metres also counts as arrived. After the first failure he sidesteps with A,
    // after the second with S, and the third ends the walk; an open panel ends it at once.
    for (int tries = 1; !world.WalkTo(place) && glm::distance(world.At(), place) > kNearEnough; ++tries)
    {
        if (tries == kTriesOfAWalk || UIManager::Get().IsAnyPanelActive())
            Stumble(fmt::format("no way from {:.1f}, {:.1f} to {:.1f}, {:.1f}", world.At().x, world.At().z, place.x, place.z));
        world.Strike(tries % 2 ? Key::A : Key::S, 0.3);
    }
}

void Keeper::AimAt(Interactable& thing)
{
    // Taken before he leaves the till, so that it shows whether the thing is still there
    // afterwards.
    const Engine::Ref target(&thing);
    LeaveTill();
    if (!target) Stumble("what he was after is gone");
    world.WalkUpTo(*thing.Owner());
    KeepLookingAt(target);
}

void Keeper::Face(Interactable& thing, Shelf& shelf)
{
    constexpr float kBeforeShelf = 1.7f; // metres
    const Engine::Ref target(&thing);
    // Drops the height and steps back from the shelf against the rack's forward direction. A shelf
    // at (4, 1.2, 6) with forward (0, 0, 1) puts him at (4, 0, 4.3).
    WalkTo(shelf.Owner()->Position() * glm::vec3(1, 0, 1) - kBeforeShelf * shelf.GetRack()->Owner()->Forward());
    KeepLookingAt(target);
}

/// Until whoever stands in between has gone.
void Keeper::KeepLookingAt(Engine::Ref<Interactable> thing)
{
    const auto& inView = InteractionSystem::Get().interactionInView;
    // Twelve looks give each of the three points four chances, with a hesitation after each for
    // people to move on.
    for (int looks = 0; thing && looks < 12; ++looks)
    {
        // Its middle, its near side and its top: the middle of a shelf may be hidden by the one above or in front of it.
        const Engine::Bounds bounds = thing->Owner()->GetInChildren<Engine::Collider>()->WorldBounds();
        // Clamping his own position to the bounds gives the nearest point at middle height. If the
        // thing spans x from 2 to 3 and he stands at 5, he looks at x = 3.
        const glm::vec3 near = glm::clamp(glm::vec3(world.At().x, bounds.Centre().y, world.At().z), bounds.low, bounds.high);
        const glm::vec3 top(bounds.Centre().x, glm::mix(bounds.low.y, bounds.high.y, 0.9f), bounds.Centre().z);
        world.LookAt(std::array{bounds.Centre(), near, top}[size_t(looks % 3)]);
        world.Advance(habit.hesitation);
        if (thing && (inView == thing || (IsLitter(inView.Get()) && IsLitter(thing.Get())))) return; // one piece hides another
    }
    Stumble(
        fmt::format("aims at {} and sees {}", thing ? thing->Owner()->name : "what is gone", inView ? inView->Owner()->name : "nothing"));
}

void Keeper::Take(Box& box)
{
    const auto* stored = dynamic_cast<UnitBox*>(&box);
    // A box in storage is approached from in front of its shelf, other boxes directly.
    if (stored && stored->IsStoredInStorage()) Face(box, *box.Owner()->GetInParents<Shelf>());
    else AimAt(box);
    world.Strike(Key::E);
    Await("the box", InHands);
    world.Advance(0.6); // it slides into the hands
}

void Keeper::Bin()
{
    AimAt(*TrashManager::Get().recycleBin);
    Press(Key::E);
    Await("empty hands", std::not_fn(InHands));
}

void Keeper::ThrowAside()
{
    const glm::vec3 pavement(Places::kDeliveryPlace.right, 0, Places::kShopFront.z);
    WalkTo(pavement);
    world.LookAt(pavement + glm::vec3(2, 0, 0));
    Press(Key::Q);
    Await("empty hands", std::not_fn(InHands));
}

Interactable* Keeper::InHands() { return InteractionSystem::Get().interactionPicked.Get(); }

// At the computer

void Keeper::UseLaptop()
{
    AimAt(*Engine::World::Current().Find<ShopLaptop>());
    Press(Key::E);
}

void Keeper::OpenComputer(ShopPanelType tab)
{
    LeaveTill();
    // The key works only once the game offers it; until then he has to walk to the laptop.
    if (AlertSystem::Get().CanStartShowingShopBtn()) Press(Key::Tab);
    else UseLaptop();
    Await("the computer", IsComputerOpen);
    world.Advance(0.5);
    Tap(TitleOf(tab).term);
}

void Keeper::CloseComputer()
{
    if (IsComputerOpen()) Press(Key::Escape); // some purchases close it
    Await("the computer to close", std::not_fn(IsComputerOpen));
    world.Advance(0.5);
}

void Keeper::Pay(std::string_view button, float price)
{
    world.Advance(habit.hesitation);
    constexpr double kUntilPressCounts = 0.6; // after its panel has opened; a cashier may sell something meanwhile
    Await(button, [&] { return CanTap(button); });
    world.Advance(kUntilPressCounts);
    // Read right before the tap with no frame in between, so wages or sales can't mix into the
    // difference.
    const float before = Prefs::UserCash();
    Engine::Tap(button);
    // With 50 in hand and a price of 60, an unchanged balance is only a stumble. With 500 in hand
    // it goes on to the comparison, which reports it.
    if (Prefs::UserCash() == before && price > before) Stumble("the wages have taken what he meant to spend");
    auditor.Compare(button, -price, double(Prefs::UserCash()) - before);
}

void Keeper::Order(const OrderItem& line)
{
    OpenComputer(ShopPanelType::Market);
    Tap(line.orderType == OrderType::Product ? "MarketProducts" : "MarketFurniture");
    // Leftovers in the cart would be paid along with this line, and the price wouldn't match.
    if (UIManager::Get().shopMarketCart->GetCartCount() > 0) Tap("Clear");
    // If 3 are wanted and the card shows 1, the difference is 2 and he taps Plus until it is 0. A
    // card that shows 5 gets Minus.
    while (const int more = line.quantity - CardFor(line).Selection().quantity) // a season's cards may be replaced meanwhile
        Tap(more > 0 ? "Plus" : "Minus", &CardFor(line));
    Tap("Add", &CardFor(line));
    Pay("BuyNow", PriceOf(line));
    // Only after the payment: if Pay stumbles, this is skipped and no unpaid box is expected.
    auditor.Expect(line);
    CloseComputer();
}

bool Keeper::MayShop() { return AlertSystem::Get().IsStepCompleted(AlertName::BuyProduct); }

bool Keeper::CanSpare(float price) const
{
    if (!MayShop()) return false;
    const Item& dearest = *Survey::Assortment().front();
    // With two boxes in reserve, each of 10 units at 5, he keeps 100, so something for 40 needs a
    // balance of 140.
    return Prefs::UserCash() >= price + habit.boxesInReserve * dearest.UnitPrice() * float(dearest.unitCount);
}
}
