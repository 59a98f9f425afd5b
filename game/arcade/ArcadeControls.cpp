/*
 * Feeds a machine's onPress, onTouch and onSteer from two sources. Update goes through the key
 * strokes each frame, while pointer presses and swipes arrive as events through the pane that
 * AddTo builds. Both lead to PushButton, which only animates, or to PushStick, which also raises
 * onSteer.
 */
#include "game/arcade/ArcadeControls.h"
#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Camera.h"
#include "game/models/arcade/CabinetModel.h"

namespace Marrowby
{
using Engine::Key;
using Engine::Tween;

namespace
{
constexpr struct { SwipeDirection direction; Key letter, arrow; glm::ivec2 step; } kStickWays[] = {
    {SwipeDirection::Up, Key::W, Key::Up, {0, 1}},
    {SwipeDirection::Left, Key::A, Key::Left, {-1, 0}},
    {SwipeDirection::Down, Key::S, Key::Down, {0, -1}},
    {SwipeDirection::Right, Key::D, Key::Right, {1, 0}},
};
}

glm::ivec2 StepOf(SwipeDirection direction)
{
    for (const auto& way : kStickWays)
        if (way.direction == direction) return way.step;
    return {0, 0};
}

ArcadeControls* ArcadeControls::AddTo(Engine::Object& cabinet)
{
    constexpr glm::vec3 kBeforeTheEye{0, 0, -0.15f}, kWholeView{0.6f, 0.4f, 0.01f}; // thumbs rest beside the machine's screen
    auto pane = std::make_unique<Engine::Object>("Controls");
    // Switched off before the controls are added; the machine switches the pane on while it is in
    // use.
    pane->SetActive(false);
    pane->SetLocalPosition(ArcadePlaces::kEye + kBeforeTheEye);
    pane->Add<Engine::BoxCollider>(kWholeView)->SetTrigger(true);
    auto* controls = pane->Add<ArcadeControls>();
    const Engine::Object* body = cabinet.FindChild("Body");
    controls->_field = body->FindChild("Field");
    controls->_button = body->FindChild("Button");
    controls->_stick = body->FindChild("Stick");
    cabinet.Attach(std::move(pane));
    return controls;
}

void ArcadeControls::Awake()
{
    using enum SwipeDirection;
    const std::pair<Engine::Event<>*, SwipeDirection> swipes[] = {
        {&onSwipeUp, Up}, {&onSwipeLeft, Left}, {&onSwipeDown, Down}, {&onSwipeRight, Right}};
    for (const auto& [event, direction] : swipes)
        _swipes.push_back(event->Add(std::bind_front(&ArcadeControls::PushStick, this, direction)));
}

void ArcadeControls::Update()
{
    if (!Engine::Interface::Current().HasPanel()) HandleInput();
}

/// In the order in which they were made: two quick turns may fall into one frame.
void ArcadeControls::HandleInput()
{
    const Engine::Input& input = Engine::Input::Current();
    for (const Engine::Input::Stroke& stroke : input.Strokes())
    {
        if (stroke.key == Key::None || !input.WentDown(stroke.key)) continue;
        for (const auto& way : kStickWays)
            if (stroke.key == way.letter || stroke.key == way.arrow) PushStick(way.direction);
        if (stroke.key != Key::Space) continue;
        // PushButton raises nothing itself, since a key leads to onPress but a pointer to onTouch.
        PushButton();
        onPress.Raise();
    }
}

void ArcadeControls::OnPointerDown(const Engine::Pointer& pointer)
{
    SwipeWorldUI::OnPointerDown(pointer);
    const Engine::Ray ray = Engine::Camera::Live()->ScreenToRay(pointer.position);
    // The ray is taken into the screen's own space, where the screen is the plane z = 0. From
    // (0.1, 0, -0.2) along (0, 0.1, 1) the factor is -0.2, and the touch lies at (0.1, 0.02).
    const glm::vec3 from = _field->ToLocal(ray.origin), along = _field->ToLocal(ray.origin + ray.direction) - from;
    PushButton();
    onTouch.Raise(glm::vec2(from - along * (from.z / along.z)));
}

void ArcadeControls::PushButton()
{
    if (!_button) return;
    Tween::StopAll(_button.Get());
    Tween::PunchScale(_button.Get(), {0, -0.5f, 0}, 0.18f, {.frequency = 3});
}

void ArcadeControls::PushStick(SwipeDirection direction)
{
    constexpr float kLean = 24, kSeconds = 0.07f; // degrees
    // Raised before the stick is looked for, so a machine with only a button hears swipes too.
    onSteer.Raise(direction);
    if (!_stick) return;
    // Right is the step (1, 0) and gives a rotation of -24 degrees about z; up is (0, 1) and gives
    // 24 about x.
    const glm::vec2 lean = glm::vec2(StepOf(direction)) * kLean;
    Tween::StopAll(_stick.Get());
    // The stick leans for 0.07 s, rests for 0.21 s and returns in 0.14 s. A new push first stops
    // what is left of the last one.
    Tween::LocalRotation(_stick.Get(), glm::vec3(lean.y, 0, -lean.x), kSeconds).Then([stick = _stick] {
        Tween::LocalRotation(stick.Get(), glm::vec3(0), 2 * kSeconds, {.delay = 3 * kSeconds}); });
}
}
