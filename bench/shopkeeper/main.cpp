// A player who runs the store without a window, and keeps a diary: bench-shopkeeper --days 7 --seed 1
#include "backend/Memory.h"
#include "bench/shopkeeper/Sitting.h"
#include "engine/core/Random.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Marrowby;
namespace fs = std::filesystem;

namespace
{
// Plays the game in child processes, one for each sitting, and gathers the results in a diary that
// all of them share. The parent only starts, waits and counts. When a game is stopped by SIGSTOP,
// the parent starts another one on a copy of its saves, to see that they still load, and then lets
// the first go on. Sittings follow one another until the diary is complete or something got stuck,
// and the exit code sums up the outcome.
constexpr const char* kDevices[] = {"phone", "tablet"};

/// Starts the game in a process of its own. This one never runs it, so that each start is a fresh one.
template <class F> pid_t StartGame(const Options& options, const fs::path& saves, Diary& diary, F&& then)
{
    const pid_t game = fork();
    if (game < 0) throw std::runtime_error("no process for the game");
    if (game > 0) return game;
    const bool isUndisturbed = options.killEvery == 0 && options.kills == 0 && options.watched == 0;
    Engine::Workers::SetImmediate(isUndisturbed); // then a seed always plays the same days
    // Each start gets numbers of its own that can still be repeated: seed 1 gives 1 at first, and
    // 2001 after two starts.
    Engine::Random::Seed(options.seed + 1000 * uint32_t(diary.starts));
    if (options.changesDevices) Engine::LocalServices::Current().cloud.folder = saves / "cloud";
    // Each device has its own folder, while the cloud's folder is common to both.
    if (!saves.empty()) Engine::Storage::Open(options.changesDevices ? saves / kDevices[diary.device] : saves);
    Sitting sitting(options, diary);
    then(sitting);
    // The child must never return into the parent's loop. _exit also skips the exit handlers and
    // destructors that it inherited.
    _exit(0);
}

int AwaitEndOrStop(pid_t game)
{
    int status = 0;
    // WUNTRACED makes this return for a stopped game too, not only for one that has ended.
    waitpid(game, &status, WUNTRACED);
    return status;
}

/// The game is stopped in the middle of whatever it was writing: its folder holds what a kill would leave.
void StartOnCopy(const Options& options, const fs::path& copy, Diary& diary)
{
    // The trial start writes to the same shared diary, so today's page is put back afterwards.
    const Diary::Page today = diary.today;
    fs::copy(options.saves, copy, fs::copy_options::recursive);
    if (AwaitEndOrStop(StartGame(options, copy, diary, [](Sitting&) {})) != 0) diary.ReportLoss("the game doesn't start after a kill");
    fs::remove_all(copy);
    diary.today = today;
    ++diary.kills;
}

void PlayOneSitting(const Options& options, const fs::path& scratch, Diary& diary)
{
    const pid_t game = StartGame(options, options.saves, diary, [](Sitting& sitting) { sitting.Play(); });
    int status = 0;
    while (status = AwaitEndOrStop(game), WIFSTOPPED(status))
    {
        if (WSTOPSIG(status) == SIGSTOP) StartOnCopy(options, scratch / "copy", diary);
        // Only after the copy has been tried, since the files must not change while they are
        // copied.
        kill(game, SIGCONT);
    }
    ++diary.starts;
    if (WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL && diary.lastSecond.count > 0) ++diary.kills;
    else if (status != 0)
    {
        fmt::print("the game broke down on day {}\n", diary.today.day);
        ++diary.stuck;
    }
}
}

int main(int count, char** arguments)
{
    std::optional<Options> options = Options::Read({arguments, size_t(count)});
    if (!options)
    {
        std::fputs(Options::kUsage, stderr);
        return 2;
    }
    Backend::SetUpMemory();
    // _exit doesn't flush, so each line has to be out as soon as it is complete.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    const TestFolder scratch;
    const bool hasBreaks = options->restartEvery > 0 || options->killEvery > 0 || options->kills > 0 || options->changesDevices;
    if (hasBreaks && options->saves.empty()) options->saves = scratch.path / "saves";

    // Shared memory, mapped before the first fork: what a game writes here is seen by the parent
    // and by later games, even if it was killed.
    Diary& diary = *new (mmap(nullptr, sizeof(Diary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Diary;
    while (!diary.isComplete && diary.stuck == 0) PlayOneSitting(*options, scratch.path, diary);

    diary.PrintPace();
    if (hasBreaks) fmt::print("{} starts, {} kills, {} changes of device\n", diary.starts, diary.kills, diary.moves);
    if (options->ads != Ads::None)
        fmt::print("{} advertisements came unasked, {} of them before a customer was served\n", diary.interstitials, diary.interruptions);
    fmt::print("stuck {}, lost {}\n", diary.stuck, diary.lost);
    return diary.stuck + diary.lost + diary.interruptions == 0 ? 0 : 1;
}
