#pragma once
#include "game/scene/SmartConfigs.h"
#include "game/scene/dev/testers/JsonTestersPanel.h"
#include <map>

namespace Marrowby
{
/// The rules that are tuned for each player, with the variants of `content/smart_config_variants.json`. A tester's own values take effect
/// at once and at every later start.
class SmartConfigTestPanel : public JsonTestersPanel
{
public:
    SmartConfigTestPanel();
    Engine::Node Layout();
    void ListenIn(Engine::Object& scene);

protected:
    TestView View() const override;
    void ApplyNewTestJson(const std::string& json) override;

private:
    SmartConfigKeys ChosenKey() const;
    void UpdateTestValues(SmartConfigKeys key, const Engine::Json& json);
    void ResetTestingJsonStr();

    std::map<SmartConfigKeys, std::string> _found; // the latest JSON for each
};
}
