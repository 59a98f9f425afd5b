#pragma once
#include "game/kit/ads/AdNetwork.h"

namespace Marrowby
{
/// The network that passes on the advertisements of many others. Devices with little memory do without it.
class MediationAdNetwork : public AdNetwork
{
protected:
    Engine::AdService& Service() const override;
    std::vector<std::string> UnitsOf(Engine::AdFormat format) const override;
    Engine::AdService::Setup Setup() const override;
    Engine::AdPlace PlaceOf(Engine::AdFormat format) const override;
    PaidImpression Describe(const Engine::AdReport& paid) const override;
};
}
