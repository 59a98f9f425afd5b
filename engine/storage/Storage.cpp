/*
 * Takes the game's changes in memory and carries them to the folder in moments, written by a
 * worker. EndFrame takes note of the last write, then BeginWriting asks the changed sources for
 * their content, adds the changed preferences and hands both over; Commit does the same and waits.
 * The folder belongs to the worker during a write, so reading a file waits for it first. A failed
 * write puts its changes back into gathered. All state lies in s_store, which opening another
 * folder replaces.
 */
#include "engine/storage/Storage.h"
#include "engine/core/Assert.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFolder.h"
#include "engine/time/Task.h"
#include "engine/time/Time.h"
#include <future>
#include <pwd.h>
#include <unistd.h>

namespace Engine
{
namespace
{
constexpr double kSecondsBetweenMoments = 1;
constexpr double kSecondsBetweenTries = 3;
constexpr double kLongestHold = 10; // seconds of play, after which a moment that is held back counts as a failure

using TakeSnapshot = std::function<SaveFile::Snapshot()>;
using Sources = std::map<std::string, const TakeSnapshot*>;

struct Store
{
    // The worker's task refers to this store, so it must be done before the members go.
    ~Store() { AwaitWriter(); }
    void AwaitWriter() const { if (written.valid()) written.wait(); }

    std::unique_ptr<SaveFolder> folder; // none: everything stays in memory
    PreferenceTable preferences;
    Sources changedSources;
    Sources leftOut; // they have failed for so long that the rest is saved without them; each moment asks them again
    SaveMoment gathered; // in memory it keeps all files there are

    // Both this moment and the folder belong to the worker until `written` is ready.
    SaveMoment writing;
    std::future<void> written;

    double nextMomentAt = 0;
    std::optional<double> heldSince;
    Storage::Damage damage = Storage::Damage::None;
    bool flush = false, hasStopped = false, writingFails = false;
};

std::unique_ptr<Store> s_store = std::make_unique<Store>(); // made anew for another folder

bool IsHeldTooLong(const Store& store) { return store.heldSince && Time::Now() > *store.heldSince + kLongestHold; }

/// Waits for the moment that is being written, if there is one, and takes note of how it went.
void FinishWriting(Store& store)
{
    if (!store.written.valid()) return;
    try
    {
        // Throws here what SaveFolder::Write threw on the worker.
        store.written.get();
        if (std::exchange(store.writingFails, false)) Log::Info("The game is saved again");
    }
    catch (const std::exception& e)
    {
        if (!std::exchange(store.writingFails, true)) Log::Error("The game can't be saved at the moment: {}", e.what());
        store.nextMomentAt = Time::UnscaledNow() + kSecondsBetweenTries;
        // Nothing is lost: it becomes part of the next moment, unless that has something newer.
        store.gathered.files.merge(store.writing.files);
        store.gathered.preferences.merge(store.writing.preferences);
    }
    store.writing = {};
}

void BeginWriting(Store& store)
{
    // Must be known before CollectFiles empties both sets. Sources that were left out count too,
    // or they would be asked again in every frame.
    const bool hadChanges = !store.changedSources.empty() || !store.leftOut.empty();
    // When the moment is held back, nextMomentAt and flush stay as they are, so the next frame
    // asks again; what was collected waits in gathered.
    if (!Storage::CollectFiles()) return;
    store.flush = false;
    PreferenceValues changes = store.preferences.TakeChanges(); // after the files, whose owners may set some
    // merge keeps the keys that are already there, so a newer value wins over one from a failed
    // write.
    changes.merge(store.gathered.preferences);
    const bool writes = Storage::IsOnDisk() && !store.hasStopped && !(changes.empty() && store.gathered.files.empty());
    // Without a change the time stays put: after a quiet spell, a change is saved at the end of
    // its own frame, and another 0.2 seconds later waits for the rest of the second.
    if (writes || hadChanges) store.nextMomentAt = Time::UnscaledNow() + kSecondsBetweenMoments;
    // In memory the taken preferences may be dropped, since the table still has them. The files
    // stay in gathered, which is their only copy.
    if (!writes) return;

    store.writing = {std::move(changes), std::exchange(store.gathered, {}).files};
    // The packaged_task keeps an exception for FinishWriting. It can't be copied, so the lambda
    // shares it and stays copyable itself.
    const auto work = std::make_shared<std::packaged_task<void()>>([&store] { store.folder->Write(store.writing); });
    store.written = work->get_future();
    Workers::Run([work] { (*work)(); });
}

/// None when the snapshot has no content.
SaveFile::Encoder EncoderOf(SaveFile::Snapshot snapshot)
{
    if (auto* bytes = std::get_if<std::string>(&snapshot)) return [content = std::move(*bytes)] { return content; };
    auto* encoder = std::get_if<SaveFile::Encoder>(&snapshot);
    return encoder ? std::move(*encoder) : nullptr;
}

/// What the file will hold once all is saved (an empty encoder: it will be gone), or none when the folder has the latest.
std::optional<SaveFile::Encoder> FindUnsaved(Store& store, const std::string& name)
{
    // Waits for the worker, so that callers may use the folder afterwards and the files of a
    // failed write are back in gathered.
    FinishWriting(store);
    if (const auto source = store.changedSources.find(name); source != store.changedSources.end())
        if (SaveFile::Encoder encoder = EncoderOf((*source->second)())) return encoder;
    const auto file = store.gathered.files.find(name);
    return file != store.gathered.files.end() ? std::optional(file->second) : std::nullopt;
}

template <class T> T Read(std::string_view key, T whenAbsent)
{
    const T* value = s_store->preferences.Find<T>(key);
    return value ? *value : whenAbsent;
}
}

void Storage::Open(const std::filesystem::path& folder, std::chrono::milliseconds patience)
{
    // Ends the old store first, which releases its lock: the same folder couldn't be claimed again
    // otherwise. Changes that weren't committed are dropped with it.
    OpenInMemory();
    Store& store = *s_store;
    store.folder = std::make_unique<SaveFolder>(folder, patience);
    store.damage = store.folder->FoundDamage();
    for (const auto& [key, value] : store.folder->FoundPreferences()) store.preferences.Set(key, value);
    // What came from the disk doesn't count as changed, or the first moment would write all of it
    // again.
    store.preferences.TakeChanges();
}

void Storage::OpenInMemory() { s_store = std::make_unique<Store>(); }

bool Storage::IsOnDisk() { return s_store->folder && s_store->folder->IsWritable(); }
bool Storage::HasFailed()
{
    return (s_store->folder && !IsOnDisk()) || s_store->writingFails || !s_store->leftOut.empty() || IsHeldTooLong(*s_store);
}

void Storage::ReportDamage(Damage damage) { s_store->damage = std::max(s_store->damage, damage); }
Storage::Damage Storage::TakeDamage() { return std::exchange(s_store->damage, Damage::None); }
void Storage::StopSaving() { s_store->hasStopped = true; }
void Storage::Flush() { s_store->flush = true; }

const std::filesystem::path& Storage::Folder()
{
    static const std::filesystem::path kNone;
    return IsOnDisk() ? s_store->folder->Path() : kNone;
}

bool Storage::CollectFiles()
{
    Store& store = *s_store;
    const Sources wereLeftOut = std::exchange(store.leftOut, {});
    store.changedSources.insert(wereLeftOut.begin(), wereLeftOut.end());
    Sources holding;
    while (!store.changedSources.empty()) // one by one, because an owner may change another's file while it is asked
    {
        auto source = store.changedSources.extract(store.changedSources.begin());
        SaveFile::Snapshot snapshot = SaveFile::NoContent::HoldMoment; // even after an error: money must not be saved without its goods
        try { snapshot = (*source.mapped())(); }
        catch (const std::exception& e)
        {
            const bool wasLeftOut = wereLeftOut.contains(source.key());
            if (!store.heldSince && !wasLeftOut) Log::Error("{} can't be saved: {}", source.key(), e.what());
            // A source that throws starts a hold, say at second 5. If it still throws after second
            // 15, it is left out and no longer holds back the rest. One that asks for HoldMoment
            // without throwing is never left out, however long it takes.
            if (wasLeftOut || IsHeldTooLong(store)) // a whole evening counts for more than one file
            {
                store.leftOut.emplace(source.key(), source.mapped());
                snapshot = SaveFile::NoContent::KeepFile;
            }
        }
        // The owner may have marked itself again while it was asked. Without this line, one that
        // does so each time would keep the loop running for ever.
        store.changedSources.erase(source.key());
        const auto* none = std::get_if<SaveFile::NoContent>(&snapshot);
        if (!none) store.gathered.files[source.key()] = EncoderOf(std::move(snapshot));
        else if (*none == SaveFile::NoContent::HoldMoment) holding.insert(std::move(source));
    }
    // A source that answered KeepFile isn't among these, so it is asked again only once it is
    // marked again.
    store.changedSources = std::move(holding);
    if (store.changedSources.empty()) store.heldSince.reset();
    else if (!store.heldSince) store.heldSince = Time::Now();
    return !store.heldSince;
}

void Storage::EndFrame()
{
    Store& store = *s_store;
    // Doesn't block the frame: while the worker is busy, changes go on gathering for a later
    // moment.
    if (store.written.valid() && store.written.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    FinishWriting(store);
    // A flush skips the wait between moments but not the pause after a failure, or a full disk
    // would be tried in every frame.
    if (Time::UnscaledNow() + Time::kSlack >= store.nextMomentAt || (store.flush && !store.writingFails)) BeginWriting(store);
}

void Storage::Commit()
{
    Store& store = *s_store;
    FinishWriting(store);
    // A source can still hold the moment back; then nothing is written.
    BeginWriting(store);
    FinishWriting(store);
    store.nextMomentAt = 0;
}

void Storage::CommitAndTidy()
{
    Commit();
    // Commit has waited for the worker, so this thread may use the databases.
    if (IsOnDisk()) s_store->folder->Tidy();
}

std::filesystem::path Storage::UserFolder()
{
    const auto variable = [](const char* name) {
        const char* value = std::getenv(name);
        return std::filesystem::path(value ? value : ""); };
    const std::filesystem::path data = variable("XDG_DATA_HOME");
    if (data.is_absolute()) return data / "marrowby"; // a relative one is to be ignored
    std::filesystem::path home = variable("HOME");
    const passwd* account = home.empty() ? getpwuid(getuid()) : nullptr;
    if (account) home = account->pw_dir;
    return home / ".local/share/marrowby";
}

// Preferences

int32_t Preferences::GetInt(std::string_view key, int32_t whenAbsent) { return Read(key, whenAbsent); }
float Preferences::GetFloat(std::string_view key, float whenAbsent) { return Read(key, whenAbsent); }

std::string Preferences::GetText(std::string_view key, std::string_view whenAbsent)
{
    const std::string* value = s_store->preferences.Find<std::string>(key);
    return value ? *value : std::string(whenAbsent);
}

std::optional<std::string> Preferences::FindText(std::string_view key)
{
    const std::string* value = s_store->preferences.Find<std::string>(key);
    return value ? std::optional(*value) : std::nullopt;
}

void Preferences::SetInt(std::string_view key, int32_t value) { s_store->preferences.Set(key, value); }

void Preferences::SetFloat(std::string_view key, float value)
{
    // NaN doesn't equal itself, so Set would see a change each time; and SQLite stores it as NULL,
    // which ReadRows leaves out.
    ENGINE_ASSERT(!std::isnan(value), "the preference \"{}\" would become NaN", key);
    s_store->preferences.Set(key, value);
}

void Preferences::SetText(std::string_view key, std::string_view value) { s_store->preferences.Set(key, std::string(value)); }
bool Preferences::Has(std::string_view key) { return s_store->preferences.Has(key); }
// The empty braces make the absent value, which WriteUnsaved later turns into a DELETE.
void Preferences::Delete(std::string_view key) { s_store->preferences.Set(key, {}); }

// Save files

void SaveFile::Write(const std::string& name, Encoder encoder)
{
    // This is the later change: a source that stayed marked would be asked afterwards and replace
    // it with its own content.
    s_store->changedSources.erase(name);
    s_store->leftOut.erase(name);
    s_store->gathered.files[name] = std::move(encoder);
}

void SaveFile::Write(const std::string& name, std::string content) { Write(name, EncoderOf(std::move(content))); }
void SaveFile::Delete(const std::string& name) { Write(name, Encoder()); }

std::optional<std::string> SaveFile::Read(const std::string& name)
{
    if (const std::optional<Encoder> unsaved = FindUnsaved(*s_store, name)) return *unsaved ? std::optional((*unsaved)()) : std::nullopt;
    const std::optional<std::filesystem::path> path = s_store->folder ? s_store->folder->Find(name) : std::nullopt;
    return path ? ReadFile(*path) : std::nullopt;
}

bool SaveFile::Exists(const std::string& name)
{
    if (const std::optional<Encoder> unsaved = FindUnsaved(*s_store, name)) return bool(*unsaved);
    return s_store->folder && s_store->folder->Find(name);
}

// Keeps the address of a member, so the source must not move, and its destructor has to take the
// address back.
void SaveFile::Source::MarkChanged() { s_store->changedSources[_name] = &_take; }

SaveFile::Source::~Source()
{
    // Compared by address and not by name: another source with the same name may have been marked
    // since, and its mark must stay.
    for (Sources* sources : {&s_store->changedSources, &s_store->leftOut})
        std::erase_if(*sources, [this](const auto& source) { return source.second == &_take; });
}
}
