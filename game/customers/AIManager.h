#pragma once
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/GenderType.h"

namespace Marrowby
{
/// `names.json` in the folder `content`.
struct PeoplesNames
{
    std::vector<std::string> maleNames, femaleNames, surnames;
    ENGINE_FIELDS(maleNames, femaleNames, surnames)

    static PeoplesNames Load(); ///< throws a JsonError when it is wrong
};

/// Keeps the ground that customers and staff walk on (Engine::WalkingGround) in step with the store's layout, and draws their names.
class AIManager : public AbstractSingleton<AIManager>
{
public:
    /// Call after something was placed or removed, or a wall came down. Anyone walking finds a new route.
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
