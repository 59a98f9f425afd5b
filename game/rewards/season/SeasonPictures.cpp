/*
 * Turns a season or a reward into what the interface shows: the name of an icon, a text term and
 * an amount. PrizeLookOf gathers these for one reward from three helpers that go by its type, and
 * takes the pass along because the machine is named there and not in the reward. Pictures made
 * from models are registered under a name when first asked for and found by that name afterwards.
 */
#include "game/rewards/season/SeasonPictures.h"
#include "engine/text/Icons.h"
#include "engine/text/Texts.h"
#include "engine/visual/ModelIcon.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/LookPictures.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/models/arcade/CabinetModel.h"
#include "game/models/goods/RackModel.h"
#include "game/models/presents/RewardModels.h"
#include "game/rewards/season/SeasonPassSO.h"

namespace Marrowby
{
using Engine::Surface;

namespace
{
// The mark is a function that builds the shape from a colour and a gloss, so one shape serves both
// reached levels and those to come.
struct SeasonLook { SeasonStyle style; Solids (*mark)(Colour, float gloss); Colour reached, toCome; };

// In the order of SeasonNameType, without None.
constexpr SeasonLook kSeasonLooks[] = {
    {{"SeasonWinter", "🎄", Surface::Card, Surface::Primary, Surface::FillGood, 0xE2F4E0, 0xBFE6C4}, Bauble, 0x2F9E57, 0xCFE6D2},
    {{"SeasonNewYear", "🏮", Surface::Card, Surface::Danger, Surface::Fill, 0xFFE6CF, 0xFFC9A8}, PaperLantern, 0xDD352C, 0xF8D2BC},
    {{"SeasonLove", "💘", Surface::Season, Surface::SeasonRibbon, Surface::SeasonFill, 0xFFE3EA, 0xFFC4D2}, Heart, 0xF0476F, 0xF6C3CF},
};
// Stops the build when a season is added without a look, which would otherwise be read past the
// end of the table.
static_assert(std::size(kSeasonLooks) == Engine::kCountOf<SeasonNameType> - 1);

// The table leaves out None, so a season's value is one more than its index: 3 gives index 2, the
// heart. A value of 0 is raised to 1 and gets the first look instead of index -1.
const SeasonLook& LookOfSeason(SeasonNameType season) { return kSeasonLooks[std::max(int(season), 1) - 1]; }

// The name is the key: once it is known, build is ignored. It must therefore contain everything
// that changes the model, or a second model would show the first one's picture.
std::string IconOfModel(std::string name, std::function<Engine::Tree()> build, float yaw, float pitch)
{
    if (!Engine::Icons::Find(name)) Engine::AddModelIcon(name, {"", std::move(build)}, yaw, pitch);
    return name;
}

// The index counts within the table of the reward's own look; one outside it throws
// std::out_of_range.
LookOption OptionOf(const SeasonReward& reward) { return LookOptions(reward.look).at(size_t(reward.index)); }

std::string RewardIcon(const SeasonReward& reward, const SeasonPassSO& pass)
{
    using enum SeasonRewardType;
    switch (reward.type)
    {
    case Energy: return "⚡";
    case Cash: return "💵";
    case Buff: return "🌟";
    case SeasonalGoods: return UnitIcon(reward.item);
    case TipJar: return TipJarPicture(reward.skin, 0.5f);
    case Exterior:
    case Wallpaper:
    case Tile: return LookIcon(OptionOf(reward));
    case FloorDecor:
    case WallDecor: return Prize{.decor = reward.decor}.Picture();
    case RackDesign:
    {
        const DesignType design = ShopDataManager::Get().GetRackFilm(reward.index).designType;
        // Named by design and not by index, so films that share a design share one icon. The bound
        // arguments leave a function that needs none, as IconOfModel expects.
        return IconOfModel(fmt::format("season rack {}", design),
                           std::bind_front(BuildRack, RackType::DryRack, VariationType::Single, design), 150, 18);
    }
    case Arcade:
        return IconOfModel(fmt::format("season machine {}", pass.arcadeMachineType),
                           std::bind_front(BuildCabinet, pass.arcadeMachineType), -24, 10);
    }
    return {};
}

std::string RewardName(const SeasonReward& reward, const SeasonPassSO& pass)
{
    using enum SeasonRewardType;
    const ShopDataManager& economy = ShopDataManager::Get();
    switch (reward.type)
    {
    // Energy and cash have no name and end at the empty text below.
    case Energy:
    case Cash: break;
    case Buff: return "SeasonBuff";
    case SeasonalGoods: return economy.GetItemName(reward.item);
    case TipJar: return std::string(Engine::NameOf(reward.skin));
    case Exterior:
    case Wallpaper:
    case Tile: return OptionOf(reward).NameTerm();
    case FloorDecor:
    case WallDecor: return economy.GetDecor(reward.decor).name;
    case RackDesign: return economy.GetRackFilm(reward.index).name;
    case Arcade: return economy.GetArcadeMachine(pass.arcadeMachineType).name;
    }
    return {};
}

std::string RewardAmount(const SeasonReward& reward)
{
    using enum SeasonRewardType;
    // Comes first, so that a machine without cash shows no amount instead of a zero.
    if (reward.amount == 0) return {};
    // Goes through Cash() so that the label shows the raised sum in a grown store. A machine's
    // amount is money too, not a number of machines.
    if (reward.type == Cash || reward.type == Arcade) return "+" + Money(float(reward.Cash()));
    if (reward.type == Energy) return fmt::format("+{}", reward.amount);
    if (reward.type == Buff) return Engine::LiveTerm("SeasonBuffLasts", {{"VALUE", std::to_string(reward.amount)}});
    // Goods are counted in units, not boxes: 2 boxes of 12 show ×24. A single decoration shows
    // nothing, as ×1 would tell no more than its picture.
    const int count = reward.amount * (reward.type == SeasonalGoods ? ShopDataManager::Get().GetItem(reward.item).unitCount : 1);
    return count > 1 ? fmt::format("×{}", count) : "";
}
}

const SeasonStyle& StyleOf(SeasonNameType season) { return LookOfSeason(season).style; }

std::string LevelMarkIcon(SeasonNameType season, bool isReached)
{
    const SeasonLook& look = LookOfSeason(season);
    // The look may be captured by reference because it lies in a constant table that outlives the
    // call. Both the season and the reached state go into the name, which keeps the two marks of a
    // season apart.
    const auto build = [&look, isReached] {
        return Thing("Mark", isReached ? look.mark(look.reached, 0.7f) : look.mark(look.toCome, 0.2f)); };
    return IconOfModel(fmt::format("season mark {} {}", season, isReached), build, 0, 0);
}

PrizeLook PrizeLookOf(const SeasonReward& reward, const SeasonPassSO& pass)
{
    using enum SeasonRewardType;
    // A machine is both cash and a thing for the store, so it sets flags of both kinds. Goods
    // count as a thing and come boxed, but get no margin.
    const bool isCash = reward.type == Cash || reward.type == Arcade, isGoods = reward.type == SeasonalGoods;
    return {.picture = RewardIcon(reward, pass), .name = RewardName(reward, pass), .amount = RewardAmount(reward),
            .hasCash = isCash, .hasEnergy = reward.type == Energy, .isThing = reward.IsForTheStore() || isGoods,
            .hasMargin = reward.IsForTheStore(),
            .isBoxed = isGoods || reward.type == FloorDecor || reward.type == WallDecor || reward.type == RackDesign};
}
}
