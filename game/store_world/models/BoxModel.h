#pragma once
#include "game/foundation/economy/ItemType.h"
#include "game/scene/Solids.h"
#include "game/store_world/models/Category.h"

namespace Marrowby
{
/// A cardboard box that a delivery comes in; it stands on its object. The product's picture is on every side and on the lid, the tape
/// has its category's colour: so one knows from anywhere what is inside and where it belongs.
struct BoxLook
{
    std::string name, emoji;
    Category category;
    glm::vec3 size{0.5f, 0.36f, 0.4f};
    Colour colour = 0xD9A066;
    bool crate = false; ///< an open wooden one, for fruit and vegetables
};

/// The lid's parts are the objects "Flap", which turn on their hinges.
Engine::Tree BuildBox(const BoxLook& look);

/// 0 is shut, 1 wide open.
void OpenFlaps(Engine::Object& box, float share);

/// Where units of that kind stand in it, in the order of `PlacesIn`.
std::vector<glm::vec3> BoxPlaces(const BoxLook& look, StorageType storageType);
}
