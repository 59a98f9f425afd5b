#pragma once
#include "game/store_world/models/ProductModel.h"

namespace Marrowby
{
/// A cardboard box that a delivery comes in; it stands on its object. The label names what is inside.
struct BoxLook
{
    std::string name, emoji;
    glm::vec3 size{0.5f, 0.36f, 0.4f};
    Colour colour = 0xD9A066, label = 0xF5712C;
    bool crate = false; ///< an open wooden one, for fruit and vegetables
};

/// The lid's parts are the objects "Flap", which turn on their hinges.
Engine::Tree BuildBox(const BoxLook& look);

/// 0 is shut, 1 wide open.
void OpenFlaps(Engine::Object& box, float share);
}
