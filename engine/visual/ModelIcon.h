#pragma once
#include "engine/objects/Template.h"
#include "engine/visual/Picture.h"

namespace Engine
{
/// Makes an icon of a thing as the store shows it: Icon{.icon = "rack 7"}. It is built when it is first seen in a size and drawn by
/// a worker; nothing is kept but the picture. Yaw turns the thing's front away from the viewer, in degrees.
void AddModelIcon(std::string name, Template thing, float yaw = -24, float pitch = 14);

/// What is painted on a thing as an icon; a wide face lies across the middle of the icon's square.
void AddFaceIcon(std::string name, Picture::Face face);
}
