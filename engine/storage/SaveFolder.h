#pragma once
#include "engine/storage/PreferenceFile.h"
#include "engine/storage/SaveFile.h"
#include "engine/storage/Storage.h"

namespace Engine
{
/// All that changed between two saves.
struct SaveMoment
{
    PreferenceValues preferences;
    std::map<std::string, SaveFile::Encoder> files; ///< an empty one deletes the file
};

/// The saves on the disk. Moments are numbered, and each is written in three steps:
///  1. its files beside the old ones, as "shop.dat.17.put", or an empty "shop.dat.17.delete";
///  2. the preferences together with the number 17, which makes the moment valid; then the same into their backup;
///  3. the files with that number take their places, and any with another number are dropped.
/// A start begins with the third step, so it finishes or drops what a kill has left. One thread at a time may use this.
class SaveFolder
{
public:
    SaveFolder(std::filesystem::path path, std::chrono::milliseconds patience);

    const std::filesystem::path& Path() const { return _path; }
    bool IsWritable() const { return _isWritable; }
    Storage::Damage FoundDamage() const { return _damage; }
    const PreferenceValues& FoundPreferences() const { return _found; }
    std::optional<std::filesystem::path> Find(const std::string& name) const;

    /// Throws when it can't; the same changes may then be written again.
    void Write(const SaveMoment& moment);
    void Tidy();

private:
    /// Keeps a second copy of the game from overwriting what this one saves.
    struct Lock
    {
        ~Lock();
        bool Take(const std::filesystem::path& folder, std::chrono::milliseconds patience);
        int folderHandle = -1;
    };

    void Claim(std::chrono::milliseconds patience);
    void ReadPreferences(std::chrono::milliseconds patience);
    void GiveUpWriting(std::string_view reason);
    void WriteBeside(const SaveMoment& moment) const;
    void BackUp(const PreferenceValues& changes);
    void Settle() const;
    std::filesystem::path Beside(const std::string& name, int32_t number, std::string_view ending) const;

    std::filesystem::path _path;
    Lock _lock; // before the databases, so that it is held until they are closed
    PreferenceFile _preferences, _backUp;
    PreferenceValues _found;
    int32_t _number = 0; // of the last valid moment
    Storage::Damage _damage = Storage::Damage::None;
    bool _isWritable = true, _backUpFails = false;
};
}
