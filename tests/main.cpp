#include "engine/core/Assert.h"
#include "engine/core/Random.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/text/Texts.h"
#include "engine/time/Task.h"
#include "game/foundation/Static.h"
#include "game/foundation/types/MonetizationSettings.h"

namespace
{
/// Every test has random numbers of its own, but should pass with any: SEED=2 ./test gives all of them others.
uint32_t LuckOf(const testing::TestInfo& test)
{
    const char* seed = std::getenv("SEED");
    return uint32_t(std::hash<std::string>()(fmt::format("{} {} {}", seed ? seed : "1", test.test_suite_name(), test.name())));
}

/// A failed assertion ends only the callback that made it, so the test has to be told. Every test starts without saved progress.
class EachTest : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo& test) override
    {
        _before = Engine::FailedAssertions();
        Engine::Random::Seed(LuckOf(test));
        Engine::Storage::OpenInMemory();
        Engine::LocalServices::Reset();
        Engine::LocalServices::Current().remote.followsCalendars = false; // no season runs, on whichever day the tests do
        Marrowby::MonetizationSettings::chosenBuildType.reset(); // the build that players get
        Engine::Services::ThisDevice().language = "English"; // whatever the machine speaks
        Engine::Texts::SetLanguage("English");
        Marrowby::ResetStatics();
    }
    void OnTestEnd(const testing::TestInfo&) override
    {
        if (Engine::FailedAssertions() != _before) ADD_FAILURE() << "an assertion of the program failed: see the log";
    }
    int _before = 0;
};
}

// The font libraries keep what they loaded until the program ends.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libpango\nleak:libglib\n"; }

int main(int count, char** arguments)
{
    testing::InitGoogleMock(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new EachTest);
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Engine::Workers::SetImmediate(true);
    return RUN_ALL_TESTS();
}
