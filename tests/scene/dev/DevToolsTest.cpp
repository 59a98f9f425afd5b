/*
 * Checks the developer tools that can be tried without the whole store: the frame rate display,
 * the fields that edit a variable, and the aids for authoring racks and layouts. Each test builds
 * a small application or canvas of its own and compares exact texts, sizes or saved strings.
 */
#include "engine/storage/Preferences.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/scene/dev/FPSDisplay.h"
#include "game/scene/dev/authoring/AuthoringAids.h"
#include "game/scene/dev/authoring/RacksCountData.h"
#include "tests/scene/dev/Developer.h"

namespace Marrowby
{
using testing::ElementsAre;

TEST(FPSDisplayTest, CountsWholeRatesAfterItsFirstMomentsAndNothingWhileTheGameStandsStill)
{
    Engine::Application app;
    auto* display = Engine::AddHud<FPSDisplay>(*Engine::World::Current().Attach(std::make_unique<Engine::Canvas>(0)));
    app.Advance(1.5, 0.1);
    EXPECT_THAT(Engine::ShownTexts(display), ElementsAre("FPS: 10 (100 ms)\nAvg FPS: 0\nMax FPS: 0 | Min FPS: 1000", "Play Time: 00:01"));
    // Thirty frames at 59.6 a second. The current rate is rounded to 60, while the average,
    // highest and lowest are cut down to 59. The slow frames before them were not counted, or the
    // lowest would be 10.
    app.Advance(30 / 59.6, 1 / 59.6);
    EXPECT_EQ(Engine::ShownTexts(display)[0], "FPS: 60 (17 ms)\nAvg FPS: 59\nMax FPS: 59 | Min FPS: 59");
    Engine::Time::SetScale(0);
    app.Advance(5);
    Engine::Time::SetScale(3);
    // At triple speed a step of 0.25 game seconds lasts 0.083 real ones, hence 12 frames a second.
    // Play time counts game seconds: 1.5 + 0.5 + 603 is 605, or 10:05, and the five seconds at
    // scale 0 add nothing.
    app.Advance(603, 0.25);
    EXPECT_THAT(Engine::ShownTexts(display), ElementsAre("FPS: 12 (83 ms)\nAvg FPS: 12\nMax FPS: 59 | Min FPS: 12", "Play Time: 10:05"));
    display->ResetFPS();
    app.Advance(0.5, 0.25);
    EXPECT_EQ(display->CurrentFPS(), 12);
    EXPECT_THAT(Engine::ShownTexts(display)[0], testing::EndsWith("Max FPS: 12 | Min FPS: 12"));
}

TEST(DevFieldsTest, EachKindWritesItsVariableAndThenCallsItsOperation)
{
    Engine::Canvas* canvas = nullptr;
    TestWorld world([&] {
        auto scene = std::make_unique<Engine::Canvas>(0);
        canvas = scene.get();
        return scene; });
    int count = 2;
    float share = 0.5f, price = 2.5f;
    std::string word;
    VariationType rack = VariationType::Corner;
    std::vector<std::string> seen;
    // Records all five variables at every call, which shows that the new value was written before
    // the operation ran and that the other variables stayed as they were.
    const auto note = [&] { seen.push_back(fmt::format("{} {} {} {} {}", count, share, price, word, rack)); };
    canvas->Put(Engine::Column{}(RangeField(count, 0, 10)("Count", note), RangeField(share, 0.f, 1.f)("Share", note),
                                 ValueInputField(price)("Price", note), ValueInputField(word)("Word", note),
                                 EnumDropdownField(rack)("Rack", note)));
    EXPECT_THAT(Engine::ShownTexts(), ElementsAre("2", "0.50", "2.50", "Enter", "Enter", "Corner"));

    Engine::Tap("Count"); // its middle
    Developer::Type(world, "Share value", "1.5"); // beyond the slider
    // This is not a number, so the count stays at 5 and no record is made: five records come from
    // six edits.
    Developer::Type(world, "Count value", "many");
    Developer::Type(world, "Price value", "7.25");
    Engine::Tap("Price");
    Developer::Type(world, "Word value", "tea");
    Engine::Tap("Word");
    Engine::Tap("Rack");
    Engine::Tap("DisplaySingle");
    EXPECT_THAT(seen, ElementsAre("5 0.5 2.5  Corner", "5 1.5 2.5  Corner", "5 1.5 7.25  Corner", "5 1.5 7.25 tea Corner",
                                  "5 1.5 7.25 tea DisplaySingle"));
    EXPECT_EQ(Engine::ShownTexts()[0], "5");
}

TEST(AuthoringTest, RackCountsSkipBadEntriesAddUpAndAreSavedWithoutTheEmptyOnes)
{
    // An entry is type, variation, design and count. The first holds 3, and adding 2 makes the 5
    // that is saved. The second is well formed but has a count of 0, so it is dropped on saving.
    // The last three are skipped for having too few fields, a letter for a number, or too many
    // fields.
    Engine::Preferences::SetText("RacksCount", "1,0,2,3;2,1,0,0;1,2,3;1,x,0,1;0,0,0,x,1;");
    RacksCountData racks;
    racks.LoadFromPrefs();
    racks.AddRack(RackType::DryRack, VariationType::Single, DesignType::Wood, 2);
    racks.AddRack(RackType::Deli, VariationType::Double, DesignType::Default, 1);
    EXPECT_EQ(racks.GetRackCount(RackType::DryRack, VariationType::Single, DesignType::Wood), 5);
    EXPECT_EQ(racks.GetRackCount(RackType::DryRack, VariationType::Single, DesignType::Steel), 0);
    racks.SaveRacks();
    EXPECT_EQ(Engine::Preferences::GetText("RacksCount"), "1,0,2,5;5,1,0,1");
}

TEST(AuthoringTest, EachChildGetsOneCopy)
{
    Engine::Application app;
    Engine::Template::Add("Tin", [] { return std::make_unique<Engine::Object>("Tin"); });
    Engine::Object* shelf = Engine::World::Current().Create();
    const Engine::Object* places[] = {shelf->AddChild(), shelf->AddChild()};
    CreateAll(Engine::Template::Named("Tin"), *shelf);
    for (const Engine::Object* place : places) EXPECT_EQ(place->ChildCount(), 1u);
}

TEST(AuthoringTest, TheLargestColliderIsTheDeepestAndThenTheWidest)
{
    Engine::Application app;
    Engine::Object* rack = Engine::World::Current().Create();
    EXPECT_EQ(GetTheRackLargestCol(*rack), nullptr);
    // The first is the largest by volume but just 1 deep. Three share the depth of 2, and among
    // them the width of 3 wins over the taller box that is 2 wide.
    for (const glm::vec3 size : {glm::vec3(9, 9, 1), {1, 1, 2}, {3, 1, 2}, {2, 5, 2}}) rack->Add<Engine::BoxCollider>(size);
    EXPECT_EQ(GetTheRackLargestCol(*rack)->Size(), glm::vec3(3, 1, 2));
}

TEST(AuthoringTest, ASnapshotPutsBackTheWidgetsThatAreLeft)
{
    Engine::Application app;
    Engine::Canvas* canvas = Engine::World::Current().Attach(std::make_unique<Engine::Canvas>(0));
    Engine::Widget *gone = canvas->Put(Engine::Row{}), *kept = canvas->Put(Engine::At{Engine::kTop, {4, 5}}(Engine::Row{}));
    const LayoutSnapshot snapshot({gone, kept});
    // The snapshot still lists this widget when it is applied, so Apply has to pass over it and go
    // on to the one that is left.
    gone->DestroyImmediate();
    kept->SetOffset({0, 0});
    snapshot.Apply();
    EXPECT_EQ(kept->Offset(), glm::vec2(4, 5));
}
}
