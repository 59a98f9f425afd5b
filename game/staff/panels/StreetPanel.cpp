/*
 * Holds what the street panels share: the card, its pieces, and opening and closing. Open() keeps
 * the employee, moves the HUD's icon rows away and opens the panel; ClosePanelClicked() brings the
 * rows back. ShowPerson() reads the kept employee, so it needs Open() first.
 */
#include "game/staff/panels/StreetPanel.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/staff/StaffParts.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kStreetCardWidth = 1360; // just fits 4:3

void ShowIconRows(bool inside)
{
    HUDButtonHolder& rows = *HUDButtonHolder::Instance();
    rows.MoveHorizontalHolderInsideCanvas(inside);
    rows.MoveVerticalHolderInsideCanvas(inside);
}
}

Node StreetPanel::StreetCard(Ref<Widget>* person, Node facts, Node actions)
{
    // The close button lies over the card's corner in an overlay, so it takes no room from the
    // facts.
    return At{kBottom, {0, 60}}(Overlay{}(
        Column{.look = Surface::Card, .width = kStreetCardWidth, .gap = 18, .padX = 40, .padY = 30, .align = Align::Stretch}(
            Row{.gap = 24}(Row{.gap = 24, .as = person}, std::move(facts), Space{20}), std::move(actions)),
        At{kTopRight, {24, 30}}(PushButton{.term = "", .press = {this, &StreetPanel::ClosePanelClicked}, .look = Surface::Danger,
                                           .icon = "cross", .width = 88, .height = 94, .name = "Close", .leaves = true})));
}

void StreetPanel::ShowPerson(Widget& place, const EmployeeLook& look, std::string headerTerm) const
{
    // The place is reused for the next person, so the last one has to go first.
    place.Clear();
    place.Put(Portrait{.look = look, .size = 150});
    place.Put(Column{.width = 360, .align = Align::Start}(
        Label{.term = std::move(headerTerm), .role = TextRole::Label, .align = Align::Start},
        Label{.term = _currentEmpPlayerData->name, .role = TextRole::Heading, .align = Align::Start}));
}

Node StreetPanel::Fact(const char* icon, const char* term, const char* meaning, Ref<Text>* as)
{
    // Passing `as` lets a panel replace the value later; `meaning` stays as it was laid out.
    return Row{.look = Surface::Well, .height = 118, .gap = 12, .padX = 22}(
        Icon{.icon = icon, .size = 64},
        Column{.align = Align::Start}(Label{.term = term, .role = TextRole::Price, .tint = Tint::Ink, .as = as},
                                      Label{.term = meaning, .role = TextRole::Small}));
}

void StreetPanel::Open(std::shared_ptr<EmployeePlayerData> data)
{
    // Stored before OpenPanel(), so that whatever runs on opening finds the new employee.
    _currentEmpPlayerData = std::move(data);
    WidgetOf(this)->SetLook(Surface::None);
    ShowIconRows(false);
    OpenPanel();
}

void StreetPanel::ClosePanelClicked()
{
    // Without this, a call on a closed panel would bring the icon rows in, play the sound and
    // report a finished action to the ads.
    if (!IsPanelActive()) return;
    ShowIconRows(true);
    SoundManager::Get().PlayTapSound();
    ClosePanel();
    AdsCaller::Get().ActionFinished();
}
}
