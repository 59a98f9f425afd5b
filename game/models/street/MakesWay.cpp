#include "game/models/street/MakesWay.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"

namespace Marrowby
{
void MakesWay::OnEnable() { StartRoutine(WatchThePlace()); }

Engine::Routine MakesWay::WatchThePlace()
{
    constexpr float kSecondsBetweenLooks = 0.2f;
    constexpr float kHeight = 1.05f, kReach = 0.55f; // metres: the lowest rack reaches into this ball, while a box on the floor doesn't
    while (true)
    {
        const bool isTaken =
            Engine::Physics::CheckSphere(Owner()->Position() + glm::vec3(0, kHeight, 0), kReach, Engine::LayerMask(Engine::kLayerPlaced));
        for (Engine::Object* shown : Owner()->Children()) shown->SetActive(!isTaken);
        co_await Engine::Seconds(kSecondsBetweenLooks);
    }
}
}
