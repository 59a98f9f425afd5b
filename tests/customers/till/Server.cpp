/*
 * Plays the cashier for tests: reads amounts off the till's screen and answers with keys, mouse or
 * thumb. Serve runs a whole sale, from scanning over payment and coupon to change or card reader,
 * and the smaller steps can be called singly in the same order. Every press goes through PressOn
 * or PressButton, which wait for the hesitation and pick the way of pressing. Steps that can't go
 * on throw with the texts on the screen, whereas WaitForGoods returns false.
 */
#include "tests/customers/till/Server.h"
#include "engine/core/Numbers.h"
#include "engine/text/Texts.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Camera.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/till/Coupon.h"
#include "game/foundation/prefs/DayPrefs.h"

namespace Marrowby
{
using Engine::Key;

namespace
{
constexpr double kPress = 0.05; // seconds

// Throws instead of asserting, so it also works in methods that return a value, and the callers
// need no return after it.
[[noreturn]] void Complain(std::string_view what)
{
    throw std::runtime_error(fmt::format("{}; on the screen: {}", what, fmt::join(Engine::ShownTexts(), ", ")));
}

// Relies on the digit keys following one another in Key.
Key KeyOfDigit(int digit) { return Key(int(Key::Digit0) + digit); }
}

PlayerCashCounter& Server::Till()
{
    if (CashCounterManager::anyCounterActivatedByUser) return *CashCounterManager::Get().userCashCounter;
    // The cast to a reference throws if the first till isn't one for a player, so no null can come
    // out of here.
    return dynamic_cast<PlayerCashCounter&>(*CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed));
}

// The rows above are searched before those below, and the first name with this beginning wins.
std::string Server::OnScreen(std::string_view name)
{
    const auto rows = Till().DescribeScreen();
    for (const auto* row : {&rows.above, &rows.below})
        for (const ScreenValue& value : *row)
            if (value.name.starts_with(name)) return Engine::Worded(value.value);
    return "";
}

// Drops the currency sign and rounds, so that $7.25 gives 725 and no cent is lost to binary
// fractions. The name has to be on the screen: substr throws on an empty text.
int Server::CentsOnScreen(std::string_view name) { return int(std::lround(Engine::ParseDouble(OnScreen(name).substr(1)).value() * 100)); }

void Server::PressAt(const glm::vec2& place)
{
    const int pointer = hands == PlaysBy::Mouse ? Engine::kMouse : 0;
    // Waits until a press at this place can get through, and the frame after the release lets the
    // game see it.
    _world.AwaitPressAt(place);
    Engine::Input::Current().PointerDown(pointer, place);
    _world.Advance(kPress);
    Engine::Input::Current().PointerUp(pointer);
    _world.Frame();
}

void Server::PressOn(const Engine::Object& thing)
{
    _world.Advance(hesitation);
    // With keys the thing itself plays no part: E acts on whatever the game has in view.
    if (hands == PlaysBy::Keys) return _world.Strike(Key::E, kPress);
    PressAt(glm::vec2(Engine::Camera::Live()->WorldToScreen(thing.Get<Engine::Collider>()->WorldBounds().Centre())));
}

void Server::PressButton(std::string_view name, Key key)
{
    _world.Advance(hesitation);
    // Keys go out without a look at whether the button is shown; mouse and thumb need it on the
    // screen under exactly this name.
    if (hands == PlaysBy::Keys) return _world.Strike(key, kPress);
    const std::vector<Engine::Widget*> controls = Engine::Interface::Current().ShownControls();
    const auto button = std::ranges::find(controls, name, &Engine::Widget::name);
    if (button == controls.end()) Complain(fmt::format("\"{}\" isn't shown", name));
    PressAt((*button)->Centre());
}

void Server::StepBehindTheTill(const PlayerCashCounter& till)
{
    const Engine::Object& counter = *till.Owner();
    // The place is taken in the counter's own space, so it also fits a till that was moved or
    // turned.
    if (!_world.WalkTo(counter.ToWorld(TillPlaces::kCashier + glm::vec3(0.4f, 0, 0)))) Complain("the till can't be reached");
    _world.LookAt(counter.Get<Engine::Collider>()->WorldBounds().Centre());
    _world.Advance(0.2);
    if (hands == PlaysBy::Mouse && !Engine::Input::Current().IsMouseLocked()) PressOn(counter); // only locks the mouse
    PressOn(counter);
    _world.Advance(1.1);
}

void Server::Leave()
{
    _world.Advance(0.5); // the button slides in
    PressButton("TillLeave", Key::Escape);
    _world.Advance(1);
}

bool Server::WaitForGoods(double longest)
{
    if (!_world.AdvanceUntil([] { return Till().HasItems(); }, longest)) return false;
    _world.Advance(1);
    return true;
}

void Server::ScanOne() { PressOn(*Till().FirstItem()); }

void Server::ScanAll()
{
    for (int presses = 0; Till().HasItems(); ++presses)
    {
        // There can't be more goods than places for them, so reaching this count means that some
        // press took nothing away.
        if (presses == TillPlaces::kItemPoints) Complain("a press has missed the goods");
        ScanOne();
    }
}

PaymentMethods Server::TakePayment()
{
    if (!_world.AdvanceUntil([] { return Till().NextDeed() == TillDeed::TakePayment; }, 2)) Complain("nothing is held out");
    _world.Advance(0.5); // the arm rises
    const CustomerBase& customer = *Till().FirstCustomer();
    const PaymentMethods method = customer.ShoppingData().paymentMethod;
    // The props are indexed by payment method, so the press goes to the very thing held out.
    PressOn(*customer.paymentMethodWiseProps[size_t(method)]->Owner());
    if (hands != PlaysBy::Keys) _world.Advance(0.5); // keys needn't wait for the panel
    return method;
}

void Server::Press(CurrencyPanelButtonType button)
{
    // In the order of CurrencyPanelButtonType: the five coins on 6 to 0, the five notes from 1 to
    // 5, then the three other buttons. A quarter, kind 3, is on 9.
    constexpr Key kKeys[] = {Key::Digit6, Key::Digit7, Key::Digit8, Key::Digit9,    Key::Digit0, Key::Digit1, Key::Digit2,
                             Key::Digit3, Key::Digit4, Key::Digit5, Key::Backspace, Key::Enter,  Key::Delete};
    PressButton(button == CurrencyPanelButtonType::Enter ? "TillGive" : Engine::NameOf(button), kKeys[int(button)]);
}

void Server::Press(PosKeyType key)
{
    // The keys after Num9, in the order of PosKeyType, which is why 10 is taken off.
    constexpr Key kBesideDigits[] = {Key::Backspace, Key::Point, Key::Delete, Key::Enter};
    PressButton(fmt::format("Pos{}", key), key <= PosKeyType::Num9 ? KeyOfDigit(int(key)) : kBesideDigits[int(key) - 10]);
}

// Takes the largest piece that still fits: 1269 cents become 10, 1, 1, 0.50, 0.10, 0.05 and four
// single cents. Nothing is pressed for zero.
void Server::CountOut(int cents)
{
    constexpr int kCents[] = {1, 5, 10, 25, 50, 100, 500, 1000, 2000, 5000};
    for (int kind = 9; kind >= 0; --kind)
        for (; cents >= kCents[kind]; cents -= kCents[kind]) Press(CurrencyPanelButtonType(kind));
}

void Server::Type(std::string_view amount)
{
    for (const char character : amount) Press(character == '.' ? PosKeyType::Point : PosKeyType(character - '0'));
}

void Server::Judge(bool accepts) { PressButton(accepts ? "CouponAccept" : "CouponReject", accepts ? Key::Enter : Key::Backspace); }

// Compares picture, balance and day itself, without asking the coupon's isValid. A balance equal
// to the total and a coupon that expires today are still good.
bool Server::LooksValid()
{
    const CouponData& coupon = Till().Owner()->GetInChildren<Coupon>()->Data();
    return Till().FirstCustomer()->Figure().Is(coupon.customerPicture.genderType, coupon.customerPicture.skinType) &&
           coupon.balance * 100 >= CentsOnScreen("Total") && coupon.expirationDay >= Prefs::DayCount();
}

Server::Sale Server::Serve()
{
    const CustomerBase* customer = Till().FirstCustomer();
    ScanAll();
    PaymentMethods method = TakePayment();
    const bool hadCoupon = method == PaymentMethods::Coupon;
    if (hadCoupon)
    {
        const bool isValid = LooksValid();
        Judge(isValid);
        // After a rejected coupon the customer holds out something else, and that is the method
        // the sale is reported with.
        if (!isValid) method = TakePayment();
    }
    if (method == PaymentMethods::Cash && !OnScreen("Change").empty()) // otherwise it was the exact amount
    {
        CountOut(CentsOnScreen("Change"));
        Press(CurrencyPanelButtonType::Enter);
    }
    else if (method == PaymentMethods::CreditCard)
    {
        Type(OnScreen("Total").substr(1));
        Press(PosKeyType::Enter);
    }
    // Read before the wait, as the screen no longer shows this sale once the customer is gone.
    const Sale sale{method, CentsOnScreen("Total"), hadCoupon};
    // The old pointer is only compared, never followed, so it doesn't matter whether that customer
    // still exists.
    if (!_world.AdvanceUntil([&] { return Till().FirstCustomer() != customer; }, 2)) Complain("the customer stays");
    return sale;
}
}
