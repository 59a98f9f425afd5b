#pragma once
#include "game/kit/ads/AdNetwork.h"

namespace Marrowby
{
/// The network that sells its own advertisements. It has several units for each format.
class DirectAdNetwork : public AdNetwork
{
public:
    /// Players in some countries are first asked what may be reported about them. If that fails, the next start tries again.
    void ShowConsentAndInitialize();

protected:
    Engine::AdService& Service() const override;
    std::vector<std::string> UnitsOf(Engine::AdFormat format) const override;
    Engine::AdService::Setup Setup() const override { return {}; }
    Engine::AdPlace PlaceOf(Engine::AdFormat format) const override;
    PaidImpression Describe(const Engine::AdReport& paid) const override;
    void OnStarted() override;

private:
    static Engine::Task<> InitializeWithConsent(Engine::Ref<DirectAdNetwork> self);
};
}
