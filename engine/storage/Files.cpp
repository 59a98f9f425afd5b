/*
 * Reads and writes whole files. WriteFile changes a file in place, and ReplaceFile builds on it to
 * swap in a complete one. Surviving a power cut takes two steps: WriteFile with PowerCut for the
 * content, then SyncFolder for the name.
 */
#include "engine/storage/Files.h"
#include <fcntl.h>
#include <fstream>
#include <unistd.h>

namespace Engine
{
std::optional<std::string> ReadFile(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(file), {});
}

void WriteFile(const std::filesystem::path& path, const std::string& content, Safety safety)
{
    std::filesystem::create_directories(path.parent_path());
    const auto check = [&](bool done) { if (!done) throw std::system_error(errno, std::generic_category(), path.string()); };
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    check(file >= 0);
    bool done = true;
    for (size_t at = 0; done && at < content.size();)
    {
        // `write` may take only part of the content, so the loop goes on from where it stopped.
        const ssize_t written = write(file, content.data() + at, content.size() - at);
        done = written >= 0;
        at += size_t(std::max<ssize_t>(written, 0));
    }
    if (done && safety == Safety::PowerCut) done = fdatasync(file) == 0;
    // `close` may change `errno`, which `check` still has to report.
    const int error = errno;
    close(file);
    errno = error;
    check(done);
}

void SyncFolder(const std::filesystem::path& folder)
{
    const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) return;
    fsync(handle);
    close(handle);
}

void ReplaceFile(const std::filesystem::path& path, const std::string& content)
{
    const std::filesystem::path beside = path.string() + ".new";
    // If this throws, the rename is never reached and the old file stays as it was.
    WriteFile(beside, content, Safety::Kill);
    std::filesystem::rename(beside, path);
}
}
