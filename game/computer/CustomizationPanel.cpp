/*
 * Fills the computer's tab of looks and passes a chosen card on to the try-on view. The cards are
 * rebuilt on each opening, before the base class opens the tab, so they follow the current level
 * and season. Whether the name was edited is kept in ShopExperienceManager, not in this panel.
 */
#include "game/computer/CustomizationPanel.h"
#include "game/computer/CustomizationApplyPanel.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/economy/Season.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/PlayerPrefs.h"

namespace Marrowby
{
using namespace Engine;

Node CustomizationPanel::Layout()
{
    std::vector<Node> pages = _pages.Layout({.isNameEdited = [] { return ShopExperienceManager::OfScene().GetNameEdited(); },
                                             .nameEdited = [] { ShopExperienceManager::OfScene().SetNameEdited(true); }});
    // Each page is wrapped in place, so the order still matches the headings.
    for (Node& page : pages) page = UnderHeader(std::move(page));
    return Column{.width = kFill, .height = kFill, .gap = 16, .align = Align::Start}(
        Tabs{}(Each(LookPages::kHeadings, [this](const LookPages::Heading& heading) { return Header(heading.term, heading.icon); })),
        std::move(pages));
}

void CustomizationPanel::OpenShopPanel(bool skipAnimation)
{
    const auto setupOf = [](const LookOption& option, int selected) {
        return SetupInComputer(option, selected, Prefs::UserLevel(), Season::currentSeasonPassName); };
    _pages.Initialize(setupOf, {this, &CustomizationPanel::SelectAndPurchaseCustomization});
    ShopSubHeaderSelection::OpenShopPanel(skipAnimation);
}

void CustomizationPanel::SelectAndPurchaseCustomization(int index, CustomizationType customizationType)
{
    // `true` closes the computer before the building is shown.
    SceneRef<CustomizationApplyPanel>()->ShowPanel(index, customizationType, true);
}
}
