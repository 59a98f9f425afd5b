#pragma once
#include "engine/core/Colour.h"
#include "engine/objects/Component.h"
#include "engine/ui/Widget.h"
#include <optional>
#include <string>

namespace Engine
{
class Camera;
class WorldText;
}

namespace Marrowby
{
/// A round bubble with a picture, a ring that runs down and a remark above it. It points at its object, turns to the player and can be read
/// from across the store; furniture hides it as it does people. The remark makes way for that, the HUD and whatever else is in front of it.
/// It waits while it has no room, or an earlier one is in its place.
class ReactionBubble : public Engine::Component
{
public:
    void Open(std::string icon, Engine::Colour ring, float seconds); ///< 0 seconds: the ring stays full
    void Close();
    void KeepSmall(); ///< until it opens again, it hardly grows with the distance
    void ShowProduct(std::string icon); ///< in place of the face, with a question mark that pulses
    void ShowRemark(std::string remark); ///< an empty one removes it

    bool IsOpen() const { return _isOpen; }
    const std::string& Icon() const { return _icon; }
    const std::string& Remark() const { return _remark; }
    float Fill() const; ///< of the ring
    const std::optional<Engine::Rect>& RemarkArea() const { return _remarkArea; } ///< on the screen, while it is shown

protected:
    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    void PaintRing();
    void EndRemark();
    std::optional<Engine::Rect> PlaceRemark(const Engine::Camera& camera);
    bool IsRemarkCovered(const Engine::Rect& area) const;

    Engine::Object* _board = nullptr; // turns to the eye
    Engine::Object* _popup = nullptr; // grows and shrinks
    Engine::WorldText *_disc = nullptr, *_timer = nullptr, *_sign = nullptr, *_bar = nullptr;
    bool _isOpen = false;
    std::string _icon, _remark;
    Engine::Colour _ring;
    double _openedAt = 0;
    float _seconds = 0;
    float _largest = 1;  // times its size
    float _barWidth = 0; // metres
    std::optional<Engine::Rect> _remarkArea;
    int _paintedSteps = -1; // of the ring
};
}
