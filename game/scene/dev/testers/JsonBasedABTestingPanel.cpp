/*
 * Shows the JSON of each feature test as JsonABTestManager has it and stores a tester's
 * replacement in preferences. The base class runs the list, the editor and the checks, and calls
 * View and ApplyNewTestJson here for the chosen test. Applying also turns on the testing mode, and
 * the game has to be restarted before the new JSON counts.
 */
#include "game/scene/dev/testers/JsonBasedABTestingPanel.h"
#include "engine/tween/Tween.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/scene/dev/DevParts.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
std::vector<std::string> JsonTestNames()
{
    std::vector<std::string> names;
    // Names follow the order of ValuesOf, because TestType turns the index of the chosen name back
    // into a type through that same list.
    for (const JsonABTestType type : ValuesOf<JsonABTestType>()) names.emplace_back(NameOf(type));
    return names;
}
}

JsonBasedABTestingPanel::JsonBasedABTestingPanel() : JsonTestersPanel("Cloud", JsonTestNames()) {}

Node JsonBasedABTestingPanel::Layout()
{
    return JsonFrame(
        "Json Tests",
        Row{.gap = 14}(ToolButton("Reset Testing Json", {this, &JsonBasedABTestingPanel::ResetTestingJsonStr}),
                       ToolButton("Reset Server Json", {this, &JsonBasedABTestingPanel::ResetServerSavedJsonStr})),
        Row{.gap = 10}(Label{.term = "Testing", .role = TextRole::Chip},
                       Switch{.name = "Testing", .changed = Prefs::SetApplyABTestTestingJsons, .as = &_useTestingJsons}));
}

void JsonBasedABTestingPanel::ListenIn(Object& scene)
{
    auto* manager = scene.GetInChildren<JsonABTestManager>();
    manager->onStatusChanged.Add(this, &JsonBasedABTestingPanel::SetStatus);
    manager->onValuesAssigned.Add(this, &JsonBasedABTestingPanel::UpdateTestValues);
}

void JsonBasedABTestingPanel::Open()
{
    // The switch is set from the preference at each opening, before the panel appears, so it shows
    // the stored mode.
    _useTestingJsons->SetOnQuietly(Prefs::ApplyABTestTestingJsons());
    TestersPanel::Open();
}

void JsonBasedABTestingPanel::UpdateTestValues(JsonABTestType type)
{
    // News about another test needs no handling, as choosing that test later calls View, which
    // reads the manager afresh.
    if (IsPanelActive() && type == TestType()) ShowValues();
}

JsonTestersPanel::TestView JsonBasedABTestingPanel::View() const
{
    const JsonABTestData& data = *JsonABTestManager::Get().GetABTestData(TestType());
    const JsonABTest& record = JsonABTestManager::RecordOf(TestType());
    TestView view{.lines = fmt::format("{}\n{}\n{}\n{}", Titled("Test Name", record.testName), Titled("Dev Config Key", data.devConfigKey),
                                       Titled("Test Variant", record.testVariant), Titled("Fetching Status", data.fetchingStatus)),
                  .json = data.fetchedJsonStr};
    // Variants are named by the same function that ShowValues uses on the fetched JSON, which is
    // how it finds the one in force.
    for (const std::string& json : data.testVariants) view.variants.push_back({JsonABTestManager::GetTestVariantName(json), json});
    return view;
}

void JsonBasedABTestingPanel::ApplyNewTestJson(const std::string& json)
{
    // The check comes before the preference is written, so a JsonError thrown by it would leave
    // the stored JSON as it was and be shown by ApplyInput.
    JsonABTestManager::CheckVariant(TestType(), json);
    Prefs::SetABTestTestingJson(TestType(), json);
    Tell("Restart Game To Apply Changes");
    TurnOnTestingJsons();
}

void JsonBasedABTestingPanel::TurnOnTestingJsons()
{
    constexpr float kSwell = 1.3f, kSeconds = 0.15f;
    _useTestingJsons->SetOn(true);
    // Pressing Apply again during the swell would otherwise leave two animations working on one
    // scale. The full pulse takes 0.3 seconds: 0.15 up to 1.3 and 0.15 back to 1.
    Tween::StopAll(_useTestingJsons.Get());
    Tween::Scale(_useTestingJsons.Get(), kSwell, kSeconds).Then([this] { Tween::Scale(_useTestingJsons.Get(), 1, kSeconds); });
}

void JsonBasedABTestingPanel::ResetServerSavedJsonStr()
{
    // This concerns the chosen test alone. The message stands in for the JSON until the values are
    // shown again.
    Prefs::SetABTestServerSavedJson(TestType(), "");
    Tell("Server Saved Json String Deleted\n________________\nNext Game Launch Will Use Default Json\nor try to load it from server");
}

void JsonBasedABTestingPanel::ResetTestingJsonStr()
{
    Prefs::SetABTestTestingJson(TestType(), "");
    Tell(kTestingJsonDeleted);
}
}
