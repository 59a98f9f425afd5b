#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Makes a decoration's parts sway, bob and turn. When disabled it leaves them as they are, and later continues from there.
class DecorMotion : public Engine::Component
{
public:
    enum class Kind : uint8_t
    {
        Sway, ///< `by` degrees to either side
        Bob,  ///< `by` metres to either side
        Turn  ///< `by` degrees each round
    };
    struct Move
    {
        Kind kind = Kind::Sway;
        glm::vec3 by{0};
        float seconds = 3; ///< of one round
        float lag = 0;     ///< in rounds
    };

    /// The part moves about the pose that it has now. It may have one `Bob` and one of the other two.
    void Add(Engine::Object* part, const Move& move);

protected:
    void Update() override;

private:
    struct Moving
    {
        Engine::Ref<Engine::Object> part;
        Engine::Pose rest;
        Move move;
    };
    std::vector<Moving> _moving;
    double _seconds = 0;
};
}
