#pragma once
#include "game/scene/dev/testers/TestersPanel.h"

namespace Marrowby
{
/// Base of the panels for tests whose variant is a JSON: a list of the tests, and a card for replacing the JSON of the chosen one.
class JsonTestersPanel : public TestersPanel
{
protected:
    struct Variant { std::string name, json; };
    struct TestView
    {
        std::string lines; ///< about the test
        std::string json;  ///< in force
        std::vector<Variant> variants;
    };

    JsonTestersPanel(std::string service, std::vector<std::string> tests) : TestersPanel(std::move(service)), _tests(std::move(tests)) {}

    /// `resets` go on the card, `mode` beside the button that restarts the game.
    Engine::Node JsonFrame(std::string title, Engine::Node resets, Engine::Node mode = nullptr);
    void ShowValues() override;
    size_t Chosen() const { return _chosen; }
    void Tell(std::string message); ///< in place of the JSON

    virtual TestView View() const = 0;                          ///< of the chosen test
    virtual void ApplyNewTestJson(const std::string& json) = 0; ///< `json` is an object

    static constexpr const char* kTestingJsonDeleted =
        "Testing Json String Deleted\n________________\nNext Game Launch Will Use Default Json\nor try to load Testing (if Testing is on)";

private:
    Engine::Node Editor(Engine::Node resets);
    void Choose(size_t test, bool on);
    void SelectVariant(int step);
    void ApplyInput();

    const std::vector<std::string> _tests;
    size_t _chosen = 0;
    std::vector<Variant> _variants;
    int _currentSelectedVariantIndex = 0;
    Engine::Ref<Engine::Text> _lines, _jsonText, _selectedVariantText;
    Engine::Ref<Engine::ScrollView> _jsonView;
    Engine::Ref<Engine::InputField> _inputField;
};
}
