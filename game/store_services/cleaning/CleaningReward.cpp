/*
 * Shows the stars and the rising experience label after cleaning, and counts litter and spills
 * towards key and daily tasks.
 */
#include "game/store_services/cleaning/CleaningReward.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Parts.h"
#include "game/game_ui/UIManager.h"
#include "game/store_services/cleaning/TrashManager.h"
#include "game/store_services/models/Sparkles.h"
#include "game/tutorial_tasks/DailyTasksManager.h"
#include "game/tutorial_tasks/KeyTasksManager.h"

namespace Marrowby
{
void ShowCleaningReward(const glm::vec3& place, int xp, float size)
{
    using namespace Engine;
    constexpr Colour kStars = 0xFFE066;
    constexpr float kStarsAbove = 0.12f, kFrom = 0.3f, kTo = 0.6f; // metres above the floor
    Object& top = *TrashManager::Get().Owner();
    Sparkle(top, {place.x, kStarsAbove, place.z}, kStars, 1.3f * size);

    Canvas* canvas = UIManager::Get().mainCanvas.Get();
    // The stars are already out by now, so cleaning without experience still sparkles.
    if (!canvas || xp <= 0) return;
    const float seconds = 0.8f * size;
    Object* anchor = top.AddChild("Experience");
    anchor->SetPosition({place.x, kFrom, place.z});
    Widget* label = canvas->Put(Pinned{.to = anchor}(Label{.term = fmt::format("+{} ⭐", xp), .role = TextRole::Floating}));
    // At size 1 the label stays clear for 0.4 seconds and fades over the next 0.4, while its
    // anchor rises from 0.3 to 0.6 metres during the whole 0.8.
    Tween::Alpha(label, 0, seconds / 2, {.delay = seconds / 2}).Then([label] { label->Destroy(); });
    // Label and anchor hang in different trees, the canvas and the manager's owner, so each is
    // destroyed by its own tween.
    Tween::Position(anchor, Axis::Y, kTo, seconds).Then([anchor] { anchor->Destroy(); });
}

void CountLitterForTasks(int count)
{
    KeyTasksManager::Get().UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::LitterEngagement, count);
    DailyTasksManager::Get().UpdateTaskProgress(DailyTaskId::DailyLitter, float(count));
}

void CountSpillsForTasks(int count)
{
    KeyTasksManager::Get().UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::SpillsEngagement, count);
    DailyTasksManager::Get().UpdateTaskProgress(DailyTaskId::DailySpill, float(count));
}
}
