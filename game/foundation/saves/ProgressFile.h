#pragma once
#include "engine/storage/SaveFile.h"
#include "engine/time/Task.h"
#include "game/foundation/saves/FileType.h"
#include <any>

namespace Marrowby
{
/// One of the files that hold the progress, with its backup and its copy in the cloud; a member of the manager whose state it holds.
///
///     ProgressFile _file{FileType::Rack, [this] { return Content(); }};
///
///     const std::optional<RackData> saved = co_await _file.Load(ReadRackFile);
///     Rebuild(saved);
///     StartRoutine(_file.KeepSaved());
///
/// Routines rest while the application is paused: one that awaits `Load` rebuilds when the player is back.
class ProgressFile
{
public:
    /// `take` is asked for the content at the end of a frame (see SaveFile::Source).
    ProgressFile(FileType type, std::function<Engine::SaveFile::Snapshot()> take);

    /// The first usable copy: the local one, the backup or the cloud's. If that isn't what was saved last, the player is told, because the
    /// money may then be newer than the goods. A cloud copy that the player chose has become the local one by now.
    ///
    /// `read` runs on another thread. It throws for a damaged file and returns none for one that holds nothing.
    template <class Record> Engine::Task<std::optional<Record>> Load(std::optional<Record> (*read)(std::string_view)) const
    {
        const std::any found = co_await Choose(_type, [read](std::string_view content) {
            std::optional<Record> record = read(content);
            return record ? std::any(std::move(*record)) : std::any(); });
        co_return found.has_value() ? std::optional(std::any_cast<const Record&>(found)) : std::nullopt;
    }

    /// Start it once everything loaded is in place. Writes the backup now and every 30 s, the file itself once all data is loaded.
    Engine::Routine KeepSaved();
    /// Includes the file in the next save. Costs a look-up; does nothing before all data is loaded.
    void MarkChanged();

    /// Tells the log and the player that some records of a file can't be restored.
    static void ReportLost(std::string_view what);

private:
    using Reader = std::function<std::any(std::string_view)>;
    static Engine::Task<std::any> Choose(FileType type, Reader read);

    const FileType _type;
    Engine::SaveFile::Source _file, _backUp;
    bool _isLoaded = false, _wasWritten = false;
};
}
