#pragma once
#include "engine/ui/Panel.h"
#include "game/ordering/OrderData.h"

namespace Marrowby
{
/// One line in the list of deliveries: slim while it waits, large and golden while it counts down. When its goods have arrived, it
/// slides out, lets the others move up and destroys itself.
class DeliveryCard : public Engine::Component
{
public:
    explicit DeliveryCard(const OrderItemAsync& order) : _order(order) {}
    Engine::Node Layout();

    int LineId() const { return _order.id; }
    float Height() const { return _room->GetArrangement().height; } ///< with the gap below it
    void ShowAsHead(bool atOnce);
    bool IsAboveTheRest() const { return _state != State::Gone; } ///< until it has slid out, no card below it takes its turn

protected:
    void LateUpdate() override;

private:
    enum class State { Waiting, Head, SlidingOut, Gone };

    Engine::Node WaitingFace();
    Engine::Node HeadFace();
    Engine::Node Title(Engine::TextRole role) const;
    Engine::Routine SlideOut();

    const OrderItemAsync _order;
    State _state = State::Waiting;
    Engine::Ref<Engine::Widget> _room;
    Engine::Ref<Engine::Text> _timeRemainingText;
};
}
