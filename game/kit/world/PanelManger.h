#pragma once
#include "engine/objects/Component.h"
#include <functional>
#include <vector>

namespace Marrowby
{
/// Makes the parts of a screen in the 3D world pop up one after another, and away in reverse order. Runs in real time, so it goes on while
/// the game's time stands still.
class PanelManger : public Engine::Component
{
public:
    // Seconds and scales
    float _startDelay = 0, _openDurationPerElement = 0.2f, _closeDurationPerElement = 0.1f;
    float _openScaleEffect = 1.15f, _closeScaleEffect = 1.1f;
    std::vector<Engine::Ref<Engine::Object>> _elements;
    Engine::Ref<Engine::Object> _parentRT; ///< the whole screen; none: this object

    void ResetAll(); ///< hides everything, as at the beginning
    /// `isParent` switches the whole screen on first, or off at the end. Does nothing without elements.
    void Open(std::function<void()> onComplete, bool isParent);
    void Close(std::function<void()> onComplete, bool isParent);

protected:
    void Start() override { ResetAll(); }

private:
    Engine::Object* Whole() { return _parentRT ? _parentRT.Get() : Owner(); }
};
}
