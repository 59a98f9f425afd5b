/*
 * Opens and closes the tabs of the store's computer, and lets a tab switch between several lists
 * by a row of headers. Opening stills the lists, sends them to the top and lets them roll again
 * through the action given to OpenPanel. Headers and lists are matched only by the order in which
 * Layout() adds them, and _selectedIndex decides which pair shows.
 */
#include "game/kit/ShopSubPanelAnimation.h"
#include "engine/tween/Tween.h"
#include "game/kit/IShopExperience.h"
#include "game/kit/tutorial/TutorialOverlay.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
void VisitScrollViews(const Object& within, const std::function<void(ScrollView&)>& call)
{
    for (Object* child : within.Children())
    {
        // The search stops at a scroll view, so one nested inside another isn't visited.
        if (auto* view = dynamic_cast<ScrollView*>(child)) call(*view);
        else VisitScrollViews(*child, call);
    }
}
}

void ShopSubPanelAnimation::OpenShopPanel(bool skipAnimation)
{
    // When tabs aren't panels, the object is just switched on, without animation and with its
    // lists where they were.
    if (!IShopExperience::Instance()->AreTabsPanels()) return Owner()->SetActive(true);
    if (skipAnimation) return OpenPanel({}, nullptr, true);
    // The lists mustn't roll on by themselves while they are moved to the top. The action passed
    // to OpenPanel turns this back on.
    SetScrollReact(false);
    SetContentToTop();
    OpenPanel({this, &ShopSubPanelAnimation::SetScrollReact, true});
}

void ShopSubPanelAnimation::CloseShopSubPanel()
{
    IShopExperience::Instance()->TabLeft();
    IShopExperience::Instance()->CloseShopSubPanel();
}

void ShopSubPanelAnimation::SetScrollReact(bool status)
{
    VisitScrollViews(*Owner(), [status](ScrollView& view) { view.SetInertia(status); });
}

void ShopSubPanelAnimation::SetContentToTop()
{
    constexpr float kSeconds = 0.3f;
    VisitScrollViews(*Owner(), [](ScrollView& view) {
        Tween::StopAll(&view);
        // Any earlier tween of the view is stopped first, or two would set the distance in turn. A
        // list already at the top gets no new one.
        if (view.Distance() != 0) Tween::Value(&view, view.Distance(), 0, kSeconds, [&view](float at) { view.SetDistance(at); }); });
}

// Headers

Node ShopSubHeaderSelection::Header(std::string term, std::string icon, AlertSubStepName press)
{
    // Taken before the header is added below, so the first gets 0, the second 1.
    const int index = int(_headers.size());
    const auto pressed = [this, index](bool on) {
        if (!on) return;
        OpenHeader(index);
        ShowSelection(); // even if the tab refused
    };
    Node header = Tab{.term = std::move(term), .changed = pressed, .icon = std::move(icon), .on = index == _selectedIndex,
                      .as = &_headers.emplace_back()};
    if (press != AlertSubStepName::None) MarkForTutorial(*header, press);
    return header;
}

Node ShopSubHeaderSelection::UnderHeader(Node list)
{
    // The number of lists so far is the index of this one, which is why lists must be added in the
    // order of their headers.
    list->SetActive(int(_grids.size()) == _selectedIndex);
    _grids.emplace_back(list.get());
    return list;
}

// A tab can override this to refuse a choice: if OnHeaderClick isn't called, _selectedIndex stays
// as it was.
void ShopSubHeaderSelection::OpenHeader(int index) { OnHeaderClick(index); }

void ShopSubHeaderSelection::OnHeaderClick(int tabNo)
{
    // Choosing the shown list again stops here, so HeaderChosen is called only for a real change.
    if (tabNo == _selectedIndex) return;
    IShopExperience::Instance()->HeaderChosen();
    _selectedIndex = tabNo;
    ShowSelection();
}

void ShopSubHeaderSelection::SetHeader(int index, bool shown) { _headers.at(size_t(index))->SetActive(shown); }

void ShopSubHeaderSelection::ShowSelection()
{
    // Sets every header and list from _selectedIndex alone, so a second call in a row changes
    // nothing more.
    for (size_t i = 0; i < _headers.size(); ++i) _headers[i]->SetOnQuietly(int(i) == _selectedIndex);
    for (size_t i = 0; i < _grids.size(); ++i) _grids[i]->SetActive(int(i) == _selectedIndex);
}
}
