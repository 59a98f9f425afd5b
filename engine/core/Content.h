#pragma once
#include <filesystem>
#include <string_view>

namespace Engine
{
/// Where something that ships with the game lies: ContentPath("texts"). The folder `content` is looked for beside the program and
/// in the current folder, and in those above them.
std::filesystem::path ContentPath(std::string_view name);
}
