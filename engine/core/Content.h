#pragma once
#include <filesystem>
#include <string_view>

namespace Engine
{
/// The path of something that ships with the game: ContentPath("texts"). The folder `content` is looked for next to the program and
/// in the current folder, and in those above them.
std::filesystem::path ContentPath(std::string_view name);

/// Files in this folder take the place of shipped ones with the same name; none by default. This is how tests bring their own tables.
void PutBeforeContent(std::filesystem::path folder);
}
