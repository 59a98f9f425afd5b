/*
 * Drives the language page and the news page of a whole TestWorld through taps, and checks what is
 * shown against what lasts through a restart. A language goes from tap to confirmation, the news
 * from a stored version to a page that opens by itself.
 */
#include "engine/text/Texts.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/kit/LanguagesPanel.h"
#include "game/play/UIManager.h"
#include "tests/texts/Words.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
using Engine::ShownTexts, Engine::Tap;
using testing::Contains, testing::HasSubstr, testing::Not;

TEST(LanguagesTest, AChoiceShowsAtOnceButIsKeptOnlyWhenConfirmed)
{
    TestWorld world;
    world.WaitForSplash();
    Tap("Settings");
    // The rows build on each other: each starts from the language the row before kept, so the last
    // one falls back to French, not English. The list wraps round, since one step back from
    // English gives Vietnamese.
    const struct { std::vector<const char*> taps; const char *shown, *answer, *kept; } kCases[] = {
        {{"French"}, "French", "LanguageBack", "English"},
        {{"PrevLanguage"}, "Vietnamese", "LanguageBack", "English"},
        {{"PrevLanguage", "NextLanguage"}, "English", "LanguageUse", "English"},
        {{"NextLanguage"}, "French", "LanguageUse", "French"},
        {{"Vietnamese"}, "Vietnamese", "LanguageBack", "French"}};
    for (const auto& c : kCases)
    {
        world.Advance(0.5);
        Tap("SettingsContact"); // they have come back
        Tap("Language");
        world.Advance(0.5);
        for (const char* button : c.taps) Tap(button);
        EXPECT_EQ(Engine::Texts::Language(), c.shown);
        Tap(c.answer);
        EXPECT_EQ(Engine::Texts::Language(), c.kept);
    }
    // Changes the language in use without storing it, so French after the restart must come from
    // the choice confirmed above.
    Engine::Texts::SetLanguage("English");
    world.Restart();
    EXPECT_EQ(Engine::Texts::Language(), "French");
}

TEST(NewsTest, AnUpdateIsToldOnceAndTheStoreIsFreeAfterwards)
{
    for (const char* toldOf : {"0", "0.9.0"})
    {
        SCOPED_TRACE(toldOf);
        TestWorld world;
        // Either stored version differs from the 1.0.0 that is running, so the page has to open by
        // itself within the 15 seconds.
        Prefs::SetChangeLogVersion(toldOf);
        world.Advance(15);
        EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"WhatIsNew"_text, "(v1.0.0)", "Happy customers leave tips in the jar."}));
        EXPECT_TRUE(UIManager::Get().FullScreenVisible());
        world.Strike(Engine::Key::Escape);
        world.Advance(1);
        EXPECT_TRUE(world.WalkTo(world.At() + glm::vec3(1, 0, 0)));

        world.Restart();
        world.Advance(15);
        EXPECT_THAT(ShownTexts(), Not(Contains("WhatIsNew"_text)));
    }
}

TEST(NewsTest, TheSettingsShowOnePageAtATime)
{
    TestWorld world;
    world.WaitForSplash();
    Tap("Settings");
    world.Advance(0.5);
    Tap("SettingsNews");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("leave tips")));
    Tap("NewsTips");
    EXPECT_THAT(ShownTexts(), testing::AllOf(Contains(HasSubstr("green bin")), Not(Contains(HasSubstr("leave tips")))));
}
}
