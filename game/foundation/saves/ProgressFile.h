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

    /// The first copy that can be used: the local one, the backup, the cloud's. When that is not what was saved last, the player
    /// is told, because the money may be newer than the goods then. A cloud copy that the player chose is the local one by now.
    ///
    /// `read` runs on another thread. It throws for a damaged file and answers none for one that holds nothing.
    template <class Record> Engine::Task<std::optional<Record>> Load(std::optional<Record> (*read)(std::string_view)) const
    {
        const std::any found = co_await Choose(_type, [read](std::string_view content) {
            std::optional<Record> record = read(content);
            return record ? std::any(std::move(*record)) : std::any(); });
        co_return found.has_value() ? std::optional(std::any_cast<const Record&>(found)) : std::nullopt;
    }

    /// Start it when what was loaded stands. Writes the backup now and every 30 s, and the file itself as soon as all data is loaded.
    Engine::Routine KeepSaved();
    /// The file is part of the next save. Costs a look-up; nothing happens before all data is loaded.
    void MarkChanged();

    /// Some records of a file can't be brought back: the log and the player are told.
    static void ReportLost(std::string_view what);

private:
    using Reader = std::function<std::any(std::string_view)>;
    static Engine::Task<std::any> Choose(FileType type, Reader read);

    const FileType _type;
    Engine::SaveFile::Source _file, _backUp;
    bool _isLoaded = false, _wasWritten = false;
};
}
