#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
class ProductBox;

/// The pile of boxes in a shelver's arms, which rests on this object. The boxes stay listed as loose ones, cost no physics, and can't be
/// aimed at. One that is cleared away, as when a season ends, simply leaves the pile.
class StackHandler : public Engine::Component
{
public:
    std::vector<ProductBox*> Boxes() const; ///< the top one last
    ProductBox* Peek() const;               ///< the top one; none from an empty pile
    bool IsStackFull() const { return std::ssize(Boxes()) >= maxCapacity; }

    void Push(ProductBox& box);         ///< does nothing when the pile is full
    ProductBox* Pop();                  ///< the caller gives it another place
    void Throw(const glm::vec3& force); ///< the top one

    int maxCapacity = 1;

private:
    std::vector<Engine::Ref<ProductBox>> _items;
};
}
