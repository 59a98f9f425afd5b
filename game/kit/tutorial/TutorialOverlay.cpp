/*
 * Lets panels tell the tutorial where its hand should go: marked controls register themselves when
 * enabled, and Highlight notes a target together with the time for its hand.
 */
#include "game/kit/tutorial/TutorialOverlay.h"
#include "engine/time/Time.h"
#include "engine/ui/Panel.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
namespace
{
/// Panels are built before the tutorial is awake, so a control reports to it when it is shown.
class TutorialControl : public Engine::Component
{
public:
    explicit TutorialControl(AlertSubStepName press) : _press(press) {}

protected:
    void OnEnable() override
    {
        // Without a tutorial nothing happens; the next enabling tries again.
        if (AlertSystem* tutorial = AlertSystem::Instance()) tutorial->ChangeAlertSubStepReference(_press, Engine::WidgetOf(this));
    }

private:
    const AlertSubStepName _press;
};
}

void TutorialOverlay::Highlight(Engine::Widget* target, AlertSubStepName hand, bool instantParentSwitch, float switchDelay)
{
    // A null target keeps the earlier highlight; Hide is what clears it.
    if (!target) return;
    highlighted = target;
    highlightedPress = hand;
    handComesAt = Engine::Time::Now() + (instantParentSwitch ? 0 : switchDelay);
}

void MarkForTutorial(Engine::Widget& control, AlertSubStepName press) { control.Add<TutorialControl>(press); }
}
