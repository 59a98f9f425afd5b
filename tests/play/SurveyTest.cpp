/*
 * Plays the survey in a running game and checks its content without one. The fixture's tests write
 * a remote record, restart the game so that the record is read, raise the level-up event and look
 * for the offer's heading among the shown texts. From there they go on by tapping buttons, so a
 * step depends on the panel that the step before it left open. Answers, rewards and the question
 * whether somebody was already asked have to outlast a restart, which is why the tests restart in
 * between.
 */
#include "engine/services/Services.h"
#include "engine/storage/Json.h"
#include "engine/text/Texts.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "game/play/survey/NpsManager.h"
#include "tests/customers/till/Server.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
using Engine::ShownTexts;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

class SurveyTest : public testing::Test
{
protected:
    SurveyTest() { world.WaitForSplash(); }

    /// The remote record; the store is at level 1.
    void Configure(const std::string& members)
    {
        Engine::LocalServices::Current().remote.values = {{"json_NPS", "{" + members + "}"}};
        Restart();
    }

    void Restart()
    {
        world.Restart();
        world.WaitForSplash();
    }

    void Press(std::initializer_list<const char*> buttons)
    {
        // Tap throws if a button can't be tapped, so a wrong order of buttons ends the test at the
        // first one that isn't there. The pause gives the panels time to change.
        for (const char* button : buttons)
        {
            Engine::Tap(button);
            world.Advance(0.6);
        }
    }

    bool AsksAfterALevel()
    {
        // The event is raised without changing the stored level. If the offer comes up, it stays
        // open, and the caller can press its buttons.
        LevelUpPanelHandler::PlayerLevelUp.Raise();
        world.Advance(2);
        return std::ranges::count(ShownTexts(), "SurveyOfferHeading"_text) > 0;
    }

    TestWorld world;
};
}

TEST_F(SurveyTest, ItGoesOnAfterARestartReportsTheFirstAnswersAndPaysOnce)
{
    // Question 2 is listed twice but asked once: the report further down holds just 2, 19 and 18.
    Configure(R"("introLevel": 1, "cashReward": 30, "gemsReward": 7, "questions": "2_19_2_18")");
    ASSERT_TRUE(AsksAfterALevel());
    Press({"SurveyStart"});
    EXPECT_THROW(Engine::Tap("SurveyNext"), std::exception);
    // In the first question B replaces A, which leaves index 1. The next one takes several answers
    // and keeps their order: C and A give 2 and 0, and the second C changes nothing.
    Press({"A", "B", "SurveyNext", "C", "A", "C", "Later"});
    EXPECT_THAT(NpsManager::Get().AnswersTo(NpsQuestionId::TutorialEngagement), ElementsAre(1));
    EXPECT_THAT(NpsManager::Get().AnswersTo(NpsQuestionId::ScoreReason), ElementsAre(2, 0));

    Restart();
    world.Strike(Engine::Key::M, 0.5);
    Press({"SettingsContact", "Survey", "SurveyStart"});
    EXPECT_THAT(ShownTexts(), Contains("NPS_Q18"_text));
    Press({"SurveyBack"});
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("What keeps you playing?")));
    Press({"SurveyNext", "😍", "SurveyNext", "Claim"});
    // The report counts answers from 1 and takes the first of several, so the stored 1 becomes 2
    // and the stored pair 2, 0 becomes 3.
    EXPECT_THAT(Engine::LocalServices::Current().events.lines, Contains(HasSubstr(R"({"2": 2,"19": 3,"18": 5})")));
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());

    Restart();
    // A second payment of 30 and 7 would show here as 100 and 114.
    EXPECT_EQ(Prefs::UserCash(), 70);
    EXPECT_EQ(Prefs::UserEnergy(), 107);
    EXPECT_FALSE(AsksAfterALevel());

    // A submission that was saved under another version doesn't keep the survey from asking again.
    NpsManager::Get().FetchSavedNPSData(std::make_shared<NpsPlayerData>(NpsPlayerData{.version = "0.9", .isSubmitted = true}));
    EXPECT_TRUE(AsksAfterALevel());
}

TEST_F(SurveyTest, ItAsksByItselfOnlyWhenItsRecordSaysSoAndNeverAtTheTill)
{
    for (const char* members : {R"("introLevel": 2)", R"("introLevel": 1, "experienceType": "onlyFromSettings")",
                                R"("introLevel": 1, "experienceType": "none")", R"("introLevel": 1, "questions": "21")"})
    {
        Configure(members);
        EXPECT_FALSE(AsksAfterALevel()) << members;
    }
    Configure(R"("introLevel": 1)");
    Server server(world);
    server.StepBehindTheTill();
    EXPECT_FALSE(AsksAfterALevel());
    world.Strike(Engine::Key::M, 0.5);
    Press({"SettingsContact"});
    EXPECT_THROW(Engine::Tap("Survey"), std::exception);
    world.Strike(Engine::Key::Escape, 0.5);
    server.Leave();
    EXPECT_TRUE(AsksAfterALevel());
}

TEST_F(SurveyTest, WhoClosesTheGameBeforeTheMorningIsAskedOnceAfterTheNextStart)
{
    Configure(R"("introLevel": 1)");
    const auto isAsked = [] { return std::ranges::count(ShownTexts(), "SurveyOfferHeading"_text) > 0; };
    LevelUpPanelHandler::PlayerLevelUp.Raise();
    Restart();
    EXPECT_TRUE(world.AdvanceUntil(isAsked, 120));
    Restart();
    // No offer may appear, so this waits for the whole 120 seconds of game time.
    EXPECT_FALSE(world.AdvanceUntil(isAsked, 120));
}

TEST(SurveyContentTest, EveryQuestionHasItsTexts)
{
    const auto data = Engine::LoadContent<NPSDataSO>("survey.json");
    for (const NpsQuestionId id : Engine::ValuesOf<NpsQuestionId>())
    {
        const NpsQuestionDatum* question = data.GetQuestionDatum(id);
        ASSERT_TRUE(question);
        const std::string term = fmt::format("NPS_Q{}", int(id) + 1);
        // Questions without a list of choices have five answer texts. The names of the texts count
        // from 1 and the ids from 0, so id 1 needs NPS_Q2.
        const size_t last = question->questionType == NpsQuestionType::Mcq ? question->answers.size() : 5;
        for (const std::string& needed : {term, term + "_Ans1", fmt::format("{}_Ans{}", term, last)})
            EXPECT_TRUE(Engine::Texts::Has(needed)) << needed;
    }
}

TEST(SurveyContentTest, AnExportLosesItsEmptyCellsAndKeepsThePlacesOfItsQuestions)
{
    NPSDataSO data;
    // The blank question loses its answers but keeps its entry. If it were removed, "Fun?" would
    // move to index 0 and no longer be found under the id that stands for index 1.
    PopulateNPSDataSO(data, R"([{"question": " ", "answers": ["x"]}, {"question": "Fun?", "answers": ["Yes", "NaN", " ", "No"]}])");
    // Text that can't be parsed has to leave the two questions from the call before as they are.
    PopulateNPSDataSO(data, "[{");
    ASSERT_EQ(data.questionData.size(), 2u);
    EXPECT_TRUE(data.questionData[0].answers.empty());
    EXPECT_THAT(data.GetQuestionDatum(NpsQuestionId::TutorialEngagement)->answers, ElementsAre("Yes", "No"));
}
}
