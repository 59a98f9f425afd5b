#include "game/tutorial_tasks/tasks/panels/TasksButton.h"
#include "engine/tween/Tween.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/game_ui/Burst.h"
#include "game/game_ui/GameplayPanelHandler.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/KeyShortcut.h"
#include "game/tutorial_tasks/TutorialOverlay.h"
#include "game/tutorial_tasks/tasks/TasksManager.h"

namespace Marrowby
{
using namespace Engine;

Node TasksButton::Layout()
{
    constexpr float kBeyondButton = 2.2f; // an overlay would make larger beams fit
    Node button = RoundButton{.name = "Tasks", .icon = "📋", .press = [] { TasksManager::Get().OnTaskBtnClicked(); }, .as = &_button,
                              .badge = &_notificationIcon, .badgeText = &_count};
    button->Add<KeyShortcut>(Key::L, "L");
    MarkForTutorial(*button, AlertSubStepName::QuestBtn);
    Node shine = Overlay{.shown = false, .as = &_shine}(Rays(104, {0xFFB52E, 0.9f}));
    shine->SetLocalScale(kBeyondButton);
    return Overlay{}(std::move(shine), std::move(button));
}

void TasksButton::SetShown(bool shown)
{
    constexpr float kPop = 0.35f;
    if (shown == Owner()->IsActive()) return;
    Owner()->SetActive(shown);
    if (!shown) return;
    Owner()->SetLocalScale(0);
    Tween::Scale(Owner(), 1, kPop, {.ease = Ease::OutBack});
    // Its row and the assistant move only while it is there, so they have to catch up. They go down together, also on the first day:
    // beside it in the upper row his words would cover the balances of a narrow screen.
    HUDButtonHolder::Instance()->MoveHorizontalHolderInsideCanvas(!CashCounterManager::anyCounterActivatedByUser);
    GameplayPanelHandler::Get().StartSmoothSwapAnimation(kPop, true);
}

void TasksButton::SetNotificationIcon(int rewards)
{
    constexpr double kBetweenWags = 3.7; // seconds
    if (std::exchange(_rewards, rewards) == rewards) return;
    _count->SetText(std::to_string(rewards));
    _notificationIcon->SetActive(rewards > 0);
    _shine->SetActive(rewards > 0);
    CancelDelayed("Wag");
    if (rewards > 0) Repeat("Wag", 0, kBetweenWags, [this] { Wag(); });
}

void TasksButton::Wag() { Tween::PunchRotation(_button->Icon(), {0, 0, 9}, 0.7f, {.frequency = 5}); }
}
