#pragma once
#include "engine/objects/Component.h"
#include <string>
#include <vector>

namespace Engine
{
class WorldText;
}

namespace Marrowby
{
/// Pictures of what somebody is looking for, in a bubble over their head. It turns to the player, keeps a readable size from afar, and
/// racks hide it as they hide people.
class ThoughtBubble : public Engine::Component
{
public:
    void Show(std::vector<std::string> icons); ///< hides it if there are none

protected:
    void Awake() override;
    void OnDisable() override { Show({}); }
    void LateUpdate() override;

private:
    std::vector<std::string> _icons;
    Engine::WorldText* _picture = nullptr;
};
}
