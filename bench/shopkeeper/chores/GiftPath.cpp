// The rolling offer. The prompts of the morning are panels like all others: he leaves them.
#include "bench/shopkeeper/Chores.h"
#include "game/rewards/offers/RollingOffersManager.h"

namespace Marrowby::Chores
{
bool WalkGiftPath(Keeper& keeper)
{
    constexpr double kRoll = 2; // seconds
    const RollingOffersManager& chain = RollingOffersManager::Get();
    if (!keeper.takesOffers || !chain.HasStepsLeft() || !Keeper::CanTap("GiftPath")) return false;
    keeper.Press(Engine::Key::O);
    while (chain.HasStepsLeft())
    {
        const int taken = chain.StepCount();
        keeper.Tap("TakeGift");
        keeper.Await("the present", [&] { return chain.StepCount() > taken; });
        keeper.world.Advance(kRoll);
    }
    keeper.Press(Engine::Key::Escape);
    return true;
}
}
