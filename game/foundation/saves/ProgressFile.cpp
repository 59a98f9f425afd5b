/*
 * Finds the first usable copy of a progress file and afterwards keeps the file and its backup
 * written. `Choose` tries the local file, the backup and the cloud in turn; `ReadCopy` turns a
 * missing or damaged copy into an empty `std::any`, so that the next one gets its chance.
 * `KeepSaved` then has to run, because `MarkChanged` ignores every call until it has: a state that
 * is still loading can't replace the saved one.
 */
#include "game/foundation/saves/ProgressFile.h"
#include "engine/core/Assert.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Storage.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"

namespace Marrowby
{
namespace
{
constexpr double kSecondsBetweenBackUps = 30;

struct ProgressFileRule
{
    FileType type;
    std::string_view localFailed, downloadFailed, cloudFailed, backUpFailed; // for the log
};

constexpr ProgressFileRule kProgressFiles[] = {
    {.type = FileType::Shop, .localFailed = "Error loading data: ",
     .downloadFailed = "Failed to download the file stream.", .cloudFailed = "Failed to convert stream to data class: ",
     .backUpFailed = "Error loading data: "},
    {.type = FileType::Rack, .localFailed = "Error loading rack data: ",
     .downloadFailed = "Failed to download rack data.", .cloudFailed = "Failed to deserialize rack data from the cloud: ",
     .backUpFailed = "Error loading rack data: "},
    {.type = FileType::Box, .localFailed = "Failed to load local file: ",
     .downloadFailed = "Failed to download the file stream.", .cloudFailed = "Failed to convert stream to data class: ",
     .backUpFailed = "Failed to load backup file: "}};

// Shop, Rack and Box have a rule. `UserPrefs` has none and trips the assertion.
const ProgressFileRule& RuleOfFile(FileType type)
{
    const auto rule = std::ranges::find(kProgressFiles, type, &ProgressFileRule::type);
    ENGINE_ASSERT(rule != std::end(kProgressFiles), "{} is not kept in a file", type);
    return *rule;
}

/// The preference that tells a file that has vanished from one that never existed.
std::string WrittenKeyOf(FileType type) { return fmt::format("{}FileWritten", type); }

// `content` and `read` are taken by value, so the coroutine owns them while the worker runs.
// `failed` can be a view because it points to literals in the table above. What `read` throws on
// the worker arrives at the `co_await` and is logged here.
Engine::Task<std::any> ReadCopy(std::optional<std::string> content, std::function<std::any(std::string_view)> read, std::string_view failed)
{
    if (!content) co_return std::any();
    try { co_return co_await Engine::OnWorker([bytes = std::move(*content), read] { return read(bytes); }); }
    catch (const std::exception& e) { Engine::Log::Error("{}{}", failed, e.what()); }
    co_return std::any();
}
}

// Both sources take their content from the same function and differ only in name and in when they
// are marked.
ProgressFile::ProgressFile(FileType type, std::function<Engine::SaveFile::Snapshot()> take)
    : _type(type), _file(FileNameOf(type), take), _backUp(Engine::SaveFile::BackUpOf(FileNameOf(type)), take)
{
}

Engine::Task<std::any> ProgressFile::Choose(FileType type, Reader read)
{
    using namespace Engine;
    const ProgressFileRule& rule = RuleOfFile(type);
    // Either sign will do. A new player has neither, so finding nothing is no damage then.
    const bool wasWritten = SaveFile::Exists(FileNameOf(type)) || Preferences::Has(WrittenKeyOf(type));
    std::any local = co_await ReadCopy(SaveFile::Read(FileNameOf(type)), read, rule.localFailed), found;
    if (local.has_value()) co_return local;

    const std::string backUp = SaveFile::BackUpOf(FileNameOf(type));
    if (!SaveFile::Exists(backUp)) Log::Info("Backup directory doesn't exist: {}", (Storage::Folder() / backUp).parent_path().string());
    found = co_await ReadCopy(SaveFile::Read(backUp), read, rule.backUpFailed);

    // The cloud may hold another device's store by now. A reload of the scene may destroy the handler during any wait.
    const Ref<CloudFileStorageHandler> cloud = CloudFileStorageHandler::Instance();
    // `cloud` is tested again after the wait because the handler may be gone by then. A copy from
    // a newer game is passed over.
    if (!found.has_value() && cloud && cloud->IsConnected() && !co_await cloud->IsCopyFromNewerGame() && cloud)
    {
        const CloudFiles::Reply download = co_await cloud->DownloadUserFileAsync(type);
        if (download.succeeded) found = co_await ReadCopy(download.content, read, rule.cloudFailed);
        else Log::Error("{}", rule.downloadFailed);
    }
    // Reached only without a usable local copy. If the file had been written before, a backup or
    // cloud copy counts as `Restored` and none at all as `Lost`.
    if (wasWritten) Storage::ReportDamage(found.has_value() ? Storage::Damage::Restored : Storage::Damage::Lost);
    co_return found;
}

Engine::Routine ProgressFile::KeepSaved()
{
    // Must come before the `MarkChanged` below, which would otherwise return at once.
    _isLoaded = true;
    _backUp.MarkChanged();
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded(); });
    MarkChanged(); // for what was delivered or sold off during the load, or restored from another copy
    while (true)
    {
        co_await Engine::Seconds(kSecondsBetweenBackUps);
        _backUp.MarkChanged();
    }
}

void ProgressFile::MarkChanged()
{
    if (!_isLoaded || !StaticDataManager::AllDataLoaded()) return;
    _file.MarkChanged();
    // `exchange` yields false only the first time, so the preference is set once per object,
    // however often changes are marked.
    if (!std::exchange(_wasWritten, true)) Engine::Preferences::SetInt(WrittenKeyOf(_type), 1);
}

void ProgressFile::ReportLost(std::string_view what)
{
    Engine::Log::Error("{} can't be restored", what);
    Engine::Storage::ReportDamage(Engine::Storage::Damage::Lost);
}
}
