#pragma once
#include "game/models/goods/Category.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
constexpr Colour kCardboard = 0xD9A066;

// What isn't for sale comes in other colours than goods do.
constexpr Colour kFurnitureCardboard = 0xA9D3EC, kEquipmentCardboard = 0xFFD257;
constexpr Category kEquipment{"", "", Palette::kDark, Palette::kDark};

/// A cardboard box for deliveries; it stands on its origin. The product's picture is on every side and on the lid, and the tape has the
/// colour of its category, so that its contents and where they belong can be seen from anywhere.
struct BoxLook
{
    std::string name, emoji;
    Category category;
    glm::vec3 size{0.5f, 0.36f, 0.4f};
    Colour colour = kCardboard;
    bool crate = false; ///< an open wooden one, for fruit and vegetables
};

Engine::Tree BuildBox(const BoxLook& look);

/// 0 is shut, 1 wide open.
void OpenFlaps(Engine::Object& box, float share);

/// Two of these fit side by side on a storage shelf, and three stacked on the trolley.
constexpr glm::vec3 kLargestBox{0.58f, 0.4f, 0.46f};

/// A box made to measure. Things too bulky to carry are smaller in their box than on the shelf.
struct Packing
{
    glm::vec3 size{0};
    float unitScale = 1;
    std::vector<glm::vec3> places; ///< in the order of unpacking: the top layer first, in each layer the row nearest the carrier first
};
Packing Pack(int count, const glm::vec3& unitSize);
}
