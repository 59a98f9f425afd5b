#pragma once
#include "game/ads_analytics/AdNetwork.h"

namespace Marrowby
{
/// The network that passes on the advertisements of many others. Devices with little memory do without it.
class MediationAdNetwork : public AdNetwork
{
protected:
    Engine::AdService& Service() const override;
    std::vector<std::string> UnitsOf(Engine::AdFormat format) const override;
    Engine::AdPosition PositionOf(Engine::AdFormat format) const override;
    void OnStarted() override;
};
}
