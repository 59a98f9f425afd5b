/*
 * Shows the reward for cleaning where it happened, and reports cleaned dirt to the tasks. The
 * label is pinned to an anchor under the trash manager's object, not under the dirt, so it
 * outlasts a piece that is destroyed meanwhile.
 */
#include "game/services/cleaning/CleaningReward.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Parts.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/Panels.h"
#include "game/models/services/Sparkles.h"
#include "game/services/cleaning/TrashManager.h"

namespace Marrowby
{
void ShowCleaningReward(const glm::vec3& place, int xp, float size)
{
    using namespace Engine;
    constexpr Colour kStars = 0xFFE066;
    constexpr float kStarsAbove = 0.12f, kFrom = 0.3f, kTo = 0.6f; // metres above the floor
    Object& top = *TrashManager::Get().Owner();
    Sparkle(top, {place.x, kStarsAbove, place.z}, kStars, 1.3f * size);

    Canvas* canvas = Panels::mainCanvas.Get();
    // Without experience, as when a cleaner has mopped, there are stars but no label.
    if (!canvas || xp <= 0) return;
    const float seconds = 0.8f * size;
    Object* anchor = top.AddChild("Experience");
    anchor->SetPosition({place.x, kFrom, place.z});
    Widget* label = canvas->Put(Pinned{.to = anchor}(Label{.term = fmt::format("+{} ⭐", xp), .role = TextRole::Floating}));
    // At size 1 the label stays opaque for 0.4 seconds and fades in the next 0.4, while its anchor
    // rises for all 0.8.
    Tween::Alpha(label, 0, seconds / 2, {.delay = seconds / 2}).Then([label] { label->Destroy(); });
    Tween::Position(anchor, Axis::Y, kTo, seconds).Then([anchor] { anchor->Destroy(); });
}

void CountLitterForTasks(int count)
{
    TaskReports::UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::LitterEngagement, count);
    TaskReports::UpdateTaskProgress(DailyTaskId::DailyLitter, float(count));
}

void CountSpillsForTasks(int count)
{
    TaskReports::UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::SpillsEngagement, count);
    TaskReports::UpdateTaskProgress(DailyTaskId::DailySpill, float(count));
}
}
