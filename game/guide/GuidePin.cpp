/*
 * Shows a marked place in the store and can turn the player's view towards it. Follow moves the
 * tip, the ring, the pin on the canvas and the arrow at the screen's edge from one mark; the tip's
 * active state then tells the other methods whether there is a mark. Glance starts TurnView, a
 * routine that waits for a mark and a free player, turns the view and gives way to any steering.
 * The constructor creates the tip that Layout pins to, and Follow needs the widgets from Layout.
 */
#include "game/guide/GuidePin.h"
#include "engine/camera/CameraBrain.h"
#include "engine/physics/Collider.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/guide/Marker.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/FirstPersonInputs.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/GuideParts.h"
#include "game/models/people/BelowFigures.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kGlanceSeconds = 1.3f;
constexpr float kSteepestGlance = 65; // degrees: a crate at the player's feet
constexpr float kPinFullSizeAt = 5;   // metres
constexpr float kPinBobs = 24;        // canvas units
constexpr float kPinFade = 0.15f;     // seconds

// Wraps an angle into -180 to 180, so that 350 becomes -10.
float Signed(float degrees) { return std::remainder(degrees, 360.0f); }
}

bool WouldCoverDeed(const Rect& area)
{
    const Hands& hands = Hands::Get();
    if (!IsPlayedWithKeys() || !(hands.interactionInView || hands.asksToComeCloser)) return false;
    constexpr glm::vec2 kLow{70, -34}, kHigh{350, 34}; // canvas units from the middle of the screen
    const glm::vec2 middle = Screen::Units() * 0.5f;
    // On a screen of 1920 by 1080 units the area reaches from (1030, 506) to (1310, 574).
    return area.Overlaps({middle + kLow, middle + kHigh});
}

GuidePin::GuidePin(Object& scene) : _tip(scene.AddChild("Guide's pin")), _ring(AddMarker(scene, glm::vec3(0), 1))
{
    _tip->SetActive(false);
    _ring->SetActive(false);
}

Node GuidePin::Layout()
{
    Node drop = GuideDrop{.turn = -90, .asIcon = &_icon};
    _drop = drop.get();
    // The drop grows out of its point when Follow scales it up from 0, so the point stays on the
    // place.
    drop->SetPivot(kBottom);
    // Three nested widgets share the movement: the drop fades and scales, this one bobs, and the
    // pinned one takes the offset from Follow. On a single widget the bobbing and that offset
    // would overwrite each other.
    Node bobbing = Overlay{}(std::move(drop));
    Tween::Offset(bobbing.get(), {0, kPinBobs}, 0.45f, {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true});
    Node whole = Pinned{.to = _tip.Get(), .fullSizeAt = kPinFullSizeAt, .shown = false, .as = &_pin}(std::move(bobbing));
    whole->SetTakesTouches(false);
    return whole;
}

void GuidePin::Follow(const std::optional<GuideMark>& mark)
{
    _tip->SetActive(mark.has_value()); // the arrow at the screen's edge goes with it
    _ring->SetActive(mark && mark->ring > 0);
    if (!mark)
    {
        _pin->SetActive(false);
        // Forgetting the icon makes the next mark count as new even if it has the same one, so the
        // pin pops up again.
        return _shownIcon.clear();
    }

    _tip->SetPosition(mark->ground + glm::vec3(0, mark->height, 0));
    _sight = mark->sight;
    if (mark->ring > 0)
    {
        _ring->SetPosition(mark->ground);
        _ring->SetLocalScale({mark->ring, 1, mark->ring});
    }
    ScreenArrowHandler& arrow = *AlertSystem::Get().screenArrowHandler;
    // Only a change of icon counts as new. A mark that moves but keeps its icon takes the pin
    // along without another pop.
    const bool isNew = std::exchange(_shownIcon, mark->icon) != mark->icon;
    if (isNew || !arrow.HasTarget()) arrow.PointTowards(_tip.Get(), mark->icon);
    _pin->SetActive(!arrow.IsSeen()); // otherwise there would be two while only its drop is in view
    // The higher of the two offsets wins, so DownTo limits how far the pin makes way for figures.
    // With -80 from MoveBelowFigures and -50 from DownTo, it moves down by 50.
    _pin->SetOffset({0, std::max(MoveBelowFigures(*_pin), DownTo(mark->ground))});
    const Rect pin = _pin->Area();
    // The area includes the full height of the bobbing. A frame of 0.03 seconds changes the alpha
    // by 0.2, down while the pin would cover the action's name and up otherwise.
    const float fade = Time::Delta() / kPinFade * (WouldCoverDeed({pin.low, pin.high + glm::vec2(0, kPinBobs)}) ? -1 : 1);
    _drop->SetAlpha(std::clamp(_drop->Alpha() + fade, 0.0f, 1.0f));
    if (!isNew) return;
    _icon->SetPicture(mark->icon);
    _drop->SetLocalScale(0);
    // Ends a pop that is still running, so that two don't scale the drop at once. The bobbing runs
    // on the parent and goes on.
    Tween::StopAll(_drop.Get());
    Tween::Scale(_drop.Get(), 1, 0.35f, {.ease = Ease::OutBack});
}

/// How far the pin may move down without pointing in front of the thing.
float GuidePin::DownTo(const glm::vec3& ground) const
{
    const Camera* camera = Camera::Live();
    // With the ground at 300 and the tip at 380 on the screen, the result is -80. It never rises
    // above 0, and without a live camera the pin stays where it is.
    return camera ? std::min(camera->WorldToScreen(ground).y - camera->WorldToScreen(_tip->Position()).y, 0.0f) : 0;
}

Rect GuidePin::Area() const
{
    constexpr float kClear = 0.18f; // share of its picture, on both sides and above
    constexpr float kThing = 70;    // canvas units below its point, where the thing is seen
    if (!_drop->IsActiveInHierarchy()) return {};
    const Rect picture = _drop->Area();
    const glm::vec2 clear = kClear * (picture.high - picture.low);
    // A picture from (0, 0) to (100, 100) gives (18, -70) to (82, 82).
    return {picture.low + glm::vec2(clear.x, -kThing), picture.high - clear};
}

std::optional<glm::vec3> GuidePin::Tip() const { return _tip->IsActive() ? std::optional(_tip->Position()) : std::nullopt; }

std::optional<glm::vec3> GuidePin::Sight() const { return _tip->IsActive() ? _sight : std::nullopt; }

bool GuidePin::IsAt(const Collider& thing) const
{
    constexpr float kMargin = 0.3f; // metres: some pins stand in front of the thing
    const Bounds bounds = thing.WorldBounds();
    // Height isn't compared. A thing that reaches from 2 to 3 metres along x accepts a tip between
    // 1.7 and 3.3.
    const glm::vec3 tip = _tip->Position(), low = bounds.low - kMargin, high = bounds.high + kMargin;
    return _tip->IsActive() && tip.x > low.x && tip.x < high.x && tip.z > low.z && tip.z < high.z;
}

void GuidePin::Glance()
{
    // A call during a glance changes nothing, whether it is still waiting or already turning.
    if (!_glance.IsRunning()) _glance = StartRoutine(TurnView());
}

// A running routine may still be waiting for its mark, so the conditions for turning are asked
// again here.
bool GuidePin::IsTurningView() const { return _glance.IsRunning() && Tip() && IsPlayerFree() && !IsPlayerSteering(); }

bool GuidePin::IsPlayerFree() const
{
    const Hands& hands = Hands::Get();
    return _player->IsControlsActive() && _player->canMove && !CameraBrain::Current()->IsBlending() && !hands.IsBuildAssetInHold() &&
           !hands.IsTrolleyInHold() && !Panels::IsAnyPanelActive();
}

bool GuidePin::IsPlayerSteering() const
{
    const auto* inputs = _player->Get<FirstPersonInputs>();
    return _player->IsControlsActive() && (inputs->look != glm::vec2(0) || inputs->move != glm::vec2(0));
}

// A player who steers also ends the first wait, and then the turning loop isn't entered: the
// glance is dropped, not postponed.
Routine GuidePin::TurnView()
{
    while (!IsPlayerSteering() && !(Tip() && IsPlayerFree())) co_await NextFrame();
    Object& body = *_player->Owner();
    const float firstYaw = body.Euler().y, firstPitch = Signed(_player->CameraTarget->Euler().x);
    for (float seconds = 0; seconds < kGlanceSeconds && Tip() && IsPlayerFree() && !IsPlayerSteering();)
    {
        seconds += Time::Delta();
        // Measured anew in every frame, so the turn still ends on a mark that moves meanwhile. The
        // starting angles stay fixed.
        const glm::vec3 way = _sight.value_or(*Tip()) - _player->CameraTarget->Position();
        const float yaw = glm::degrees(std::atan2(way.x, way.z));
        // Looking up is negative: something one metre higher and one metre away gives -45.
        const float pitch = -glm::degrees(std::atan2(way.y, glm::length(glm::vec2(way.x, way.z))));
        const float share = glm::smoothstep(0.0f, kGlanceSeconds, seconds);
        // Signed picks the shorter way round. From 350 to 10 degrees the difference of -340
        // becomes 20, so the body turns on through 0.
        body.SetEuler({0, firstYaw + Signed(yaw - firstYaw) * share, 0});
        _player->SetLookPitch(std::lerp(firstPitch, std::clamp(pitch, -kSteepestGlance, kSteepestGlance), share));
        // Read back after both turns and compared in the next frame. Any difference means that
        // other code has moved the camera, and the routine leaves the view to it.
        const glm::quat turnedTo = _player->CameraTarget->Rotation();
        co_await NextFrame();
        if (_player->CameraTarget->Rotation() != turnedTo) co_return; // something else has taken the view
    }
}
}
