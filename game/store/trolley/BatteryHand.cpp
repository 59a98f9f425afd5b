/*
 * Builds a hidden tapping hand and reports it to the battery tutorial under its step.
 */
#include "game/store/trolley/BatteryHand.h"
#include "game/kit/tutorial/GuideParts.h"

namespace Marrowby
{
void BatteryHandPlace::Start() { TrolleyBatteryTutorial::Get().SetHand(_step, Owner()->Child(0)); }

Engine::Node BatteryHand(TrolleyBatteryTutStep step, const glm::vec2& offset)
{
    constexpr float kSize = 104;
    // The hand must stay the first child, since `Start` passes on child 0.
    Engine::Node place = Engine::Overlay{.width = kSize, .height = 1}(TappingHand{.size = kSize, .shown = false});
    place->SetOffset(offset);
    place->Add<BatteryHandPlace>(step);
    return place;
}
}
