#pragma once
#include "engine/storage/PreferenceTable.h"
#include <filesystem>

struct sqlite3;
struct sqlite3_stmt;

namespace Engine
{
/// The database behind the preferences.
class PreferenceFile
{
public:
    PreferenceFile() = default;
    ~PreferenceFile() { Close(); }
    PreferenceFile(const PreferenceFile&) = delete;

    /// Reads everything into the table. A damaged database is set aside under another name; what could still be read of it is kept.
    /// False, with a line in the log, when nothing can be saved there.
    bool Open(const std::filesystem::path& path, PreferenceTable& table);
    void Close();

    /// Saves what changed, all or nothing. Throws when it can't.
    void Save(const PreferenceTable& table, bool flush);
    /// Empties the log that SQLite keeps beside the database.
    void Tidy();

private:
    int Read(PreferenceTable& table);
    int ReadRows(PreferenceTable& table);
    int Write(const PreferenceTable& table);
    int Run(const char* sql);
    int Prepare(const char* sql, sqlite3_stmt*& statement);
    std::string SetAside();

    std::filesystem::path _path;
    sqlite3* _database = nullptr;
    sqlite3_stmt *_set = nullptr, *_delete = nullptr;
};
}
