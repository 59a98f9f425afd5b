/*
 * Chooses one control for the player to press, points the tapping glove at it and, where asked,
 * lights it with a caption. Follow drives it all: a widget that the tutorial overlay highlights
 * comes first, and only without one does NextPress walk through the step's presses in their order.
 * Locate turns a press into widgets, and IsNeeded decides from the cart, the purse and the
 * tutorial whether it still has to be made. Layout has to run before Follow, because it fills the
 * references that Follow uses.
 */
#include "game/guide/GuideHand.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include "game/computer/MarketCSVReader.h"
#include "game/computer/MarketItem.h"
#include "game/computer/ShopMarketCart.h"
#include "game/computer/UpgradeCard.h"
#include "game/economy/Purse.h"
#include "game/foundation/SceneRef.h"
#include "game/guide/Assistant.h"
#include "game/guide/Spotlight.h"
#include "game/guide/TutorialFurniturePlacement.h"
#include "game/kit/Panels.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/GuideParts.h"
#include "game/ordering/MarketGoods.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
Widget* RegisteredControl(AlertSubStepName name)
{
    const auto& controls = AlertSystem::Get().tutorialOverlay.controls;
    const auto found = controls.find(name);
    return found == controls.end() ? nullptr : found->second.Get();
}

template <class Card, class Test> Card* ShownCard(Test isWanted)
{
    const std::vector<Card*> cards = World::Current().FindAll<Card>();
    const auto found = std::ranges::find_if(cards, [&](const Card* card) { return isWanted(*card); });
    return found == cards.end() ? nullptr : *found;
}

// The search starts at the parent, so a list is never taken for its own surroundings. With nested
// lists the innermost one is returned.
ScrollView* ListAround(const Widget& widget)
{
    for (Widget* above = widget.ParentWidget(); above; above = above->ParentWidget())
        if (auto* list = dynamic_cast<ScrollView*>(above)) return list;
    return nullptr;
}

/// Includes what is scrolled out of sight: the hand brings it back.
bool IsWithinReach(const Widget& control)
{
    if (!control.IsActiveInHierarchy() || !control.IsInteractableInHierarchy()) return false;
    const ScrollView* list = ListAround(control);
    return Interface::Current().IsOnTop(list ? *list : control);
}

/// For a control without words, the point in its middle.
Rect WordsOn(Widget& control)
{
    // Starts as a point and only grows, so the result contains the control's centre even when the
    // words lie to one side. With the centre at (100, 50) and a text from (80, 60) to (120, 75) it
    // spans (80, 50) to (120, 75).
    Rect words{control.Centre(), control.Centre()};
    control.VisitShown([&](const Widget& part) {
        if (!dynamic_cast<const Text*>(&part)) return;
        const Rect area = part.Area();
        words = {glm::min(words.low, area.low), glm::max(words.high, area.high)}; });
    return words;
}

/// The hand reaches such words from above.
bool IsLow(const Rect& words)
{
    constexpr float kHandReach = 130;
    return words.low.y < kHandReach;
}

/// What the press that is taught puts into the cart.
std::optional<OrderItem> GoodsOf(const AlertStep& step, AlertSubStepName name)
{
    using enum AlertSubStepName;
    // The furniture presses read the step's index, the product press its product. An empty result
    // tells the callers that the press isn't about goods.
    if (name == SelectProduct) return OrderItem{int(step.product), 1, OrderType::Product};
    if (name == Select_Furniture1 || name == Select_Furniture2) return OrderItem{step.index, 1, OrderType::Furniture};
    return std::nullopt;
}

bool IsNeeded(const AlertStep& step, size_t position, const Widget& control)
{
    using enum AlertSubStepName;
    // Comes before all tests by name, so a tab that is already on is passed over whatever press it
    // stands for.
    if (const auto* tab = dynamic_cast<const Toggle*>(&control)) return !tab->IsOn();
    const AlertSubStepName name = step.subSteps[position];
    const SceneRef<ShopMarketCart> cart;
    // One piece in the cart is enough. With 80 in the cart and a price of 30, CanAfford is asked
    // about 110; if that is too much, NextPress goes on to the step's later presses, such as the
    // one that buys.
    if (const std::optional<OrderItem> goods = GoodsOf(step, name))
        return cart->QuantityOf(*goods) == 0 && Purse::CanAfford(cart->CalculateTotalCartAmount() + PriceOf(*goods));
    if (name == CartBuyBtn) return cart->GetCartCount() > 0;
    if (name == Select) return TutorialFurniturePlacement::IsHeldRackInPlace();
    // As a step's first press, closing the shop is itself the lesson. Further down it waits until
    // the step is completed, or the hand would send the player out too early.
    if (name == ShopCloseBtn) return position == 0 || AlertSystem::Get().IsStepCompleted(step.name);
    // Only a step that is both active and completed rules its press out here.
    return !AlertSystem::Get().IsActive(step.name) || !AlertSystem::Get().IsStepCompleted(step.name);
}
}

Node GuideHand::Layout()
{
    auto spotlight = std::make_unique<Spotlight>();
    // Taken before the move, which leaves the unique_ptr empty. The object itself stays where it
    // is.
    _spotlight = spotlight.get();
    return Overlay{.width = kFill, .height = kFill}(Node(std::move(spotlight)), TappingHand{.shown = false, .as = &_hand, .asGlove = &_glove});
}

void GuideHand::Follow(const AlertStep* step)
{
    Press press = HighlightedPress(step);
    // Worked out before NextPress fills in press.lit. Afterwards every press of a step would count
    // as highlighted and darken the screen.
    const bool isDark = press.lit || (step && step->spotlight && Panels::IsAnyPanelActive());
    if (!press.lit && step) press = NextPress(*step);

    ScrollView* list = press.lit ? ListAround(*press.lit) : nullptr;
    // Scrolls only when the press changes. Doing so in every frame would pull the list back under
    // the player's finger, so _pressed may be updated only after this comparison.
    if (list && _pressed != press.control) list->Show(press.lit);
    _pressed = press.control;

    // A player who scrolls away is looking for something else.
    const bool isSeen = press.lit && (!list || list->Contains(press.lit->Centre()));
    Widget* lit = isSeen && isDark ? press.lit : nullptr;
    // The side is judged by the control where there is one, just as PlaceHand does. While a
    // highlight still waits for its hand there is no control, and the lit widget stands in.
    if (lit) _spotlight->Highlight(lit, CaptionOf(step, press.name), IsLow(WordsOn(*(press.control ? press.control : press.lit))));
    else _spotlight->Hide();

    // The spotlight may already be lit while the hand is hidden, because a highlight has no
    // control until handComesAt.
    _hand->SetActive(isSeen && press.control);
    if (_hand->IsActive()) PlaceHand(*press.control);
}

bool GuideHand::HasCaption() const { return _spotlight->IsLit(); }
Rect GuideHand::Area() const { return _hand->IsActive() ? _glove->Area() : Rect{}; }

GuideHand::Press GuideHand::HighlightedPress(const AlertStep* step)
{
    const TutorialOverlay& overlay = AlertSystem::Get().tutorialOverlay;
    Widget* lit = overlay.highlighted.Get();
    if (!lit || !lit->IsActiveInHierarchy()) return {};
    // A press without a control keeps the hand away for now, while Follow can already light the
    // widget.
    if (Time::Now() < overlay.handComesAt) return {overlay.highlightedPress, nullptr, lit};
    Widget* control = step ? Locate(*step, overlay.highlightedPress).control : RegisteredControl(overlay.highlightedPress);
    // A control that lies outside the highlighted widget is not used. The hand then taps on the
    // highlighted widget itself.
    return {overlay.highlightedPress, control && control->IsIn(lit) ? control : lit, lit};
}

GuideHand::Press GuideHand::NextPress(const AlertStep& step)
{
    for (size_t position = 0; position < step.subSteps.size(); ++position)
    {
        const Press press = Locate(step, step.subSteps[position]);
        // The position is passed on because IsNeeded treats the closing button differently when it
        // comes first.
        if (press.control && IsWithinReach(*press.control) && IsNeeded(step, position, *press.control)) return press;
    }
    return {};
}

/// Cards come and go with their lists, so they are found by what they sell.
GuideHand::Press GuideHand::Locate(const AlertStep& step, AlertSubStepName name)
{
    using enum AlertSubStepName;
    if (const std::optional<OrderItem> goods = GoodsOf(step, name))
    {
        const auto* card = ShownCard<MarketItem>([&](const MarketItem& one) { return IsSameGoods(one.Selection(), *goods); });
        const bool isLearning = !AlertSystem::Get().IsAllStepCompleted_FTUE(); // later the player knows the filter
        // Revealing doesn't change this call's result, which is still empty. A card that appears
        // is found by a later call.
        if (!card && isLearning && goods->orderType == OrderType::Product) SceneRef<MarketCSVReader>()->Reveal(*goods);
        // The hand goes to the button but the whole card is lit, and it is the card that Follow
        // scrolls into view.
        return card ? Press{name, card->AddButton(), WidgetOf(card)} : Press{};
    }
    if (name == SelectLicense || name == SelectLicense_2 || name == SelectExpansion)
    {
        const UpgradeKind kind = name == SelectExpansion ? UpgradeKind::Expansion : UpgradeKind::License;
        const auto* card =
            ShownCard<UpgradeCard>([&](const UpgradeCard& one) { return one.upgrade.kind == kind && one.upgrade.index == step.index; });
        return card ? Press{name, card->BuyButton(), WidgetOf(card)} : Press{};
    }
    Widget* control = RegisteredControl(name);
    // An unregistered name leaves both pointers null, which NextPress skips.
    return {name, control, control};
}

/// A press may have words of its own.
std::string GuideHand::CaptionOf(const AlertStep* step, AlertSubStepName name) const
{
    // The caption for a cart that is too dear beats all others. Then comes the press's own text if
    // there is one, then the step's, and without a step the caption is empty.
    if (name == AlertSubStepName::CartBuyBtn && SceneRef<ShopMarketCart>()->IsTooDear()) return "HandClearCart";
    const std::string own = fmt::format("Hand{}", name);
    return Texts::Has(own) ? own : step ? TermForDevice(step->localization) : std::string();
}

/// It comes from below right, and from the other side where that is outside the screen. The words on the control stay readable.
void GuideHand::PlaceHand(Widget& control)
{
    constexpr float kRightEdge = 130;
    const Rect words = WordsOn(control);
    // On a screen 1920 units wide, words centred beyond 1790 count as right. If they are low as
    // well, the turn for low words wins below.
    const bool isLow = IsLow(words), isRight = words.Centre().x > Screen::Units().x - kRightEdge;
    // The words are measured on the screen while an offset counts within the parent, hence
    // ToLocal. Low words are touched at their upper edge, others at their lower edge, which keeps
    // the glove off the text.
    _hand->SetOffset(_hand->ParentWidget()->ToLocal({words.Centre().x, isLow ? words.high.y : words.low.y}));
    _hand->SetLocalEuler({0, 0, isLow ? TappingHand::kFromAbove : isRight ? -60.0f : 0.0f});
}
}
