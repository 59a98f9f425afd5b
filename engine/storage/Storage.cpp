#include "engine/storage/Storage.h"
#include "engine/core/Assert.h"
#include "engine/storage/Files.h"
#include "engine/storage/PreferenceFile.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFile.h"
#include "engine/time/Time.h"
#include <pwd.h>
#include <unistd.h>

namespace Engine
{
namespace
{
/// A file's content, or none when it is to go.
using Content = std::optional<std::string>;

struct Store
{
    std::filesystem::path folder; // empty: everything stays in memory
    PreferenceFile file;
    PreferenceTable preferences;
    std::map<std::string, Content> files; // not written yet; in memory, all there are
    bool flush = false, hasStopped = false, isUnusable = false;
    double tryAgainAt = 0; // after a failure, which was told once
};

std::unique_ptr<Store> s_store = std::make_unique<Store>(); // made anew for another folder

constexpr double kSecondsBetweenTries = 5;

void SaveFiles(Store& store)
{
    const Safety safety = store.flush ? Safety::PowerCut : Safety::Kill;
    for (const auto& [name, content] : store.files) if (content) WriteBeside(store.folder / name, *content, safety);
    for (const auto& [name, content] : store.files)
    {
        const std::filesystem::path path = store.folder / name;
        if (content) RenameToFile(path, safety);
        else std::filesystem::remove(path);
    }
    store.files.clear();
}

template <class T> T Read(std::string_view key, T whenAbsent)
{
    const T* value = s_store->preferences.Find<T>(key);
    return value ? *value : whenAbsent;
}
}

void Storage::Open(const std::filesystem::path& folder)
{
    OpenInMemory();
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) Log::Error("Nothing will be saved: the folder {} can't be made ({})", folder.string(), error.message());
    else if (s_store->file.Open(folder / "preferences.db", s_store->preferences)) s_store->folder = folder;
    s_store->isUnusable = !IsOnDisk();
}

void Storage::OpenInMemory()
{
    s_store.reset(); // first, because it may hold the lock on the same folder
    s_store = std::make_unique<Store>();
}

bool Storage::IsOnDisk() { return !s_store->folder.empty(); }
bool Storage::HasFailed() { return s_store->isUnusable || s_store->tryAgainAt > 0; }
const std::filesystem::path& Storage::Folder() { return s_store->folder; }
void Storage::StopSaving() { s_store->hasStopped = true; }
void Storage::Flush() { s_store->flush = true; }

void Storage::Commit()
{
    Store& store = *s_store;
    if (!IsOnDisk() || store.hasStopped)
    {
        store.preferences.Saved();
        return;
    }
    if ((store.files.empty() && store.preferences.Changed().empty()) || Time::UnscaledNow() < store.tryAgainAt) return;
    try
    {
        SaveFiles(store);
        if (!store.preferences.Changed().empty()) store.file.Save(store.preferences, store.flush);
        store.preferences.Saved();
        store.flush = false;
        store.tryAgainAt = 0;
    }
    catch (const std::exception& e)
    {
        // Nothing is lost: the changes wait in memory, and the preferences wait for the files.
        if (store.tryAgainAt == 0) Log::Error("The game can't be saved at the moment: {}", e.what());
        store.tryAgainAt = Time::UnscaledNow() + kSecondsBetweenTries;
    }
}

void Storage::CommitAndTidy()
{
    s_store->flush = true;
    s_store->tryAgainAt = 0;
    Commit();
    if (IsOnDisk()) s_store->file.Tidy();
}

std::filesystem::path Storage::UserFolder()
{
    const auto variable = [](const char* name) {
        const char* value = std::getenv(name);
        return std::filesystem::path(value ? value : ""); };
    const std::filesystem::path data = variable("XDG_DATA_HOME");
    if (data.is_absolute()) return data / "marrowby"; // a relative one is to be ignored
    std::filesystem::path home = variable("HOME");
    const passwd* account = home.empty() ? getpwuid(getuid()) : nullptr;
    if (account) home = account->pw_dir;
    return home / ".local/share/marrowby";
}

// Preferences

int32_t Preferences::GetInt(std::string_view key, int32_t whenAbsent) { return Read(key, whenAbsent); }
float Preferences::GetFloat(std::string_view key, float whenAbsent) { return Read(key, whenAbsent); }

std::string Preferences::GetText(std::string_view key, std::string_view whenAbsent)
{
    const std::string* value = s_store->preferences.Find<std::string>(key);
    return value ? *value : std::string(whenAbsent);
}

std::optional<std::string> Preferences::FindText(std::string_view key)
{
    const std::string* value = s_store->preferences.Find<std::string>(key);
    return value ? std::optional(*value) : std::nullopt;
}

void Preferences::SetInt(std::string_view key, int32_t value) { s_store->preferences.Set(key, value); }

void Preferences::SetFloat(std::string_view key, float value)
{
    ENGINE_ASSERT(!std::isnan(value), "the preference \"{}\" would become not a number", key);
    s_store->preferences.Set(key, value);
}

void Preferences::SetText(std::string_view key, std::string_view value) { s_store->preferences.Set(key, std::string(value)); }
bool Preferences::Has(std::string_view key) { return s_store->preferences.Has(key); }
void Preferences::Delete(std::string_view key) { s_store->preferences.Set(key, {}); }

// Save files

void SaveFile::Write(const std::string& name, std::string content) { s_store->files[name] = std::move(content); }
void SaveFile::Delete(const std::string& name) { s_store->files[name] = std::nullopt; }

std::optional<std::string> SaveFile::Read(const std::string& name)
{
    const auto waiting = s_store->files.find(name);
    if (waiting != s_store->files.end()) return waiting->second;
    return Storage::IsOnDisk() ? ReadFile(s_store->folder / name) : std::nullopt;
}

bool SaveFile::Exists(const std::string& name)
{
    const auto waiting = s_store->files.find(name);
    if (waiting != s_store->files.end()) return waiting->second.has_value();
    std::error_code ignored;
    return Storage::IsOnDisk() && std::filesystem::is_regular_file(s_store->folder / name, ignored);
}
}
