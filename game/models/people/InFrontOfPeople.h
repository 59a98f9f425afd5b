#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// Put it on whatever covers people: words in the HUD, or a thing close to the eye. Customers' remarks keep clear of it.
class InFrontOfPeople : public Engine::Component
{
public:
    explicit InFrontOfPeople(const glm::vec2& size = {}) : _size(size) {} ///< metres across, of a thing in the store
    static std::vector<Engine::Rect> Areas(); ///< on the screen, where they can be seen now

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Engine::Rect Area() const;
    const glm::vec2 _size;
};

/// Whether the widget and everything that it is in are switched on, opaque and larger than nothing.
bool IsSeen(const Engine::Widget& part);
}
