#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Panel.h"
#include "game/rewards/season/SeasonPassManager.h"

namespace Marrowby
{
/// One level of the season pass: the premium reward, the level's mark and the free reward, above each other.
class RewardButtonInstance : public Engine::Component
{
public:
    static constexpr float kWidth = 262;

    RewardButtonInstance(int row, Engine::Call<SeasonRewardCategory> pressed) : _row(row), _pressed(std::move(pressed)) {}
    Engine::Node Layout();

    /// Shows the season as it stands, but no further than that level. What has changed pops.
    void Show(int levelShown);
    void Pop(SeasonRewardCategory track, float delay = 0);
    Engine::Widget* CardOf(SeasonRewardCategory track) const { return _cards[size_t(track)].place.Get(); }

private:
    struct Card
    {
        Engine::Ref<Engine::Widget> place;
        std::optional<SeasonRewardState> state;
        Engine::Tween pop;
    };

    void Dress(SeasonRewardCategory track, SeasonRewardState state);

    const int _row;
    const Engine::Call<SeasonRewardCategory> _pressed;
    std::array<Card, Engine::kCountOf<SeasonRewardCategory>> _cards;
    Engine::Ref<Engine::Widget> _checkPoint, _lock;
};

/// A level's number on the season's mark.
Engine::Node LevelMark(int level, bool isReached, float size);
}
