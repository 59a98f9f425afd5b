/*
 * Draws a menu tile and decides whether its tab is open. Layout builds the widgets and must run
 * before Setup, which checks the conditions afresh and shows the result. Staff and customisation
 * go by bought services, the other tabs by the player's level. Pressed checks again, so the
 * destination follows the state at the moment of the press.
 */
#include "game/computer/UnlockAbleIcon.h"
#include "game/computer/ComputerTutorial.h"
#include "game/computer/TabTitle.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/StaffKind.h"
#include "game/staff/EMS.h"
#include "game/store/ShopManager.h"
#include "game/store/trolley/BatteryHand.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kLooksLevelInSeason = 3;
}

Node UnlockAbleIcon::Layout()
{
    const TabTitle title = TitleOf(_type);
    auto button = std::make_unique<Button>(Action(this, &UnlockAbleIcon::Pressed));
    _iconButton = button.get();
    button->name = title.term;
    ComputerTutorial::MarkTab(*button, _type);
    button->SetLook(Surface::Well);
    button->SetCatchesTouches(true);
    button->SetArrangement({.height = 350, .gap = 10});
    // Ownership of the button passes on here; _iconButton keeps pointing to it for Setup.
    return Filled(std::move(button),
                  Space{24}, Icon{.icon = title.icon, .size = 160, .as = &_icon}, Label{.term = title.term, .role = TextRole::Heading},
                  Row{.height = 48, .gap = 8}(Icon{.icon = "🔒", .size = 40, .as = &_lockIcon}, Label{.term = "", .as = &_unlockText}),
                  _type == ShopPanelType::Services ? BatteryHand(TrolleyBatteryTutStep::ServiceTab, {50, 190}) : nullptr);
}

bool UnlockAbleIcon::CheckConditions() const
{
    const auto isBought = [](ServicesType service) { return ShopDataManager::Get().SerivcesPurcashed(service); };
    // One bought hiring service of any kind is enough.
    if (_type == ShopPanelType::Employee) return std::ranges::any_of(kStaffKinds, isBought, &StaffKind::hiringService);
    if (_type == ShopPanelType::Customize) return isBought(ServicesType::Customization);
    return Prefs::UserLevel() >= _level;
}

void UnlockAbleIcon::Setup()
{
    const bool isStaff = _type == ShopPanelType::Employee;
    if (isStaff) _level = ShopDataManager::Get().GetService(ServicesType::HiringEmployeeOrCashier).level;
    if (_type == ShopPanelType::Customize && ShopManager::Get().customizationXmasStatus) _level = kLooksLevelInSeason;

    // A tile can be closed without lacking a level: if hiring needs level 4 and a player at level
    // 5 hasn't bought it, both values are false, and the text points to the services without a
    // lock.
    const bool isOpen = CheckConditions(), lacksLevel = !isOpen && Prefs::UserLevel() < _level;
    Owner()->SetActive(!isStaff || EMS::Get().HiresCentrally());
    _icon->SetGrey(!isOpen);
    _lockIcon->SetActive(lacksLevel);
    _unlockText->SetActive(!isOpen);
    _unlockText->SetTerm(lacksLevel ? "LevelShort" : "BuyInServices");
    _unlockText->SetParameter("VALUE", std::to_string(_level));
    // A closed staff tile takes presses once the level is reached, because it then leads to the
    // services. Other closed tiles take none.
    _iconButton->SetInteractable(isOpen || (isStaff && !lacksLevel));
}

/// The staff's tile leads to the services until one that hires staff is bought.
void UnlockAbleIcon::Pressed() { _open(CheckConditions() ? _type : ShopPanelType::Services); }
}
