/*
 * Builds the widgets of the season pass panel for the season in _currentSeasonPassName. Layout
 * gives only an empty overlay, and Dress fills it with the frame, the toast and the help prompt.
 * Hero leaves empty places and keeps references to them; ShowNextThing fills those from the pass
 * and the level shown, so it needs Dress to have run first. Tracks makes one button for each level
 * and collects them in _rewardButtons for the handler's other methods.
 */
#include "game/kit/Burst.h"
#include "game/rewards/season/RewardButtonInstance.h"
#include "game/rewards/season/SeasonPassPanelHandler.h"
#include "game/rewards/season/SeasonPassSO.h"
#include "game/rewards/season/SeasonPictures.h"

namespace Marrowby
{
using namespace Engine;

Node SeasonPassPanelHandler::Layout() { return Overlay{.width = kFill, .height = kFill, .as = &_mainPanel}; }

// Starts by clearing the panel, so it can run again for another season without stacking a second
// frame on the first. Everything ShowNextThing put into the old hero goes with it and has to be
// put there again.
void SeasonPassPanelHandler::Dress()
{
    const SeasonStyle& style = StyleOf(_currentSeasonPassName);
    _mainPanel->Clear();
    Node content = Row{.width = kFill, .height = kFill, .gap = 20, .align = Align::Stretch}(Hero(), Tracks());
    _mainPanel->Put(Frame(style.icon, style.title, std::move(content), {.card = style.card, .ribbon = style.ribbon, .spark = style.icon}));
    _mainPanel->Put(Row{.look = Surface::Toast, .height = 76, .padX = 26, .shown = false, .as = &_popupBubble}(
        Label{.term = "", .role = TextRole::HudSmall, .as = &_popupBubbleText}));
    // The toast lies over the panel, so it must let touches through to what is under it.
    _popupBubble->SetCatchesTouches(false);
    _mainPanel->Put(InfoPrompt());
}

Node SeasonPassPanelHandler::Hero()
{
    const SeasonStyle& style = StyleOf(_currentSeasonPassName);
    return Overlay{.width = 420, .height = kFill}(
        Patch{.look = Surface::Gift, .colour = style.strong},
        At{kMiddle, {0, 40}}(Rays(640, {0xFFFFFF, 0.9f})),
        Overlay{.width = kFill, .height = kFill, .padX = 14, .as = &_nextThing},
        At{kBottomRight, {-22, 184}}(PushButton{.term = "?", .press = [this] { _infoPrompt->SetActive(true); }, .look = Surface::Plain,
                                                .role = TextRole::Chip, .width = 72, .height = 72, .name = "SeasonHowItWorks"}),
        At{kBottom, {0, 22}}(Column{.look = Surface::Gift, .width = 376, .height = 150}(
            Row{}(Column{.as = &_levelMark},
                  Bar{.width = 168, .look = style.fill, .track = Surface::GiftTaken, .height = 36, .as = &_smallProgressBar},
                  Column{.as = &_nextLevelMark}),
            Label{.term = "", .role = TextRole::Small, .as = &_seasonLevelXPText})));
}

/// The next thing for the store; after the last one, always that of the last level.
void SeasonPassPanelHandler::ShowNextThing()
{
    // Rows count from 0 and levels from 1, so the current level used as a row is already the level
    // after it. At level 4 the search starts at row 4, which is level 5. If that premium reward is
    // cash and the one in row 5 is a decoration, row ends at 5 and levels is 5 + 1 - 4 = 2.
    constexpr float kMark = 96;
    const SeasonPassSO& pass = SeasonPassManager::Get().Pass();
    const int last = pass.TotalLevels() - 1;
    // Without the limit, the last level would point one row past the end: at level 30 of 30 it
    // gives row 29, and levels becomes 0.
    int row = std::min(_currentLevelForUI, last);
    while (row < last && !pass.Reward(SeasonRewardCategory::Premium, row).IsForTheStore()) ++row;
    // The loop stops at the last row without testing its premium reward, and there the free
    // track's reward is shown instead.
    const SeasonRewardCategory track = row == last ? SeasonRewardCategory::Free : SeasonRewardCategory::Premium;
    const PrizeLook thing = PrizeLookOf(pass.Reward(track, row), pass);
    const int levels = row + 1 - _currentLevelForUI;

    // These places outlive a change of level, so the old contents have to go before the new are
    // put in.
    for (Widget* place : {_nextThing.Get(), _levelMark.Get(), _nextLevelMark.Get()}) place->Clear();
    _nextThing->Put(At{kTop, {0, -26}}(Column{.gap = 2}(
        Label{.term = thing.name, .role = TextRole::Heading},
        Label{.term = levels == 0 ? "SeasonAllReached" : levels == 1 ? "SeasonOneLevelToGo" : "SeasonLevelsToGo", .role = TextRole::Label,
              .tint = Tint::Ink, .value = std::to_string(levels)})));
    _nextThing->Put(At{kMiddle, {0, 30}}(Floating(Icon{.icon = thing.picture, .size = 370}, 16)));
    _levelMark->Put(LevelMark(_currentLevelForUI, true, kMark));
    if (levels > 0) _nextLevelMark->Put(LevelMark(_currentLevelForUI + 1, false, kMark));
}

Node SeasonPassPanelHandler::Tracks()
{
    // Dress has thrown away the buttons of an earlier season. The list starts empty so that a
    // button's index is its row again.
    _rewardButtons.clear();
    const auto rowOf = [this](const SeasonPassSO::Level&, int row) {
        // The row is bound here; the track is left open for the button to pass when one of its two
        // rewards is pressed.
        Node node = Made<RewardButtonInstance>(row, Call<SeasonRewardCategory>(this, &SeasonPassPanelHandler::PressReward, row));
        _rewardButtons.push_back(node->Get<RewardButtonInstance>());
        return node; };
    // The rows must exist before the expression below, because the bar's width counts the buttons
    // that rowOf has collected. Built in place, they might come after the width was worked out,
    // which would then be 0.
    std::vector<Node> rows = Each(SeasonPassManager::Get().Pass().levels, rowOf);
    return ScrollRow{.width = kFill, .height = kFill, .view = &_view}(Overlay{}(
        Bar{.width = RewardButtonInstance::kWidth * float(_rewardButtons.size()), .look = StyleOf(_currentSeasonPassName).fill,
            .track = Surface::GiftTaken, .as = &_mainProgressBar},
        Row{}(std::move(rows))));
}

Node SeasonPassPanelHandler::InfoPrompt()
{
    constexpr std::pair<const char*, const char*> kLines[] = {
        {"🛒", "SeasonInfoServe"}, {"🎁", "SeasonInfoTake"}, {"🍬", "SeasonInfoGoods"}, {"⏳", "SeasonInfoEnd"}};
    const auto lineOf = [](const auto& line) {
        return Row{.look = Surface::Well, .gap = 28, .padX = 28, .padY = 18}(
            Icon{.icon = line.first, .size = 84},
            Column{.width = kFill, .align = Align::Start}(Label{.term = line.second, .align = Align::Start, .wrap = true})); };
    Node dark = Patch{.look = Surface::Dim, .colour = {0xFFFFFF, 0.7f}};
    dark->SetLocalScale(1.5f); // beyond the margins of the screen
    // Keeps presses from reaching the panel behind while the prompt is open. The prompt is only
    // hidden on closing, so the question mark in Hero can show the same one again.
    dark->SetCatchesTouches(true);
    return Overlay{.width = kFill, .height = kFill, .shown = false, .as = &_infoPrompt}(
        std::move(dark),
        Card{.title = "SeasonHowItWorks", .width = 1000, .gap = 18}(
            Each(kLines, lineOf), PushButton{.term = "Great", .press = [this] { _infoPrompt->SetActive(false); }, .leaves = true}));
}
}
