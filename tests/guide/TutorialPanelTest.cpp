/*
 * Runs the queue of tutorial cards in the game's interface without a store. A test enqueues cards,
 * starts their opening, lets time pass so that one appears, reads the texts on the panels' canvas
 * and taps GotIt to get to the next. Time has to pass after a tap before the texts are read again.
 * The last test opens nothing and looks up the text keys instead.
 */
#include "engine/text/Texts.h"
#include "engine/ui/Tap.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/TutorialPanelManager.h"
#include "tests/kit/GameUi.h"
#include "tests/texts/Words.h"
#include <set>

using namespace Marrowby;
using testing::Contains;
using testing::IsEmpty;

namespace
{
struct TutorialPanelTest : testing::Test, GameUi
{
    TutorialPanelManager* cards = nullptr;

    TutorialPanelTest()
    {
        Begin();
        cards = &TutorialPanelManager::Get();
    }
    std::vector<std::string> Shown() const { return Engine::ShownTexts(canvases.panels); }
};
}

TEST_F(TutorialPanelTest, TestersGetEightDifferentCards)
{
    cards->TestEnqueue();
    std::set<std::vector<std::string>> read;
    // Goes on until no text is left after a tap. The set drops repeats, so a card shown twice
    // would leave fewer than eight.
    for (app.Advance(0.5); !Shown().empty(); app.Advance(0.5))
    {
        read.insert(Shown());
        Engine::Tap("GotIt");
    }
    EXPECT_EQ(read.size(), 8u);
}

TEST_F(TutorialPanelTest, CardsWaitForTheirTurnAndGoWhenTheyWereRead)
{
    cards->EnqueueToOpenTutorialPanel(TutorialPanelType::StorageUnlocked);
    cards->EnqueueToOpenTutorialPanel(TutorialPanelType::CashierUnlocked);
    // Enqueuing alone shows nothing, however long one waits.
    app.Advance(1);
    EXPECT_THAT(Shown(), IsEmpty());
    cards->InitiateEnqueuedPanelsOpening();
    // Taken when the opening has begun, so it includes both cards; two fewer at the end means that
    // they were removed, not just hidden.
    const size_t before = canvases.panels->ChildCount();
    for (const char* title : {"Tutorial_StorageUnlocked"_text, "Tutorial_CashierUnlocked"_text})
    {
        app.Advance(0.5);
        EXPECT_THAT(Shown(), Contains(title));
        EXPECT_TRUE(hub->FullScreenVisible());
        Engine::Tap("GotIt");
    }
    app.Advance(0.5);
    EXPECT_THAT(Shown(), IsEmpty());
    EXPECT_FALSE(hub->FullScreenVisible());
    EXPECT_EQ(canvases.panels->ChildCount(), before - 2);
}

TEST_F(TutorialPanelTest, ReadingAboutTheTipJarCompletesThatStep)
{
    Prefs::Write(Engine::NameOf(AlertName::InteractTipJar), 0); // a start after the tutorial counts it as done
    // The cleaning card goes first as a counter-check: the step must still be at 0 when the second
    // round starts.
    for (const TutorialPanelType type : {TutorialPanelType::Cleaning, TutorialPanelType::TipJarUnlocked})
    {
        EXPECT_EQ(Prefs::Read(Engine::NameOf(AlertName::InteractTipJar), 0), 0);
        cards->EnqueueToOpenTutorialPanel(type);
        cards->InitiateEnqueuedPanelsOpening();
        app.Advance(0.5);
        Engine::Tap("GotIt");
        app.Advance(0.5);
    }
    EXPECT_EQ(Prefs::Read(Engine::NameOf(AlertName::InteractTipJar), 0), 1);
}

TEST_F(TutorialPanelTest, EveryCardHasItsTexts)
{
    // A card needs four keys: for Cleaning these are Tutorial_Cleaning, the title, and the same
    // with _1, _2 and _3.
    for (const TutorialPanelType type : Engine::ValuesOf<TutorialPanelType>())
        for (const char* part : {"", "_1", "_2", "_3"})
            EXPECT_TRUE(Engine::Texts::Has(fmt::format("Tutorial_{}{}", type, part))) << Engine::NameOf(type) << part;
}
