#pragma once
#include "engine/core/Event.h"
#include "game/services/delivery/courier/PathFollower.h"

namespace Marrowby
{
/// Drives its object straight from waypoint to waypoint at an even speed, and turns it to face as the next one does.
class DeliverPersonTranslationMovement : public Engine::Component
{
public:
    void StartMovement(std::vector<Engine::Pose> waypoints);
    std::optional<PathTriggerType> Turn() const { return _turn; }

    Engine::Event<> onPathCompleted;

protected:
    void Update() override;

private:
    void TurnTowards(const glm::quat& facing, const glm::vec3& direction);

    std::vector<Engine::Pose> _pathPoints;
    size_t _currentPointIndex = 0;
    std::optional<PathTriggerType> _turn;
};
}
