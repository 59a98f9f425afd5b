#pragma once
#include "engine/objects/Component.h"
#include "engine/visual/Picture.h"
#include <vector>

namespace Marrowby
{
/// A sign that jumps from one picture to the next in a loop: the first solid of its object's model.
class SnapOffsetAnimator : public Engine::Component
{
public:
    explicit SnapOffsetAnimator(std::vector<Engine::Picture> frames) : _frames(std::move(frames)) {}
    float snapInterval = 2; ///< seconds

protected:
    void OnEnable() override;
    void OnDisable() override { CancelAllDelayed(); }

private:
    void SnapOffset();

    const std::vector<Engine::Picture> _frames;
    size_t _next = 0;
};
}
