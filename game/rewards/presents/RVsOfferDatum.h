#pragma once
#include "engine/core/Ref.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/rewards/presents/PresentRules.h"
#include <glm/vec3.hpp>

namespace Marrowby
{
class LocationedRewardPropBase;
class RVHUDIcon;

enum class RVsState : uint8_t
{
    Inactive, ///< waits for its turn
    Active,   ///< may be claimed
    InUse     ///< a booster that runs
};

/// One of the offers that take turns: shown as a present and an icon, claimed, and for a booster its effect until the time is up.
class RVsOfferDatum : public Engine::Tracked
{
public:
    RVsOfferDatum(const RVsOffer& offer, LocationedRewardPropBase* prop, RVHUDIcon* icon);

    RVsOfferType Type() const { return _offer.rVsOffer; }
    RVsState State() const { return _rVsState; }
    float Amount() const { return _amount; } ///< of the last spawn: cash, energy or seconds
    int EnergyPrice() const { return _reqEnergy; } ///< 0: only for an advertisement
    bool IsRvIconActive() const { return _isRvIconActive; } ///< it came with an icon, and hasn't ended
    LocationedRewardPropBase& Prop() const { return *_rvRewardProp; }

    /// Without a point only the icon shows it.
    void Spawn(const LocationBasedRVsAbTest& test, const std::optional<glm::vec3>& point, bool showIcon);
    bool SpawnSavedRV(); ///< true: it is a booster that was running when the game was closed, and goes on
    void UpdateTimer();  ///< each frame
    void Claim();
    void Withdraw(); ///< ends an unclaimed one, unless the player is deciding about it

private:
    void StartBooster(float seconds);
    void UpdateActiveTimer();
    void UpdateInUseTimer();
    void End();

    const RVsOffer& _offer;
    const Engine::Ref<LocationedRewardPropBase> _rvRewardProp;
    const Engine::Ref<RVHUDIcon> _rvHudIcon;
    RVsState _rVsState = RVsState::Inactive;
    float _amount = 0;
    int _reqEnergy = 0;
    float _secondsLeft = 0, _secondsShown = 0; // in this state; for how long an unclaimed one stays
    bool _isRvIconActive = false;
};
}
