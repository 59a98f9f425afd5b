#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/AlertName.h"
#include "game/guide/Advice.h"

namespace Marrowby
{
class Assistant;
class CheckoutPanel;
class GuideHand;
class GuidePin;
class IntroStory;
class PriceChangePanel;
class ProductUpgradePanel;
class ToastPanel;
class UIVirtualLookTouchZone;
class UIVirtualTouchZone;
struct AlertStep;

/// Shows where the tutorial stands: in every frame it passes the current advice to the assistant, the pin and the hand.
class Guide : public Engine::Component
{
public:
    Guide(Assistant* assistant, GuidePin* pin, GuideHand* hand) : _assistant(assistant), _pin(pin), _hand(hand) {}
    Engine::Node Layout();

protected:
    void Start() override;
    void LateUpdate() override;

private:
    void Reconsider(const AlertStep* step);
    void Introduce(const AlertStep& step);
    void TeachFingers();

    const Engine::Ref<Assistant> _assistant;
    const Engine::Ref<GuidePin> _pin;
    const Engine::Ref<GuideHand> _hand;
    Engine::Ref<Engine::Widget> _lookHand, _moveHand;
    std::optional<Advice> _advice;
    std::optional<AlertName> _advised, _introduced; // the step that the advice is for; the one that was shown last
    bool _hasStep = false;
    double _heldTrueAt = 0;                         // when the advice last applied
    LocalizationType _urgent{};                     // the message that the advice is for, where no step leads
    double _nextLook = 0;
    SceneRef<IntroStory> _story;
    SceneRef<PriceChangePanel> _pricePanel;
    SceneRef<ProductUpgradePanel> _upgradePanel;
    SceneRef<ToastPanel> _toast;
    SceneRef<CheckoutPanel> _checkout;
    SceneRef<UIVirtualLookTouchZone> _lookArea;
    SceneRef<UIVirtualTouchZone> _moveArea;
};
}
