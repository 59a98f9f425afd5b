#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
class CarryMoreBoxesPanel;
class RVHUDIcon;

/// The booster that the HUD always offers: each advertisement lets the player carry several boxes for some more minutes. It isn't saved.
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
