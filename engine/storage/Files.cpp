#include "engine/storage/Files.h"
#include <fcntl.h>
#include <fstream>
#include <unistd.h>

namespace Engine
{
namespace
{
std::filesystem::path Beside(const std::filesystem::path& path) { return path.string() + ".new"; }
}

std::optional<std::string> ReadFile(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(file), {});
}

void WriteBeside(const std::filesystem::path& path, const std::string& content, Safety safety)
{
    std::filesystem::create_directories(path.parent_path());
    const std::filesystem::path beside = Beside(path);
    const auto check = [&](bool done) { if (!done) throw std::system_error(errno, std::generic_category(), beside.string()); };
    const int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    check(file >= 0);
    bool done = true;
    for (size_t at = 0; done && at < content.size();)
    {
        const ssize_t written = write(file, content.data() + at, content.size() - at);
        done = written >= 0;
        at += size_t(std::max<ssize_t>(written, 0));
    }
    if (done && safety == Safety::PowerCut) done = fdatasync(file) == 0;
    const int error = errno;
    close(file);
    errno = error;
    check(done);
}

void RenameToFile(const std::filesystem::path& path, Safety safety)
{
    std::filesystem::rename(Beside(path), path);
    if (safety != Safety::PowerCut) return;
    const int folder = open(path.parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC); // it holds the new name
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}

void ReplaceFile(const std::filesystem::path& path, const std::string& content)
{
    WriteBeside(path, content, Safety::Kill);
    RenameToFile(path, Safety::Kill);
}
}
