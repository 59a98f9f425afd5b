#pragma once
#include "engine/services/Answer.h"
#include <filesystem>
#include <map>
#include <string>

namespace Engine
{
/// The players' files on some other machine, by paths like "users/7f3a/shop.dat".
class CloudFiles
{
public:
    using Files = std::map<std::string, std::string>; ///< contents by path
    struct Reply
    {
        bool succeeded = false;
        bool isMissing = false; ///< the cloud was reached, and has no such file
        std::string error, content;
    };

    virtual ~CloudFiles() = default;
    /// Once all of them have arrived they replace the old ones; until then, none does.
    virtual Task<Reply> Upload(Files files) = 0;
    virtual Task<Reply> Download(std::string path) = 0;
};

/// Keeps them in a folder of this machine, or in memory.
class LocalCloudFiles : public CloudFiles
{
public:
    Script script;
    std::optional<int> filesUntilCut; ///< this many more pass, in either direction; then the connection is lost
    std::filesystem::path folder;     ///< empty: in memory
    Files files;                      ///< in memory

    Task<Reply> Upload(Files sent) override;
    Task<Reply> Download(std::string path) override;

private:
    bool Passes(size_t count);
    void Keep(const Files& sent);
    std::optional<std::string> Find(const std::string& path) const;
};
}
