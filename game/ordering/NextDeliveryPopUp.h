#pragma once
#include "game/kit/FollowsControls.h"

namespace Marrowby
{
struct OrderItemAsync;

/// The current delivery, on the HUD. Its first line has the time and opens the queue; the body below it, which an arrow folds away,
/// shows the goods and lets the player hurry them.
class NextDeliveryPopUp : public FollowsControls
{
public:
    Engine::Node Layout();
    void KeepFolded(bool isKept); ///< unless the player unfolds it
    bool IsFolded() const { return !_isBodyOpen; }

protected:
    void Awake() override;
    void LateUpdate() override;
    void ArrangeFor(ControlScheme scheme) override;

private:
    void OnStartDeliveryProcess(float deliverytime, int queueCount, const std::vector<OrderItemAsync>& items);
    void OnEndDeliveryProcess();
    void ShowGoods(const OrderItemAsync& head);
    void MakeWayAtTill();
    void SetPopIn(bool isPopIn);
    void Grow();
    float Scale() const { return IsPlayedWithKeys() ? SmallForKeys::kScale : 1; }
    void SetBodyOpen(bool open);
    void OpenDeliveryPop();
    void ArrowClicked();
    void OpenDeliveryPanel();

    Engine::Ref<Engine::Widget> _whole, _deliveryMainPopup, _goods;
    Engine::Ref<Engine::Text> _nextDeliveryTimeTxt, _deliveriesInQueueTxt;
    Engine::Ref<Engine::Button> _arrow;
    int _shownLineId = 0;
    bool _isPopIn = false, _isBodyOpen = false, _isAtTill = false, _isKeptFolded = false;
};
}
