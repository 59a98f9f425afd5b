/*
 * Shows the chosen option and lets the user pick another from a list laid over the whole canvas. A
 * touch released over it calls Open; a row calls Choose, which closes the list and passes the
 * index to Select, while a press beside the list just closes it. _list tells whether it is open
 * and prevents a second one. Select reports a change, SelectQuietly does not.
 */
#include "engine/ui/Dropdown.h"
#include "engine/ui/ControlPress.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Parts.h"

namespace Engine
{
namespace
{
constexpr float kRow = Theme::kTouch, kPad = 16, kTallest = 560;
}

void Dropdown::SetOptions(std::vector<std::string> terms)
{
    _options = std::move(terms);
    _selected = 0;
    Show();
}

void Dropdown::Show()
{
    // With no options, index 0 is out of range too and the text becomes empty.
    if (_text) _text->SetTerm(size_t(_selected) < _options.size() ? _options[size_t(_selected)] : "");
}

void Dropdown::SelectQuietly(int index)
{
    if (index < 0 || index >= int(_options.size())) return;
    _selected = index;
    Show();
}

void Dropdown::Select(int index)
{
    if (index == _selected || index < 0 || index >= int(_options.size())) return;
    SelectQuietly(index);
    const Ref<Dropdown> still(this);
    // The new selection is stored and shown already, so the operation called here can rely on it.
    // It may also destroy the dropdown, hence the check after it.
    _changed(index);
    if (still) onChanged.Raise(index);
}

void Dropdown::Touched(Touch touch, const Pointer& pointer)
{
    if (touch != Touch::Up || !IsActiveInHierarchy() || !IsInteractableInHierarchy() || !Reaches(pointer.position)) return;
    const ControlPress press;
    Open();
}

void Dropdown::OnActiveChanged()
{
    Widget::OnActiveChanged();
    // The list hangs from the topmost widget and not from this one, so it would stay on the screen
    // if it were not closed here and in the destructor.
    if (!IsActiveInHierarchy()) Close();
}

void Dropdown::Close()
{
    if (_list) _list->Destroy();
    _list = nullptr;
}

void Dropdown::Choose(int index)
{
    // Closed first, because Select may destroy the dropdown.
    Close();
    Select(index);
}

void Dropdown::Open()
{
    if (_list || _options.empty()) return;
    Widget* canvas = this;
    while (Widget* parent = canvas->ParentWidget()) canvas = parent;

    const Rect area = Area();
    const float height = std::min(kTallest, float(_options.size()) * kRow + 2 * kPad);
    // The list opens 8 units below if there is room. From a lower edge at 300, a list 200 high
    // would start at 92; if that is not above kScreenMargin, it goes above the dropdown.
    const float below = area.low.y - height - 8;
    const glm::vec2 place(area.low.x, below > Theme::kScreenMargin ? below : area.high.y + 8);

    // A press beside the list closes it.
    Node whole = PushButton{.term = "", .press = {this, &Dropdown::Close}, .look = Surface::None, .width = kFill, .height = kFill}.Make();
    Arrangement arrangement = whole->GetArrangement();
    arrangement.flow = Flow::Overlay;
    arrangement.padX = 0;
    whole->SetArrangement(arrangement);
    whole->SetCatchesTouches(true);
    whole->Put(At{kBottomLeft, place}(
        Column{.look = Surface::Card, .width = area.Size().x, .height = height, .padX = kPad, .padY = kPad}(
            ScrollColumn{.gap = 0}(Each(_options, [this](const std::string& option, int index) {
                return PushButton{.term = option, .press = {this, &Dropdown::Choose, index},
                    .look = index == _selected ? Surface::Inset : Surface::Quiet,
                                  .role = TextRole::Body, .height = kRow}.Make(); })))));
    _list = canvas->Attach(std::move(whole));
}
}
