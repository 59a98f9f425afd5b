/*
 * Puts the tasks' icon on the HUD and passes its presses on to TasksManager, which in turn decides
 * in OnTasksChanged whether it shows and with what number.
 */
#include "game/guide/tasks/panels/TasksButton.h"
#include "engine/tween/Tween.h"
#include "game/guide/tasks/TasksManager.h"
#include "game/kit/HudIcon.h"
#include "game/kit/tutorial/TutorialOverlay.h"

namespace Marrowby
{
using namespace Engine;

Node TasksButton::Layout()
{
    Node icon = Made<HudIcon>(HudIcon::Setup{"Tasks", "📋", [] { TasksManager::Get().OnTaskBtnClicked(); }, Key::L, "L"});
    _icon = icon->Get<HudIcon>();
    MarkForTutorial(_icon->Button(), AlertSubStepName::QuestBtn);
    return icon;
}

void TasksButton::SetShown(bool shown)
{
    constexpr float kPop = 0.35f;
    // Asked again on every change to the tasks; without this check the button would pop up anew
    // each time.
    if (shown == Owner()->IsActive()) return;
    Owner()->SetActive(shown);
    if (!shown) return;
    Owner()->SetLocalScale(0);
    Tween::Scale(Owner(), 1, kPop, {.ease = Ease::OutBack});
}

void TasksButton::SetNotificationIcon(int rewards) { _icon->SetNews(rewards > 0 ? std::to_string(rewards) : ""); }
}
