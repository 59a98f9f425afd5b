/*
 * Plays the part of a cloud, with the files in a local folder or in a map. Upload and Download
 * leave their work to Answer, which runs it after the script's delay: first the pretended
 * connection is checked, then the paths, and an exception on the way becomes an error in the
 * reply. On disk, an upload is gathered, renamed as a whole and then moved into place, and the
 * next upload or download finishes a move that was cut short.
 */
#include "engine/services/CloudFiles.h"
#include "engine/storage/Files.h"
#include <algorithm>

namespace Engine
{
namespace
{
namespace fs = std::filesystem;

// Files gather in the first folder, which is renamed to the second when all are there. Whoever finds that one moves them to their places,
// so a kill at any moment leaves all of them or none.
constexpr const char *kArriving = ".arriving", *kArrived = ".arrived";

const CloudFiles::Reply kNotReachable{.error = "the cloud can't be reached"}, kNoSuchPath{.error = "that isn't a path in the cloud"};

bool StaysInCloud(const fs::path& path)
{
    // Refuses every name with a leading dot, which covers ".." as well as the two working folders:
    // "users/7f3a/shop.dat" passes, "../shop.dat" and ".arrived/shop.dat" don't.
    return path.is_relative() && std::ranges::none_of(path, [](const fs::path& name) { return name.string().starts_with('.'); });
}

void PlaceArrived(const fs::path& folder)
{
    const fs::path arrived = folder / kArrived;
    if (!fs::exists(arrived)) return;
    // Listed in full before anything moves, because the renames change the folder being walked. A
    // folder comes before its contents, so it exists by the time they are moved into it.
    for (const fs::path& file : std::vector<fs::path>(fs::recursive_directory_iterator(arrived), {}))
    {
        const fs::path place = folder / file.lexically_relative(arrived);
        if (fs::is_directory(file)) fs::create_directories(place);
        else fs::rename(file, place);
    }
    // Comes last: as long as this folder exists, the next call knows that files may still be
    // waiting in it.
    fs::remove_all(arrived);
}
}

Task<CloudFiles::Reply> LocalCloudFiles::Upload(Files sent)
{
    return Answer<Reply>(script, [this, works = script.works, sent = std::move(sent)]() -> Reply {
        if (!works || !Passes(sent.size())) return kNotReachable;
        // All paths are checked before any file is kept, so one bad path refuses the whole upload.
        for (const auto& [path, content] : sent) if (!StaysInCloud(path)) return kNoSuchPath;
        try { Keep(sent); }
        catch (const std::exception& e) { return {.error = e.what()}; }
        return {.succeeded = true}; });
}

Task<CloudFiles::Reply> LocalCloudFiles::Download(std::string path)
{
    return Answer<Reply>(script, [this, works = script.works, path = std::move(path)]() -> Reply {
        if (!works || !Passes(1)) return kNotReachable;
        if (!StaysInCloud(path)) return kNoSuchPath;
        try
        {
            std::optional<std::string> content = Find(path);
            if (!content) return {.isMissing = true, .error = "there is no such file"};
            return {.succeeded = true, .content = std::move(*content)};
        }
        catch (const std::exception& e) { return {.error = e.what()}; } });
}

// Without a limit everything passes. With 3 left, an upload of 2 leaves 1; one of 4 would leave -1
// and fails as a whole, and the count stays below zero for later calls.
bool LocalCloudFiles::Passes(size_t count) { return !filesUntilCut || (*filesUntilCut -= int(count)) >= 0; }

void LocalCloudFiles::Keep(const Files& sent)
{
    if (folder.empty())
    {
        for (const auto& [path, content] : sent) files[path] = content;
        return;
    }
    // An earlier upload that had fully arrived is placed first, as its folder would be in the way
    // of the rename below.
    PlaceArrived(folder);
    // Leftovers of an upload that was cut short would otherwise arrive together with this one.
    fs::remove_all(folder / kArriving);
    for (const auto& [path, content] : sent) WriteFile(folder / kArriving / path, content, Safety::Kill);
    fs::rename(folder / kArriving, folder / kArrived);
    PlaceArrived(folder);
}

std::optional<std::string> LocalCloudFiles::Find(const std::string& path) const
{
    if (folder.empty()) return files.contains(path) ? std::optional(files.at(path)) : std::nullopt;
    // Even a read finishes the move first, or it could return the old content of a file whose
    // upload had arrived.
    PlaceArrived(folder);
    return ReadFile(folder / path);
}
}
