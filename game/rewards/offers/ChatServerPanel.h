#pragma once
#include "game/rewards/offers/OfferPanel.h"

namespace Marrowby
{
/// Invites the player to the chat server, and pays once when the player comes back from it.
class ChatServerPanel : public OfferPanel
{
public:
    ChatServerPanel(const OfferSchedule& schedule, int rewardEnergyCount, float validApplicationPauseDuration);
    Engine::Node Layout();
    bool IsOfferBlocked() const override;

protected:
    void Awake() override;
    void OnActivation() override;
    void OnApplicationPause(bool paused) override;

private:
    void JoinChatServerButtonClicked();
    void CheckSocialMediaStatus();

    const int _rewardEnergyCount;
    const float _validApplicationPauseDuration; // seconds that the player must stay away
    bool _socialMediaButtonClicked = false;
    std::optional<double> _applicationPausedTime; // unscaled; none until the player has left by the button
    Engine::Subscription _focus;
};
}
