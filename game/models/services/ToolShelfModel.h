#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// A board with hooks and a shelf. Its "Bags" and "Mop" are the places for what is on sale; the mop is scaled to 0.82 there, or it would
/// cover the sign.
Engine::Tree BuildToolShelf();
constexpr glm::vec3 kToolShelfSize{1.58f, 2, 0.54f};
std::vector<Picture> ToolShelfTicker(); ///< what its "Ticker" shows in turn
Engine::Tree BuildBagRoll();

/// Appears above a section while the player looks at the shelf.
Engine::Tree BuildStockCard(const std::string& icon, const std::string& name, const std::string& count);
}
