#pragma once
#include "engine/objects/Component.h"
#include <vector>

namespace Marrowby
{
class ProductBox;
class StackDisplay;

/// The boxes of products that the player carries. The last one taken is in the hands; those below it are hidden. Sits on the player.
class PlayerBoxHoldingStack : public Engine::Component
{
public:
    void SetMaxStackSize(int size);   ///< at least 1; boxes beyond it stay
    void SetLeastStackSize(int size); ///< for a second booster: the larger of the two sizes counts
    int StackCount() const { return int(_productBoxStack.size()); }
    bool HasItem() const { return !_productBoxStack.empty(); }
    bool IsStackFull() const { return StackCount() >= Capacity(); }

    void AddBox(ProductBox& box); ///< it is already a child of the hands
    ProductBox* RemoveBox();      ///< the top one; none from an empty stack
    ProductBox* PeekBox() const;

    Engine::Ref<StackDisplay> stackDisplay;

protected:
    void Update() override;

private:
    int Capacity() const { return std::max(_maxStackSize, _leastStackSize); }
    void VisualizeStack();

    std::vector<Engine::Ref<ProductBox>> _productBoxStack;
    int _maxStackSize = 1, _leastStackSize = 1;
};
}
