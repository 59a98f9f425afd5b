/*
 * Shows the latest JSON that SmartConfigService reported for each key and hands a tester's
 * replacement to that service. Reports are collected in _found even while the panel is closed, and
 * View combines them with the rules and variants from the content files. The base class handles
 * choosing, editing and the display of errors.
 */
#include "game/scene/dev/testers/SmartConfigTestPanel.h"
#include "game/kit/ads/SmartConfigService.h"
#include "game/scene/dev/DevParts.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// None has to stay the first value of the enum. The names and ChosenKey both use this shortened
// list, so index 0 means the same key in each.
std::span<const SmartConfigKeys> SingleKeys() { return std::span(ValuesOf<SmartConfigKeys>()).subspan(1); } // without None

std::vector<std::string> SmartConfigNames()
{
    std::vector<std::string> names;
    for (const SmartConfigKeys key : SingleKeys()) names.emplace_back(NameOf(key));
    return names;
}
}

SmartConfigTestPanel::SmartConfigTestPanel() : JsonTestersPanel("Service", SmartConfigNames()) {}

Node SmartConfigTestPanel::Layout()
{
    return JsonFrame("Smart Configs", ToolButton("Reset Testing Json", {this, &SmartConfigTestPanel::ResetTestingJsonStr}));
}

void SmartConfigTestPanel::ListenIn(Object& scene)
{
    auto* service = scene.GetInChildren<SmartConfigService>();
    service->onStatusChanged.Add(this, &SmartConfigTestPanel::SetStatus);
    service->onConfigFound.Add(this, &SmartConfigTestPanel::UpdateTestValues);
}

SmartConfigKeys SmartConfigTestPanel::ChosenKey() const { return SingleKeys()[Chosen()]; }

void SmartConfigTestPanel::UpdateTestValues(SmartConfigKeys key, const Json& json)
{
    // The text is stored before the panel is checked, as View has no other source for it and would
    // otherwise claim that none has come.
    _found[key] = json.dump();
    if (IsPanelActive() && key == ChosenKey()) ShowValues();
}

JsonTestersPanel::TestView SmartConfigTestPanel::View() const
{
    const std::string name(NameOf(ChosenKey()));
    const auto found = _found.find(ChosenKey());
    TestView view{.lines = Titled("Test Name", name) + "\n" + Titled("Config. Key", JsonMemberOf(ChosenKey())),
                  .json = found == _found.end() ? "None has come: the built-in rules hold." : found->second};
    const auto offer = [&](const Json& variant) {
        // Numbers follow the order of adding: the shipped rules come first as Varient_1 and the
        // extra variants start at 2, or at 1 if the key has no shipped rules.
        view.variants.push_back({fmt::format("Varient_{}", view.variants.size() + 1), variant.dump()}); };
    const Json shipped = LoadContentJson("smart_configs.json");
    if (const auto rules = shipped.find(std::string(JsonMemberOf(ChosenKey()))); rules != shipped.end()) offer(*rules);
    // The two files are searched differently: the shipped one by the JSON member, this one by the
    // name of the key. A missing name gives an empty array and so no extra variants.
    for (const Json& variant : LoadContentJson("smart_config_variants.json").value(name, Json::array())) offer(variant);
    return view;
}

void SmartConfigTestPanel::ApplyNewTestJson(const std::string& json)
{
    // A returned text means that the service refused the JSON. Thrown as JsonError, it reaches
    // ApplyInput, which shows it and leaves the typed text in place.
    if (const std::optional<std::string> error = SmartConfigService::Get().TestSmartConfigs(std::string(JsonMemberOf(ChosenKey())), json))
        throw JsonError(*error);
    Log::Info("Override applied to key: {}", ChosenKey());
}

void SmartConfigTestPanel::ResetTestingJsonStr()
{
    SmartConfigService::Get().ForgetTestedConfig(std::string(JsonMemberOf(ChosenKey())));
    Tell(kTestingJsonDeleted);
}
}
