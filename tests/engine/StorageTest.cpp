/*
 * Checks that preferences and save files survive restarts, a kill, damage, a folder that can't be
 * written and a second process. The tests work in a temporary folder: they change values through
 * Preferences and SaveFile, let a frame, Commit or Quit save them, and most then reopen Storage to
 * see what reached the disk. Storage is shared by the whole process, so the fixture puts it back
 * in memory after each test. Two tests fork, because a kill and a second copy of the game need a
 * process of their own.
 */
#include "engine/storage/Storage.h"
#include "engine/Application.h"
#include "engine/storage/PreferenceFile.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFile.h"
#include <csignal>
#include <fstream>
#include <sys/wait.h>
#include <unistd.h>

using namespace Engine;
using namespace std::string_literals;
namespace fs = std::filesystem;

namespace
{
struct StorageTest : testing::Test
{
    StorageTest() { fs::create_directories(folder); }
    ~StorageTest() override
    {
        // app is destroyed only after this body, so Storage has to leave the folder first, or a
        // save made during that teardown could still go there.
        Storage::OpenInMemory();
        fs::remove_all(folder);
    }
    /// As the next start of the program would.
    void Reopen()
    {
        // Going through memory first makes the values read afterwards come from the disk.
        Storage::OpenInMemory();
        Storage::Open(folder);
    }
    // The temporary stream closes at the end of the statement, so the content is in the file when
    // this returns.
    static void Put(const fs::path& path, std::string_view content) { std::ofstream(path, std::ios::binary) << content; }
    size_t CountFiles(std::string_view part) const
    {
        return size_t(std::ranges::count_if(fs::directory_iterator(folder), [&](const auto& e) { return e.path().filename().string().find(part) != std::string::npos; }));
    }

    // The path is worked out before any fork, so a child uses the same folder as its parent
    // although its own process id differs.
    const fs::path folder = fs::temp_directory_path() / fmt::format("marrowby-test-{}", getpid());
    std::optional<Application> app{std::in_place};
};
}

TEST_F(StorageTest, APreferenceKeepsItsTypeAcrossStarts)
{
    Storage::Open(folder);
    Preferences::SetInt("level", 7);
    Preferences::SetFloat("cash", 40);
    Preferences::SetText("name", "");
    Preferences::SetText("gone", "x");
    // Without the s suffix the text would end at the zero byte and the "!" after it would go
    // untested.
    Preferences::SetText("Straße\n'", "日本\0!"s);
    app->Frame(0.01);
    // The frame above has already saved this value, so the deletion has to remove it from the disk
    // and not just drop a waiting change.
    Preferences::Delete("gone");
    app->Advance(1);
    Reopen();
    EXPECT_EQ(Preferences::GetInt("level", 1), 7);
    EXPECT_EQ(Preferences::GetFloat("cash", 1), 40);
    EXPECT_EQ(Preferences::GetText("Straße\n'"), "日本\0!"s);

    // read as another type
    EXPECT_EQ(Preferences::GetFloat("level", 1), 1);
    // The stored 40 would fit an int, yet the default 1 comes back, because values aren't
    // converted between types.
    EXPECT_EQ(Preferences::GetInt("cash", 1), 1);
    EXPECT_EQ(Preferences::GetText("cash", "none"), "none");

    // empty is not absent
    EXPECT_EQ(Preferences::FindText("name"), "");
    EXPECT_EQ(Preferences::FindText("gone"), std::nullopt);
    EXPECT_TRUE(Preferences::Has("name"));
    EXPECT_FALSE(Preferences::Has("gone"));
}

TEST_F(StorageTest, AFrameIsSavedWholeAtItsEndAlsoWhenTheGamePausesInside)
{
    struct Shopper : Component
    {
        void Update() override
        {
            Preferences::SetInt("cash", 5);
            // Pausing between the two changes would split the frame if it saved at once: cash
            // would be on disk without shop.dat.
            Application::Current().SetPaused(Application::kAdvertisement, true);
            EXPECT_FALSE(fs::exists(folder / "shop.dat"));
            SaveFile::Write("shop.dat", "milk");
            EXPECT_EQ(SaveFile::Read("shop.dat"), "milk"); // seen at once
            SaveFile::Delete("old.dat");
            EXPECT_FALSE(SaveFile::Exists("old.dat"));
            // The deletion is visible to the game already, but the file itself stays until the
            // frame ends.
            EXPECT_TRUE(fs::exists(folder / "old.dat"));
        }
        fs::path folder;
    };
    Put(folder / "old.dat", "x");
    Storage::Open(folder);
    World::Current().Create()->Add<Shopper>()->folder = folder;
    app->Frame(0.01);
    EXPECT_FALSE(fs::exists(folder / "old.dat"));
    Reopen();
    EXPECT_EQ(Preferences::GetInt("cash"), 5);
    EXPECT_EQ(SaveFile::Read("shop.dat"), "milk");

    // While paused, answers of services still change and save things; closing the window saves outside of a frame.
    MainThread::Post([] { Preferences::SetInt("cash", 6); });
    app->Frame(0.01);
    app->SetPaused(Application::kAdvertisement, false);
    // No frame follows, so only Quit can save this one.
    Preferences::SetInt("energy", 7);
    app->Quit();
    Reopen();
    EXPECT_EQ(Preferences::GetInt("cash"), 6);
    EXPECT_EQ(Preferences::GetInt("energy"), 7);
}

TEST_F(StorageTest, ClosingPausesTheGameBeforeAnythingIsTornDownAndSavesWhatIsLeft)
{
    struct Till : Component
    {
        void OnApplicationPause(bool) override { SaveFile::Write("till.dat", "counted"); }
        // Stores 1 only if the pause, which writes till.dat, came before the component was
        // disabled.
        void OnDisable() override { Preferences::SetInt("closed", SaveFile::Exists("till.dat")); }
    };
    Storage::Open(folder);
    app.reset();
    {
        Application game;
        World::Current().Create()->Add<Till>();
        game.Quit();
        // The file is on disk while the game still exists; the preference from OnDisable is
        // checked after its destruction.
        EXPECT_TRUE(fs::exists(folder / "till.dat"));
    }
    Reopen();
    EXPECT_EQ(Preferences::GetInt("closed"), 1);
}

TEST_F(StorageTest, WhatAnEarlierFrameSavedSurvivesAKill)
{
    for (int round = 0; round < 5; ++round)
    {
        int reports[2];
        ASSERT_EQ(pipe(reports), 0);
        const pid_t child = fork();
        if (child == 0)
        {
            Storage::Open(folder);
            // Goes on from the frame that the last round left, so numbers keep rising across
            // rounds.
            for (int frame = Preferences::GetInt("frame") + 1;; ++frame)
            {
                SaveFile::Write(SaveFile::BackUpOf("goods"), std::to_string(frame));
                Preferences::SetInt("frame", frame);
                Preferences::SetText("same", std::to_string(frame));
                Storage::Commit();
                // Reported only after Commit has returned, so each number the parent reads stands
                // for a finished save. _exit skips destructors, which would remove the folder the
                // parent still needs.
                if (write(reports[1], &frame, sizeof frame) < 0) _exit(1);
            }
        }
        // While the parent held this end open, the draining loop below would never see the end of
        // the pipe.
        close(reports[1]);
        int reported = 0;
        // Waits for 20, 33, 46, 59 and 72 reports, so that the kill falls at a different point
        // each round.
        for (int i = 0; i < 20 + 13 * round; ++i) ASSERT_EQ(read(reports[0], &reported, sizeof reported), ssize_t(sizeof reported));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(reports[0], &reported, sizeof reported) == ssize_t(sizeof reported)) {} // told before it died
        close(reports[0]);

        Reopen();
        const int frame = Preferences::GetInt("frame");
        // The kill may fall between Commit and the report, so the disk can be ahead of the last
        // number, but never behind it.
        EXPECT_GE(frame, reported);
        EXPECT_EQ(Preferences::GetText("same"), std::to_string(frame));
        EXPECT_EQ(SaveFile::Read("BackUpFiles/goods"), std::to_string(frame));
        // Lets go of the folder before the next child is forked and opens it.
        Storage::OpenInMemory();
    }
}

TEST_F(StorageTest, ADamagedDatabaseIsSetAsideAndANewOneStarted)
{
    Put(folder / "preferences.db", "this is no database, but long enough to look like a file with something in it");
    Put(folder / "preferences.db-wal", "nor this");
    LogCapture log;
    Storage::Open(folder);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_TRUE(log.Contains("damaged"));
    // Both the database and its -wal file are set aside.
    EXPECT_EQ(CountFiles("damaged"), 2u);
    EXPECT_FALSE(Preferences::Has("cash"));
    Preferences::SetInt("cash", 5);
    Storage::Commit();
    Reopen();
    EXPECT_EQ(Preferences::GetInt("cash"), 5);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST_F(StorageTest, WhatCanStillBeReadOfADamagedDatabaseIsKept)
{
    Storage::Open(folder);
    // About 74,000 bytes of keys and values, far more than the one page of 4096 bytes destroyed
    // below.
    for (int i = 0; i < 2000; ++i) Preferences::SetText(fmt::format("key{:04}", i), std::string(30, 'x'));
    Storage::CommitAndTidy();
    Storage::OpenInMemory();
    // With this folder gone, the values can only come out of the damaged file itself.
    fs::remove_all(folder / "BackUpFiles");
    // Opening for reading as well keeps the content; out alone would empty the file.
    std::fstream file(folder / "preferences.db", std::ios::binary | std::ios::in | std::ios::out);
    file.seekp(-4096, std::ios::end);
    file << std::string(4096, '\x7f'); // the last page
    file.close();

    LogCapture log;
    Storage::Open(folder);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_TRUE(Preferences::Has("key0000"));
    Storage::Commit();
    Reopen();
    EXPECT_TRUE(Preferences::Has("key0000"));
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST_F(StorageTest, WithoutAWritableFolderTheGameGoesOnInMemory)
{
    Put(folder / "file", "x");
    LogCapture log;
    // A regular file stands where a parent directory is needed, so creating the folder fails
    // whatever the user's rights are.
    Storage::Open(folder / "file" / "saves");
    Preferences::SetInt("cash", 5);
    SaveFile::Write("shop.dat", "milk");
    app->Frame(0.01);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_EQ(Preferences::GetInt("cash"), 5);
    EXPECT_EQ(SaveFile::Read("shop.dat"), "milk");
    EXPECT_FALSE(Storage::IsOnDisk());
    EXPECT_TRUE(Storage::HasFailed());
}

TEST_F(StorageTest, ASecondCopyOfTheGameOverwritesNothing)
{
    int start[2];
    ASSERT_EQ(pipe(start), 0);
    const pid_t second = fork(); // before the first opens the folder, because locks belong to a process
    if (second == 0)
    {
        char go;
        if (read(start[0], &go, 1) != 1) _exit(9);
        Storage::Open(folder, {});
        // Exit code 0 means that the second copy stayed off the disk, 1 that it got the folder,
        // and 9 that the signal to start never came.
        _exit(Storage::IsOnDisk() ? 1 : 0);
    }
    Storage::Open(folder);
    Preferences::SetInt("cash", 5);
    Storage::Commit();
    // Sent only after the commit, so the child tries the folder while this process holds it.
    EXPECT_EQ(write(start[1], "g", 1), 1);
    int result = -1;
    waitpid(second, &result, 0);
    EXPECT_EQ(WEXITSTATUS(result), 0);
    close(start[0]);
    close(start[1]);
}

TEST_F(StorageTest, PreferencesThatAnotherProgramUsesAtTheStartAreSavedOnceItLetsGo)
{
    Storage::Open(folder);
    Preferences::SetInt("cash", 5);
    Storage::Commit();
    Storage::OpenInMemory();

    std::optional<PreferenceFile> other(std::in_place);
    other->Open(folder / "preferences.db", {});
    Storage::Open(folder, {});
    // The saved value can be read even while the other user keeps changes from being saved.
    EXPECT_EQ(Preferences::GetInt("cash"), 5);
    Preferences::SetInt("cash", 7);
    app->Advance(1);
    EXPECT_TRUE(Storage::HasFailed());
    other.reset();
    app->Advance(4);
    EXPECT_FALSE(Storage::HasFailed());
    Reopen();
    EXPECT_EQ(Preferences::GetInt("cash"), 7);
}

TEST_F(StorageTest, ASaveThatFailsIsTriedAgain)
{
    Storage::Open(folder);
    SaveFile::Write("shop.dat", "old");
    app->Frame(0.01);
    // A directory can't be opened for writing as a file, and the entry inside it keeps a plain
    // remove from clearing it.
    fs::create_directories(folder / "shop.dat.2.put" / "x"); // in the way
    SaveFile::Write("shop.dat", "milk");
    Preferences::SetInt("cash", 5);
    LogCapture log;
    app->Advance(8);
    // Repeated tries during this time add no further errors.
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    // The new content is what the game reads, although it can't be saved yet.
    EXPECT_EQ(SaveFile::Read("shop.dat"), "milk");
    fs::remove_all(folder / "shop.dat.2.put");
    app->Advance(5);
    Reopen();
    EXPECT_EQ(SaveFile::Read("shop.dat"), "milk");
    EXPECT_EQ(Preferences::GetInt("cash"), 5);
}
