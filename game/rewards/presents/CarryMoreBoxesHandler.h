#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
class CarryMoreBoxesPanel;
class RVHUDIcon;

/// A booster on the HUD from level 3 on, where its test is on: each advertisement adds minutes of carrying several boxes. It isn't saved.
class CarryMoreBoxesHandler : public Engine::Component
{
public:
    void SetupCarryMoreBoxes(); ///< asks for the advertisement
    bool IsRunning() const { return _remainingTime > 0; }

    // Their scene sets them.
    Engine::Ref<RVHUDIcon> openPanelButton;
    Engine::Ref<CarryMoreBoxesPanel> carryMoreBoxesBasePanel;

protected:
    void Update() override;

private:
    void UpdateTheCarryMoreBoxesStatus();
    void OnAdWatched(bool success);
    void PickUpMultiple(bool isActive);
    void ShowIcon();

    bool _isOffered = false;
    float _remainingTime = 0; // seconds
};
}
