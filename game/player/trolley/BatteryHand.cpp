#include "game/player/trolley/BatteryHand.h"
#include "game/tutorial_tasks/GuideParts.h"

namespace Marrowby
{
namespace
{
/// Panels are built before the tutorial is awake, so a hand reports to it when it is first shown.
class BatteryHandPlace : public Engine::Component
{
public:
    explicit BatteryHandPlace(TrolleyBatteryTutStep step) : _step(step) {}

protected:
    void Start() override { TrolleyBatteryTutorial::Get().SetHand(_step, Owner()->Child(0)); }

private:
    const TrolleyBatteryTutStep _step;
};
}

Engine::Node BatteryHand(TrolleyBatteryTutStep step, const glm::vec2& offset)
{
    Engine::Node place = Engine::Overlay{.width = 1, .height = 1}(TappingHand{.size = 120, .shown = false});
    place->SetOffset(offset);
    place->Add<BatteryHandPlace>(step);
    return place;
}
}
