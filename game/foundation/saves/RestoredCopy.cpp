/*
 * Replaces the store with a cloud copy in separate steps. `PutAside` writes the copy under
 * `Restore/` and sets a preference, without which `Snapshot` finds nothing. `PutInPlace` tests
 * every file before it deletes the first old one, then writes the new files and preferences. The
 * copy set aside stays until `Forget`, so putting it in place can be repeated.
 */
#include "game/foundation/saves/RestoredCopy.h"
#include "engine/storage/SaveFile.h"
#include "engine/storage/Storage.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/saves/BoxFile.h"
#include "game/foundation/saves/LastCopy.h"
#include "game/foundation/saves/RackFile.h"
#include "game/foundation/saves/ShopSaveData.h"

namespace Marrowby
{
namespace
{
namespace SaveFile = Engine::SaveFile;

// `UserPrefs` isn't among them: its content goes into the preferences, not into a file of the
// store.
constexpr FileType kSaves[] = {FileType::Shop, FileType::Rack, FileType::Box};

// Files of the store that is being replaced. Its customers would pay for goods that never left a shelf.
constexpr const char* kFilesOfOldStore[] = {"customer.json", kCustomersFile, "trash.json"};

std::string AsideNameOf(FileType type) { return fmt::format("Restore/{}", FileNameOf(type)); }

void DeleteAndTell(const std::string& name)
{
    if (!SaveFile::Exists(name)) return;
    SaveFile::Delete(name);
    Engine::Log::Info("File deleted: {}", (Engine::Storage::Folder() / name).string());
}

void DeleteAllFiles()
{
    for (const FileType type : kSaves) DeleteAndTell(FileNameOf(type));
    for (const char* name : kFilesOfOldStore) DeleteAndTell(name);
}
}

bool RestoredCopy::CanBeRead(FileType type, std::string_view content)
{
    try
    {
        switch (type)
        {
        case FileType::Shop: return ReadShopFile(content).has_value();
        case FileType::Rack: return ReadRackFile(content).has_value();
        case FileType::Box: ReadBoxFile(content); return true; // a store may have no boxes
        case FileType::UserPrefs: return ReadPrefsSnapshot(content).has_value();
        }
    }
    catch (const std::exception& e) { Engine::Log::Error("Failed to convert stream to data class: {}", e.what()); }
    // Reached after an exception, or for a type that the switch doesn't list.
    return false;
}

void RestoredCopy::PutAside(const Files& files)
{
    // The files come before the preference: if the game stops between them, `Snapshot` still
    // ignores a copy that is only half there.
    for (const auto& [type, content] : files) SaveFile::Write(AsideNameOf(type), content);
    Prefs::SetPreferServerData(true);
    Engine::Storage::Flush();
}

void RestoredCopy::PutInPlace()
{
    const std::optional<PrefsSnapshotData> snapshot = Snapshot();
    if (!snapshot) return;
    Files files;
    for (const FileType type : kSaves)
    {
        // A missing file counts as empty text, and `CanBeRead` decides about it like any other.
        files[type] = SaveFile::Read(AsideNameOf(type)).value_or("");
        if (!CanBeRead(type, files[type])) return Forget(); // damaged since it came: the old store is still whole
    }

    DeleteAllFiles();
    for (const auto& [type, content] : files)
    {
        SaveFile::Write(FileNameOf(type), content);
        SaveFile::Write(SaveFile::BackUpOf(FileNameOf(type)), content); // the old store's backup must never step in
    }
    // Has to follow `DeleteAllFiles`, which removes this very file. Without customers in the
    // snapshot it stays deleted.
    if (!snapshot->Customers.empty()) SaveFile::Write(kCustomersFile, snapshot->Customers); // with what they have taken off the shelves
    // Cleared before `WriteToPrefs`, so that the old store's purchase doesn't carry over and the
    // snapshot has the last word.
    Prefs::SetOnlineDeliveryServicePurchased(false);
    WriteToPrefs(*snapshot);
    LastCopy::NoteLoaded(SaveFile::Read(AsideNameOf(FileType::UserPrefs)).value_or(""));
    StaticDataManager::SceneIsReloaded = true;
}

std::optional<PrefsSnapshotData> RestoredCopy::Snapshot()
{
    if (!Prefs::PreferServerData()) return std::nullopt;
    const std::optional<std::string> text = SaveFile::Read(AsideNameOf(FileType::UserPrefs));
    return text ? ReadPrefsSnapshot(*text) : std::nullopt;
}

void RestoredCopy::Forget()
{
    // The preference goes first: files left over after an interruption are then ignored.
    Prefs::SetPreferServerData(false);
    // Goes through all types, not just `kSaves`, because the preferences were put aside too.
    for (const FileType type : Engine::ValuesOf<FileType>())
        if (SaveFile::Exists(AsideNameOf(type))) SaveFile::Delete(AsideNameOf(type));
}
}
