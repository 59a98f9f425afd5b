/*
 * Checks that cash in the preferences and goods in a file reach the disk together or not at all,
 * whatever interrupts the program. A small component changes both with each purchase and is asked
 * for the file's content when it is time to save. State tells what the running program reads and
 * OnDisk what a fresh start would find, both as text such as "$90, 1", so that a half-saved
 * purchase shows at once. The trouble is real: child processes are killed, files hit a size limit,
 * get damaged or lose their write permission. Before a test removes the folder, it moves Storage
 * to memory.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFolder.h"
#include "tests/world/TestWorld.h"
#include <csignal>
#include <fstream>
#include <future>
#include <sqlite3.h>
#include <sys/ptrace.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace Engine;
using namespace std::chrono_literals;
using testing::ElementsAre;
namespace fs = std::filesystem;

namespace
{
/// Buys goods for 10 each and keeps their number in a file.
struct Stockist : Component
{
    void Awake() override { goods = std::stoi(SaveFile::Read("goods").value_or("0")); }
    // Leaves 0 behind and marks it as a change, so a save that asks the owner only now would write
    // a wrong number. The tests of closing and reloading rely on this.
    void OnDisable() override // like a rack that takes itself off its list
    {
        goods = 0;
        file.MarkChanged();
    }
    void Buy()
    {
        Preferences::SetInt("cash", Preferences::GetInt("cash", 100) - 10);
        ++goods;
        file.MarkChanged();
    }
    // The count is copied when the owner is asked, since the snapshot may run later, on a worker,
    // while goods goes on changing. A test can set answer to reply in its place; the question is
    // counted all the same.
    SaveFile::Snapshot Take()
    {
        ++asked;
        if (answer) return answer();
        return [count = goods] { return std::to_string(count); };
    }

    int goods = 0, asked = 0;
    std::function<SaveFile::Snapshot()> answer;
    // Declared last and so destroyed first, while the members that its callback uses still exist.
    SaveFile::Source file{"goods", [this] { return Take(); }};
};

struct SaveMomentTest : testing::Test
{
    ~SaveMomentTest() override { Workers::SetImmediate(true); }

    // The order matters: the old program ends before the folder is opened again, and the folder is
    // open before the scene loads, because Stockist reads its number in Awake.
    void Begin()
    {
        app.reset();
        Storage::Open(folder);
        app.emplace();
        World::Current().LoadScene([] {
            auto scene = std::make_unique<Object>("Scene");
            scene->Add<Stockist>();
            return scene; });
    }
    static Stockist& Owner() { return *World::Current().Find<Stockist>(); }
    static std::string State() { return fmt::format("${}, {}", Preferences::GetInt("cash", 100), SaveFile::Read("goods").value_or("none")); }

    /// What the next start would find if the program were killed now.
    std::string OnDisk() const
    {
        // Looks at a copy, so that looking changes nothing in the folder in use. The last copy
        // goes first, or a file deleted since then would still be found.
        const fs::path copy = place.path / "copy";
        fs::remove_all(copy);
        fs::copy(folder, copy, fs::copy_options::recursive);
        const SaveFolder saves(copy, 0ms);
        const auto cash = saves.FoundPreferences().find("cash");
        return fmt::format("${}, {}", cash != saves.FoundPreferences().end() ? std::get<int32_t>(cash->second) : 100,
                           ReadFile(copy / "goods").value_or("none"));
    }

    const Marrowby::TestFolder place;
    const fs::path folder = place.path / "saves?#%";
    LogCapture log;
    std::optional<Application> app;
};

/// Whether the traced process is about to make a system call that the next start could notice.
bool IsAboutToChangeFiles(pid_t process)
{
    // Calls that read, handle memory or flush: a killed process loses nothing that it has already
    // handed to the kernel, so flushing makes no difference here. Any other call counts as a step.
    // One too many only costs time, while a writing call listed here would go untested.
    constexpr uint64_t kHarmless[] = {SYS_newfstatat, SYS_fstat, SYS_getdents64, SYS_pread64, SYS_fcntl,    SYS_close,   SYS_fsync,
                                      SYS_fdatasync,  SYS_mmap,  SYS_munmap,     SYS_brk,     SYS_mprotect, SYS_madvise};
    __ptrace_syscall_info call{};
    ptrace(PTRACE_GET_SYSCALL_INFO, process, sizeof call, &call);
    // The process stops twice for a call, on entry and on exit; counting the entry alone makes one
    // step of it.
    return call.op == PTRACE_SYSCALL_INFO_ENTRY && std::ranges::count(kHarmless, call.entry.nr) == 0;
}

/// Lets another process open the folder and work, and kills it before the given step. False if it ended earlier.
bool KillAtStep(int step, const fs::path& folder, const std::function<void()>& work)
{
    const pid_t child = fork();
    if (child == 0)
    {
        // Opened before tracing starts, so that only the steps of work are counted.
        Storage::Open(folder);
        // The stop hands control to the parent's waitpid. If tracing is refused, the child runs to
        // its end and the parent returns false.
        if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) == 0) raise(SIGSTOP);
        work();
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    ptrace(PTRACE_SETOPTIONS, child, nullptr, PTRACE_O_TRACESYSGOOD);
    // Stops at the entry of a call, before it takes effect. For step 3 the first two changing
    // calls are done and the third is not; step 0 kills before work has begun.
    for (int reached = 0; reached < step && WIFSTOPPED(status); reached += IsAboutToChangeFiles(child))
    {
        ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
        waitpid(child, &status, 0);
    }
    if (!WIFSTOPPED(status)) return false;
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    return true;
}

/// No file can grow beyond that size while this exists.
struct FullDisk
{
    explicit FullDisk(rlim_t bytes)
    {
        // Otherwise the signal would end the test; ignored, a write beyond the limit fails with an
        // error instead. Only the soft limit is lowered below, so an ordinary user may raise it
        // again.
        signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit limit{bytes, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }
    rlimit before{};
};
}

TEST_F(SaveMomentTest, AKillAtAnyStepLeavesAllOfAMomentOrNothing)
{
    const fs::path before = place.path / "before", withoutPreferences = place.path / "copy";
    Storage::Open(before);
    Preferences::SetInt("cash", 100);
    SaveFile::Write("goods", "0");
    SaveFile::Write("order", "milk");
    Storage::Commit();
    // No database may be open in the parent when it forks, as SQLite connections must not be
    // carried into a child.
    Storage::OpenInMemory();
    const auto buy = [] {
        Preferences::SetInt("cash", 90);
        SaveFile::Write("goods", "1");
        SaveFile::Write("BackUpFiles/box", "milk");
        SaveFile::Delete("order");
        Storage::CommitAndTidy(); };
    const auto find = [](const fs::path& saves) {
        Storage::Open(saves);
        const std::string found = State() + (SaveFile::Exists("order") ? ", ordered" : "") + (SaveFile::Exists("BackUpFiles/box") ? ", box" : "");
        Storage::OpenInMemory();
        return found; };

    std::set<std::string> found, foundInBackUp; // in any order: a step's number isn't the same call in each process
    // Ends when the child finishes before the step is reached, so the number of steps needs no
    // upkeep.
    for (int step = 0;; ++step)
    {
        fs::copy(before, folder, fs::copy_options::recursive);
        if (!KillAtStep(step, folder, buy)) break;
        fs::copy(folder, withoutPreferences, fs::copy_options::recursive);
        // Without these two, opening has to fall back on the back-up, which must hold a whole
        // moment too.
        for (const char* name : {"preferences.db", "preferences.db-wal"}) fs::remove(withoutPreferences / name);
        foundInBackUp.insert(find(withoutPreferences));
        found.insert(find(folder));
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            EXPECT_THAT(entry.path().extension().string(), testing::AnyOf("", ".db")) << "left at step " << step;
        for (const fs::path& used : {folder, withoutPreferences}) fs::remove_all(used);
    }
    // Both states must occur and no other: a mix such as "$90, 0" would add a third entry. "$100"
    // sorts before "$90" as text.
    for (const auto& states : {found, foundInBackUp}) EXPECT_THAT(states, ElementsAre("$100, 0, ordered", "$90, 1, box"));
}

TEST_F(SaveMomentTest, ChangesAreGatheredForASecondAndTheOwnerIsAskedOnceForAll)
{
    Begin();
    Owner().Buy();
    app->Frame(0.1);
    EXPECT_EQ(OnDisk(), "$90, 1"); // after a quiet time, at once
    for (int i = 0; i < 9; ++i)
    {
        Owner().Buy();
        app->Frame(0.1);
    }
    EXPECT_EQ(OnDisk(), "$90, 1");
    // This frame completes the second that began with the first save: ten purchases of 10 leave
    // $0. The owner was asked once for the first and once for the other nine.
    app->Frame(0.1);
    EXPECT_EQ(OnDisk(), "$0, 10");
    app->Advance(3);
    EXPECT_EQ(Owner().asked, 2);
}

TEST_F(SaveMomentTest, PausingClosingAndReloadingAskTheOwnerBeforeItGoes)
{
    const struct { const char* what; std::function<void()> happen; } cases[] = {
        {"pause", [&] { app->SetPaused(Application::kHidden, true); }},
        {"close", [&] { app.reset(); }},
        {"reload", [&] { World::Current().ReloadScene(); app->Advance(1); EXPECT_EQ(Owner().goods, 2); }},
    };
    for (const auto& c : cases)
    {
        Begin();
        Owner().Buy();
        app->Frame(0.1);
        // This purchase falls into the second of gathering, so only the event itself can bring it
        // to disk.
        Owner().Buy();
        c.happen();
        EXPECT_EQ(OnDisk(), "$80, 2") << c.what;
        app.reset();
        Storage::OpenInMemory();
        fs::remove_all(folder);
    }
}

TEST_F(SaveMomentTest, AnOwnerThatIsNotReadyHoldsBackTheMoneyAndTheReload)
{
    Begin();
    const Ref<Stockist> owner(&Owner());
    owner->answer = [] { return SaveFile::NoContent::HoldMoment; };
    owner->Buy();
    World::Current().ReloadScene();
    app->Advance(9);
    // Saving the cash alone would charge for goods that are not on disk. The failure is reported
    // somewhere between 9 and 11 s.
    EXPECT_EQ(OnDisk(), "$100, none");
    EXPECT_FALSE(Storage::HasFailed());
    app->Advance(2);
    EXPECT_TRUE(Storage::HasFailed());

    ASSERT_TRUE(owner);
    owner->answer = nullptr;
    // One frame is enough for the held moment to be saved and then for the waiting reload to
    // replace the owner.
    app->Frame(0.1);
    EXPECT_FALSE(owner);
    EXPECT_FALSE(Storage::HasFailed());
    EXPECT_EQ(OnDisk(), "$90, 1");

    Owner().answer = [] { return SaveFile::NoContent::HoldMoment; };
    Owner().Buy();
    app.reset(); // closed while it is held
    EXPECT_EQ(OnDisk(), "$90, 1");
}

TEST_F(SaveMomentTest, AnOwnerThatFailsForGoodCostsOnlyItsOwnFile)
{
    Begin();
    Owner().answer = []() -> SaveFile::Snapshot { throw std::runtime_error("broken"); };
    for (int seconds = 0; seconds < 30; ++seconds)
    {
        Owner().Buy();
        app->Advance(1);
        if (seconds == 8) EXPECT_EQ(OnDisk(), "$100, none"); // it may only need a moment
    }
    EXPECT_TRUE(Storage::HasFailed());
    // 30 purchases take 300 from 100. The cash is saved without the file once the owner is given
    // up, and the repeated failure is logged as one error.
    EXPECT_EQ(OnDisk(), "$-200, none");
    EXPECT_EQ(log.Count(LogLevel::Error), 1);

    Owner().answer = nullptr;
    app->Advance(1.1);
    EXPECT_FALSE(Storage::HasFailed());
    EXPECT_EQ(OnDisk(), "$-200, 30");
}

TEST_F(SaveMomentTest, AnOwnerMayKeepItsFileAndADeletedFileIsNotAskedFor)
{
    Begin();
    Owner().Buy();
    app->Advance(1);
    Owner().answer = [] { return SaveFile::NoContent::KeepFile; };
    Owner().Buy();
    app->Advance(1);
    EXPECT_EQ(OnDisk(), "$80, 1");

    Owner().answer = nullptr;
    Owner().Buy();
    EXPECT_EQ(State(), "$70, 3"); // reads see it at once
    SaveFile::Delete("goods");
    app->Advance(1);
    EXPECT_EQ(OnDisk(), "$70, none");
}

TEST_F(SaveMomentTest, FramesGoOnWhileAMomentIsWrittenAndWhatTheyChangeComesWithTheNext)
{
    Begin();
    Workers::SetImmediate(false);
    std::promise<void> release;
    // If the frames waited for the writing, the release below would come too late and the other
    // text would be saved. The future is shared because std::function needs a callable that can be
    // copied.
    Owner().answer = [released = release.get_future().share()]() -> SaveFile::Snapshot {
        return [released] { return released.wait_for(20s) == std::future_status::ready ? "1" : "the frame waited"; }; };
    Owner().Buy();
    app->Frame(0.1);
    Owner().answer = [] { return SaveFile::NoContent::HoldMoment; };
    Owner().Buy();
    app->Advance(2);
    release.set_value();
    Storage::Commit();
    EXPECT_EQ(OnDisk(), "$90, 1");

    Owner().answer = nullptr;
    app->Quit();
    EXPECT_EQ(OnDisk(), "$80, 2");
}

TEST_F(SaveMomentTest, OnAFullDiskTheLastMomentStaysWholeAndAllIsSavedWhenThereIsRoomAgain)
{
    for (const rlim_t room : {0, 100}) // for nothing; for the file, but not for the preferences
    {
        Begin();
        Owner().Buy();
        app->Advance(1);
        {
            const FullDisk full(room);
            Owner().Buy();
            SaveFile::Write("note", "x");
            app->Advance(1.1);
            EXPECT_TRUE(Storage::HasFailed());
            Owner().Buy();
            SaveFile::Delete("note");
            app->Advance(10);
        }
        EXPECT_EQ(State(), "$70, 3");
        EXPECT_EQ(OnDisk(), "$90, 1");
        app->Advance(3.1);
        EXPECT_FALSE(Storage::HasFailed());
        EXPECT_EQ(OnDisk(), "$70, 3");
        EXPECT_FALSE(fs::exists(folder / "note"));
        app.reset();
        Storage::OpenInMemory();
        fs::remove_all(folder);
    }
}

TEST_F(SaveMomentTest, PreferencesThatAreDamagedEmptyMissingOrOldComeBackFromTheirBackUp)
{
    const fs::path file = folder / "preferences.db", backUp = folder / "BackUpFiles/preferences.db", old = place.path / "old.db";
    const auto spoil = [](const fs::path& path) { std::ofstream(path) << std::string(5000, 'x'); };
    // Makes a readable database whose table is a view with endless rows, so reading it must stop
    // by itself.
    const auto forge = [](const fs::path& path) {
        sqlite3* database = nullptr;
        sqlite3_open(path.c_str(), &database);
        constexpr const char* kEndless = R"(DROP TABLE preferences; CREATE VIEW preferences AS
            WITH RECURSIVE numbers(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers) SELECT n AS key, n AS value FROM numbers)";
        EXPECT_EQ(sqlite3_exec(database, kEndless, nullptr, nullptr, nullptr), SQLITE_OK);
        sqlite3_close(database); };
    using enum Storage::Damage;
    const struct { const char* what; std::function<void()> happen; Storage::Damage told; const char* state; } cases[] = {
        {"damaged", [&] { spoil(file); }, Restored, "$80, 2"},
        {"cut off", [&] { fs::resize_file(file, 5000); }, Restored, "$80, 2"},
        {"empty", [&] { fs::resize_file(file, 0); }, Restored, "$80, 2"},
        {"missing", [&] { fs::remove(file); }, Restored, "$80, 2"},
        {"old", [&] { fs::rename(old, file); }, Restored, "$80, 2"},
        {"without an end", [&] { forge(file); }, Restored, "$80, 2"},
        {"the backup is damaged", [&] { spoil(backUp); }, None, "$80, 2"},
        {"the backup is old", [&] { fs::rename(old, backUp); }, None, "$80, 2"},
        {"both are damaged", [&] { spoil(file), spoil(backUp); }, Lost, "$100, 2"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.what);
        Begin();
        EXPECT_EQ(Storage::TakeDamage(), None);
        Preferences::SetInt("gone", 1);
        Owner().Buy();
        Storage::CommitAndTidy();
        // The old copy has $90 and the key "gone", both changed afterwards, so it can be told from
        // the current state. One may be left from the round before, hence the overwriting.
        fs::copy_file(file, old, fs::copy_options::overwrite_existing);
        Preferences::Delete("gone");
        Owner().Buy();
        app.reset();
        Storage::OpenInMemory();

        c.happen();
        Storage::Open(folder);
        EXPECT_EQ(Storage::TakeDamage(), c.told);
        EXPECT_EQ(State(), c.state);
        Storage::OpenInMemory();
        // If only the back-up was spoilt, the main file goes, otherwise the back-up, so the state
        // below can only come from the one that opening has mended.
        fs::remove(c.told == None ? file : backUp); // the mended one is enough
        Storage::Open(folder);
        EXPECT_EQ(State(), c.state);
        EXPECT_FALSE(Preferences::Has("gone"));
        Storage::OpenInMemory();
        fs::remove_all(folder);
    }
}

TEST_F(SaveMomentTest, ASecondStartWaitsForTheFirstToCloseOrElseShowsItsProgressWithoutSaving)
{
    int toFirst[2], fromFirst[2];
    ASSERT_EQ(pipe(toFirst) + pipe(fromFirst), 0);
    char sign = 0;
    const pid_t first = fork();
    if (first == 0)
    {
        Begin();
        Owner().Buy();
        app->Frame(0.1);
        // Tells the parent that $90 is saved, then waits for its sign; each call returns 1 if it
        // worked.
        if (write(fromFirst[1], &sign, 1) + read(toFirst[0], &sign, 1) != 2) _exit(1);
        std::this_thread::sleep_for(100ms);
        Owner().Buy();
        app.reset();
        _exit(0);
    }
    EXPECT_EQ(read(fromFirst[0], &sign, 1), 1);
    Storage::Open(folder, 0ms);
    EXPECT_EQ(State(), "$90, 1");
    EXPECT_TRUE(Storage::HasFailed());

    EXPECT_EQ(write(toFirst[1], &sign, 1), 1);
    Storage::Open(folder, 60s);
    EXPECT_EQ(State(), "$80, 2");
    EXPECT_FALSE(Storage::HasFailed());
    waitpid(first, nullptr, 0);
    for (const int end : {toFirst[0], toFirst[1], fromFirst[0], fromFirst[1]}) close(end);
}

TEST_F(SaveMomentTest, ProgressThatCanOnlyBeReadIsShown)
{
    Begin();
    Owner().Buy();
    app.reset();
    Storage::OpenInMemory();
    const fs::perms kAll = fs::perms::all, kReadOnly = fs::perms(0555);
    // The last pair leaves the folder writable, which is needed to delete the files in it
    // afterwards.
    for (const auto& [ofFolder, ofFile] : {std::pair(kReadOnly, kReadOnly), {kReadOnly, kAll}, {kAll, kReadOnly}})
    {
        fs::permissions(folder, ofFolder);
        fs::permissions(folder / "preferences.db", ofFile);
        const auto start = [&] {
            constexpr uid_t kNobody = 65534;
            if (getuid() == 0 && setuid(kNobody) != 0) _exit(1); // the administrator may write anywhere
            Storage::Open(folder);
            std::cerr << State() << (Storage::HasFailed() ? ", not saved" : "");
            _exit(0); };
        // Runs in a child process, so neither the change of user nor _exit touches the test
        // itself. The dollar sign is left out, as it would mean the end of the text in the
        // pattern.
        EXPECT_EXIT(start(), testing::ExitedWithCode(0), "90, 1, not saved");
    }
}
