/*
 * Looks for a name in the folder given to PutBeforeContent, checked anew in each call, and then in
 * the content folder, which is searched for once, at the first call, and kept.
 */
#include "engine/core/Content.h"
#include "engine/core/Log.h"

namespace Engine
{
namespace
{
std::filesystem::path FindContent()
{
    std::error_code error;
    // A link or folder that can't be read gives an empty path, which the inner loop skips.
    for (std::filesystem::path folder : {std::filesystem::read_symlink("/proc/self/exe", error).parent_path(),
                                         std::filesystem::current_path(error)})
    {
        for (; !folder.empty(); folder = folder.parent_path())
        {
            if (std::filesystem::is_directory(folder / "content", error)) return folder / "content";
            // The root is its own parent: without this the climb would never end.
            if (folder == folder.root_path()) break;
        }
    }
    Log::Error("The folder \"content\" is missing: fonts, texts and prices can't be read");
    return "content";
}

std::filesystem::path s_before;
}

std::filesystem::path ContentPath(std::string_view name)
{
    static const std::filesystem::path folder = FindContent();
    if (!s_before.empty() && std::filesystem::exists(s_before / name)) return s_before / name;
    return folder / name;
}

void PutBeforeContent(std::filesystem::path folder) { s_before = std::move(folder); }
}
