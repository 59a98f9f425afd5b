/*
 * Turns fingers moving over the look area into a look vector. FingerMoved sends the gap between a
 * finger and its anchor, and Update then draws the anchors closer once a frame. Both send through
 * Output, which remembers the value so that Update can fade it while the fingers rest.
 */
#include "game/kit/hands/UIVirtualLookTouchZone.h"
#include "engine/time/Time.h"
#include "engine/ui/Widget.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
namespace
{
constexpr float kTrailing = 15; // part of the way that an anchor makes up in a second

void TellHub(bool isDown) { Hands::Get().isMouseOverLookArea = isDown; }
}

void UIVirtualLookTouchZone::Start() { ShowHandle(false, {0, 0}); }

void UIVirtualLookTouchZone::ShowHandle(bool shown, const glm::vec2& at)
{
    if (!handleRect) return;
    handleRect->SetActive(shown);
    handleRect->SetOffset(at);
}

void UIVirtualLookTouchZone::Output(const glm::vec2& value)
{
    _targetOut = value;
    OutputPointerEventValue(value);
}

void UIVirtualLookTouchZone::FingerDown(const Engine::Pointer& finger)
{
    const glm::vec2 at = LocalPosition(finger.position);
    // An id that is still listed is replaced, so no finger has two records.
    std::erase_if(_fingers, [&](const Finger& f) { return f.id == finger.id; });
    _fingers.push_back({finger.id, at, at, at});
    TellHub(true);
    ShowHandle(true, at);
}

void UIVirtualLookTouchZone::FingerMoved(const Engine::Pointer& finger)
{
    const auto moved = std::ranges::find(_fingers, finger.id, &Finger::id);
    if (moved == _fingers.end() || !moved->isFollowed) return;
    moved->position = LocalPosition(finger.position);
    Output(ApplyInversionFilter(moved->position - moved->anchor) * magnitudeMultiplier);
}

void UIVirtualLookTouchZone::FingerLeft(const Engine::Pointer&) { TellHub(false); }

void UIVirtualLookTouchZone::FingerUp(const Engine::Pointer& finger)
{
    std::erase_if(_fingers, [&](const Finger& f) { return f.id == finger.id; });
    TellHub(!_fingers.empty());
    Output({0, 0});
    ShowHandle(false, {0, 0});
}

void UIVirtualLookTouchZone::Update()
{
    if (_fingers.empty()) return;
    // At 60 frames a second this is 15 / 60 = 0.25, and a gap of 40 shrinks to 30. Without the
    // cap, a frame longer than 1/15 s would carry the anchor past the finger.
    const float part = std::min(Engine::Time::Delta() * kTrailing, 1.0f);
    // Fades by the same share as the gaps below, and only if no finger has moved since the last
    // Update.
    if (std::ranges::all_of(_fingers, [](const Finger& f) { return f.position == f.before; })) Output(_targetOut * (1 - part));
    for (Finger& f : _fingers)
    {
        f.anchor += (f.position - f.anchor) * part;
        f.before = f.position;
    }
}

void UIVirtualLookTouchZone::OnControlsStatusChange(bool isActive)
{
    Output({0, 0});
    for (Finger& f : _fingers)
    {
        glm::vec2 at{0};
        // A finger not found on the area is ignored by FingerMoved from here on; one that is found
        // starts again without a gap.
        f.isFollowed = FindFinger(f.id, at);
        f.anchor = f.position = f.before = at;
        ShowHandle(isActive && f.isFollowed, at);
    }
}
}
