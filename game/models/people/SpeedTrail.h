#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>
#include <vector>

namespace Marrowby
{
/// Golden streaks behind hands or feet, for an employee who works more than 1.6 times as fast as a beginner. Each adds 18 objects.
class SpeedTrail : public Engine::Component
{
public:
    enum class Behind : uint8_t { Hands, Feet };
    explicit SpeedTrail(Behind behind) : _behind(behind) {}

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    struct Step
    {
        glm::vec3 place;
        double time; // seconds
    };
    struct Trail
    {
        Engine::Ref<Engine::Object> from;
        std::vector<Engine::Object*> parts;
        std::vector<Step> steps; // the newest first; one more than parts
    };
    glm::vec3 PlaceOf(const Trail& trail) const;
    glm::vec3 InStore(const glm::vec3& place) const;

    const Behind _behind;
    std::vector<Trail> _trails;
    float _sinceNext = 0; // seconds
};
}
