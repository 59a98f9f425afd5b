#pragma once
#include "engine/objects/Component.h"
#include <string>
#include <vector>

namespace Engine
{
class Camera;
class WorldText;
}

namespace Marrowby
{
/// Pictures of what somebody is looking for, in a bubble over their head. It turns to the player, keeps a readable size from afar, and
/// racks hide it as they hide people. Where words of the HUD would lie on it, it waits.
class ThoughtBubble : public Engine::Component
{
public:
    void Show(std::vector<std::string> icons); ///< hides it if there are none
    bool IsSeen() const { return _presence > 0; }

protected:
    void Awake() override;
    void OnDisable() override { Show({}); }
    void LateUpdate() override;

private:
    bool IsCovered(const Engine::Camera& eye, float height) const;

    std::vector<std::string> _icons;
    Engine::WorldText* _picture = nullptr;
    float _width = 1;    // of the bubble, in heights
    float _presence = 0; // 1: in its full size
};
}
