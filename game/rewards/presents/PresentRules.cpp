/*
 * Reads the rules at the first Get and keeps them, after checking what the rest of the game relies
 * on. A failed check throws before anything is kept, so the next Get tries again.
 */
#include "game/rewards/presents/PresentRules.h"
#include "engine/storage/Json.h"
#include "game/foundation/Static.h"

namespace Marrowby
{
namespace
{
Static<std::optional<PresentRules>> s_rules;
}

PresentRules PresentRules::Load()
{
    constexpr std::string_view kFile = "presents.json";
    const auto require = [kFile](bool holds, std::string_view what) {
        if (!holds) throw Engine::JsonError(fmt::format("{}: {}", kFile, what)); };
    const auto rules = Engine::LoadContent<PresentRules>(kFile);
    for (const RVsOffer& offer : rules.offers)
    {
        // The offer finds itself too, so a count of 1 means that its type is unique.
        require(std::ranges::count(rules.offers, offer.rVsOffer, &RVsOffer::rVsOffer) == 1, fmt::format("{} stands twice", offer.rVsOffer));
        require(!offer.rewards.empty(), fmt::format("{} has no rewards", offer.rVsOffer));
    }
    require(rules.boxCapacity > 1 && rules.carryMoreBoxes > 1, "boxCapacity and carryMoreBoxes must be 2 or more");
    return rules;
}

const PresentRules& PresentRules::Get()
{
    if (!*s_rules) s_rules = Load();
    return **s_rules;
}

size_t GetRewardProbabilityIndex(std::span<const RVRewardProbability> rewards, int draw)
{
    // Each row takes its share off the draw until nothing is left. With shares of 60, 30 and 10, a
    // draw of 75 leaves 15, then -15, which is row 1; a draw of 60 leaves 0 and is still row 0.
    for (size_t row = 0; row < rewards.size(); ++row)
        if ((draw -= rewards[row].probability) <= 0) return row;
    return 0;
}
}
