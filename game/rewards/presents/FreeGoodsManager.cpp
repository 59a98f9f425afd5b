/*
 * Switches the stand on and off. Update counts down while it is hidden and shows it once the test
 * is active and the level is reached; a claim calls InitializeAfterTimer, which hides it and sets
 * the countdown anew.
 */
#include "game/rewards/presents/FreeGoodsManager.h"
#include "engine/time/Time.h"
#include "engine/walking/WalkingGround.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/presents/FreeGoodsRewardHandler.h"

namespace Marrowby
{
const FreeGoodsAbTest& FreeGoodsManager::Test()
{
    static const FreeGoodsAbTest kNoStand;
    const auto* test = JsonABTestManager::Get().GetFetchedTest<FreeGoodsAbTest>();
    return test ? *test : kNoStand;
}

void FreeGoodsManager::Update()
{
    // The order matters: time is taken off only while the stand is hidden. Once the timer has run
    // out it stays below 0, so the conditions below are tried again on each frame.
    if (!freeGoodsRewardHandler || freeGoodsRewardHandler->Owner()->IsActive() || (_respawnTimer -= Engine::Time::Delta()) > 0) return;
    const bool isDue = Test().experienceType == FreeGoodsExpType::active && Prefs::UserLevel() >= Test().introLevel;
    if (isDue && StaticDataManager::AllDataLoaded()) ShowStand(true);
}

void FreeGoodsManager::InitializeAfterTimer()
{
    _respawnTimer = float(Test().claimRespawnTimer);
    ShowStand(false);
    Hands::Get().ClearInteractionTrriger();
}

void FreeGoodsManager::ShowStand(bool isShown)
{
    freeGoodsRewardHandler->Owner()->SetActive(isShown);
    if (isShown) freeGoodsRewardHandler->Initialize();
    Engine::WalkingGround::Current()->Rescan(); // the staff fetch deliveries beside it
}
}
