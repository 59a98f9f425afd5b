/*
 * Moves the parts of a UIPanel in and out with coroutines that set scale and alpha once a frame.
 * Show, Hide and HideNShow hand their routine to Run, which refuses it while isInRoutine is set.
 * ShowPanel and HidePanel clear that flag as their last step, so a new way to leave them early
 * would have to clear it too. Close stops the routines before they get there and clears it itself.
 */
#include "game/kit/UIAnimation.h"
#include "engine/time/Time.h"
#include "game/foundation/Routines.h"
#include "game/foundation/Static.h"

namespace Marrowby
{
namespace
{
using Element = UIPanel::Element;
Static<bool> isInRoutine;

void SetScale(const std::vector<Element>& elements, float scale)
{
    for (const Element& element : elements) if (element) element->SetLocalScale(scale);
}

void SetOn(const Element& element, bool on)
{
    if (element) element->SetActive(on);
}

/// Calls `set` every frame with values from one to the other.
Engine::Routine Change(float from, float to, std::function<void(float)> set)
{
    // Waits a frame before it sets anything, so callers prepare the starting value themselves. The
    // loop ends only once time has passed maxTime, and the min makes the last value exactly `to`:
    // frames of 0.15 s give 0.75, then 1.5 cut to 1.
    for (float time = 0; time <= UIAnimation::maxTime;)
    {
        co_await Engine::NextFrame();
        time += Engine::Time::Delta();
        set(glm::mix(from, to, std::min(time / UIAnimation::maxTime, 1.0f)));
    }
}

Engine::Routine Fade(Element element, float from, float to)
{
    return Change(from, to, [element](float alpha) { if (element) element->SetAlpha(alpha); });
}

Engine::Routine Scale(std::vector<Element> elements, float from, float to)
{
    return Change(from, to, [elements = std::move(elements)](float scale) { SetScale(elements, scale); });
}

// Takes the panel by value, because the coroutine goes on after its caller has returned.
Engine::Routine ShowPanel(UIPanel panel)
{
    // The parts shrink to nothing before they are switched on, so that no frame shows them at full
    // size.
    if (panel.fade) panel.fade->SetAlpha(0);
    SetScale({panel.panel}, 0);
    for (const auto& group : panel.panelObjects) SetScale(group, 0);
    SetScale(panel.delayed, 0);
    SetOn(panel.fade, true);
    SetOn(panel.panel, true);

    if (panel.fade) co_await Fade(panel.fade, 0, 1);
    if (panel.panel) co_await Scale({panel.panel}, 0, 1);
    for (const auto& group : panel.panelObjects)
    {
        co_await Scale(group, 0, 1);
        co_await Engine::Seconds(UIAnimation::maxTime);
    }
    if (!panel.delayed.empty())
    {
        co_await Engine::RealSeconds(2);
        for (const Element& element : panel.delayed) SetOn(element, true);
        co_await Scale(panel.delayed, 0, 1);
    }
    isInRoutine = false;
}

Engine::Routine HidePanel(UIPanel panel, float delay)
{
    if (delay > 0) co_await Engine::Seconds(delay);
    // The groups shrink together in one step, although they came one by one. If none of their
    // elements is switched on, the step is skipped and costs no time.
    std::vector<Element> shown;
    for (const auto& group : panel.panelObjects)
    {
        for (const Element& element : group) if (element && element->IsActive()) shown.push_back(element);
    }
    if (!shown.empty()) co_await Scale(shown, 1, 0);
    if (panel.panel) co_await Scale({panel.panel}, 1, 0);
    SetOn(panel.panel, false);
    if (panel.fade) co_await Fade(panel.fade, 0.5f, 0);
    SetOn(panel.fade, false);
    isInRoutine = false;
}

Engine::Routine HideNShowPanel(UIPanel hide, UIPanel next)
{
    Routines::RunRoutine(HidePanel(hide, 0));
    co_await Engine::Seconds(UIAnimation::maxTime);
    Routines::RunRoutine(ShowPanel(next));
}

bool Run(Engine::Routine routine)
{
    if (isInRoutine) return false;
    isInRoutine = true; // first: a routine with nothing to do ends inside the call
    Routines::RunRoutine(std::move(routine));
    return true;
}
}

bool UIAnimation::Show(UIPanel panel) { return Run(ShowPanel(std::move(panel))); }
bool UIAnimation::Hide(UIPanel panel, float delay) { return Run(HidePanel(std::move(panel), delay)); }
bool UIAnimation::HideNShow(UIPanel hide, UIPanel next) { return Run(HideNShowPanel(std::move(hide), std::move(next))); }

void UIAnimation::Close()
{
    Routines::StopAllRoutine();
    isInRoutine = false;
}
}
