/*
 * Shows the day's steps of the rewards tree as a row of cards with a progress bar. Layout()
 * subscribes to the manager, whose onBegun adds the HUD button that leads to Open(). Pressing the
 * card that is due asks the manager for an advertisement, and onGranted brings control back here
 * to redraw and celebrate. The panel keeps no progress of its own but reads it from the manager at
 * each refresh.
 */
#include "game/rewards/passes/RewardsTreePanel.h"
#include "engine/text/Texts.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudIcon.h"
#include "game/kit/Panels.h"
#include "game/rewards/passes/RewardsTreeManager.h"

namespace Marrowby
{
using namespace Engine;

// The manager must exist already, since Layout() subscribes to it without a check.
RewardsTreePanel::RewardsTreePanel(RewardsTreeManager* manager) : _rewardsTreeManager(manager) {}

Node RewardsTreePanel::Layout()
{
    _rewardsTreeManager->onBegun.Add(this, &RewardsTreePanel::AddHudButton);
    _rewardsTreeManager->onGranted.Add(this, &RewardsTreePanel::OnGranted);
    return Frame("🌳", "RewardsTree", Column{.height = kFill, .gap = 50}(
        Row{.gap = 20, .as = &_buttons}, Bar{.width = 1200, .look = Surface::FillGood, .track = Surface::GiftTaken, .as = &_progressBar}));
}

void RewardsTreePanel::AddHudButton()
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    Node button = Made<HudIcon>(HudIcon::Setup{"RewardsTree", "🌳", {this, &RewardsTreePanel::Open}, Key::Home, "Home"});
    holder.AddButtonToHorizontalGrid(holder.gridHorizontalHolder2->Put(std::move(button)), HudRowPlace::RewardsTree);
}

void RewardsTreePanel::Open()
{
    if (Panels::IsAnyPanelActive()) return;
    // Done before the cards are built, so a panel opened after midnight shows the new day.
    _rewardsTreeManager->CheckAndResetRewards();
    OpenPanel();
    RefreshButtons();
}

void RewardsTreePanel::RefreshButtons()
{
    using enum PrizeState;
    // With a count of 2, steps 0 and 1 are taken, step 2 waits for an advertisement, 3 and 4 are
    // coming, and the bar stands at 0.4. At 5 all are taken and the note changes to tomorrow's.
    const int count = _rewardsTreeManager->RewardCount();
    _buttons->Clear();
    for (int step = 0; step < TreeRewardList::kSteps; ++step)
    {
        const Prize prize = _rewardsTreeManager->RewardOf(step);
        // Each card gets the same press, but PrizeCard::Make() keeps it just for the one that is
        // due.
        Widget* card = _buttons->Put(PrizeCard{.prize = prize,
                                               .state = step < count ? Taken : step == count ? ForAnAd : Coming,
                                               .name = fmt::format("Step {}", step + 1),
                                               .press = {_rewardsTreeManager.Get(), &RewardsTreeManager::ShowRewardedAD},
                                               .size = {236, 400}});
        if (prize.IsThing()) card->Put(At{kTop, {0, -14}}(Label{.term = prize.Name(), .role = TextRole::Chip}));
    }
    _progressBar->SetFill(float(count) / TreeRewardList::kSteps);
    SetNote("📅", LiveTerm(count < TreeRewardList::kSteps ? "TreeHint" : "ChainTomorrow"));
}

void RewardsTreePanel::OnGranted(int step)
{
    // A closed panel needs no update here, as Open() rebuilds the cards.
    if (!IsPanelActive()) return;
    // Refreshing replaces the cards, so the one to celebrate is fetched afterwards. Its index
    // equals the step because they are put in order into an emptied row.
    RefreshButtons();
    Celebrate(_rewardsTreeManager->RewardOf(step), *static_cast<Widget*>(_buttons->Child(size_t(step))));
}
}
