/*
 * Builds one column of the season pass and redraws just what has changed since the last call.
 * Layout makes empty places and binds them to _cards, _checkPoint and _lock, so it has to run
 * before Show. Show compares the season's states with those kept in _cards, then lets Dress refill
 * a place and Pop move it. Presses go to the callback from the constructor, which decides what
 * they mean.
 */
#include "game/rewards/season/RewardButtonInstance.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/rewards/passes/PrizeCard.h"
#include "game/rewards/season/SeasonPassSO.h"
#include "game/rewards/season/SeasonPictures.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr glm::vec2 kRewardCard{238, 340};
constexpr float kCheckPoint = 112;
}

Node LevelMark(int level, bool isReached, float size)
{
    return Overlay{.width = size, .height = size}(
        Icon{.icon = LevelMarkIcon(SeasonPassManager::Get().currentSeasonPassName, isReached), .size = size},
        Label{.term = std::to_string(level), .role = TextRole::HudSmall, .tint = isReached ? Tint::White : Tint::Ink});
}

Node RewardButtonInstance::Layout()
{
    const auto placeOf = [this](SeasonRewardCategory track) {
        return Overlay{.width = kRewardCard.x, .height = kRewardCard.y, .as = &_cards[size_t(track)].place}; };
    return Column{.width = kWidth}(
        placeOf(SeasonRewardCategory::Premium),
        Overlay{}(Overlay{.width = kCheckPoint, .height = kCheckPoint, .as = &_checkPoint},
                  At{kBottomRight, {2, 2}}(Column{.as = &_lock}(Icon{.icon = "🔒", .size = 42}))),
        placeOf(SeasonRewardCategory::Free));
}

void RewardButtonInstance::Show(int levelShown)
{
    // _row counts from 0: with levelShown 3, rows 0 to 2 are reached and row 3 carries the lock.
    const bool isReached = _row < levelShown;
    const std::optional<SeasonRewardState> before = _cards[0].state;
    // An empty state marks the first call, which draws the mark without a punch. Later the mark is
    // redrawn when the row flips between reached and not reached. The old state is read before the
    // loop below overwrites it.
    if (!before || (before != SeasonRewardState::Locked) != isReached)
    {
        _checkPoint->Clear();
        _checkPoint->Put(LevelMark(_row + 1, isReached, kCheckPoint));
        if (before) Tween::PunchScale(_checkPoint.Get(), glm::vec3(0.25f), 0.3f, {.frequency = 2});
    }
    _lock->SetActive(_row == levelShown); // one lock stands for all that are to come
    for (const SeasonRewardCategory track : ValuesOf<SeasonRewardCategory>())
    {
        // levelShown may lag behind the season's level while level-ups are played, so a row beyond
        // it stays locked whatever the season says.
        const SeasonRewardState state = isReached ? SeasonPassManager::Get().StateOf(track, _row) : SeasonRewardState::Locked;
        if (std::exchange(_cards[size_t(track)].state, state) == state) continue;
        Dress(track, state);
        if (before && state != SeasonRewardState::Claimed) Pop(track); // the celebration moves that one
    }
}

void RewardButtonInstance::Dress(SeasonRewardCategory track, SeasonRewardState state)
{
    using enum PrizeState;
    const SeasonPassManager& season = SeasonPassManager::Get();
    const SeasonStyle& style = StyleOf(season.currentSeasonPassName);
    const SeasonReward& reward = season.Pass().Reward(track, _row);
    const bool isPremium = track == SeasonRewardCategory::Premium;
    const PrizeState offer = reward.needsAd ? ForAnAd : Ready;
    // BehindAd ends up as Coming, like Locked; the press then tells the two apart.
    const PrizeState shown = state == SeasonRewardState::Claimed ? Taken : state == SeasonRewardState::Claimable ? offer : Coming;
    const Action press = [this, track] { _pressed(track); };

    Widget* place = CardOf(track);
    place->Clear();
    place->Put(PrizeCard{.prize = PrizeLookOf(reward, season.Pass()),
                         .state = shown,
                         .name = fmt::format("{} {}", track, _row + 1),
                         .press = press,
                         .size = kRewardCard,
                         .colour = reward.IsForTheStore() ? style.strong : isPremium ? style.pale : Colour(),
                         .pile = reward.type == SeasonRewardType::Buff ? 1 : isPremium ? 3 : 2,
                         .refused = press});
    if (reward.needsAd && shown == Coming) place->Put(At{kTopLeft, {10, -10}}(Icon{.icon = kAdIcon, .size = 52}));
}

void RewardButtonInstance::Pop(SeasonRewardCategory track, float delay)
{
    Card& card = _cards[size_t(track)];
    // A pop that is still running goes on, so a wave doesn't restart a card that has just changed.
    if (!card.pop.IsRunning()) card.pop = Tween::PunchScale(card.place.Get(), glm::vec3(0.1f), 0.35f, {.frequency = 1.5f, .delay = delay});
}
}
