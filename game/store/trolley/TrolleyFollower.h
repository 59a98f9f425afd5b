#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
class FirstPersonController;
class Trolley;

/// Keeps the pushed trolley in front of the player, on the ground and out of walls and fixtures. It swings round to follow the view.
///
/// What stops the trolley stops the player. Where there is no room to turn it, it trails beside or behind him until there is.
class TrolleyFollower : public Engine::Component
{
public:
    TrolleyFollower(FirstPersonController* player, Engine::Object* holder, Engine::Object* boxDetect);

    void AssignTrolley(Trolley* trolley); ///< none when it is let go
    float RoomAhead(float most) const;    ///< metres that the trolley could still roll
    bool IsWallBehindPlayer() const;
    bool IsWedged() const;                ///< something has been put where the trolley is

protected:
    void Awake() override;

private:
    /// Where the trolley is, seen from the player's feet: degrees, and metres to its middle.
    struct Grip
    {
        glm::vec3 feet{0};
        float yaw = 0, reach = 0;
    };

    void TrolleyMovRot(float cameraLookX, float yInputValue);
    bool TryStep(const glm::vec3& walked, float turn, float stretch);
    glm::vec3 WayOut(const Grip& grip) const;
    void NudgeLooseThings() const;
    void FollowGround();
    void Show();

    Engine::Ref<FirstPersonController> _player;
    Engine::Ref<Engine::Object> _holder, _boxDetect;
    Engine::Ref<Trolley> _trolley;
    Grip _grip;
    float _ground = 0;   // its height below the trolley
    float _steering = 0; // degrees
};
}
