/*
 * Lets the offers take turns. _rVsOffers owns them, while _offerQueue points to the ones that
 * wait: FillFreePlaces spawns from its front, and an offer that ends rejoins at its back through
 * ActivateCoolDownTimer. Each frame Update first runs the offers' own timers, then restores saved
 * boosters once, and then lets the pause, the retry timer and the time in the store decide whether
 * another offer may come out.
 */
#include "game/rewards/presents/RVManager.h"
#include "engine/core/Assert.h"
#include "engine/time/Time.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/presents/RVLocationData.h"
#include "game/rewards/presents/RVPanel.h"

namespace Marrowby
{
using Engine::Time;

void RVManager::AddOffer(const RVsOffer& offer, LocationedRewardPropBase* prop, RVHUDIcon* icon)
{
    // The queue keeps pointers into _rVsOffers. A deque leaves its elements in place when it grows
    // at the end; a vector would move them and break the pointers.
    _offerQueue.push_back(&_rVsOffers.emplace_back(offer, prop, icon));
}

RVsOfferDatum& RVManager::GetOfferDatum(RVsOfferType type)
{
    const auto found = std::ranges::find(_rVsOffers, type, &RVsOfferDatum::Type);
    ENGINE_ASSERT(found != _rVsOffers.end(), "there is no such offer");
    return *found;
}

std::vector<RVsOfferDatum*> RVManager::GetActiveOffers()
{
    std::vector<RVsOfferDatum*> active;
    for (RVsOfferDatum& offer : _rVsOffers)
        if (offer.State() == RVsState::Active) active.push_back(&offer);
    return active;
}

void RVManager::ActivateCoolDownTimer(RVsOfferDatum& ended)
{
    _offerQueue.push_back(&ended);
    if (_coolDownTimer <= 0) _coolDownTimer = JsonABTestManager::Get().GetFetchedTest<LocationBasedRVsAbTest>()->spawnCooldown;
}

const LocationBasedRVsAbTest* RVManager::RunningTest() const
{
    if (!rvPanel || SplashScreenManager::Instance()) return nullptr; // a booster must not run out behind the splash
    const auto* test = JsonABTestManager::Get().GetFetchedTest<LocationBasedRVsAbTest>();
    return test && test->experienceType != LocationBasedRVsExpType::none && Prefs::UserLevel() >= test->introLevel ? test : nullptr;
}

void RVManager::Update()
{
    for (RVsOfferDatum& offer : _rVsOffers) offer.UpdateTimer(); // offers that are out still end, even if no more are to come
    const LocationBasedRVsAbTest* test = RunningTest();
    if (!test) return;
    // Runs in the first frame that has a test, and only then. A restored booster leaves the queue,
    // since it is already out and must not be spawned on top.
    if (!std::exchange(_isSavedSpawned, true))
        for (RVsOfferDatum& offer : _rVsOffers)
            if (offer.SpawnSavedRV()) std::erase(_offerQueue, &offer);

    if (!Hands::Get().IsPlayerInShop()) _secondsInShop = 0;
    // During a pause neither the retry timer nor the seconds in the store advance, though leaving
    // the store still resets the latter.
    if ((_coolDownTimer = std::max(_coolDownTimer - Time::Delta(), 0.0f)) > 0) return;
    _secondTimer -= Time::Delta();
    // CanSpawnReward has to stand first because it also counts time: behind a failed timer test it
    // would be skipped, and those frames would be lost.
    if (CanSpawnReward(*test) && _secondTimer <= 0) FillFreePlaces(*test);
}

bool RVManager::CanSpawnReward(const LocationBasedRVsAbTest& test)
{
    if (test.experienceType == LocationBasedRVsExpType::uiBased) return true;
    return Hands::Get().IsPlayerInShop() && (_secondsInShop += Time::Delta()) >= test.initialSpawnDelay;
}

void RVManager::FillFreePlaces(const LocationBasedRVsAbTest& test)
{
    using enum LocationBasedRVsExpType;
    const int most = test.experienceType == uiBased ? test.maxUiPlacements : PresentRules::Get().maxPlacements;
    // Offers that aren't queued hold a place, running boosters included. With 4 offers, 2 of them
    // queued, and a limit of 3, one more may come out.
    for (auto out = int(_rVsOffers.size() - _offerQueue.size()); out < most && !_offerQueue.empty(); ++out)
    {
        _secondTimer = 1;
        std::optional<glm::vec3> point;
        // When no spot is found, the offer stays at the front of the queue, and the timer set
        // above holds the next attempt back for a second.
        if (test.experienceType != uiBased && !(point = RVLocationData::GetSpawnPosition())) continue;
        const bool hasRoomOnHud = std::ranges::count_if(_rVsOffers, &RVsOfferDatum::IsRvIconActive) < test.maxUiPlacements;
        _offerQueue.front()->Spawn(test, point, test.experienceType != locationBased && hasRoomOnHud);
        _offerQueue.pop_front();
    }
}
}
