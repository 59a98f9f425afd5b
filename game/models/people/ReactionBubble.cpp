/*
 * Builds a bubble from flat picture parts under one board and keeps it readable from the player's
 * camera. Open resets the parts and pops them up, ShowProduct and ShowRemark change an open
 * bubble, and Close shrinks it before switching the board off. LateUpdate does the work of each
 * frame: ring, pose, size, then a place for the remark. Bubbles with a remark share one list,
 * whose order decides which of two overlapping remarks is shown.
 */
#include "game/models/people/ReactionBubble.h"
#include "engine/physics/Physics.h"
#include "engine/text/Scripts.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "engine/visual/Stage.h"
#include "engine/visual/WorldText.h"
#include "game/models/people/BelowFigures.h"
#include "game/models/people/InFrontOfPeople.h"
#include "game/models/people/NearFade.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
namespace
{
constexpr float kPopSeconds = 0.2f, kSwapSeconds = 0.1f;
constexpr float kDiscHeight = 0.4f, kBarHeight = 0.17f; // metres
constexpr int kRingSteps = 24;                           // the ring is repainted at each
// The ring stops here instead of vanishing: 0.11 of 24 steps is 2.64, rounded up to 3.
constexpr float kLeastFill = 0.11f;
constexpr float kLargest = 3.5f, kLargestOfSmall = 1.1f; // in multiples of its size
constexpr glm::vec3 kBarAbove{0, kDiscHeight + kBarHeight / 2 + 0.01f, 0};

// These are plain pointers, so a bubble has to leave the list before it goes away. Close and
// EndRemark both take it out.
std::vector<const ReactionBubble*> speakers; // those with a remark, the earliest first

constexpr glm::vec2 kDiscMiddle{0.5f, 0.44f};
constexpr float kRingRadius = 0.385f, kRingHalfWidth = 0.036f;

Picture DiscPicture(const std::string& icon, Colour ring)
{
    // Marks are painted in order. The two small discs form the tip below, and the tinted disc is
    // covered by a smaller paper one, which leaves a pale track from 0.349 to 0.421 for the timer
    // ring to lie on.
    return Picture({.ground = Palette::kPaper.WithAlpha(0), .marks = {
        Picture::Disc{.at = {0.5f, 0.95f}, .radius = 0.04f, .colour = Palette::kPaper},
        Picture::Disc{.at = {0.5f, 0.865f}, .radius = 0.07f, .colour = Palette::kPaper},
        Picture::Disc{.at = kDiscMiddle, .radius = 0.435f, .colour = Palette::kPaper},
        Picture::Disc{.at = kDiscMiddle, .radius = kRingRadius + kRingHalfWidth, .colour = Mix(Palette::kPaper, ring, 0.18f)},
        Picture::Disc{.at = kDiscMiddle, .radius = kRingRadius - kRingHalfWidth, .colour = Palette::kPaper},
        Picture::Text{.text = icon, .at = kDiscMiddle, .size = {0.54f, 0.54f}}}});
}

Picture RingPicture(Colour colour, int steps)
{
    constexpr int kDotsPerStep = 4; // so close that they make a line
    Picture::Face face{.ground = colour.WithAlpha(0)};
    for (int i = 0; i < steps * kDotsPerStep; ++i)
    {
        // Dots start at the top and run clockwise. With 96 to a full turn they are about 0.025
        // apart, less than their radius of 0.036, so they overlap.
        const float angle = kFullTurn * float(i) / (kRingSteps * kDotsPerStep);
        const glm::vec2 at = kDiscMiddle + kRingRadius * glm::vec2(std::sin(angle), -std::cos(angle));
        face.marks.push_back(Picture::Disc{.at = at, .radius = kRingHalfWidth, .colour = colour});
    }
    return Picture(std::move(face));
}

Picture BarPicture(const std::string& remark)
{
    // Width is in multiples of the bar's height. Ten letters give 0.7 + 2.7 = 3.4, a sharpness of
    // 2 and a text box of 0.82 of the width; from 28 letters on the width stays at 8.
    const float width = std::min(0.7f + 0.27f * float(Engine::WidthInLetters(remark)), 8.0f);
    return Picture({.ground = Palette::kPaper.WithAlpha(0), .width = width, .sharpness = int(std::ceil(width / 2.5f)), .marks = {
        Picture::Box{.size = {0.99f, 0.96f}, .colour = Palette::kPaper, .rounding = 0.48f},
        Picture::Text{.text = remark, .size = {1 - 0.6f / width, 0.62f}, .colour = Palette::kInk}}});
}
}

void ReactionBubble::Awake()
{
    _board = Owner()->AddChild("Board");
    _board->SetActive(false);
    _popup = _board->AddChild("Popup");
    const auto addPart = [&](const char* name, const glm::vec3& position, float height) {
        Engine::Object* part = _popup->AddChild(name);
        part->SetLocalPosition(position);
        return part->Add<Engine::WorldText>("", height); };
    _disc = addPart("Disc", {0, kDiscHeight / 2, 0}, kDiscHeight);
    _timer = _disc->Owner()->AddChild("Timer")->Add<Engine::WorldText>("", kDiscHeight);
    // The timer is a child of the disc, so it shrinks with it when the picture is swapped. The
    // small offset keeps it in front of the disc.
    _timer->Owner()->SetLocalPosition({0, 0, 0.002f});
    _sign = addPart("Sign", {-0.14f, 0.1f, 0.006f}, 0.14f);
    _bar = addPart("Remark", kBarAbove, kBarHeight);
    _sign->ShowPicture(Picture({.ground = Palette::kClear, .marks = {Picture::Disc{.radius = 0.48f, .colour = 0xE8443A},
                                                                    Picture::Text{.text = "?", .size = {0.6f, 0.62f}}}}));
}

void ReactionBubble::Open(std::string icon, Colour ring, float seconds)
{
    _isOpen = true;
    _icon = std::move(icon);
    EndRemark();
    _largest = kLargest;
    _ring = ring;
    _openedAt = Engine::Time::Now();
    _seconds = seconds;
    // No real count of steps is -1, so the next PaintRing paints even if the count is unchanged,
    // which a new colour needs.
    _paintedSteps = -1;
    _disc->ShowPicture(DiscPicture(_icon, _ring));
    for (Engine::Object* part : {_popup, _disc->Owner(), _sign->Owner(), _bar->Owner()})
    {
        // Tweens left over from Close, ShowProduct or ShowRemark would otherwise work against the
        // scales set here.
        Engine::Tween::StopAll(part);
        part->SetLocalScale(part == _disc->Owner() ? 1.0f : 0.0f);
    }
    _board->SetActive(true);
    Engine::Tween::Scale(_popup, 1, kPopSeconds, {.ease = Engine::Ease::OutBack});
}

void ReactionBubble::Close()
{
    // A second call, or one after OnDisable, does nothing. The remark's text stays, so the bar
    // shrinks along with the popup.
    if (!std::exchange(_isOpen, false)) return;
    std::erase(speakers, this);
    Engine::Tween::StopAll(_popup);
    Engine::Tween::StopAll(_sign->Owner());
    Engine::Tween::Scale(_popup, 0, kPopSeconds).Then([this] { _board->SetActive(false); });
}

void ReactionBubble::KeepSmall() { _largest = kLargestOfSmall; }

void ReactionBubble::OnDisable()
{
    _isOpen = false;
    EndRemark();
    _board->SetActive(false);
}

void ReactionBubble::ShowProduct(std::string icon)
{
    // The picture changes while the disc has no size, so Icon() still returns the old one for the
    // first 0.1 seconds. The sign hangs on the popup, not on the disc, and doesn't shrink with it.
    Engine::Tween::Scale(_disc->Owner(), 0, kSwapSeconds).Then([this, icon = std::move(icon)] {
        _icon = icon;
        _disc->ShowPicture(DiscPicture(_icon, _ring));
        Engine::Tween::Scale(_disc->Owner(), 1, kSwapSeconds); });
    _sign->Owner()->SetLocalScale(1);
    Engine::Tween::Scale(_sign->Owner(), 1.3f, 0.5f, {.repeat = Engine::TweenSettings::kForever, .backAndForth = true});
}

void ReactionBubble::ShowRemark(std::string remark)
{
    // Leaving the list and joining it again at the end means that a new remark loses its
    // precedence over those of other bubbles.
    EndRemark();
    _remark = std::move(remark);
    Engine::Tween::Scale(_bar->Owner(), _remark.empty() ? 0.0f : 1.0f, kPopSeconds);
    if (_remark.empty()) return;
    const Picture bar = BarPicture(_remark);
    _barWidth = kBarHeight * bar.Description()->width;
    _bar->ShowPicture(bar);
    speakers.push_back(this);
}

void ReactionBubble::EndRemark()
{
    _remark.clear();
    _remarkArea.reset();
    std::erase(speakers, this);
}

/// Above the disc, or between disc and face where the HUD would cover that. At the sides of the view and beside what is in front of it or
/// furniture that hides a part of it, it moves away until it ends above the disc. None: there is no room.
std::optional<Engine::Rect> ReactionBubble::PlaceRemark(const Engine::Camera& camera)
{
    constexpr float kLowest = -kBarHeight, kPerSecond = 12; // metres: lower, it would cover the face
    constexpr float kAir = 8;                               // canvas units
    constexpr uint32_t kFurniture = Engine::LayerMask(Engine::kLayerShelf, Engine::kLayerPlaced); // also the screens of tills
    const glm::vec3 foot = camera.WorldToScreen(_board->Position());
    const float metre = camera.UnitsPerMetre(foot.z) * _board->WorldPose().scale.y; // of its own
    // Highest middle of the bar, in the bubble's own metres, that leaves its top below the
    // figures. Dividing by metre relies on LateUpdate calling this only while the scale is above
    // zero.
    const float highest = (BelowFigures() - foot.y) / metre - kBarHeight / 2;
    if (highest < kLowest) return std::nullopt;
    // Heights between -0.085 and 0.495 are skipped, as the bar would cover the disc: 0.6 gives
    // 0.495, 0.3 gives -0.085 and -0.12 stays.
    const float height = highest >= kBarAbove.y ? kBarAbove.y : std::min(highest, -kBarHeight / 2);
    const glm::vec2 half = metre * glm::vec2(_barWidth, kBarHeight) / 2.0f, above = glm::vec2(foot) + glm::vec2(0, metre * height);

    const float rightmost = Engine::Screen::Units().x - half.x, farthest = half.x + metre * kDiscHeight / 4;
    const std::vector<Engine::Rect> inFront = InFrontOfPeople::Areas();
    // The inner max keeps the bounds of std::clamp in order when the bar is wider than the view;
    // the loop below then refuses every column.
    std::vector<float> columns{std::clamp(above.x, half.x, std::max(rightmost, half.x))};
    for (const Engine::Rect& part : inFront) columns.insert(columns.end(), {part.low.x - half.x - kAir, part.high.x + half.x + kAir});
    for (const float share : {0.25f, 0.5f, 0.75f, 1.0f})
        columns.insert(columns.end(), {above.x - share * farthest, above.x + share * farthest});
    const auto aside = [&](float x) { return (above.x - x) / metre; }; // the bar faces the eye: its left is to the right
    const auto isBehindFurniture = [&](float x) {
        return std::ranges::any_of(std::array{-0.5f, -0.25f, 0.0f, 0.25f, 0.5f}, [&](float part) {
            const glm::vec3 seen = _board->ToWorld({aside(x) + part * _barWidth, height, 0});
            return Engine::Physics::CheckLine(camera.Owner()->Position(), seen, kFurniture); }); };
    std::optional<Engine::Rect> nearest;
    for (const float x : columns)
    {
        const Engine::Rect area{{x - half.x, above.y - half.y}, {x + half.x, above.y + half.y}};
        const auto isHere = [&](const Engine::Rect& part) { return part.Overlaps(area); };
        if (x < half.x || x > rightmost || std::abs(x - above.x) > farthest || std::ranges::any_of(inFront, isHere)) continue;
        const bool isNearer = !nearest || std::abs(x - above.x) < std::abs(nearest->Centre().x - above.x);
        // Lines are cast only for a column that beats the best so far, which spares five of them
        // for each of the others.
        if (isNearer && !isBehindFurniture(x)) nearest = area;
    }
    if (!nearest) return std::nullopt;

    Engine::Object& bar = *_bar->Owner();
    // Sideways the bar jumps, while its height eases by a fifth of the rest per frame at 60 frames
    // a second. The returned area is already the final one.
    bar.SetLocalPosition({aside(nearest->Centre().x),
                          std::lerp(bar.LocalPosition().y, height, std::min(kPerSecond * Engine::Time::Delta(), 1.0f)), 0});
    return nearest;
}

bool ReactionBubble::IsRemarkCovered(const Engine::Rect& area) const
{
    // Only earlier speakers count, so two bubbles can't both give way to each other. One that is
    // closing has left the list and gives way to all in it.
    return std::any_of(speakers.begin(), std::ranges::find(speakers, this), [&](const ReactionBubble* earlier) {
        return earlier->_remarkArea && earlier->_remarkArea->Overlaps(area); });
}

float ReactionBubble::Fill() const
{
    // Halfway through its time the ring is at 0.555, which PaintRing rounds up to 14 of 24 steps.
    return _seconds <= 0 ? 1 : std::lerp(1.0f, kLeastFill, std::min(float(Engine::Time::Now() - _openedAt) / _seconds, 1.0f));
}

void ReactionBubble::PaintRing()
{
    const int steps = int(std::ceil(Fill() * kRingSteps));
    if (steps != std::exchange(_paintedSteps, steps)) _timer->ShowPicture(RingPicture(_ring, steps));
}

void ReactionBubble::LateUpdate()
{
    constexpr float kOwnSizeAt = 3, kSmallest = 0.5f, kRemarkReach = 9; // metres, and times its size
    constexpr float kBesideEye = 1.5f; // metres
    constexpr float kNearer = 0.6f; // metres towards the eye, so that it doesn't stick in the rack where its customer stands
    const Engine::Camera* camera = _board->IsActive() && Engine::Stage::Current() ? Engine::Camera::Live() : nullptr;
    if (!camera) return;
    PaintRing();
    const Engine::Object& eye = *camera->Owner();
    const glm::vec3 toEye = eye.Position() - Owner()->Position();
    // Depth along the view, not distance. The shift is 0.6 m at most and a fifth of the way when
    // near: at 6 m the share is 0.1.
    const float away = std::max(-glm::dot(toEye, eye.Forward()), Engine::Camera::kNearest), share = std::min(kNearer / away, 0.2f);
    _board->SetPose(Owner()->Position() + toEye * share, eye.Rotation() * Engine::FromEuler({0, 180, 0}));
    const auto* person = away < kBesideEye ? Owner()->Parent()->GetInChildren<NearFade>() : nullptr;
    const float presence = person ? person->Opacity() : 1; // it fades with a person who comes too close to be shown
    // Growing with the depth keeps the size on the screen constant from 1.5 m up to 10.5 m, or 3.3
    // m after KeepSmall. The factor 1 - share makes up for the shift towards the eye.
    _board->SetLocalScale(std::clamp(away / kOwnSizeAt, kSmallest, _largest) * (1 - share) * presence);
    // Returning before the bar is switched off lets a removed remark shrink in view.
    if (_remark.empty()) return;
    _remarkArea.reset();
    if (away > kNearer && away < kRemarkReach && presence > 0)
        if (const std::optional<Engine::Rect> area = PlaceRemark(*camera); area && !IsRemarkCovered(*area)) _remarkArea = area;
    _bar->SetEnabled(_remarkArea.has_value());
}
}
