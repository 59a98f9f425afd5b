/*
 * Starts the game and decides how the process ends. The command line becomes Options, which Play
 * hands to the frame loop, while main does its checks in an order that leaves the saves alone
 * until the content has proved whole. Errors thrown on the way, down to a window that can't be
 * opened, arrive in main's catch and become one line in the log. The exit code is 0 after a normal
 * end, 1 when the game can't run or the picture isn't written, and 2 for a command line that can't
 * be read.
 */
#include "backend/GameLoop.h"
#include "backend/Memory.h"
#include "engine/Application.h"
#include "engine/Relaunch.h"
#include "engine/core/Content.h"
#include "engine/core/Log.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/visual/Camera.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/scene/ContentCheck.h"
#include "game/scene/GameScene.h"
#include <charconv>
#include <cstdio>
#include <span>

namespace
{
constexpr const char* kUsage =
    R"(usage: marrowby [--size 1280x720] [--build Test] [--seconds N] [--screenshot FILE.png [--after SECONDS]] [--view X,Y,Z,PITCH,YAW]
  --size        of the window
  --build       Test has the developers' tools; Production, the build for players, has none
  --seconds     closes by itself after that time
  --screenshot  keeps a picture after that time, 2 seconds unless told otherwise, and closes
  --view        looks from there instead of from where the player stands
)";

struct Options
{
    Backend::GameLoop::Settings loop;
    std::optional<Marrowby::BuildType> build;
    std::optional<std::array<float, 5>> view;
};

/// Reads numbers that are separated by one character each.
template <class T> bool ReadNumbers(std::string_view text, std::span<T> numbers)
{
    const char *at = text.data(), *end = at + text.size();
    for (size_t i = 0; i < numbers.size(); ++i)
    {
        // Steps over the separator, whatever character it is: in "1280x720" the first number stops
        // at the x and the second starts behind it. "1280" alone has nothing left to step over and
        // is refused.
        if (i > 0 && at++ == end) return false;
        const auto [stopped, error] = std::from_chars(at, end, numbers[i]);
        if (error != std::errc()) return false;
        at = stopped;
    }
    // Leftovers count as a mistake, so "1280x720p" is refused.
    return at == end;
}

std::optional<Options> ReadOptions(std::span<char*> arguments)
{
    Options options;
    double after = 2;
    // Names and values come in pairs after the program's own name. A number or picture path
    // missing at the end is read as empty text, which is refused like a wrong value.
    for (size_t i = 1; i < arguments.size(); i += 2)
    {
        const std::string_view name = arguments[i], value = i + 1 < arguments.size() ? arguments[i + 1] : "";
        bool isRight = false;
        if (name == "--size")
            isRight = ReadNumbers(value, std::span(&options.loop.size.x, 2)) && options.loop.size.x > 0 && options.loop.size.y > 0;
        else if (name == "--build")
            isRight = (options.build = Engine::ParseEnum<Marrowby::BuildType>(value, Engine::Letters::AnyCase)).has_value();
        else if (name == "--seconds") isRight = ReadNumbers(value, std::span(&options.loop.seconds, 1)) && options.loop.seconds > 0;
        else if (name == "--after") isRight = ReadNumbers(value, std::span(&after, 1)) && after >= 0;
        else if (name == "--screenshot") isRight = !(options.loop.picture = value).empty();
        else if (name == "--view") isRight = ReadNumbers<float>(value, options.view.emplace());
        // An unknown name ends up here too, since no branch has set isRight.
        if (!isRight) return {};
    }
    // Applied after all options are read, so their order doesn't matter, and a picture's time
    // replaces --seconds. The loop takes 0 for "never", so "--after 0" becomes a millisecond.
    if (!options.loop.picture.empty()) options.loop.seconds = std::max(after, 0.001);
    return options;
}

void LookFrom(const std::array<float, 5>& view)
{
    Engine::Object* eye = Engine::World::Current().Create("View");
    eye->SetPosition({view[0], view[1], view[2]});
    eye->SetEuler({view[3], view[4], 0});
    eye->Add<Engine::Camera>()->GoLive();
}

/// False when the picture that was asked for couldn't be saved.
bool Play(const Options& options)
{
    Marrowby::MonetizationSettings::chosenBuildType = options.build;
    // Declared before the loop so that it is destroyed after it.
    Engine::Application app;
    Backend::GameLoop loop(options.loop);
    Engine::Services::ThisDevice().browser = Backend::Window::Browse;
    Engine::World::Current().LoadScene(Marrowby::BuildGameScene);
    if (options.view) LookFrom(*options.view);
    return loop.Run();
}
}

int main(int count, char** arguments)
{
    Backend::SetUpMemory();
    const std::optional<Options> options = ReadOptions({arguments, size_t(count)});
    if (!options)
    {
        std::fputs(kUsage, stderr);
        return 2;
    }
    try
    {
        const std::filesystem::path fonts = Engine::ContentPath("fonts/fonts.conf");
        // Two steps up from fonts/fonts.conf is the content folder itself.
        if (!std::filesystem::exists(fonts.parent_path().parent_path())) return 1; // already reported
        if (!std::filesystem::exists(fonts)) throw std::runtime_error(fonts.string() + " is missing");
        if (const std::vector<std::string> mistakes = Marrowby::MistakesInContent(); !mistakes.empty()) // before any save is touched
        {
            for (const std::string& mistake : mistakes) Engine::Log::Error("{}", mistake);
            throw std::runtime_error("its folder \"content\" is damaged, see above. Your saved store is untouched");
        }
        Engine::Storage::Open(Engine::Storage::UserFolder());
        Engine::LocalServices::Current().FollowSettings();
        if (!Play(*options)) return 1;
        // Play has returned by now, so the window, the sound and the application are gone before
        // another run begins.
        if (Engine::Relaunch::TakeRequest()) Engine::Relaunch::Now(arguments);
        return 0;
    }
    catch (const std::exception& error)
    {
        Engine::Log::Error("The game can't run: {}", error.what());
        return 1;
    }
}
