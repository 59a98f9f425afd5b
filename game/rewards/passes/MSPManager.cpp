/*
 * Runs a pass whose rewards are claimed by store level and tier. The player's claims arrive when
 * the progress is loaded and the rows of rewards come from a remote test; SetUp waits for both,
 * and until it has filled the rows the pass is inactive. Each claim is marked in the shared player
 * data and saved through ShopDataManager.
 */
#include "game/rewards/passes/MSPManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ads/EventsTracker.h"

namespace Marrowby
{
namespace
{
constexpr MSPSubType kTiers[] = {MSPSubType::Free, MSPSubType::Pro, MSPSubType::Elite};

const MSPAbTest* PassTest() { return JsonABTestManager::Get().GetFetchedTest<MSPAbTest>(); }
}

void MSPManager::OnAwake()
{
    StoreLevel::PlayerLevelUp.Add(this, &MSPManager::UpdateNotificationDot);
    _loaded = ShopDataManager::onProgressLoaded.Add([this] { FetchSavedMSPData(ShopDataManager::Get().mainShopDataSo.mspPlayerData); });
}

void MSPManager::Start() { StartRoutine(SetUp()); }

void MSPManager::FetchSavedMSPData(std::shared_ptr<MSPPlayerData> data)
{
    // From here on the data is never null, which SetUp waits for and the claims rely on.
    _playerData = data ? std::move(data) : std::make_shared<MSPPlayerData>();
}

Engine::Routine MSPManager::SetUp()
{
    // The data and a record are needed in any case. Beyond that the end of the fetch or of the
    // splash screen is enough, so a slow fetch doesn't hold up the pass.
    co_await Engine::Until([this] {
        return _playerData && PassTest() && (JsonABTestManager::HasFetchEnded() || !SplashScreenManager::isLoading); });
    if (PassTest()->experienceType != MSPExpType::activated) co_return;
    _rewardsData = PassTest()->levelRewards;
    for (const MSPSubType tier : kTiers) // there may be more rows than before; if there are fewer, what was claimed stays claimed
        ClaimsOf(tier).resize(std::max(ClaimsOf(tier).size(), _rewardsData.size()));
    UpdateNotificationDot();
}

// The rows are asked first: they are filled only after a record was found, so no record is touched
// before that.
bool MSPManager::IsPassActive() const { return !_rewardsData.empty() && PassTest()->IsPassActive(); }

bool MSPManager::CanShowOtherPasses() const
{
    const MSPAbTest* test = PassTest();
    return !test || test->experienceType == MSPExpType::deactivated || test->showLovePass;
}

// Claims

Prize MSPManager::RewardOf(int level, MSPSubType tier) const
{
    // Needs at least one row. With 12 rows, level 0 gives the first and level 15 the twelfth.
    const MSPSubRewardDatum& reward = _rewardsData.at(size_t(std::clamp(level, 1, LevelCount()) - 1)).subBasedRewards[size_t(tier)];
    return {.cash = std::max(reward.cashReward, 0), .energy = std::max(reward.energyReward, 0), .decor = reward.decorType};
}

// Const, yet callers can change the claims through the reference, since they belong to the shared
// data.
std::vector<bool>& MSPManager::ClaimsOf(MSPSubType tier) const
{
    if (tier == MSPSubType::Free) return _playerData->freeClaimed;
    return tier == MSPSubType::Pro ? _playerData->proClaimed : _playerData->eliteClaimed;
}

bool MSPManager::IsClaimed(int level, MSPSubType tier) const
{
    // The range is checked before the index is used; SetUp has made each list at least as long as
    // the rows.
    return level < 1 || level > LevelCount() || ClaimsOf(tier)[size_t(level - 1)];
}

bool MSPManager::CanClaim(int level, MSPSubType tier) const { return level <= Prefs::UserLevel() && !IsClaimed(level, tier); }

int MSPManager::GetClaimableRewardsCount() const
{
    // Counts levels, not rewards: three tiers waiting at one level count as one.
    return int(std::ranges::count_if(_rewardsData, [this](const MSPLevelRewardDatum& row) {
        return std::ranges::any_of(kTiers, [&](MSPSubType tier) { return CanClaim(row.level, tier); }); }));
}

bool MSPManager::ClaimReward(int level, MSPSubType tier)
{
    if (!CanClaim(level, tier)) return false;
    const Prize reward = RewardOf(level, tier);
    // Marked and saved before the reward is given, so that a second press is refused.
    ClaimsOf(tier)[size_t(level - 1)] = true;
    SaveData();
    reward.Give();
    EventsTracker::Get().TrackMSPEvent("claim", std::string(Engine::NameOf(tier)), reward.cash, reward.energy, reward.decor);
    return true;
}

void MSPManager::SaveData() const { ShopDataManager::Get().SaveMSPData(_playerData); }

// What the player has seen

std::optional<int> MSPManager::ObserveLevel()
{
    // Stores the present level and keeps the old one: last seen at 3 and now at 5, it returns 3.
    const int before = std::exchange(_playerData->lastObservedLevel, Prefs::UserLevel());
    const bool isFirst = !std::exchange(_playerData->passIntroduced, true);
    SaveData();
    if (!isFirst) return std::clamp(before, 1, Prefs::UserLevel());
    EventsTracker::Get().TrackMSPEvent("open", "none", 0, 0, DecorType::None);
    return std::nullopt;
}

void MSPManager::UpdateNotificationDot()
{
    onSomethingToClaim.Raise(IsPassActive() && GetClaimableRewardsCount() > 0);
}
}
