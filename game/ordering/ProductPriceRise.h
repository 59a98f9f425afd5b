#pragma once
#include "engine/ui/Parts.h"

namespace Marrowby
{
struct Item;

/// A product's price next to that of its next level; at the top level, the last rise.
class ProductPriceRise : public Engine::Component
{
public:
    Engine::Node Layout();
    void Show(const Item& item);

private:
    struct Side { Engine::Ref<Engine::Text> title, price, profit; };
    Side _lower, _higher;
};

void ShowProductLevel(Engine::Text& text, int level); ///< "Level 2", "MAX"
}
