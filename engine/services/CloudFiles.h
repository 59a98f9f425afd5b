#pragma once
#include "engine/services/Answer.h"
#include <map>
#include <string>

namespace Engine
{
/// Files of the players on some other machine, by paths like "users/7f3a/shop.dat".
class CloudFiles
{
public:
    struct Reply { bool succeeded = false; std::string error, content; };

    virtual ~CloudFiles() = default;
    virtual Task<Reply> Upload(std::string path, std::string content) = 0;
    virtual Task<Reply> Download(std::string path) = 0; ///< fails when there is no such file
};

/// Keeps them in the folder "cloud" beside the saves, or in memory when nothing is saved.
class LocalCloudFiles : public CloudFiles
{
public:
    Script script;
    std::map<std::string, std::string> files; ///< in memory

    Task<Reply> Upload(std::string path, std::string content) override;
    Task<Reply> Download(std::string path) override;
};
}
