/*
 * Runs the shared editor for tests whose variant is a JSON. Choosing a tab calls ShowValues, which
 * takes a fresh TestView from the derived panel and keeps its variants for the arrows. The arrows
 * copy a variant into the input field as a draft, and ApplyInput checks whatever the field holds
 * before the derived panel gets it. The list, the chosen index and the variants belong together,
 * so a change of test has to go through Choose.
 */
#include "game/scene/dev/testers/JsonTestersPanel.h"
#include "engine/Relaunch.h"
#include "engine/core/Strings.h"
#include "engine/storage/Json.h"
#include "game/economy/remote/JsonABTestManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// One member per line, two spaces per level. A text that is already laid out stays as it is.
std::string FormatJsonForUI(std::string_view json)
{
    if (json.find('\n') != json.npos && json.find("  ") != json.npos) return std::string(json);
    // With exceptions turned off, a text that isn't JSON gives a discarded value and is returned
    // unchanged. So a plain sentence can be shown in place of a JSON.
    const Json parsed = Json::parse(json, nullptr, false);
    return parsed.is_discarded() ? std::string(json) : parsed.dump(2);
}
}

Node JsonTestersPanel::JsonFrame(std::string title, Node resets, Node mode)
{
    const auto tab = [this](const std::string& test, int index) -> Node {
        // The first tab starts on, to agree with _chosen, which starts at 0.
        return Tab{.term = test, .changed = {this, &JsonTestersPanel::Choose, size_t(index)}, .on = index == 0}; };
    return Frame(std::move(title),
                 Row{.height = kFill, .gap = 20}(ScrollColumn{.width = 370}(Tabs{.flow = Flow::Column, .gap = 6}(Each(_tests, tab))),
                                                 Editor(std::move(resets))),
                 Row{.gap = 20}(std::move(mode), PushButton{.term = "Restart Game", .press = Relaunch::Request, .look = Surface::Energy,
                                                            .height = Theme::kTouch}));
}

Node JsonTestersPanel::Editor(Node resets)
{
    const auto arrow = [this](const char* name, const char* icon, int step) {
        return RoundButton{.name = name, .icon = icon, .press = {this, &JsonTestersPanel::SelectVariant, step}, .size = 72}; };
    Node editor = Column{.width = kFill, .height = kFill, .gap = 10, .align = Align::Stretch}(
        Row{.gap = 10}(Column{.width = kFill, .align = Align::Stretch}(InfoLine(&_lines)), arrow("Previous Variant", "left", -1),
                       Column{.width = 190}(Label{.term = "", .role = TextRole::Chip, .as = &_selectedVariantText}),
                       arrow("Next Variant", "right", 1)),
        Column{.look = Surface::Inset, .height = kFill, .padX = 24, .padY = 10}(ScrollColumn{.view = &_jsonView}(
            Label{.term = "", .role = TextRole::Small, .tint = Tint::Ink, .align = Align::Start, .wrap = true, .as = &_jsonText})),
        Row{.gap = 14}(Entry{.hint = "Choose a variant, or type a JSON", .name = "Json", .as = &_inputField},
                       PushButton{.term = "Apply", .press = {this, &JsonTestersPanel::ApplyInput}, .height = Theme::kTouch}),
        std::move(resets));
    // This has to follow the building of the editor, which fills in _jsonText.
    _jsonText->SetLiteral(true);
    return editor;
}

void JsonTestersPanel::Choose(size_t test, bool on)
{
    if (!on) return;
    _chosen = test;
    // The index has to go back to 0 because the next test may have fewer variants: index 4 kept
    // for a test with two would make ShowValues read past the end when no name matches.
    _currentSelectedVariantIndex = 0;
    _inputField->SetValue("");
    ShowValues();
}

void JsonTestersPanel::ShowValues()
{
    TestView view = View();
    _lines->SetText(std::move(view.lines));
    Tell(FormatJsonForUI(view.json));
    _variants = std::move(view.variants);
    // The JSON is still needed here, which is why it isn't moved out of the view as the lines and
    // variants are. If no variant has its name, the index stays where it was.
    const auto inForce = std::ranges::find(_variants, JsonABTestManager::GetTestVariantName(view.json), &Variant::name);
    if (inForce != _variants.end()) _currentSelectedVariantIndex = int(inForce - _variants.begin());
    _selectedVariantText->SetText(_variants.empty() ? "–" : _variants[size_t(_currentSelectedVariantIndex)].name);
}

void JsonTestersPanel::Tell(std::string message)
{
    _jsonText->SetText(std::move(message));
    _jsonView->SetDistance(0);
}

void JsonTestersPanel::SelectVariant(int step)
{
    const int count = int(_variants.size());
    if (count == 0) return;
    // Adding the count keeps the sum from going negative, since % in C++ keeps the sign: with
    // three variants, a step of -1 from 0 gives (0 - 1 + 3) % 3 = 2, and a step of 1 from 2 gives
    // 6 % 3 = 0.
    _currentSelectedVariantIndex = (_currentSelectedVariantIndex + step + count) % count;
    const Variant& variant = _variants[size_t(_currentSelectedVariantIndex)];
    _selectedVariantText->SetText(variant.name);
    _inputField->SetValue(variant.json);
    Tell("Not applied yet:\n" + FormatJsonForUI(variant.json));
}

void JsonTestersPanel::ApplyInput()
{
    const std::string json(Trimmed(_inputField->Value()));
    if (json.empty()) return Log::Warning("Empty override JSON!");
    try
    {
        // An array such as [1] is valid JSON but is refused here, which keeps the promise that
        // ApplyNewTestJson gets an object. That call stands inside the try as well, so a derived
        // panel can refuse a JSON by throwing JsonError. The field is cleared after success alone,
        // and a refused text stays there to be corrected.
        if (!ParseJson(json, "typed").is_object()) throw JsonError("it isn't a record");
        ApplyNewTestJson(json);
        _inputField->SetValue("");
    }
    catch (const JsonError& error)
    {
        const std::string message = fmt::format("Invalid JSON for {}: {}", _tests[_chosen], error.what());
        Log::Warning("{}", message);
        Tell(message);
    }
}
}
