#pragma once
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include <algorithm>
#include <vector>

namespace Marrowby
{
/// How many pieces of one kind of dirt.
struct DirtLimits
{
    int min, max; ///< the most that chance creates: in a store without expansions, and in one with 11
    int customerReaction;
};

/// Whether to create one more, at random, when there are already `count`.
bool RollForDirt(float probability, int count, const DirtLimits& limits);

/// What the lists of litter and of spills have in common. A piece that a cleaner has claimed stays listed.
template <class Dirt> class DirtEmitter
{
public:
    const std::vector<Engine::Ref<Dirt>>& All() const { return _pieces; } ///< the oldest first
    bool ReachedCustomerReactionLimit() const { return int(_pieces.size()) >= _limits.customerReaction; }

    Engine::Event<> TrashAddOrRemoved; ///< also raised by a cleaner who claims a piece

protected:
    explicit DirtEmitter(const DirtLimits& limits) : _limits(limits) {}

    bool Roll(float probability) const { return RollForDirt(probability, int(_pieces.size()), _limits); }
    int UnclaimedCount() const { return int(_pieces.size()) - int(std::ranges::count_if(_pieces, &Dirt::IsClaimed)); }

    /// Takes them off the list and returns them.
    std::vector<Engine::Ref<Dirt>> TakeUnclaimed()
    {
        const auto unclaimed = std::ranges::stable_partition(_pieces, &Dirt::IsClaimed);
        std::vector<Engine::Ref<Dirt>> taken(unclaimed.begin(), unclaimed.end());
        _pieces.erase(unclaimed.begin(), unclaimed.end());
        TrashAddOrRemoved.Raise();
        return taken;
    }

    std::vector<Engine::Ref<Dirt>> _pieces;

private:
    const DirtLimits _limits;
};
}
