#pragma once
#include "engine/storage/PreferenceTable.h"
#include <chrono>
#include <filesystem>

struct sqlite3;
struct sqlite3_stmt;

namespace Engine
{
/// A database of preferences, with the number of the moment that they belong to.
class PreferenceFile
{
public:
    struct Content
    {
        PreferenceValues values;
        int32_t number = 0;
        bool isDamaged = false; ///< the values are what could still be read
    };

    PreferenceFile() = default;
    ~PreferenceFile() { Close(); }
    PreferenceFile(const PreferenceFile&) = delete;

    /// Reads everything, and stays open if it can be written. A damaged database is set aside under another name and begun anew. If another
    /// program is using it (a backup, say), this waits, then only reads it; each save tries to open it again.
    Content Open(const std::filesystem::path& path, std::chrono::milliseconds patience);
    /// Reads without changing or locking anything.
    static Content Peek(const std::filesystem::path& path);
    bool IsOpen() const { return _database != nullptr; }
    bool IsInUseElsewhere() const { return _isInUseElsewhere; }

    /// The next save also turns the values that Open found into the wanted ones.
    void CatchUp(const Content& found, const PreferenceValues& wanted);
    /// All or nothing, and safe from a power cut. Throws when it can't; the next save then includes these changes.
    void Save(const PreferenceValues& changes, int32_t number);
    /// Empties the log that SQLite keeps beside the database.
    void Tidy();

private:
    int OpenForWriting(Content& content, std::chrono::milliseconds patience);
    void TryAgain();
    int Read(Content& content);
    int ReadRows(PreferenceValues& values);
    int WriteUnsaved();
    int Run(const char* sql);
    int Ask(const char* sql, std::string& answer);
    int Prepare(const char* sql, sqlite3_stmt*& statement);
    void SetAside();
    void Close();

    std::filesystem::path _path;
    sqlite3* _database = nullptr;
    sqlite3_stmt *_set = nullptr, *_delete = nullptr;
    PreferenceValues _unsaved;
    int32_t _number = 0; // in the database
    bool _isInUseElsewhere = false;
};
}
