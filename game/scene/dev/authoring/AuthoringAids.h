// For authors of models and panels, to be called from a test or a debugger. The game itself calls none of them.
#pragma once
#include "engine/objects/Template.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// The deepest of the object's own box colliders, and the widest among equally deep ones; none without any.
const Engine::BoxCollider* GetTheRackLargestCol(const Engine::Object& rack);

/// Puts a copy of `item` below each child of `parent`.
void CreateAll(const Engine::Template& item, Engine::Object& parent);

/// The positions and rotations of some widgets at one moment, to return to after an experiment.
class LayoutSnapshot
{
public:
    explicit LayoutSnapshot(const std::vector<Engine::Widget*>& widgets);
    void Apply() const; ///< to those that still exist

private:
    struct Pose
    {
        Engine::Ref<Engine::Widget> widget;
        glm::vec2 offset;
        glm::quat rotation;
    };
    std::vector<Pose> _poses;
};
}
