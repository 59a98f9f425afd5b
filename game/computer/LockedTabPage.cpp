/*
 * Explains a locked tab and shows one of two ways on: the level still needed, or a button to the
 * services once that level is reached. Layout leaves the icon and the promise blank, so Show must
 * run after it, and again for each other tab.
 */
#include "game/computer/LockedTabPage.h"
#include "game/computer/TabTitle.h"
#include "game/economy/ShopData.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/Burst.h"

namespace Marrowby
{
using namespace Engine;

Node LockedTabPage::Layout()
{
    return Column{.gap = 26}(
        Overlay{.width = 340, .height = 340}(Rays(440, 0xFFC93D), Floating(Icon{.icon = "", .size = 210, .as = &_icon})),
        Label{.term = "", .role = TextRole::Figure, .as = &_promise},
        Label{.term = "OpensWithService", .as = &_condition},
        Row{.look = Surface::Inset, .height = 104, .gap = 16, .padX = 40}(
            Icon{.icon = "⭐", .size = 56}, Label{.term = "OpensFromLevel", .role = TextRole::Heading, .as = &_level}),
        PushButton{.term = "ToServices", .press = _toServices, .icon = TitleOf(ShopPanelType::Services).icon, .as = &_servicesButton});
}

void LockedTabPage::Show(ShopPanelType tab, const Service& service)
{
    const bool isLevelReached = Prefs::UserLevel() >= service.level;
    _icon->SetPicture(TitleOf(tab).icon);
    // The promise's term is built from the tab's title, so a title "X" needs a translated term
    // "XPromise".
    _promise->SetTerm(std::string(TitleOf(tab).term) + "Promise");
    _condition->SetParameterTerm("SERVICE", service.keyTitle);
    _level->SetParameter("VALUE", std::to_string(service.level));
    // The whole row is switched, not just the text, so that the star goes with it.
    _level->Parent()->SetActive(!isLevelReached);
    _servicesButton->SetActive(isLevelReached);
}
}
