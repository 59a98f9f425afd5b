/*
 * Lays out the pages for the store's name and looks, each under a header, and refills them
 * whenever the tab opens. A look that is picked comes back through SelectAndPurchaseCustomization,
 * which hands it to the apply panel.
 */
#include "game/store_computer/CustomizationPanel.h"
#include "game/foundation/Prefs.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/season/SeasonPassManager.h"
#include "game/store_computer/CustomizationApplyPanel.h"
#include "game/store_computer/ShopExperienceManager.h"

namespace Marrowby
{
using namespace Engine;

Node CustomizationPanel::Layout()
{
    // The pages read and set the edited mark through Computer(), so it isn't kept in this panel.
    std::vector<Node> pages = _pages.Layout({.isNameEdited = [this] { return Computer().GetNameEdited(); },
                                             .nameEdited = [this] { Computer().SetNameEdited(true); }});
    for (Node& page : pages) page = UnderHeader(std::move(page));
    return Column{.width = kFill, .height = kFill, .gap = 16, .align = Align::Start}(
        Tabs{}(Each(LookPages::kHeadings, [this](const LookPages::Heading& heading) { return Header(heading.term, heading.icon); })),
        std::move(pages));
}

void CustomizationPanel::OpenShopPanel(bool skipAnimation)
{
    // Level and season are asked for at each call, so options follow the player's present
    // progress.
    const auto setupOf = [](const LookOption& option, int selected) {
        return SetupInComputer(option, selected, Prefs::UserLevel(), SeasonPassManager::Get().currentSeasonPassName); };
    _pages.Initialize(setupOf, {this, &CustomizationPanel::SelectAndPurchaseCustomization});
    // The base opens the tab only after the pages have been filled.
    ShopSubHeaderSelection::OpenShopPanel(skipAnimation);
}

void CustomizationPanel::SelectAndPurchaseCustomization(int index, CustomizationType customizationType)
{
    UIManager::Get().customizationApplyPanel->ShowPanel(index, customizationType, true);
}
}
