#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "engine/ui/Text.h"

namespace Engine
{
/// One of several options, chosen from a list that opens below it.
class Dropdown : public Widget
{
public:
    ~Dropdown() override { Close(); }

    Event<int> onChanged;

    void SetOptions(std::vector<std::string> terms); ///< selects the first, quietly
    void Select(int index);        ///< only a real change is reported
    void SelectQuietly(int index); ///< reports nothing
    void Bind(Call<int> changed) { _changed = std::move(changed); }

protected:
    void Touched(Touch touch, const Pointer& pointer) override;
    bool CanBePressed() const override { return true; }
    void OnActiveChanged() override;

private:
    friend struct Choice;
    void Open();
    void Close();
    void Choose(int index);
    void Show();

    Call<int> _changed;
    std::vector<std::string> _options;
    int _selected = 0;
    Ref<Text> _text;
    Ref<Widget> _list; // over the whole canvas while it is open
};
}
