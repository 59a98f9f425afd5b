#pragma once
#include "game/computer/ShopExperienceManager.h"

namespace Marrowby
{
/// The store's computer in one style, closed, with all its tabs.
void AddStoreComputer(Engine::Widget& panels, ShopExperienceType style);

/// The parts that try looks on and repaint the building. `store` has the `StoreParts`.
void AddStoreLooks(Engine::Object& store, Engine::Widget& panels);
}
