#pragma once
#include "engine/core/Colour.h"
#include "engine/objects/Component.h"
#include <string>

namespace Engine
{
class WorldText;
}

namespace Marrowby
{
/// A round bubble with a picture, a ring that runs down and a remark above it. It points at its object, turns to the player and is
/// read from across the store; racks hide it as they hide people.
class ReactionBubble : public Engine::Component
{
public:
    void Open(std::string icon, Engine::Colour ring, float seconds); ///< 0 seconds: the ring stays full
    void Close();
    void ShowProduct(std::string icon); ///< in place of the face, with a question mark that pulses
    void ShowRemark(std::string remark); ///< an empty one takes it away

    bool IsOpen() const { return _isOpen; }
    const std::string& Icon() const { return _icon; }
    const std::string& Remark() const { return _remark; }
    float Fill() const; ///< of the ring

protected:
    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    void PaintRing();

    Engine::Object* _board = nullptr; // turns to the eye
    Engine::Object* _popup = nullptr; // grows and shrinks
    Engine::WorldText *_disc = nullptr, *_timer = nullptr, *_sign = nullptr, *_bar = nullptr;
    bool _isOpen = false;
    std::string _icon, _remark;
    Engine::Colour _ring;
    double _openedAt = 0;
    float _seconds = 0;
    int _paintedSteps = -1; // of the ring
};
}
