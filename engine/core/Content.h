#pragma once
#include <filesystem>
#include <string_view>

namespace Engine
{
/// Where something that ships with the game lies: ContentPath("texts"). The folder `content` is looked for beside the program and
/// in the current folder, and in those above them.
std::filesystem::path ContentPath(std::string_view name);

/// Files in this folder are taken instead of those of the same name that ship; none by default. Tests bring their own tables so.
void PutBeforeContent(std::filesystem::path folder);
}
