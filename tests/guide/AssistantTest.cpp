/*
 * Checks where the assistant stands on the screen and when his words are seen. The fixture brings
 * the world to level 3 and makes him speak through an urgent message. Some tests watch that
 * assistant, others add a second speaker to the same layer and drive him directly with Say,
 * TakePlace or Follow. He moves and fades over time, so the world runs on for some frames before
 * anything is measured.
 */
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Screen.h"
#include "game/customers/till/CheckoutPanel.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/guide/Advice.h"
#include "game/guide/Assistant.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/Gate.h"
#include "tests/guide/Tasks.h"

namespace Marrowby
{
namespace
{
/// He speaks, and the HUD has all its parts.
struct AssistantTest : testing::Test
{
    AssistantTest()
    {
        world.WaitForSplash();
        ReachLevel(world, 3);
        AlertSystem::Get().ShowUrgentZadozAlert(LocalizationType::Onboarding34);
        // Borrowed from the world, which keeps the widget, and therefore valid only as long as the
        // world stands.
        whole = static_cast<Engine::Widget*>(Engine::World::Current().Find<Assistant>()->Owner()->Child(0));
    }

    TestWorld world;
    const Engine::Widget* whole = nullptr;
};
}

TEST_F(AssistantTest, BesideTheTasksHeKeepsToTheRightOfTheReticleAndItsRingOnEveryScreen)
{
    for (const glm::ivec2 size : {glm::ivec2(1024, 768), {2340, 1080}, {1280, 720}})
    {
        Engine::Screen::SetSize(size);
        world.Advance(1);
        ASSERT_TRUE(whole->IsActiveInHierarchy());
        // Half the size below and left of the middle is his lower left corner, whose x is his left
        // edge. It must stay more than 70 units right of the middle of the screen, where the
        // reticle is.
        EXPECT_GT(whole->ToScreen(-whole->Size() / 2.0f).x, Engine::Screen::Units().x / 2 + 70) << size.x;
    }
}

TEST_F(AssistantTest, HeStandsBelowTheOffersWheneverTheyAreSeenAndElseInTheirPlace)
{
    HUDButtonHolder& icons = *HUDButtonHolder::Instance();
    // Without an icon the holder would have nothing for him to stand below.
    icons.gridHorizontalHolder2->Put(Engine::Icon{.icon = "🎁", .size = 100});
    std::vector<float> heights;
    // The third round repeats the first to show that he comes back to exactly the same height.
    // Heights grow upwards, so below the offers means a smaller y.
    for (const bool areSeen : {true, false, true})
    {
        icons.MoveHorizontalHolderInsideCanvas(areSeen);
        world.Advance(2);
        heights.push_back(whole->ToScreen({0, 0}).y);
    }
    EXPECT_LT(heights[0], heights[1]);
    EXPECT_FLOAT_EQ(heights[0], heights[2]);
}

TEST_F(AssistantTest, HeStepsAsideForWhatLiesBehindHisFaceAsForWhatHisWordsWouldCover)
{
    auto* layer = static_cast<Engine::Widget*>(Engine::World::Current().Find<Assistant>()->Owner()->Parent());
    auto* speaker = Engine::AddHud<Assistant>(*layer);
    speaker->Say("📦", "AdviceFreeHands");
    speaker->TakePlace({});
    world.Advance(1);
    // Each part gets a pin 40 units wide at its own centre, and one frame later its upper edge
    // must be below the pin. Then the pin is taken away so that he can return before the next part
    // is tried.
    for (int part = 0; part < 2; ++part) // bubble and face
    {
        const auto& seen = static_cast<const Engine::Widget&>(*speaker->Owner()->Child(0)->Child(part));
        const Engine::Rect pin{seen.Centre() - 20.0f, seen.Centre() + 20.0f};
        speaker->TakePlace(std::array{pin});
        world.Frame();
        EXPECT_LT(seen.Area().high.y, pin.low.y) << part;
        world.Advance(2); // he stands for a while
        speaker->TakePlace({});
        world.Frame();
    }
}

TEST_F(AssistantTest, HisWordsMakeWayForAWarningAtTheTill)
{
    world.Touch(world.At() + glm::vec3(0, 1.6f, 3)); // fingers get larger words
    // With the offers put away he stands in their place, and his larger words must still leave the
    // prompt free.
    HUDButtonHolder::Instance()->MoveHorizontalHolderInsideCanvas(false);
    world.Advance(1);
    auto* checkout = Engine::World::Current().Find<CheckoutPanel>(true);
    checkout->ShowPrompt("You gave $4.00 extra change!");
    world.Advance(1);
    EXPECT_FALSE(Engine::World::Current().Find<Assistant>()->Covers(checkout->PromptArea()));
}

TEST_F(AssistantTest, HisWordsGiveWayToWhatAPressWouldDo)
{
    auto* layer = static_cast<Engine::Widget*>(Engine::World::Current().Find<Assistant>()->Owner()->Parent());
    auto* speaker = Engine::AddHud<Assistant>(*layer);
    speaker->Say("💵", "StepEarn200", 200);
    speaker->Fold();
    const auto& words = static_cast<const Engine::Widget&>(*speaker->Owner()->Child(0)->Child(0));
    const glm::vec2 corner = Engine::Screen::Units();
    const Engine::Rect upperRight{{corner.x / 2, corner.y / 2 + 100}, corner};
    // Names the area to avoid again in every frame, as his place is decided anew with each call.
    // 120 frames give him time to settle and his words time to fade.
    const auto stand = [&] { for (int i = 0; i < 120; ++i) speaker->TakePlace(std::array{upperRight}), world.Frame(); };
    // Looking up at nothing leaves no press to offer, so the words stay. At the gate a press would
    // do something, and they must vanish.
    world.LookAt(world.At() + glm::vec3(0, 30, 1));
    stand();
    EXPECT_EQ(words.Alpha(), 1);
    world.WalkUpTo<Gate>();
    stand();
    EXPECT_EQ(words.Alpha(), 0);
}

TEST_F(AssistantTest, NewWordsAreWhollySeenAlsoWhenTheyComeWhileTheOldOnesReturn)
{
    auto* layer = static_cast<Engine::Widget*>(Engine::World::Current().Find<Assistant>()->Owner()->Parent());
    auto* speaker = Engine::AddHud<AssistantView>(*layer);
    speaker->Say("📦", "AdviceFreeHands");
    speaker->SetHushed(true);
    world.Advance(1);
    const auto* bubble = static_cast<const Engine::Widget*>(speaker->Owner()->Child(0)->Child(0));
    EXPECT_EQ(bubble->Alpha(), 0);
    speaker->SetHushed(false);
    // Short enough that the old words are still on their way back when the new ones arrive.
    world.Advance(0.05);
    speaker->Say("🧺", "AdviceStock");
    world.Advance(1);
    EXPECT_EQ(bubble->Alpha(), 1);
}

TEST_F(AssistantTest, WordsFoldAfterEightSecondsInWhichTheyWereSeen)
{
    auto* layer = static_cast<Engine::Widget*>(Engine::World::Current().Find<Assistant>()->Owner()->Parent());
    auto* speaker = Engine::AddHud<Assistant>(*layer);
    const Advice advice{.icon = "🥣", .term = "StepOrder3Product", .takesLong = true};
    const auto* words = static_cast<const Engine::Widget*>(speaker->Owner()->Child(0)->Child(0));
    // Follows the same advice in every frame until the given time has passed, then tells whether
    // its text is among those shown. Time goes on from call to call, so the spans add up.
    const auto areShownAfter = [&](double seconds) {
        for (const double end = Engine::Time::Now() + seconds; Engine::Time::Now() < end; world.Frame()) speaker->Follow(&advice, false, 3);
        return testing::Value(Engine::ShownTexts(words), testing::Contains(Engine::Texts::Get(advice.term))); };
    speaker->SetFaded(true); // he came while somebody paid
    // Twenty seconds while he is faded must not count. Afterwards 7 seconds are still below the
    // eight, and 2 more make 9, by which time the words are folded. The result of this call does
    // not matter.
    areShownAfter(20);
    speaker->SetFaded(false);
    EXPECT_TRUE(areShownAfter(7));
    EXPECT_FALSE(areShownAfter(2));
}
}
