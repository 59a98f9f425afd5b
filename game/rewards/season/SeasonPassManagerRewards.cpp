/*
 * Turns served customers into experience, experience into levels, and levels into rewards that are
 * paid and marked in _record. A press goes through ClaimRewardAtIndex, where an advertisement may
 * come first, to Claim and Give; at the season's end PayReachedRewards calls Give directly and
 * tells the result in one notice. Pass() follows the record's season and not
 * currentSeasonPassName, so an old season can still be paid while the next one is being set up.
 */
#include "engine/text/Texts.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLooks.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/saves/RackFile.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/ordering/OrderSystem.h"
#include "game/rewards/season/CupidBuff.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/rewards/season/SeasonPassPanelHandler.h"
#include "game/rewards/season/SeasonPassSO.h"
#include "game/rewards/season/SeasonPictures.h"
#include "game/store/BoxDataManager.h"
#include "game/store/SeasonEndPanel.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
namespace
{
// Indexed by the season's number, so the order must match the enum. The assertion below catches a
// missing key, but not a wrong order.
constexpr const char* kArcadeDeliveredKeys[] = {"", "ArcadeXmasDelivered", "ArcadeCNYDelivered", "ArcadeVP25Delivered"};
static_assert(std::size(kArcadeDeliveredKeys) == Engine::kCountOf<SeasonNameType>);

void GrantReward(const SeasonReward& reward)
{
    using enum SeasonRewardType;
    BoxDataManager& boxes = BoxDataManager::Get();
    // Cases that return skip the arrival sound at the end; those that break bring an order or a
    // box and play it.
    switch (reward.type)
    {
    case Energy: return Purse::AddEnergy(reward.amount, EnergySourceType::SeasonEnergy);
    case Cash:
    case Arcade: return Purse::AddCash(float(reward.Cash()), CashSourceType::Season); // the machine comes with the last level
    case Buff: return CupidBuff::Get().ClaimBuff(std::chrono::minutes(reward.amount));
    case TipJar: return PurchaseTipJarSkin(int(reward.skin));
    case Exterior:
    case Wallpaper:
    case Tile: return OwnLook(reward.look, reward.index);
    case FloorDecor:
    case WallDecor: OrderSystem::Get().OrderDecor(reward.decor, reward.amount); break;
    case RackDesign: boxes.SpawnRackFilmBox(reward.film, reward.index, reward.amount, -1); break;
    case SeasonalGoods:
        // Three boxes take three calls here, whereas a rack design passes its amount on in one.
        for (int box = 0; box < reward.amount; ++box) boxes.SpawnSeasonProductBox(reward.item);
        break;
    }
    SoundManager::Get().PlaySound(SoundType::OrderArrival);
}

/// Built, in its box, or unpacked in the hands.
bool StoreHas(ArcadeMachineType machine)
{
    const auto holdsIt = [=](const BoxData& box) {
        return box.orderType == OrderType::ArcadeMachine && box.subCategoryIndex == int32_t(machine); };
    return std::ranges::any_of(BoxDataManager::Get().GetBoxDataArrayToSave(false), holdsIt) ||
           std::ranges::count(ShopAssetManager::Get().GetRackDataToSave().arcadeMachineDatas, machine, &ArcadeMachineData::itemIndex) > 0;
}

/// The first row when no level gives it.
int RowThatGives(const SeasonPassSO& pass, const std::function<bool(const SeasonReward&)>& isWanted)
{
    // The track is the outer loop, so a match on the first track wins even if the other one has an
    // earlier row.
    for (const SeasonRewardCategory track : Engine::ValuesOf<SeasonRewardCategory>())
        for (int row = 0; row < pass.TotalLevels(); ++row)
            if (isWanted(pass.Reward(track, row))) return row;
    return 0;
}
}

// Experience

const SeasonPassSO& SeasonPassManager::Pass() const { return SeasonPassSO::Of(_record.SeasonPassName); }
// Equality is enough because neither GrantSeasonPassXP nor LevelUp goes beyond the last level.
bool SeasonPassManager::IsComplete() const { return Level() == Pass().TotalLevels(); }
int SeasonPassManager::SeasonXPMultiplier() const { return Pass().seasonXPMultiplier; }

int SeasonXpFactor(SeasonNameType season, int seasonXpMultiplier)
{
    // Xmas24 ignores the multiplier. With a multiplier of 3, ChineseNewYear25 gives 6 and the
    // others 3.
    if (season == SeasonNameType::Xmas24) return 4;
    return season == SeasonNameType::ChineseNewYear25 ? 2 * seasonXpMultiplier : seasonXpMultiplier;
}

void SeasonPassManager::CreditCustomer()
{
    const int factor = Prefs::SeasonPassActive() ? SeasonXpFactor(currentSeasonPassName, SeasonXPMultiplier()) : 1;
    GrantSeasonPassXP(CustomerAIManager::Get().userSeasonPassXpPerCustomer * customerXpFactor * factor);
}

void SeasonPassManager::GrantSeasonPassXP(int value)
{
    // Not by the store's level: while the season isn't active, its record isn't loaded and must not be overwritten.
    if (!seasonPassIsActive || !Prefs::SeasonPassActive() || IsComplete()) return;
    // The experience is a running total that isn't reset at a level. It stops at what the last
    // level needs.
    _record.SeasonCurrentXP = std::min(_record.SeasonCurrentXP + value, Pass().XpOf(Pass().TotalLevels()));
    // If level 5 needs 2500, a step from 2400 to 2600 raises the level once and keeps the 100
    // beyond it. Should the total already cover level 6 too, that level comes with the next grant.
    if (_record.SeasonCurrentXP >= Pass().XpOf(Level() + 1))
    {
        ++_record.SeasonCurrentLevel;
        seasonLevelUpEvent.Raise();
    }
    SaveSeasonData();
}

float SeasonPassManager::LevelProgress() const
{
    // A complete pass has no next level whose experience could be read below.
    if (IsComplete()) return 1;
    const int begin = Pass().XpOf(Level());
    // From 2000 to 2500, a total of 2340 gives 340 / 500 = 0.68. The limit of 1 matters after a
    // large grant, when the total may lie beyond the next level.
    return std::min(float(_record.SeasonCurrentXP - begin) / float(Pass().XpOf(Level() + 1) - begin), 1.0f);
}

std::string SeasonPassManager::GetSeasonPassXp() const
{
    if (IsComplete()) return Engine::LiveTerm("SeasonComplete");
    const int begin = Pass().XpOf(Level());
    return fmt::format("{0}/{1}", _record.SeasonCurrentXP - begin, Pass().XpOf(Level() + 1) - begin);
}

void SeasonPassManager::LevelUp(int levels)
{
    // A jump past the last level is refused as a whole, not shortened.
    if (Level() + levels > Pass().TotalLevels()) return;
    _record.SeasonCurrentLevel += levels;
    // Moves the total to the start of the new level; with the old one LevelProgress would be
    // negative.
    _record.SeasonCurrentXP = Pass().XpOf(Level());
    seasonLevelUpEvent.Raise();
    SaveSeasonData();
}

void SeasonPassManager::CompleteSeason() { LevelUp(Pass().TotalLevels() - Level()); }

// Rewards

SeasonRewardState SeasonPassManager::StateOf(SeasonRewardCategory track, int row) const
{
    if (row >= Level()) return SeasonRewardState::Locked;
    // Tested before the advertisements, so a reward that has been taken stays Claimed whatever is
    // open before it.
    if (_record.IsClaimed(track, row)) return SeasonRewardState::Claimed;
    // Looks at the same track only. If row 2 waits for its advertisement, row 2 itself is
    // Claimable and the later unclaimed rows of its track are BehindAd.
    for (int before = 0; before < row; ++before)
        if (Pass().Reward(track, before).needsAd && !_record.IsClaimed(track, before)) return SeasonRewardState::BehindAd;
    return SeasonRewardState::Claimable;
}

bool SeasonPassManager::IsAnyRewardUnclaimed() const
{
    if (!Prefs::SeasonPassActive()) return false;
    // Counts whatever is reached and not taken, including rewards that need an advertisement or
    // wait behind one.
    for (int row = 0; row < Level(); ++row)
        if (!_record.IsClaimed(SeasonRewardCategory::Free, row) || !_record.IsClaimed(SeasonRewardCategory::Premium, row)) return true;
    return false;
}

void SeasonPassManager::ClaimRewardAtIndex(SeasonRewardCategory track, int row)
{
    if (!Prefs::SeasonPassActive() || StateOf(track, row) != SeasonRewardState::Claimable) return;
    if (!Pass().Reward(track, row).needsAd) return Claim(track, row);
    // Much can happen while the advertisement plays: the manager may be gone, the season over or
    // the reward taken. So the state is asked again before paying.
    AdsManager::Get().PlayRewardedAd(AdCallLocation::SeasonPass, [self = Engine::Ref(this), track, row](bool isEarned) {
        if (self && isEarned && self->StateOf(track, row) == SeasonRewardState::Claimable) self->Claim(track, row); });
}

void SeasonPassManager::Claim(SeasonRewardCategory track, int row)
{
    // Comes before the event, since the panel reads the new states as soon as it is told.
    Give(track, row);
    updateUIAfterRewardClaimEvent.Raise(track, row);
}

void SeasonPassManager::Give(SeasonRewardCategory track, int row)
{
    const SeasonReward& reward = Pass().Reward(track, row);
    GrantReward(reward);
    _record.SetClaimed(track, row);
    SaveSeasonData();
    EventsTracker::Get().SeasonPassRewClaimed(_record.SeasonPassName, Level(), track, reward.type, row + 1);
}

/// Pays what a single press would still have given as the season ends, but nothing that waits for an advertisement. Its goods are sold at
/// once with the others.
void SeasonPassManager::PayReachedRewards()
{
    if (!Prefs::SeasonPassActive()) return; // it has already ended
    std::vector<SeasonEndPanel::Gift> gifts;
    // Cash and energy are added up and told once each: rewards of 200 and 300 appear as a single
    // 500.
    SeasonReward cash{.type = SeasonRewardType::Cash, .amount = 0}, energy{.type = SeasonRewardType::Energy, .amount = 0};
    const auto tell = [&](const SeasonReward& reward) {
        const PrizeLook look = PrizeLookOf(reward, Pass());
        gifts.push_back({look.picture, look.name, look.amount}); };

    for (int row = 0; row < Level(); ++row)
        for (const SeasonRewardCategory track : Engine::ValuesOf<SeasonRewardCategory>())
        {
            const SeasonReward& reward = Pass().Reward(track, row);
            // An open advertisement in row 2 ends the payment of that track there, because its
            // later rows are BehindAd.
            if (reward.needsAd || StateOf(track, row) != SeasonRewardState::Claimable) continue;
            Give(track, row);
            // The reward has been given by now; these branches just choose what the notice says.
            // Seasonal goods are left out, as they are sold at once.
            if (reward.type == SeasonRewardType::Energy) energy.amount += reward.amount;
            else if (reward.type == SeasonRewardType::Cash || reward.type == SeasonRewardType::Arcade) cash.amount += reward.Cash();
            else if (reward.type != SeasonRewardType::SeasonalGoods) tell(reward);
        }
    for (const SeasonReward& sum : {energy, cash}) if (sum.amount > 0) tell(sum);
    if (DeliverArcade()) tell({.type = SeasonRewardType::Arcade, .amount = 0});
    // The notice only informs, so the rewards are paid even where the scene has no such panel.
    if (const SceneRef<SeasonEndPanel> notice; notice && !gifts.empty()) notice->ShowRewards(gifts);
}

bool SeasonPassManager::DeliverArcade()
{
    const char* key = kArcadeDeliveredKeys[size_t(_record.SeasonPassName)];
    if (_record.SeasonPassName == SeasonNameType::None || !IsComplete() || Engine::Preferences::GetInt(key) == 1) return false;
    if (StoreHas(Pass().arcadeMachineType)) // from another device: the cloud copy brings the machine, but not the key
    {
        Engine::Preferences::SetInt(key, 1);
        return false;
    }
    BoxDataManager& boxes = BoxDataManager::Get();
    // The growing number of boxes is the proof that the machine has come. Setting the key without
    // it would lose the machine for good.
    const size_t before = boxes.boxesWeHave().size();
    boxes.SpawnArcadeMachineBox(Pass().arcadeMachineType, 1);
    if (boxes.boxesWeHave().size() == before) return false; // the next visit tries again
    Engine::Preferences::SetInt(key, 1);
    SoundManager::Get().PlaySound(SoundType::OrderArrival);
    return true;
}

void SeasonPassManager::ShowLookInSeasonPass(CustomizationType type, int index, Engine::Action onClosed)
{
    const auto isIt = [=](const SeasonReward& reward) { return reward.IsLook() && reward.look == type && reward.index == index; };
    _seasonPassUI->OpenAndScroll(RowThatGives(Pass(), isIt), std::move(onClosed));
}

void SeasonPassManager::GoToTipJarRewardButton(TipJarSkinType skin)
{
    const auto isIt = [=](const SeasonReward& reward) { return reward.type == SeasonRewardType::TipJar && reward.skin == skin; };
    if (!Prefs::SeasonPassActive()) return;
    // The callback runs when the pass is closed with its button and leads back to the skins.
    _seasonPassUI->OpenAndScroll(RowThatGives(Pass(), isIt), [] { TipJarManager::Get().OpenSkins(); });
    SceneRef<TipJarPanel>()->ClosePanel({}, true, true); // it would cover a look that is being tried on from the pass
}
}
