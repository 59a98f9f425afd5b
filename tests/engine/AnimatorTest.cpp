/*
 * Plays a small set of clips on a kitchen object and checks which events reach the Cook component,
 * which state is current and how the arm is turned. SetUp fills the library, creates the Animator
 * for the "Cook" controller and connects its events to the component's methods. The tests then set
 * parameters or triggers, advance the time and read what was heard. The last test loads faulty
 * content into a library of its own.
 */
#include "engine/animation/Animator.h"
#include "engine/Application.h"
#include "engine/time/Time.h"
#include "engine/visual/Stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;

namespace
{
// Poses and events begin with their time in the clip, and an event may carry an argument, as in
// "0.5 Drop 3". Pour lists its events out of order on purpose for the tests: they are still heard
// as Open, Drop 3, Close. Rest has no condition, so it is what remains when neither Pour nor Stir
// applies.
constexpr std::string_view kContent = R"({
    "poses": { "Down": { "Arm": "0" }, "Up": { "Arm": "-90", "Lid": "0 0 0 0 0.5 0" } },
    "clips": {
        "Rest": { "seconds": 1, "loop": true, "poses": ["0 Down"] },
        "Stir": { "seconds": 0.5, "loop": true, "poses": ["0 Down", "0.25 Up"], "events": ["0.25 Splash"], "over": "" },
        "Pour": { "seconds": 1, "poses": ["0 Down", "1 Up"], "events": ["0.5 Drop 3", "0 Open", "1 Close"] },
        "PourLeft": { "seconds": 1, "events": ["0.5 Drop 4"] } },
    "controllers": { "Cook": { "states": [
        { "name": "Pour", "trigger": "Pour", "clips": ["Pour"] },
        { "name": "Stir", "when": { "Busy": 1 }, "clips": ["Stir", "Pour"], "byNumber": "Way", "speed": "Speed" },
        { "name": "Rest", "clips": ["Rest"] }] } },
    "overrides": { "LeftHanded": { "Pour": "PourLeft" } } })";

struct Cook : Component
{
    std::vector<std::string> heard;
    void Open() { heard.push_back("Open"); }
    void Drop(int amount) { heard.push_back(fmt::format("Drop {}", amount)); }
    void Close() { heard.push_back("Close"); }
    void Splash() { heard.push_back("Splash"); }
};

struct AnimatorTest : testing::Test
{
    Application app;
    AnimationLibrary library;
    Object* kitchen = World::Current().Create("Kitchen");
    Object* arm = kitchen->AddChild("Body")->AddChild("Arm");
    Cook* cook = kitchen->Add<Cook>();
    Animator* animator = nullptr;

    void SetUp() override
    {
        library.Add(ParseJson(kContent, "cook"), "cook");
        animator = kitchen->Add<Animator>("Cook", library);
        animator->On("Open", cook, &Cook::Open);
        animator->On("Drop", cook, &Cook::Drop);
        animator->On("Close", cook, &Cook::Close);
        animator->On("Splash", cook, &Cook::Splash);
    }
};
}

// Stir lasts 0.5 s and splashes at 0.25 s, so 2.1 s hold the splashes at 0.25, 0.75, 1.25 and
// 1.75. At double speed the next second covers clip time 2.1 to 4.1 and brings four more.
TEST_F(AnimatorTest, EveryEventComesOnceAPassAlsoInLongFrames)
{
    animator->Set("Busy", true);
    app.Advance(2.1, 0.1);
    EXPECT_EQ(cook->heard.size(), 4u);
    animator->Set("Speed", 2);
    app.Advance(1);
    EXPECT_EQ(cook->heard.size(), 8u);
    animator->SetEnabled(false);
    app.Advance(1);
    EXPECT_EQ(cook->heard.size(), 8u);
}

// Close lies exactly at the end of the clip and must still be heard before Rest takes over. The
// further 3 s show that the trigger was used up.
TEST_F(AnimatorTest, ATriggerPlaysItsClipOnceThenTheFormerStateGoesOn)
{
    app.Advance(0.1);
    animator->SetTrigger("Pour");
    app.Advance(1.1);
    EXPECT_THAT(cook->heard, ElementsAre("Open", "Drop 3", "Close"));
    EXPECT_EQ(animator->State(), "Rest");
    app.Advance(3);
    EXPECT_EQ(cook->heard.size(), 3u);
}

// The first pass is cut off at 0.6 s, so its Close is never heard. A reset takes back only what
// was set before it: the first one doesn't hinder the trigger that follows, the second one cancels
// its trigger.
TEST_F(AnimatorTest, ATriggerThatComesAgainBeginsAnewAndOneThatWasResetDoesNot)
{
    animator->SetTrigger("Pour");
    app.Advance(0.6);
    animator->ResetTrigger("Pour");
    animator->SetTrigger("Pour");
    app.Advance(0.6);
    EXPECT_THAT(cook->heard, ElementsAre("Open", "Drop 3", "Open", "Drop 3"));
    animator->SetTrigger("Pour");
    animator->ResetTrigger("Pour");
    app.Advance(2);
    EXPECT_EQ(cook->heard.size(), 5u); // only the end of the second
}

// Pour has run 0.3 s of its 1 s when Stir replaces it, before its Drop at 0.5 s. Stir itself is
// still short of its Splash.
TEST_F(AnimatorTest, AnotherFittingStateEndsATriggeredOne)
{
    animator->SetTrigger("Pour");
    app.Advance(0.2);
    animator->Set("Busy", true);
    app.Advance(0.1);
    EXPECT_EQ(animator->State(), "Stir");
    EXPECT_THAT(cook->heard, ElementsAre("Open"));
}

// Way 1 picks the second clip of Stir, counted from 0, which is Pour. The override set then puts
// PourLeft in its place, hence Drop 4 instead of Drop 3.
TEST_F(AnimatorTest, AParameterChoosesTheClipAndASetStandsIn)
{
    animator->Set("Busy", true);
    animator->Set("Way", 1);
    animator->SetOverrides("LeftHanded");
    app.Advance(3);
    EXPECT_THAT(cook->heard, ElementsAre("Drop 4")); // it plays once and holds
}

TEST_F(AnimatorTest, BeginsAnewWhenItsObjectWasOff)
{
    animator->SetTrigger("Pour");
    app.Advance(0.3);
    kitchen->SetActive(false);
    // A trigger set while the object is off is kept. Pour then starts at 0 again instead of going
    // on from 0.3 s, so Open is heard once more.
    animator->SetTrigger("Pour");
    kitchen->SetActive(true);
    cook->heard.clear();
    app.Advance(0.1);
    EXPECT_THAT(cook->heard, ElementsAre("Open"));
}

TEST_F(AnimatorTest, MovesThePartsOfTheModelOnlyWhenThereIsAWindow)
{
    animator->SetTrigger("Pour");
    app.Advance(1);
    EXPECT_THAT(arm->Forward().y, FloatNear(0, 0.001f));
    Stage stage;
    arm->Parent()->SetLocalEuler({0, 0, 0});
    animator->SetTrigger("Pour");
    // Just short of the end, where the arm is almost at -90 degrees; a little later Rest would
    // already bring it back down.
    app.Advance(0.99);
    EXPECT_THAT(arm->Forward().y, FloatNear(1, 0.01f)); // looks up
    app.Advance(1);
    EXPECT_THAT(arm->Forward().y, FloatNear(0, 0.01f));
}

TEST_F(AnimatorTest, APartThatIsGoneLeavesTheOthersMovingInTheNextClip)
{
    Object* lid = kitchen->AddChild("Lid");
    Stage stage;
    app.Advance(0.1);
    // The frame before let the animator run with the lid in place. The pose Up still names it, and
    // the arm must reach that pose all the same.
    lid->DestroyImmediate();
    animator->SetTrigger("Pour");
    app.Advance(0.99);
    EXPECT_THAT(arm->Forward().y, FloatNear(1, 0.01f));
}

TEST(AnimationLibraryTest, NamesWhatIsMissingAndKeepsWhatItHad)
{
    AnimationLibrary library;
    library.Add(ParseJson(kContent, "cook"), "cook");
    const auto add = [&](std::string_view text) { library.Add(ParseJson(text, "more"), "more"); };
    // In turn: a pose that doesn't exist, a misspelt key, an event at 2 s in a clip without a
    // given length, and a state whose clip is unknown. Wave must not be left behind by any of
    // these attempts.
    EXPECT_THROW(add(R"({ "clips": { "Wave": { "seconds": 1, "poses": ["0 Waving"] } } })"), JsonError);
    EXPECT_THROW(add(R"({ "clips": { "Wave": { "secondes": 1 } } })"), JsonError);
    EXPECT_THROW(add(R"({ "clips": { "Wave": { "events": ["2 Late"] } } })"), JsonError);
    EXPECT_THROW(add(R"({ "controllers": { "Guest": { "states": [{ "name": "Sit", "clips": ["Sit"] }] } } })"), JsonError);
    EXPECT_FALSE(library.FindClip("Wave"));
    EXPECT_TRUE(library.FindClip("Stir"));
}
