/*
 * Plays a short film scene over the store and then hands the view to the player. Switching the
 * object on runs OnEnable, which puts everything in its starting place and starts Play. Play ends
 * by calling Skip, so the scene's natural end and the button share one way out through SkipIntro.
 * That routine darkens the screen, cuts the camera behind the darkness, reports to the tutorial if
 * it is waiting, and switches the object off. The widgets from Layout have to exist before the
 * first OnEnable.
 */
#include "game/guide/IntroStory.h"
#include "engine/camera/CameraBrain.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/TutorialDrawings.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kIntroSeconds = 6, kIntroFade = 0.5f, kIntroSlide = 1, kBarsLeave = 0.5f; // seconds
constexpr float kFilmBar = 132, kBarsOut = 200;                                          // canvas units, as the next
constexpr float kRavoSize = 720, kRavoBehindBar = 70, kRavoOut = -900;
constexpr float kFirstDarkness = 0.6f;

Node RavoAndHisLine(Ref<Widget>* as)
{
    Node tail = Icon{.icon = "speech tail", .size = 60};
    tail->SetLocalEuler({0, 0, 180});
    // The reference is to the whole overlay, so figure and speech slide as one. The figure stands
    // 132 - 70 = 62 units above the screen's edge, which puts its lowest 70 units behind the bar.
    return Overlay{.width = kFill, .height = kFill, .as = as}(
        At{kBottomLeft, {40, kFilmBar - kRavoBehindBar}}(Icon{.icon = "ravo", .size = kRavoSize}),
        At{kBottomLeft, {kRavoSize - 22, kFilmBar + 116}}(Overlay{}(
            Row{.look = Surface::Speech, .padX = 44, .padY = 34}(Column{.width = 600, .align = Align::Start}(
                Label{.term = "IntroSpeech", .role = TextRole::Heading, .align = Align::Start, .wrap = true})),
            At{kLeft, {-46, 0}}(std::move(tail)))));
}

/// Ends a glide that is under way.
void CutToPlayersView()
{
    // The camera is chosen before the brain restarts, so that the brain doesn't take up the glide
    // again.
    CameraManager::Get().EnableIntroViewCam(false, 0, 0);
    CameraBrain* brain = CameraBrain::Current();
    if (!brain) return;
    brain->SetEnabled(false);
    brain->SetEnabled(true);
}
}

IntroStory* IntroStory::AddTo(Widget& canvas)
{
    Node story = Made<IntroStory>();
    story->SetSize({kFill, kFill}); // up to the screen's edges
    // Has to come before Attach, because the story plays as soon as its object is on.
    story->SetActive(false);
    return canvas.Attach(std::move(story))->Get<IntroStory>();
}

Node IntroStory::Layout()
{
    AddTutorialDrawings();
    const auto bar = [](Ref<Widget>* as) { return Column{.look = Surface::Film, .width = kFill, .height = kFilmBar, .as = as}; };
    Node layout = Overlay{.width = kFill, .height = kFill}(
        RavoAndHisLine(&_ravoRT), At{kTop}(bar(&_topImg)), At{kBottom}(bar(&_bottomImg)),
        At{kBottomRight, {-Theme::kNotchMargin, 24}}(PushButton{.term = "IntroSkip", .press = {this, &IntroStory::Skip},
                                                                .look = Surface::Plain, .role = TextRole::Chip, .height = Theme::kTouch,
                                                                .as = &_skipBtn}),
        Column{.look = Surface::Film, .width = kFill, .height = kFill, .as = &_overlay});
    _skipBtn->Add<KeyShortcut>(Key::Escape, "Esc");
    // The overlay fills the screen and lies over the button, so it would otherwise swallow the
    // presses on it.
    _overlay->SetTakesTouches(false);
    return layout;
}

void IntroStory::OnEnable()
{
    // Has to come before Play, whose slides and fade start from the places and the darkness set
    // here.
    SetupIntro();
    _playing = StartRoutine(Play());
}

void IntroStory::SetupIntro()
{
    StackPanel();
    SetIsPanelActive(true);
    // Keeps touches from the store behind the scene until SkipIntro lifts this again.
    WidgetOf(this)->SetCatchesTouches(true);
    // The top of the picture is then at 62 + 720 - 900 = -118, below the screen.
    _ravoRT->SetOffset({0, kRavoOut});
    _topImg->SetOffset({0, kBarsOut});
    _bottomImg->SetOffset({0, -kBarsOut});
    _overlay->SetAlpha(kFirstDarkness);
}

Routine IntroStory::Play()
{
    SoundManager::Get().PlaySound(SoundType::Story_Sound);
    FadeOverlay(0);
    Tween::Offset(_ravoRT.Get(), Axis::Y, 0, kIntroSlide);
    SlideBars(0, kIntroSlide);
    // Needed when the story plays again, since SkipIntro has hidden the button.
    _skipBtn->SetActive(true);
    CameraManager::Get().EnableIntroViewCam(false, kIntroSeconds, 0);
    co_await Seconds(kIntroSeconds);
    Skip();
}

// SkipIntro runs as a routine of its own and isn't awaited in Play, because it begins by stopping
// Play.
void IntroStory::Skip() { StartRoutine(SkipIntro()); }

Routine IntroStory::SkipIntro()
{
    // Otherwise Play would call Skip a second time when its seconds are over. Hiding the button
    // likewise prevents a second press.
    _playing.Stop();
    _skipBtn->SetActive(false);
    FadeOverlay(1);
    Tween::StopAll(_ravoRT.Get());
    Tween::Offset(_ravoRT.Get(), Axis::Y, kRavoOut, kIntroSlide);
    // The overlay needs just this long to become opaque, and the cut of the camera below must not
    // be seen.
    co_await Seconds(kIntroFade);

    AlertSystem& tutorial = AlertSystem::Get();
    // Asked once, before the tutorial moves on, and used for both calls below. A replay outside
    // Welcome3 neither brings a crate nor completes a step.
    const bool isAwaited = tutorial.IsActiveAndNotCompleted(AlertName::Welcome3);
    if (isAwaited) tutorial.SpawnFirstAppleCrateOnIntroCompleted();
    SlideBars(kBarsOut, kBarsLeave);
    CutToPlayersView();
    FadeOverlay(0);
    WidgetOf(this)->SetCatchesTouches(false);
    // The panel is released before the step is completed, so what follows in the tutorial doesn't
    // start under the intro's panel.
    SetIsPanelActive(false);
    if (isAwaited) tutorial.OnAlertStepCompleted();
    // Waits for the slower of the two movements, so that neither is cut off when the object is
    // switched off.
    co_await Seconds(std::max(kIntroFade, kBarsLeave));
    Owner()->SetActive(false);
}

void IntroStory::FadeOverlay(float alpha)
{
    // A skip during the first fade would otherwise leave two fades pulling at the same alpha.
    Tween::StopAll(_overlay.Get());
    Tween::Alpha(_overlay.Get(), alpha, kIntroFade);
}

void IntroStory::SlideBars(float outBy, float seconds)
{
    // The bars move in opposite directions: 200 takes the top one up and the bottom one down, and
    // 0 brings both into the picture.
    for (const auto& [bar, to] : {std::pair{_topImg.Get(), outBy}, std::pair{_bottomImg.Get(), -outBy}})
    {
        Tween::StopAll(bar);
        Tween::Offset(bar, Axis::Y, to, seconds);
    }
}
}
