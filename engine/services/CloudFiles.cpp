#include "engine/services/CloudFiles.h"
#include "engine/storage/Files.h"
#include "engine/storage/Storage.h"

namespace Engine
{
namespace
{
std::filesystem::path InFolder(const std::string& path) { return Storage::Folder() / "cloud" / path; }
const CloudFiles::Reply kNotReachable{.error = "the cloud can't be reached"};
}

Task<CloudFiles::Reply> LocalCloudFiles::Upload(std::string path, std::string content)
{
    return Answer<Reply>(script, [this, works = script.works, path = std::move(path), content = std::move(content)]() -> Reply {
        if (!works) return kNotReachable;
        if (!Storage::IsOnDisk()) files[path] = content;
        else
        {
            try { ReplaceFile(InFolder(path), content); }
            catch (const std::exception& e) { return {.error = e.what()}; }
        }
        return {.succeeded = true}; });
}

Task<CloudFiles::Reply> LocalCloudFiles::Download(std::string path)
{
    return Answer<Reply>(script, [this, works = script.works, path = std::move(path)]() -> Reply {
        if (!works) return kNotReachable;
        std::optional<std::string> content;
        if (Storage::IsOnDisk()) content = ReadFile(InFolder(path));
        else if (const auto found = files.find(path); found != files.end()) content = found->second;
        if (!content) return {.error = "there is no such file"};
        return {.succeeded = true, .content = std::move(*content)}; });
}
}
