/*
 * Builds the frame that the pass panels share and plays the celebration when a prize is taken. A
 * derived panel calls Frame() from its Layout(), which sets the references that the other methods
 * use without checking them, so it has to run before the panel is enabled. OnEnable() then fits
 * the ribbon to the screen and hides the unveiling layer. Celebrate() sends balances to their
 * counters and passes boxed prizes to Unveil(), whose layer stays up until it is pressed.
 */
#include "game/rewards/passes/PassPanel.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include "game/kit/Burst.h"
#include "game/kit/Feast.h"

namespace Marrowby
{
using namespace Engine;

Node PassPanel::Frame(const std::string& icon, const std::string& title, Node content, const PassColours& colours)
{
    // Empty space at the right end of the balances row, which keeps the counters clear of the
    // close button in the corner.
    constexpr float kCross = 78;
    // The references are taken before the nodes are moved into the tree below, because the local
    // nodes are empty after that.
    Node balances = Made<PanelBalances>(), feast = Made<Feast>(std::vector<std::string>{colours.spark, "✨"});
    _balances = balances->Get<PanelBalances>();
    _feast = feast->Get<Feast>();
    return Overlay{.width = kFill, .height = kFill}(
        Column{.width = kFill, .height = kFill}(
            Space{40},
            Column{.look = colours.card, .width = kFill, .height = kFill, .gap = 14, .padX = 30, .padY = 24}(
                Row{.width = kFill, .height = 100, .align = Align::Start, .pack = Align::End}(std::move(balances), Space{kCross}),
                std::move(content))),
        At{kTop}(Column{.as = &_heading}(
            Row{.look = colours.ribbon, .height = 116, .gap = 18, .padX = 48}(
                Icon{.icon = icon, .size = 70}, Label{.term = title, .role = TextRole::Title}),
            Row{.look = Surface::Gift, .height = 56, .gap = 10, .padX = 24, .as = &_note}(
                Icon{.icon = "", .size = 48, .as = &_noteIcon}, Label{.term = "", .role = TextRole::Chip, .as = &_noteText}))),
        At{kTopRight, {4, -26}}(PushButton{.term = "", .press = {this, &PassPanel::CloseButtonClicked}, .look = Surface::Danger,
                                           .icon = "cross", .width = 92, .height = 98, .name = "Close", .leaves = true}),
        UnveilingLayout(colours.ribbon), std::move(feast));
}

Node PassPanel::UnveilingLayout(Surface ribbon)
{
    auto stage = std::make_unique<Button>([this] { _unveiling->SetActive(false); });
    _unveiling = stage.get();
    stage->name = "Unveiled";
    stage->SetLeaves(true);
    stage->SetArrangement({.flow = Flow::Overlay, .width = kFill, .height = kFill});
    stage->Put(Patch{.look = Surface::Dim, .colour = {0xFFFFFF, 0.8f}})->SetLocalScale(1.5f); // beyond the margins of the screen
    stage->Put(At{kMiddle, {0, 90}}(Rays(900, {0xFFE9A8, 0.55f})))->SetLocalScale(1.4f);
    stage->Put(At{kMiddle, {0, 90}}(Icon{.icon = "", .size = 560, .as = &_thing}));
    stage->Put(At{kBottom, {0, 70}}(Column{.gap = 12}(
        Row{.look = ribbon, .height = 116, .padX = 64}(Label{.term = "", .role = TextRole::Title, .as = &_thingName}),
        Label{.term = "PrizeWaitsOutside", .role = TextRole::Hud})));
    // With touches switched off for the parts, a press anywhere on the layer reaches the stage
    // itself and hides it.
    stage->VisitShown([&](Widget& part) { part.SetCatchesTouches(&part == stage.get()); });
    return stage;
}

void PassPanel::OnEnable()
{
    constexpr float kWidest = 800, kBalances = 690; // on a narrow screen the ribbon makes way for them
    // With 1800 units across, the ribbon is 800 wide and moves by (1800 - 800) / 2 - 690 = -190,
    // so it ends just where the 690 for the balances begin. With 1400 it shrinks to 710 and starts
    // at the left edge. From 2180 on the offset is 0 and it stays centred.
    const float across = Screen::Units().x - 2 * Interface::Current().Margin(), width = std::min(kWidest, across - kBalances);
    _heading->SetWidth(width);
    _heading->SetOffset({std::min(0.f, (across - width) / 2 - kBalances), 0});
    _unveiling->SetActive(false);
}

void PassPanel::SetNote(const std::string& icon, const std::string& text)
{
    // An empty text hides the whole line, icon included.
    _note->SetActive(!text.empty());
    _noteIcon->SetPicture(icon);
    _noteText->SetText(text);
}

// Frame() binds the cross to this method by member pointer. The call is virtual, so the override
// of a derived panel runs instead.
void PassPanel::CloseButtonClicked() { ClosePanel(); }

void PassPanel::Celebrate(const PrizeLook& prize, Widget& place)
{
    place.SetLocalScale(0.82f);
    Tween::Scale(&place, 1, 0.45f, {.ease = Ease::OutBack});
    // Cash and energy are tested separately, so a prize with both sends two flights. The plain
    // burst at the card, without a counter to fly to, is left for prizes that have neither balance
    // nor box.
    if (prize.hasCash) _feast->Celebrate("💵", place.Centre(), _balances->Cash());
    if (prize.hasEnergy) _feast->Celebrate("⚡", place.Centre(), _balances->Energy());
    if (prize.isBoxed) Unveil(prize);
    else if (!prize.hasCash && !prize.hasEnergy) _feast->Celebrate(prize.picture, place.Centre(), nullptr);
}

void PassPanel::Unveil(const PrizeLook& prize)
{
    _thing->SetPicture(prize.picture);
    _thingName->SetTerm(prize.name);
    _unveiling->SetActive(true);
    _unveiling->SetAlpha(0);
    Tween::Alpha(_unveiling.Get(), 1, 0.15f);
    _thing->SetLocalScale(0.3f);
    Tween::Scale(_thing.Get(), 1, 0.5f, {.ease = Ease::OutBack});
    _feast->Celebrate(prize.picture, _thing->Centre(), nullptr);
}
}
