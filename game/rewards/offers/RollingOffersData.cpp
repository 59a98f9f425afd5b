/*
 * Turns the JSON steps of a rolling offer into checked rewards. ParseStep reads one step and
 * throws std::invalid_argument for an unknown type or product or an amount that can't be given,
 * and LoadRewardsFromJson catches it to give up the whole offer. The result is therefore complete
 * or empty, and it keeps the order of the input.
 */
#include "game/rewards/offers/RollingOffersData.h"
#include "engine/core/Strings.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/types/ItemType.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr size_t kMostProductsOfAStep = 4; // a card has no room for more
constexpr int kMostBoxesOfAStep = 20;      // of each: they all fall onto the pavement at once

struct RackWord { std::string_view word; RackType rack; };
/// The first that a text contains counts.
constexpr RackWord kRackWords[] = {
    {"dry", RackType::DryRack}, {"fruit", RackType::VegetableRack}, {"vegetable", RackType::VegetableRack}, {"fridge", RackType::Fridge},
    {"deli", RackType::Deli},   {"freezer", RackType::Freezer},     {"storage", RackType::Storage},
};

template <class E> E NamedInStep(std::string_view text, std::string_view field)
{
    if (const std::optional<E> value = ParseEnum<E>(text, Letters::AnyCase)) return *value;
    throw std::invalid_argument(fmt::format("Unknown {}: {}", field, text));
}

RackType ParseRackType(const std::string& text)
{
    const std::string lowered = LowerCase(text);
    // Matching is by part of the text: "Big Fridge" gives Fridge, while "fruit fridge" gives
    // VegetableRack, because fruit stands earlier in the table.
    for (const auto& [word, rack] : kRackWords)
        if (lowered.find(word) != std::string::npos) return rack;
    // Blank text passes without a warning. Both cases fall back to VegetableRack instead of
    // failing the offer.
    if (!Trimmed(text).empty()) Log::Warning("Unrecognized RackType from string: {}", text);
    return RackType::VegetableRack;
}

std::vector<ItemType> ParseProducts(std::string_view text)
{
    std::vector<ItemType> products;
    // Blank entries are skipped, so "Milk,,Sushi" gives two products, but an unknown name throws.
    for (const std::string_view name : Split(text, ','))
        if (!Trimmed(name).empty()) products.push_back(NamedInStep<ItemType>(name, "product"));
    return products;
}

bool CanBeGiven(const RollingOffersRewardDatum& step)
{
    // Rewards other than products need just an amount that isn't negative; 0 passes.
    if (step.rewardType != RollingOffersRewardType::Product) return step.rewardValue >= 0;
    const std::vector<ItemType>& products = step.itemTypes;
    // None is ruled out here because NamedInStep accepts whatever value of the enum the text
    // names.
    return !products.empty() && products.size() <= kMostProductsOfAStep && std::ranges::count(products, ItemType::None) == 0 &&
           step.rewardValue >= 1 && step.rewardValue <= kMostBoxesOfAStep;
}

RollingOffersRewardDatum ParseStep(const RollingOfferRewardDataJsonWrapper& json)
{
    const auto type = NamedInStep<RollingOffersRewardType>(json.Reward_Type, "Reward_Type");
    // A product step counts boxes and ignores Reward_Value; the other types take Reward_Value and
    // ignore Box_Count.
    RollingOffersRewardDatum step{.rewardType = type,
                                  .rewardValue = type == RollingOffersRewardType::Product ? json.Box_Count : json.Reward_Value,
                                  .itemTypes = ParseProducts(json.Products),
                                  .rackType = ParseRackType(json.Furniture),
                                  .offerType = NamedInStep<RollingOffersType>(json.Offer_Type, "Offer_Type")};
    if (!CanBeGiven(step)) throw std::invalid_argument("Its amount or its products can't be given");
    return step;
}
}

int RollingOffersRewardDatum::RackIndex() const
{
    const ShopDataManager& economy = ShopDataManager::Get();
    // An empty name is taken to mean that this rack has no double variation, and the single one is
    // used.
    const bool hasDouble = !economy.GetRack(rackType, VariationType::Double).name.empty();
    return economy.GetRackIndex(rackType, hasDouble ? VariationType::Double : VariationType::Single);
}

std::vector<RollingOffersRewardDatum> LoadRewardsFromJson(std::span<const RollingOfferRewardDataJsonWrapper> steps)
{
    std::vector<RollingOffersRewardDatum> rewards;
    for (const RollingOfferRewardDataJsonWrapper& step : steps)
    {
        try { rewards.push_back(ParseStep(step)); }
        catch (const std::invalid_argument& error)
        {
            Log::Error("There is no rolling offer, because of step {}. {}", step.Step, error.what());
            // Steps already read are dropped too: with a bad third step, the first two aren't
            // offered either.
            return {};
        }
    }
    return rewards;
}
}
