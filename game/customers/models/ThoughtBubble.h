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
/// Pictures of what somebody looks for, in a bubble over the head. It turns to the player, keeps a readable size from afar, and
/// racks hide it as they hide people.
class ThoughtBubble : public Engine::Component
{
public:
    explicit ThoughtBubble(std::vector<std::string> icons) : _icons(std::move(icons)) {}

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    const std::vector<std::string> _icons;
    Engine::WorldText* _picture = nullptr;
};
}
