#pragma once
#include "game/foundation/types/JsonABTestType.h"
#include "game/scene/dev/testers/JsonTestersPanel.h"

namespace Marrowby
{
/// The features that are tuned by a JSON. A tester's own values apply from the next start on, while the testing mode is on.
class JsonBasedABTestingPanel : public JsonTestersPanel
{
public:
    JsonBasedABTestingPanel();
    Engine::Node Layout();
    void ListenIn(Engine::Object& scene);
    void Open();

protected:
    TestView View() const override;
    void ApplyNewTestJson(const std::string& json) override;

private:
    JsonABTestType TestType() const { return Engine::ValuesOf<JsonABTestType>()[Chosen()]; }
    void UpdateTestValues(JsonABTestType type);
    void TurnOnTestingJsons();
    void ResetServerSavedJsonStr();
    void ResetTestingJsonStr();

    Engine::Ref<Engine::Toggle> _useTestingJsons;
};
}
