/*
 * Places the player and the ball on the court and throws for him, as a base for tests. Shoot uses
 * TakeBall, which uses Stand, and each lets world time pass.
 */
#pragma once
#include "game/arcade/yard/Basketball.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/models/arcade/HoopModel.h"
#include "game/models/street/PlayYard.h"
#include "tests/arcade/Arcade.h"

namespace Marrowby
{
/// A player at the yard across the street.
class CourtWorld : public ArcadeWorld
{
protected:
    static constexpr float kAtTheRim = -11, kAtTheFeet = 60; // degrees down, from the line

    static Basketball& TheBall() { return *Engine::World::Current().Find<Basketball>(); }
    static glm::vec3 BallAt() { return TheBall().Owner()->Position(); }

    void Stand(const glm::vec3& feet, float yaw = 180, float pitch = 0)
    {
        // Sets the pose without walking, so shutters don't matter; the body takes the yaw, the
        // controller the pitch.
        world.Player()->SetPose(feet, Engine::FromEuler({0, yaw, 0}));
        world.Player()->Get<FirstPersonController>()->SetLookPitch(pitch);
        world.Advance(0.3);
    }
    /// Without running after it.
    void TakeBall(double press = 0.05)
    {
        Stand(PlayYard::kThrowLine);
        TheBall().Owner()->SetPosition(PlayYard::kBallPlace + glm::vec3(0, HoopPlaces::kBallRadius, 0));
        // Stops a ball that is still moving from an earlier throw, so that it can be aimed at.
        TheBall().Get<Engine::RigidBody>()->SetVelocity({0, 0, 0});
        AimAt(*TheBall().Owner());
        world.Strike(Engine::Key::E, press);
        world.Advance(0.4);
    }
    /// From the line, and until the ball has come down.
    void Shoot(float pitch, float yaw = 180, double press = 0.1, float furtherBack = 0)
    {
        TakeBall();
        // TakeBall has left him at the line looking at the ball, so the pose for the throw comes
        // after it.
        Stand(PlayYard::kThrowLine + glm::vec3(0, 0, furtherBack), yaw, pitch);
        world.Strike(Engine::Key::E, press);
        world.AdvanceUntil([] { return BallAt().y < 0.3f; }, 8);
        world.Advance(0.7);
    }
};
}
