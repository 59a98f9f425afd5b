#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/GenderType.h"

namespace Marrowby
{
/// Keeps the ground on which customers and staff walk (Engine::WalkingGround) in step with the store's layout, and knows their names.
class AIManager : public AbstractSingleton<AIManager>
{
public:
    /// After something was set down or removed, or a wall has gone. Whoever is on the way finds a new one.
    void ScanPath();

    static std::string GetRandomFirstName(GenderType genderType);
    static std::string GetRandomSurname();
    static std::string GetRandomFullName(GenderType genderType);

protected:
    void OnAwake() override;
    void Start() override;
    void LateUpdate() override;

private:
    Engine::Routine ScanWhenLoaded();

    Engine::Subscription _splashEnded;
};
}
