/*
 * Makes a moment valid by a single commit: its files are written beside their places, _preferences
 * commits the number that they carry, and Settle moves them into place. The constructor claims the
 * folder, reads both databases, picks the better one and settles what was left over. When the
 * folder can't be claimed or written, _isWritable turns false and the saves serve for reading
 * only. _number goes up only after the commit, so a failed moment is tried again under the same
 * number.
 */
#include "engine/storage/SaveFolder.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Files.h"
#include <fcntl.h>
#include <set>
#include <sys/file.h>
#include <thread>
#include <unistd.h>

namespace Engine
{
namespace
{
constexpr const char* kPreferencesName = "preferences.db";
constexpr std::string_view kPutEnding = ".put", kDeleteEnding = ".delete";
constexpr std::chrono::milliseconds kBetweenLockTries(20);
}

SaveFolder::Lock::~Lock()
{
    if (folderHandle >= 0) close(folderHandle);
}

bool SaveFolder::Lock::Take(const std::filesystem::path& folder, std::chrono::milliseconds patience)
{
    // The lock belongs to the open handle. Without O_CLOEXEC, a program started from here would
    // inherit it and could keep the folder locked after the game has ended.
    folderHandle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const auto latest = std::chrono::steady_clock::now() + patience;
    while (flock(folderHandle, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) // a disk without such locks is still used
    {
        // With 50 ms of patience and a lock that stays taken, it tries at about 0, 20, 40 and 60
        // ms, then gives up. Zero patience means one try.
        if (std::chrono::steady_clock::now() >= latest) return false;
        std::this_thread::sleep_for(kBetweenLockTries);
    }
    return true;
}

SaveFolder::SaveFolder(std::filesystem::path path, std::chrono::milliseconds patience) : _path(std::move(path))
{
    Claim(patience);
    ReadPreferences(patience);
    if (!_isWritable) return;
    try
    {
        Settle();
        // Writes what CatchUp noted, such as all values into a database begun anew. If nothing
        // differs, it writes nothing.
        _preferences.Save({}, _number);
    }
    catch (const std::exception& e) { Log::Warning("The saves can't be put in order yet: {}", e.what()); } // the next save tries again
    BackUp({});
}

void SaveFolder::Claim(std::chrono::milliseconds patience)
{
    std::error_code error;
    std::filesystem::create_directories(_path, error);
    if (error) GiveUpWriting(fmt::format("the folder {} can't be made ({})", _path.string(), error.message()));
    else if (!_lock.Take(_path, patience)) GiveUpWriting("another copy of the game is running");
    else if (access(_path.c_str(), W_OK) != 0) GiveUpWriting(fmt::format("the folder {} can't be written", _path.string()));
}

void SaveFolder::GiveUpWriting(std::string_view reason)
{
    Log::Error("Nothing will be saved: {}", reason);
    _isWritable = false;
}

void SaveFolder::ReadPreferences(std::chrono::milliseconds patience)
{
    const auto read = [this, patience](PreferenceFile& file, const std::string& name) {
        return _isWritable ? file.Open(_path / name, patience) : PreferenceFile::Peek(_path / name); };
    const PreferenceFile::Content first = read(_preferences, kPreferencesName);
    if (_isWritable && !_preferences.IsOpen() && !_preferences.IsInUseElsewhere())
        GiveUpWriting(fmt::format("{} can't be written", (_path / kPreferencesName).string()));
    const PreferenceFile::Content second = read(_backUp, SaveFile::BackUpOf(kPreferencesName));

    // The backup is written second, so it is ahead only when the first is missing, was emptied or has lost its latest part.
    const bool restores = !second.isDamaged && !second.values.empty() && (first.isDamaged || second.number > first.number);
    // A missing main database isn't damaged, it only has no values; a damaged backup beside it
    // shows that there was something to lose.
    const bool isLost = !restores && (first.isDamaged || (second.isDamaged && first.values.empty()));
    // After a kill between the two saves, the first has 18 and the backup 17, and the first
    // counts. With 16 against 17 an intact backup wins. When both are lost, the one with more
    // readable values is taken, such as 40 against 3.
    const PreferenceFile::Content& best = restores || (isLost && second.values.size() > first.values.size()) ? second : first;
    _found = best.values;
    _number = best.number;
    _preferences.CatchUp(first, _found);
    _backUp.CatchUp(second, _found);

    _damage = restores ? Storage::Damage::Restored : isLost ? Storage::Damage::Lost : Storage::Damage::None;
    if (restores) Log::Error("The preferences were damaged or missing: they are restored from their backup");
    if (isLost) Log::Error("The preferences were damaged and have no backup: {} of them could be read", _found.size());
}

std::filesystem::path SaveFolder::Beside(const std::string& name, int32_t number, std::string_view ending) const
{
    return _path / fmt::format("{}.{}{}", name, number, ending);
}

// Only the current number counts, since files of the next moment aren't valid before its commit.
// The mark of a deletion is looked for first, because the old file may still lie in its place.
std::optional<std::filesystem::path> SaveFolder::Find(const std::string& name) const
{
    // Where nothing can be written, the files of the last moment may still lie beside their places.
    std::error_code ignored;
    if (exists(Beside(name, _number, kDeleteEnding), ignored)) return std::nullopt;
    for (const std::filesystem::path& path : {Beside(name, _number, kPutEnding), _path / name})
        if (is_regular_file(path, ignored)) return path;
    return std::nullopt;
}

void SaveFolder::Write(const SaveMoment& moment)
{
    Settle(); // what an earlier failure has left must not become valid with this moment
    WriteBeside(moment);
    _preferences.Save(moment.preferences, _number + 1);
    ++_number;
    BackUp(moment.preferences);
    // If this throws, the moment is valid all the same, and Find sees its files beside their
    // places. The next Write begins by settling them.
    Settle();
}

void SaveFolder::WriteBeside(const SaveMoment& moment) const
{
    std::set<std::filesystem::path> folders;
    for (const auto& [name, encoder] : moment.files)
    {
        const std::filesystem::path path = Beside(name, _number + 1, encoder ? kPutEnding : kDeleteEnding);
        WriteFile(path, encoder ? encoder() : "", Safety::PowerCut);
        folders.insert(path.parent_path());
    }
    // Comes before the commit: otherwise a power cut could leave a valid number without the files
    // that belong to it.
    std::ranges::for_each(folders, SyncFolder);
}

/// The game is saved even if its backup can't be. The backup gets what it misses as soon as that works again.
void SaveFolder::BackUp(const PreferenceValues& changes)
{
    try
    {
        _backUp.Save(changes, _number);
        _backUpFails = false;
    }
    catch (const std::exception& e)
    {
        if (!std::exchange(_backUpFails, true)) Log::Warning("The preferences can't be backed up: {}", e.what());
    }
}

void SaveFolder::Settle() const
{
    namespace fs = std::filesystem;
    // The list is complete before the first rename, because it is unspecified whether an iterator
    // sees entries that come or go while it walks.
    const std::vector<fs::path> all(fs::recursive_directory_iterator(_path, fs::directory_options::skip_permission_denied), {});
    std::set<fs::path> folders;
    for (const fs::path& path : all)
    {
        // "shop.dat.17.put" gives the ending ".put", the digits ".17" and the place "shop.dat". A
        // name like "notes.put" has no digits and is left alone.
        const std::string ending = path.extension(), digits = path.stem().extension();
        if ((ending != kPutEnding && ending != kDeleteEnding) || digits.empty()) continue;
        const std::optional<int32_t> number = ParseInt(digits.substr(1));
        if (!number) continue;
        const fs::path place = path.parent_path() / path.stem().stem();
        if (*number == _number && ending == kPutEnding) fs::rename(path, place);
        else
        {
            // The file goes before its mark, so that a kill in between leaves the mark and the
            // next start finishes the deletion.
            if (*number == _number) fs::remove(place);
            fs::remove(path);
        }
        folders.insert(path.parent_path());
    }
    std::ranges::for_each(folders, SyncFolder);
}

void SaveFolder::Tidy()
{
    _preferences.Tidy();
    _backUp.Tidy();
}
}
