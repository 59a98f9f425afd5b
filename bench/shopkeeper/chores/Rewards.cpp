// The managers' pass, the daily chain and the ladder of energy.
#include "bench/shopkeeper/Auditor.h"
#include "bench/shopkeeper/Chores.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/play/UIManager.h"
#include "game/rewards/passes/DailyChainRewardsManager.h"
#include "game/rewards/passes/DailyEnergyRewardsManager.h"
#include "game/rewards/passes/MSPManager.h"

namespace Marrowby::Chores
{
namespace
{
/// Staff may sell in the same frame, so only the energy is compared with the card.
void TakePrize(Keeper& keeper, const std::string& card, const Prize prize)
{
    // Has to be read before the tap: with 12 energy and a prize of 5, anything but 17 afterwards
    // is reported. A prize without energy must leave the number as it was.
    const int energy = Prefs::UserEnergy();
    keeper.Tap(card);
    if (Prefs::UserEnergy() != energy + prize.energy) keeper.auditor.ReportMissing(card);
    // Things are shown in a view of their own, which has to be tapped away before the next card
    // can be reached.
    if (prize.IsThing()) keeper.Tap("Unveiled");
}

void OpenPass(Keeper& keeper, Engine::Key key)
{
    // He has to step away from the till before he presses the key for the pass.
    keeper.LeaveTill();
    keeper.Press(key);
    keeper.Await("the pass to open", [] { return UIManager::Get().IsAnyPanelActive(); });
}
}

bool ClaimManagersPass(Keeper& keeper)
{
    const MSPManager& pass = MSPManager::Get();
    // The count is checked first, so that he doesn't leave the till for a pass with nothing to
    // claim.
    if (!Keeper::MayShop() || !pass.IsPassActive() || pass.GetClaimableRewardsCount() == 0) return false;
    OpenPass(keeper, Engine::Key::P);
    // All open prizes are taken in one visit, from level 1 up to his own. CanClaim is asked right
    // before each, so prizes taken earlier are passed over.
    for (int level = 1; level <= Prefs::UserLevel(); ++level)
        for (const MSPSubType tier : {MSPSubType::Free, MSPSubType::Pro, MSPSubType::Elite})
            if (pass.CanClaim(level, tier)) TakePrize(keeper, fmt::format("{} {}", tier, level), pass.RewardOf(level, tier));
    keeper.Press(Engine::Key::Escape);
    return true;
}

/// One step per visit.
bool ClaimDailyChain(Keeper& keeper)
{
    const DailyChainRewardsManager& chain = DailyChainRewardsManager::Get();
    // Cards count from one, the list from zero: index 0 is "Reward 1".
    const auto cardOf = [](int index) { return fmt::format("Reward {}", index + 1); };
    if (!keeper.AsksForAds() || chain.UnlockedCount() == int(chain.Rewards().size()) || !Keeper::CanTap("DailyChain")) return false;
    OpenPass(keeper, Engine::Key::U);
    keeper.world.Advance(0.5);
    // The number of unlocked steps is also the index of the first locked one: with two unlocked,
    // the advertisement is for "Reward 3".
    keeper.TryAd(cardOf(chain.UnlockedCount()));
    // The count is read again after the advertisement, so a step that has just been unlocked is
    // collected in the same visit. If there was no advertisement, older prizes are still picked
    // up.
    for (int index = 0; index < chain.UnlockedCount(); ++index)
        if (chain.CanCollect(index)) TakePrize(keeper, cardOf(index), chain.Rewards()[size_t(index)]);
    keeper.Press(Engine::Key::Escape);
    return true;
}

bool ClimbEnergyLadder(Keeper& keeper)
{
    using Ladder = DailyEnergyRewardsManager;
    // The ladder is climbed by advertisements alone, and there is nothing more to do once all of
    // the day's rewards are taken.
    if (!keeper.AsksForAds() || !Keeper::MayShop() || Ladder::RewardCount() == Ladder::kMaxDailyRewards) return false;
    keeper.OpenComputer(ShopPanelType::Shop);
    // One step per visit. The computer is closed afterwards whether or not the advertisement came.
    keeper.TryAd("LadderStep");
    keeper.CloseComputer();
    return true;
}
}
