#include "engine/storage/PreferenceFile.h"
#include "engine/core/Log.h"
#include <chrono>
#include <sqlite3.h>

namespace Engine
{
bool PreferenceFile::Open(const std::filesystem::path& path, PreferenceTable& table)
{
    _path = path;
    int result = Read(table);
    // A file that is no database at all opens without an error: the first statement notices.
    if (result == SQLITE_NOTADB || result == SQLITE_CORRUPT)
    {
        const std::string aside = SetAside();
        PreferenceTable unused;
        result = Read(unused);
        Log::Error("The preferences were damaged: {} of them could be read, the old file is now {}", table.Changed().size(), aside);
    }
    else table.Saved();
    if (result == SQLITE_OK) return true;
    if (result == SQLITE_BUSY) Log::Error("Nothing will be saved: another copy of the game is running");
    else Log::Error("Nothing will be saved: {} can't be written ({})", path.string(), sqlite3_errstr(result));
    Close();
    return false;
}

void PreferenceFile::Close()
{
    sqlite3_finalize(_set);
    sqlite3_finalize(_delete);
    sqlite3_close(_database);
    _set = _delete = nullptr;
    _database = nullptr;
}

int PreferenceFile::Run(const char* sql) { return sqlite3_exec(_database, sql, nullptr, nullptr, nullptr); }
int PreferenceFile::Prepare(const char* sql, sqlite3_stmt*& statement) { return sqlite3_prepare_v2(_database, sql, -1, &statement, nullptr); }

/// Opens the database and reads it as far as it goes.
int PreferenceFile::Read(PreferenceTable& table)
{
    if (const int result = sqlite3_open(_path.c_str(), &_database)) return result;
    // The exclusive lock keeps a second copy of the game from overwriting what this one saves.
    for (const char* sql : {"PRAGMA locking_mode = EXCLUSIVE", "PRAGMA journal_mode = WAL", "PRAGMA synchronous = NORMAL",
                            "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID"})
    {
        if (const int result = Run(sql)) return result;
    }
    if (const int result = ReadRows(table)) return result;

    // Most damage doesn't show while reading.
    bool sound = false;
    const auto check = [](void* answer, int, char** values, char**) {
        *static_cast<bool*>(answer) = values[0] && std::string_view(values[0]) == "ok";
        return 0; };
    if (const int result = sqlite3_exec(_database, "PRAGMA integrity_check(1)", check, &sound, nullptr)) return result;
    if (!sound) return SQLITE_CORRUPT;

    if (const int result = Prepare("INSERT OR REPLACE INTO preferences VALUES (?, ?)", _set)) return result;
    return Prepare("DELETE FROM preferences WHERE key = ?", _delete);
}

int PreferenceFile::ReadRows(PreferenceTable& table)
{
    sqlite3_stmt* rows = nullptr;
    if (const int result = Prepare("SELECT key, value FROM preferences", rows)) return result;
    const auto text = [&](int column) {
        const char* start = reinterpret_cast<const char*>(sqlite3_column_text(rows, column));
        return std::string(start ? start : "", size_t(sqlite3_column_bytes(rows, column))); };
    while (sqlite3_step(rows) == SQLITE_ROW)
    {
        switch (sqlite3_column_type(rows, 1))
        {
        case SQLITE_INTEGER: table.Set(text(0), sqlite3_column_int(rows, 1)); break;
        case SQLITE_FLOAT: table.Set(text(0), float(sqlite3_column_double(rows, 1))); break;
        case SQLITE_TEXT: table.Set(text(0), text(1)); break;
        default: Log::Warning("The preference \"{}\" has no readable value", text(0)); break;
        }
    }
    return sqlite3_finalize(rows); // repeats the error of the last step
}

std::string PreferenceFile::SetAside()
{
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch());
    const std::filesystem::path aside = _path.parent_path() / fmt::format("{}-damaged-{}.db", _path.stem().string(), seconds.count());
    // Closed last, and as it is: SQLite would delete the log, which may hold all that is left.
    std::error_code ignored; // there may be no log; a database that can't be moved fails again
    for (const char* part : {"", "-wal", "-shm"}) std::filesystem::rename(_path.string() + part, aside.string() + part, ignored);
    sqlite3_db_config(_database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    Close();
    return aside.filename().string();
}

int PreferenceFile::Write(const PreferenceTable& table)
{
    for (const auto* entry : table.Changed())
    {
        const auto& [key, state] = *entry;
        const bool gone = state.value.index() == 0;
        sqlite3_stmt* statement = gone ? _delete : _set;
        const auto bindText = [&](int place, const std::string& text) {
            sqlite3_bind_text(statement, place, text.data(), int(text.size()), SQLITE_STATIC); };
        bindText(1, key);
        if (const auto* number = std::get_if<int32_t>(&state.value)) sqlite3_bind_int(statement, 2, *number);
        else if (const auto* decimal = std::get_if<float>(&state.value)) sqlite3_bind_double(statement, 2, *decimal);
        else if (const auto* text = std::get_if<std::string>(&state.value)) bindText(2, *text);
        sqlite3_step(statement);
        if (const int result = sqlite3_reset(statement)) return result;
    }
    return SQLITE_OK;
}

void PreferenceFile::Save(const PreferenceTable& table, bool flush)
{
    if (flush) Run("PRAGMA synchronous = FULL");
    int result = Run("BEGIN IMMEDIATE");
    if (result == SQLITE_OK) result = Write(table);
    if (result == SQLITE_OK) result = Run("COMMIT");
    if (result != SQLITE_OK) Run("ROLLBACK");
    if (flush) Run("PRAGMA synchronous = NORMAL");
    if (result != SQLITE_OK) throw std::runtime_error(fmt::format("{}: {}", _path.string(), sqlite3_errstr(result)));
}

void PreferenceFile::Tidy() { Run("PRAGMA wal_checkpoint(TRUNCATE)"); }
}
