#pragma once
#include "game/foundation/saves/BoxData.h"

namespace Marrowby
{
// The format of `box.dat`.

std::string WriteBoxFile(const std::vector<BoxData>& boxes);
/// A record of an unknown kind is read as `Supplies`, for which there is no box. Throws if the file as a whole is damaged.
std::optional<std::vector<BoxData>> ReadBoxFile(std::string_view content);
}
