/*
 * Keeps preferences in an SQLite database whose user_version holds the number of their moment.
 * Open reads everything and leaves a connection with two prepared statements; when writing isn't
 * possible, it falls back to Peek, which only reads. Save gathers changes in _unsaved and clears
 * that map only after the commit, so a failed save leaves them there for the next one. CatchUp
 * replaces the same map with the differences between what was found and what is wanted, so it
 * belongs between Open and the first Save.
 */
#include "engine/storage/PreferenceFile.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include <sqlite3.h>

namespace Engine
{
namespace
{
/// A file that isn't a database at all opens without an error; the first statement notices. One whose table has other columns gives the
/// general error.
bool MeansDamage(int result) { return result == SQLITE_NOTADB || result == SQLITE_CORRUPT || result == SQLITE_ERROR; }

/// The game makes none. In a forged file, they could run for ever.
void ForbidViewsAndTriggers(sqlite3* database)
{
    for (const int kind : {SQLITE_DBCONFIG_ENABLE_VIEW, SQLITE_DBCONFIG_ENABLE_TRIGGER}) sqlite3_db_config(database, kind, 0, nullptr);
}

// Writes every byte as %xx, so that a ? or # in the path can't end it early: "/a?b" becomes
// "file:%2f%61%3f%62" before the options.
std::string FileUri(const std::filesystem::path& path, std::string_view options)
{
    std::string uri = "file:";
    for (const unsigned char c : path.string()) uri += fmt::format("%{:02x}", c);
    return fmt::format("{}?{}", uri, options);
}
}

PreferenceFile::Content PreferenceFile::Open(const std::filesystem::path& path, std::chrono::milliseconds patience)
{
    _path = path;
    std::error_code ignored; // opening fails then
    std::filesystem::create_directories(path.parent_path(), ignored);
    Content content;
    int result = OpenForWriting(content, patience);
    if (MeansDamage(result))
    {
        content.isDamaged = true;
        SetAside();
        // The new database is read into its own Content, so that the caller still gets what was
        // salvaged from the damaged one.
        Content fresh;
        result = OpenForWriting(fresh, patience);
    }
    if (result == SQLITE_OK) return content;
    Log::Warning("{}: {}", path.string(), sqlite3_errstr(result));
    Close();
    if (content.isDamaged) return content;
    // Only a busy database makes Save call TryAgain. After any other failure the file stays
    // closed, and Save throws as soon as it has something to write.
    _isInUseElsewhere = result == SQLITE_BUSY;
    return Peek(path);
}

void PreferenceFile::TryAgain()
{
    Content known;
    _isInUseElsewhere = OpenForWriting(known, {}) != SQLITE_OK;
    if (_isInUseElsewhere) Close();
}

PreferenceFile::Content PreferenceFile::Peek(const std::filesystem::path& path)
{
    Content content;
    std::error_code error;
    // A missing or empty file counts as no preferences, not as damage.
    if (std::filesystem::file_size(path, error) == 0 || error) return content;
    // The latest changes may lie in the log. If there is none, SQLite would make one, unless it is told that nothing changes.
    const bool hasLog = std::filesystem::exists(path.string() + "-wal", error);
    // unix-none takes no locks but still reads the log. immutable makes SQLite ignore any log,
    // which is right only when there is none.
    const std::string uri = FileUri(path, hasLog ? "vfs=unix-none" : "immutable=1");
    PreferenceFile file;
    int result = sqlite3_open_v2(uri.c_str(), &file._database, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
    if (result != SQLITE_OK) return content;
    ForbidViewsAndTriggers(file._database);
    sqlite3_db_config(file._database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    // Must come before the first read: in this mode SQLite keeps the index of the log in its own
    // memory instead of a -shm file beside the database.
    result = file.Run("PRAGMA locking_mode = EXCLUSIVE");
    if (result == SQLITE_OK) result = file.Read(content);
    content.isDamaged = MeansDamage(result);
    return content;
}

// The statements go first, because sqlite3_close refuses while any are left. All three calls
// accept null, so a second Close does nothing.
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

int PreferenceFile::Ask(const char* sql, std::string& answer)
{
    const auto keep = [](void* to, int, char** values, char**) {
        *static_cast<std::string*>(to) = values[0] ? values[0] : "";
        return 0; };
    return sqlite3_exec(_database, sql, keep, &answer, nullptr);
}

// Any result but SQLITE_OK (0) ends this early with the connection half set up, so the caller has
// to close it. The value column has no type: SQLite then stores integers, floats and texts as they
// were bound, and ReadRows can tell them apart.
int PreferenceFile::OpenForWriting(Content& content, std::chrono::milliseconds patience)
{
    if (const int result = sqlite3_open(_path.c_str(), &_database)) return result;
    ForbidViewsAndTriggers(_database);
    // sqlite3_open falls back to reading alone when the file can't be written, and reports no
    // error.
    if (sqlite3_db_readonly(_database, "main")) return SQLITE_READONLY;
    sqlite3_busy_timeout(_database, int(patience.count()));
    // With the exclusive lock SQLite needs no file for shared memory.
    for (const char* sql : {"PRAGMA locking_mode = EXCLUSIVE", "PRAGMA journal_mode = WAL", "PRAGMA synchronous = FULL",
                            "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID"})
    {
        if (const int result = Run(sql)) return result;
    }
    if (const int result = Read(content)) return result;
    _number = content.number;
    if (const int result = Prepare("INSERT OR REPLACE INTO preferences VALUES (?, ?)", _set)) return result;
    return Prepare("DELETE FROM preferences WHERE key = ?", _delete);
}

/// Reads as much as it can.
int PreferenceFile::Read(Content& content)
{
    std::string answer;
    if (const int result = Ask("PRAGMA user_version", answer)) return result;
    content.number = ParseInt(answer).value_or(0);
    if (const int result = ReadRows(content.values)) return result;
    // Most damage doesn't show while reading.
    if (const int result = Ask("PRAGMA integrity_check(1)", answer)) return result;
    return answer == "ok" ? SQLITE_OK : SQLITE_CORRUPT;
}

int PreferenceFile::ReadRows(PreferenceValues& values)
{
    sqlite3_stmt* rows = nullptr;
    if (const int result = Prepare("SELECT key, value FROM preferences", rows)) return result;
    const auto text = [&](int column) {
        // sqlite3_column_text must run before sqlite3_column_bytes: it may convert the value, and
        // the length has to be that of the converted text.
        const char* start = reinterpret_cast<const char*>(sqlite3_column_text(rows, column));
        return std::string(start ? start : "", size_t(sqlite3_column_bytes(rows, column))); };
    while (sqlite3_step(rows) == SQLITE_ROW)
    {
        // The stored type picks the type in memory, so a value comes back as it was set. NULL and
        // blobs are left out with a warning.
        switch (sqlite3_column_type(rows, 1))
        {
        case SQLITE_INTEGER: values[text(0)] = sqlite3_column_int(rows, 1); break;
        case SQLITE_FLOAT: values[text(0)] = float(sqlite3_column_double(rows, 1)); break;
        case SQLITE_TEXT: values[text(0)] = text(1); break;
        default: Log::Warning("The preference \"{}\" has no readable value", text(0)); break;
        }
    }
    return sqlite3_finalize(rows); // repeats the error of the last step
}

void PreferenceFile::SetAside()
{
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch());
    // With 1234 seconds, preferences.db becomes preferences-damaged-1234.db. Its log gets the same
    // new name plus "-wal", so the two still belong together.
    const std::filesystem::path aside = _path.parent_path() / fmt::format("{}-damaged-{}.db", _path.stem().string(), seconds.count());
    // Closed last, and as it is: SQLite would delete the log, which may hold all that is left.
    std::error_code ignored; // there may be no log; a database that can't be moved fails again
    for (const char* part : {"", "-wal", "-shm"}) std::filesystem::rename(_path.string() + part, aside.string() + part, ignored);
    sqlite3_db_config(_database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    Close();
    Log::Warning("{} is damaged and now named {}", _path.string(), aside.filename().string());
}

void PreferenceFile::CatchUp(const Content& found, const PreferenceValues& wanted)
{
    _unsaved = wanted;
    if (found.isDamaged) return; // begun anew
    for (const auto& [key, value] : found.values)
    {
        // With {a: 1, b: 2} found and {a: 1, c: 3} wanted, a is dropped as equal, b is added as
        // absent and will be deleted, and c stays to be written.
        const auto entry = _unsaved.try_emplace(key).first; // as absent, unless it is wanted
        if (entry->second == value) _unsaved.erase(entry);
    }
}

int PreferenceFile::WriteUnsaved()
{
    for (const auto& [key, value] : _unsaved)
    {
        sqlite3_stmt* statement = value.index() == 0 ? _delete : _set;
        const auto bindText = [&](int place, const std::string& text) {
            // SQLITE_STATIC makes no copy: the text lies in _unsaved, which doesn't change before
            // the statement has run.
            sqlite3_bind_text(statement, place, text.data(), int(text.size()), SQLITE_STATIC); };
        bindText(1, key);
        if (const auto* number = std::get_if<int32_t>(&value)) sqlite3_bind_int(statement, 2, *number);
        else if (const auto* decimal = std::get_if<float>(&value)) sqlite3_bind_double(statement, 2, *decimal);
        else if (const auto* text = std::get_if<std::string>(&value)) bindText(2, *text);
        sqlite3_step(statement);
        // The reset returns the error of the step and readies the statement for the next entry.
        if (const int result = sqlite3_reset(statement)) return result;
    }
    return SQLITE_OK;
}

void PreferenceFile::Save(const PreferenceValues& changes, int32_t number)
{
    // Noted before anything can throw, with newer values over older ones.
    for (const auto& [key, value] : changes) _unsaved[key] = value;
    // A new number alone is reason enough to write, because a moment may consist of files only.
    if (_unsaved.empty() && number == _number) return;
    if (_isInUseElsewhere) TryAgain();
    if (!IsOpen()) throw std::runtime_error(_path.string() + " can't be opened");
    int result = Run("BEGIN IMMEDIATE");
    if (result == SQLITE_OK) result = WriteUnsaved();
    // The number is part of the transaction, so it becomes valid together with the values or not
    // at all.
    if (result == SQLITE_OK) result = Run(fmt::format("PRAGMA user_version = {}", number).c_str());
    if (result == SQLITE_OK) result = Run("COMMIT");
    if (result != SQLITE_OK)
    {
        // After a failed BEGIN there is nothing to roll back; this result is ignored, and the
        // first error is the one reported.
        Run("ROLLBACK");
        throw std::runtime_error(fmt::format("{}: {}", _path.string(), sqlite3_errstr(result)));
    }
    _unsaved.clear();
    _number = number;
}

void PreferenceFile::Tidy()
{
    if (IsOpen()) Run("PRAGMA wal_checkpoint(TRUNCATE)");
}
}
