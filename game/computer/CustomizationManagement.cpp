/*
 * Shows the look pages on a card of their own, one page at a time, and hands a chosen look to the
 * try-on view. Layout makes the pages, and StartCustomization then fills them with cards, so
 * Layout has to come first. A choice travels with two actions: one closes this panel, the other
 * runs StartCustomization again, so the player comes back to freshly built cards.
 */
#include "game/computer/CustomizationManagement.h"
#include "game/computer/CustomizationApplyPanel.h"
#include "game/economy/Season.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/StoreName.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
using namespace Engine;

Node CustomizationManagement::Layout()
{
    std::vector<Node> pages =
        _pages.Layout({.isNameEdited = [this] { return _isNameEdited; }, .nameEdited = [this] { _isNameEdited = true; }});
    // Only the first page starts active, to match the tab made with `on` for number 0.
    for (const Node& page : pages) page->SetActive(page == pages.front());
    const auto header = [this](const LookPages::Heading& heading, int number) {
        return Tab{.term = heading.term, .changed = {this, &CustomizationManagement::ShowPage, number}, .icon = heading.icon,
                   .on = number == 0}.Make(); };
    return Card{.title = "LooksTitle", .icon = "🎨", .close = {this, &CustomizationManagement::ShopCloseClicked}, .width = 1340, .gap = 16}(
        Tabs{.pack = Align::Center}(Each(LookPages::kHeadings, header)),
        Overlay{.width = kFill, .height = 720, .as = &_pageHolder}(std::move(pages)));
}

// The tab's number is also the child index, so the pages must keep the order of
// LookPages::kHeadings.
void CustomizationManagement::ShowPage(int number, bool shown) { _pageHolder->Child(size_t(number))->SetActive(shown); }

void CustomizationManagement::StartCustomization()
{
    const auto setupOf = [](const LookOption& option, int selected) {
        const bool seasonRuns = ShopManager::Get().customizationXmasStatus;
        return SetupInLookOut(option, selected, seasonRuns, Season::currentSeasonPassName); };
    OpenPanel();
    _pages.Initialize(setupOf, {this, &CustomizationManagement::Select});
}

void CustomizationManagement::Select(int index, CustomizationType type)
{
    SceneRef<CustomizationApplyPanel>()->ShowPanel(
        index, type, {.leave = [this] { ClosePanel({}, true, true); }, .comeBack = {this, &CustomizationManagement::StartCustomization}});
}

void CustomizationManagement::ShopCloseClicked()
{
    // The flag is cleared as it is handed over, so the next visit starts with an unedited name.
    EndRenamingVisit(std::exchange(_isNameEdited, false));
    ClosePanel();
}
}
