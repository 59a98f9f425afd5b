#pragma once
#include "game/foundation/types/ABTestData.h"
#include "game/scene/dev/testers/TestersPanel.h"

namespace Marrowby
{
/// A card for each test whose variant is a text. What is applied here takes effect at once.
class ABTestingPanel : public TestersPanel
{
public:
    ABTestingPanel() : TestersPanel("Cloud") {}
    Engine::Node Layout();
    void ListenIn(Engine::Object& scene);

protected:
    void ShowValues() override;

private:
    struct TestCard
    {
        ABTestType abTestType;
        Engine::Ref<Engine::Text> values;
        Engine::Ref<Engine::InputField> selectedValue;
    };

    Engine::Node AddCard(ABTestType test);
    void OnFetched();
    void ApplyNewValue(size_t card); ///< does nothing while none is selected
    void UpdateAllNewValues();

    std::vector<TestCard> _cards;
    Engine::Ref<Engine::Widget> _list;
};
}
