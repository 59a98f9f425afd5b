#pragma once

#include <vector>

namespace Marrowby
{
struct Furniture;

/// Registers the templates of all fixtures and boxes under their keys.
void AddStoreTemplates(const std::vector<Furniture>& racks);
}
