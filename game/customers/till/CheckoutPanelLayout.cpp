// What the checkout panel looks like, and how its parts move.
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "game/customers/till/CheckoutPanel.h"
#include "game/customers/till/TillRules.h"
#include "game/foundation/Amounts.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/OverlayFade.h"
#include "game/kit/SoundManager.h"
#include "game/kit/tutorial/TutorialOverlay.h"
#include "game/models/goods/MoneyModel.h"
#include "game/models/people/InFrontOfPeople.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kOpenCloseDuration = 0.5f, kLeaveSlide = 0.4f, kPromptPop = 0.2f, kPromptStays = 2; // seconds
// The slides run between these offsets: a hidden sub-panel waits at -760 below the screen and
// comes up to -24, and the leave button waits at -520 to the left of its place at 0.
constexpr float kOutOfScreenBottomY = -760, kOutOfScreenLeftX = -520, kShownY = -24;                 // canvas units
constexpr float kShadeHeight = 440;

// Relies on the digit keys being numbered in a row from Digit0, so `digit` must be 0 to 9.
Key DigitKey(int digit) { return Key(int(Key::Digit0) + digit); }

// With `as` the caller keeps the label, so that its text can be changed later; without it the term
// stays as it is.
Node CouponCheck(const char* icon, const char* term, Ref<Text>* as = nullptr)
{
    return Row{.gap = 10}(Icon{.icon = icon, .size = 40}, Label{.term = term, .role = TextRole::HudSmall, .as = as});
}
}

// The money icons are added first, as the drawer's buttons ask for them by kind. The canvas takes
// the panel over, so `panel` mustn't be used after the move.
void CheckoutPanel::AddTo(Canvas& hud)
{
    AddMoneyIcons();
    Node panel = Made<CheckoutPanel>();
    panel->SetSize({kFill, kFill});
    panel->Add<OverlayFade>(FullScreenType::AllUIDisable);
    hud.Attach(std::move(panel));
}

// Builds the whole tree once, with the shade behind, then the touch block, then the parts. Each
// part starts hidden, and its `.as` reference is what the other methods use to move it or change
// its text.
Node CheckoutPanel::Layout()
{
    auto block = std::make_unique<TouchArea>();
    block->SetPassesThrough(false);
    block->SetActive(false);
    // Taken before the block is moved into the tree, after which `block` is empty.
    _rayCastBlock = block.get();

    Node leave = PushButton{.term = "TillLeave", .press = {this, &CheckoutPanel::LeaveCheckout}, .look = Surface::Plain,
                            .role = TextRole::Heading, .icon = "back", .leaves = true};
    leave->Add<KeyShortcut>(Key::Escape, "Esc");
    MarkForTutorial(*leave, AlertSubStepName::Close);

    // The same offset to which SlideSubPanel sends a part that leaves, so the first opening looks
    // like all later ones.
    constexpr glm::vec2 kBelowScreen{0, kOutOfScreenBottomY};
    Node whole = Overlay{.width = kFill, .height = kFill}(
        At{kBottom}(Column{.look = Surface::Dusk, .width = kFill, .height = kShadeHeight, .shown = false, .as = &_shade}),
        Node(std::move(block)),
        Filled(std::make_unique<SafeArea>(),
               At{kBottom, kBelowScreen}(Drawer()), At{kBottom, kBelowScreen}(CardReader()), At{kBottom, kBelowScreen}(CouponAnswers()),
               At{kBottom}(Row{.look = Surface::Pill, .height = 76, .gap = 16, .padX = 22, .shown = false, .as = &_nextDeed}(
                   Row{.look = Surface::Round, .width = 52, .height = 54}(Label{.term = "{E}", .role = TextRole::Chip}),
                   Label{.term = "", .tint = Tint::White, .as = &_nextDeedText}, Space{0})),
               // On the right it would cover the goods or lie below the assistant.
               At{kBottomLeft, {kOutOfScreenLeftX, 0}}(Row{.shown = false, .as = &_leave}(std::move(leave))),
               At{kTop, {0, -204}}(Row{.look = Surface::ToastBad, .height = 84, .padX = 36, .shown = false, .as = &_prompt}(
                   Label{.term = "", .tint = Tint::White, .as = &_promptText}))));
    // These three merely show something, and a press on them must reach what lies beneath.
    for (const auto& part : {_shade, _nextDeed, _prompt}) part->SetTakesTouches(false);
    for (const auto& part : {_due, _prompt}) part->Add<InFrontOfPeople>();
    // The starting points for the first fade in SlideSubPanel and the first pop in ShowPrompt,
    // which animate from the current value.
    _shade->SetAlpha(0);
    _prompt->SetLocalScale(0);
    return whole;
}

/// The keys 1 to 5 are the notes, 6 to 0 the coins, as they lie.
Node CheckoutPanel::MoneyButton(CurrencyPanelButtonType type)
{
    // Turns the order of the enum into the order of the keys: Dollar1 is 5 and gets (5 + 6) % 10 =
    // 1, Cent1 is 0 and gets 6, Cent50 is 4 and gets 0.
    const int kind = int(type), digit = (kind + 6) % 10;
    const bool isCoin = IsCoin(kind);
    auto button = std::make_unique<Button>(Action(this, &CheckoutPanel::CashPanelTapped, type));
    button->name = NameOf(type);
    button->SetLook(Surface::Slot);
    button->SetCatchesTouches(true);
    button->SetArrangement({.flow = Flow::Overlay, .width = 198, .height = isCoin ? 104.0f : 122.0f});
    for (int i = 0; i < 3; ++i) // a pile, the nearest one on top
    {
        // Coins fan out sideways, at x -14, 0 and 14, with the middle one 4 units off the others;
        // notes are stacked at y 8, 1 and -6.
        const glm::vec2 at = isCoin ? glm::vec2(14 * i - 14, i % 2 * 4 - 2) : glm::vec2(0, 8 - 7 * i);
        button->Put(At{kMiddle, at}(Icon{.icon = MoneyIcon(kind), .size = isCoin ? 100.0f : 176.0f}));
    }
    _cashButtons[size_t(type)] = button.get();
    return WithKeyAtCorner(DigitKey(digit), std::to_string(digit), std::move(button));
}

Node CheckoutPanel::Drawer()
{
    using enum CurrencyPanelButtonType;
    // Takes kCoinCount types in a row from `first`, for the notes as well, so there must be as
    // many notes as coins and both must stay unbroken runs in the enum.
    const auto money = [this](CurrencyPanelButtonType first) {
        Node row = Row{.gap = 12};
        for (int i = 0; i < kCoinCount; ++i) row->Put(MoneyButton(CurrencyPanelButtonType(int(first) + i)));
        return row; };
    const auto small = [this](CurrencyPanelButtonType type, const char* icon) -> Node {
        return PushButton{.term = "", .press = {this, &CheckoutPanel::CashPanelTapped, type}, .look = Surface::Plain, .icon = icon,
                          .width = 112, .name = std::string(NameOf(type)), .as = &_cashButtons[size_t(type)]}; };
    // The line with the change due belongs to the same column as the drawer, so it slides in and
    // out with it and needs no animation of its own.
    return Column{.gap = 12, .align = Align::End, .shown = false, .as = &_subPanels[size_t(PaymentMethods::Cash)]}(
        Row{.look = Surface::Offer, .height = 88, .gap = 18, .padX = 34, .as = &_due}(
            Label{.term = "", .tint = Tint::Ink, .as = &_dueName}, Label{.term = "", .role = TextRole::Figure, .as = &_dueAmount}),
        Row{.look = Surface::Drawer, .gap = 20, .padX = 26, .padY = 24}(
            Column{.gap = 12}(money(Dollar1), money(Cent1)),
            Column{.gap = 12}(
                Row{.gap = 12}(WithKeyAtCorner(Key::Backspace, "Bksp", small(Undo, "back")),
                               WithKeyAtCorner(Key::Delete, "Del", small(Clear, "🗑️"))),
                WithKeyAtCorner(Key::Enter, "Enter",
                                PushButton{.term = "TillGive", .press = {this, &CheckoutPanel::CashPanelTapped, Enter}, .icon = "tick",
                                           .width = 236, .height = 122, .as = &_cashButtons[size_t(Enter)]}))));
}

Node CheckoutPanel::CardReader()
{
    using enum PosKeyType;
    constexpr float kFree = 790; // on its left, so that the screen and the face can be seen
    constexpr float kWide = 120, kHigh = 94, kGap = 10;
    // Every key of the reader is made here, so that the press, the name, the stored reference and
    // the shortcut agree on one type. The callers leave `.press` empty, as it is set here.
    const auto button = [this](PosKeyType type, Key key, PushButton part) {
        part.press = {this, &CheckoutPanel::PosKeyPressed, type};
        part.role = part.look == Surface::Plain ? TextRole::Figure : TextRole::Button;
        part.name = fmt::format("Pos{}", type);
        part.as = &_posButtons[size_t(type)];
        // The conversion to a Node builds the button and fills `_posButtons`, so SetKey has to
        // come after it.
        Node made = part;
        _posButtons[size_t(type)]->SetKey(key);
        return made; };
    const auto named = [&](const char* name, PosKeyType type, Key key, PushButton part) { // its face doesn't say which key presses it
        return WithKeyAtCorner(key, name, button(type, key, std::move(part))); };
    const auto plain = [&](std::string term, Surface look = Surface::Plain, float width = 120) {
        return PushButton{.term = std::move(term), .press = {}, .look = look, .width = width, .height = kHigh}; };
    // The cast works because Num0 to Num9 are the first ten values of PosKeyType.
    const auto digit = [&](int n, float width = 120) {
        return button(PosKeyType(n), DigitKey(n), plain(std::to_string(n), Surface::Plain, width)); };
    const auto digits = [&](int first) { return Row{.gap = kGap}(digit(first), digit(first + 1), digit(first + 2)); };
    // The sizes add up to a closed block: the zero is 2 * 120 + 10 = 250 wide, and with the gap
    // and the point it makes 380, as do three digits. Enter is 2 * 94 + 10 = 198 high and fills
    // the last two rows.
    return Row{.shown = false, .as = &_subPanels[size_t(PaymentMethods::CreditCard)]}(
        Column{.width = kFree},
        Column{.look = Surface::Device, .gap = 14, .padX = 28, .padY = 26}(
            Row{.look = Surface::Display, .width = 4 * kWide + 3 * kGap, .height = 96, .padX = 28, .pack = Align::End}(
                Label{.term = "", .role = TextRole::FigureBig, .as = &_displayedNumText}),
            Row{.gap = kGap}(
                Column{.gap = kGap}(digits(1), digits(4), digits(7),
                                    Row{.gap = kGap}(digit(0, 2 * kWide + kGap), button(Point, Key::Point, plain("DecimalMark")))),
                Column{.gap = kGap}(
                    named("Bksp", BackSpace, Key::Backspace,
                          {.term = "", .press = {}, .look = Surface::Plain, .icon = "back", .width = kWide, .height = kHigh}),
                    named("Del", Clear, Key::Delete, plain("C", Surface::Danger)),
                    named("Enter", Enter, Key::Enter,
                          {.term = "", .press = {}, .icon = "tick", .width = kWide, .height = 2 * kHigh + kGap})))));
}

// Both answers call CouponButtonClicked and differ in the flag bound to them. The balance and day
// labels are kept in `_couponBill` and `_couponDay`, as what to compare with changes from sale to
// sale; the check of the face needs no such value.
Node CheckoutPanel::CouponAnswers()
{
    constexpr float kFree = 520; // they stand below the coupon
    const auto answer = [this](const char* term, const char* icon, Surface look, bool isAccepted) -> Node {
        return PushButton{.term = term, .press = {this, &CheckoutPanel::CouponButtonClicked, isAccepted}, .look = look, .icon = icon,
                          .width = 300, .height = 120}; };
    return Row{.padY = 12, .shown = false, .as = &_subPanels[size_t(PaymentMethods::Coupon)]}(
        Column{.width = kFree},
        Column{.gap = 22}(
            Row{.look = Surface::Pill, .height = 68, .gap = 26, .padX = 28}(
                CouponCheck("🙂", "CouponCheckFace"), CouponCheck("💵", "CouponCheckBalance", &_couponBill),
                CouponCheck("⌛", "CouponCheckDay", &_couponDay)),
            Row{.gap = 40}(WithKeyAtCorner(Key::Backspace, "Bksp", answer("CouponReject", "cross", Surface::Danger, false)),
                           WithKeyAtCorner(Key::Enter, "Enter", answer("CouponAccept", "tick", Surface::Primary, true)))));
}

// Moves one sub-panel and the shade together, in or out. Touches change over at once, not when the
// slide ends: while a part leaves, it can't be pressed any more and the block no longer holds back
// what lies behind.
void CheckoutPanel::SlideSubPanel(PaymentMethods method, bool isIn)
{
    _rayCastBlock->SetActive(isIn);
    Widget* panel = _subPanels[size_t(method)].Get();
    // A slide that is still running is stopped, or it would pull at the same offset and alpha as
    // the new one when a part is reopened within half a second. Both must be active even on the
    // way out, so that the movement is seen.
    for (Widget* part : {panel, _shade.Get()})
    {
        Tween::StopAll(part);
        part->SetActive(true);
    }
    panel->SetTakesTouches(isIn);
    const bool isFast = method != PaymentMethods::Coupon; // it takes presses at once: players know the drawer and the card reader by heart
    if (isIn && !isFast) Interface::Current().pressGuard.PanelOpened(*panel);
    // On the way out the panel is switched off only at the end of the slide; on the way in this
    // changes nothing.
    Tween::Offset(panel, Axis::Y, isIn ? kShownY : kOutOfScreenBottomY, kOpenCloseDuration, {.ease = isIn ? Ease::OutBack : Ease::InQuad})
        .Then([panel, isIn] { panel->SetActive(isIn); });
    Tween::Alpha(_shade.Get(), isIn ? 1 : 0, kOpenCloseDuration).Then([this, isIn] { _shade->SetActive(isIn); });
}

void CheckoutPanel::ShowLeaveButton(bool shown)
{
    // Stores the new state and compares the old one with it, so a repeated call doesn't restart
    // the slide.
    if (std::exchange(_isLeaveShown, shown) == shown) return;
    Tween::StopAll(_leave.Get());
    _leave->SetActive(true);
    _leave->SetTakesTouches(shown);
    Tween::Offset(_leave.Get(), Axis::X, shown ? 0 : kOutOfScreenLeftX, kLeaveSlide).Then([this, shown] { _leave->SetActive(shown); });
}

// A null term hides the line and leaves its text alone.
void CheckoutPanel::ShowNextDeed(const char* term)
{
    _nextDeed->SetActive(term);
    // The term is tested for null before it is compared, and set only if it differs, so the same
    // deed can be asked for again and again at little cost.
    if (term && _nextDeedText->TermName() != term) _nextDeedText->SetTerm(term);
}

void CheckoutPanel::ShowChangeDue()
{
    const float missing = MissingChange();
    _due->SetLook(missing > 0 ? Surface::Offer : missing == 0 ? Surface::Toast : Surface::ToastBad);
    _dueName->SetTerm(missing > 0 ? "ChangeStillDue" : missing < 0 ? "ChangeTooMuch" : "ChangeExact");
    _dueAmount->SetText(MoneyWithCents(std::abs(missing)));
    _dueAmount->SetActive(missing != 0);
    for (const auto& text : {_dueName, _dueAmount}) text->SetTint(missing > 0 ? Tint::Ink : Tint::White);
    Tween::StopAll(_due.Get());
    // Each change gives a small bump, and reaching the exact sum one about three times as strong.
    Tween::PunchScale(_due.Get(), glm::vec3(missing == 0 ? 0.16f : 0.05f), 0.2f);
}

// A new message replaces the one that is up and starts its two seconds afresh.
void CheckoutPanel::ShowPrompt(const std::string& message)
{
    // The pending "prompt" delay tells that a message is still up, in which case the sound isn't
    // repeated. This has to be asked before the delay is renewed below.
    if (!IsDelayed("prompt")) SoundManager::Get().PlaySound(SoundType::Prompt_Negative);
    _promptText->SetText(message);
    _prompt->SetActive(true);
    Tween::StopAll(_prompt.Get());
    Tween::Scale(_prompt.Get(), 1, kPromptPop, {.ease = Ease::OutBack});
    // Otherwise the timer of the earlier message could hide this one too soon.
    CancelDelayed("prompt");
    Delay("prompt", kPromptStays, [this] { HidePrompt(); });
}

// The prompt stays active until it has shrunk away, so the area isn't empty yet during that last
// moment.
Rect CheckoutPanel::PromptArea() const { return _prompt->IsActiveInHierarchy() ? _prompt->Area() : Rect{}; }

// Cancels the timer too, so that it can be called before the two seconds are over without a second
// hiding later.
void CheckoutPanel::HidePrompt()
{
    CancelDelayed("prompt");
    Tween::StopAll(_prompt.Get());
    Tween::Scale(_prompt.Get(), 0, kPromptPop).Then([this] { _prompt->SetActive(false); });
}

// Keeps at most one button lit. The old one is put back before the new one's look is stored; if
// the same button is lit twice, its lit look would otherwise be saved as the unlit one.
void CheckoutPanel::LightUp(Widget* button)
{
    if (_guided)
    {
        // The pulse runs forever and may be stopped at any size up to 1.08, hence the reset to 1.
        Tween::StopAll(_guided.Get());
        _guided->SetLocalScale(1);
        _guided->SetLook(_unlitLook);
    }
    _guided = button;
    if (!button) return;
    _unlitLook = button->Look();
    const bool hasWhiteLetters = _unlitLook == Surface::Primary || _unlitLook == Surface::Danger; // they would be lost on gold
    // A button with white letters keeps its look and is marked by the pulse alone.
    if (!hasWhiteLetters) button->SetLook(Surface::SlotLit);
    Tween::Scale(button, 1.08f, 0.4f, {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true});
}
}
