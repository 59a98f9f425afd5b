/*
 * Turns one employee record into a card and carries out what its buttons ask. UpdateStats works
 * out the state from the record, the player's level, the workplace and the tutorial, then redraws
 * each part; the button handlers test that state again before they charge or change anything.
 * Payments by video come back later through a callback, which repeats the test because the state
 * may have changed meanwhile. Cash, energy and videos all lead to RaiseLevel, the one place where
 * the level goes up.
 */
#include "game/staff/panels/EmployeeUICard.h"
#include "engine/tween/Tween.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/StaffKind.h"
#include "game/kit/IShopExperience.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsManager.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/StaffPrices.h"
#include "game/staff/panels/StaffTutorial.h"

namespace Marrowby
{
namespace
{
const EmployeeManagementAbTest& StaffTest() { return *EMSDataManager::Get().emsAbTest; }

void Bounce(Engine::Widget& widget)
{
    Engine::Tween::StopAll(&widget);
    Engine::Tween::PunchScale(&widget, glm::vec3(0.08f), 0.3f, {.frequency = 3});
}
}

const EmployeeBasicStats& EmployeeUICard::BasicStats() const
{
    return EMSDataManager::Get().GetBasicStats(data->indexId, data->employeeType);
}

const EmployeeUIData& EmployeeUICard::Presentation() const { return EMS::Get().uiManager->GetEmployeeUIData(*data); }

int EmployeeUICard::UnlockingLevel() const { return BasicStats().unlockUserLevel; }

void EmployeeUICard::UpdateStats()
{
    const bool isFilled = data->employeeCommonState != EmployeeCommonState::Fired;
    // Somebody hired below the required level keeps the position open for good. With level 12
    // required and a player at 9, it can be filled again after a firing. LockedReason reads this
    // flag, so it is set first.
    if (isFilled && Prefs::UserLevel() < UnlockingLevel()) data->UnlockedPermanently = true;
    // A lock outranks the rest, so even a filled position shows as locked when its workplace is
    // missing. The calls below depend on this state.
    _state = LockedReason() ? State::Locked : !isFilled ? State::Free : data->IsHiredOrWorking() ? State::Hired : State::OnStrike;
    if (CanBeUpgraded()) CountVideosNeeded();
    ShowPerson();
    ShowLevel();
    ShowSalary();
    ShowActions();
}

// Gives the term for the first obstacle found, in the order level, workplace, tutorial, or null
// when the position is open. While the tutorial asks for a hire, cashiers alone pass the last
// test.
const char* EmployeeUICard::LockedReason() const
{
    const StaffKind& kind = KindOf(data->employeeType);
    if (Prefs::UserLevel() < UnlockingLevel() && !data->UnlockedPermanently) return "UnlockLevel";
    if (!ShopDataManager::Get().HasWorkplaceFor(kind.type)) return kind.workplaceTerm;
    if (kind.type != EmployeeType::Cashier && StaffTutorial::AsksForHiring()) return "HireCashier";
    return nullptr;
}

// Hiring, firing and paying

void EmployeeUICard::HireButtonClicked()
{
    // The state is tested first, so a second press on a filled position asks for no payment.
    if (_state != State::Free || !PayWage(DailyWageOf(*data))) return;
    StaffTutorial::Hired();
    EMS::Get().HireNewEmployee(data);
    Bounce(*_picture);
}

void EmployeeUICard::FireButtonClicked() { if (_state == State::Hired) EMS::Get().FireEmployee(data); }

void EmployeeUICard::SalarySliderChanged(float value)
{
    // Stored before the event is raised, because the listening panel computes its total from the
    // record.
    data->currentSliderExpSliderValue = value;
    ShowSalary();
    onSalaryChanged.Raise();
}

void EmployeeUICard::PaySalaryButtonClicked(bool fromAd)
{
    // No test of the state here: EndStrike makes it when the video is over.
    if (fromAd) return AdsManager::Get().PlayRewardedAd(AdCallLocation::EndEmployeeStrike, {this, &EmployeeUICard::EndStrike});
    const int price = Presentation().salaryInGems;
    if (_state != State::OnStrike || !Purse::HasEnoughEnergy(price, true)) return;
    Purse::DeductEnergy(price, EnergySinkType::EndEmployeeStrike);
    EndStrike(true);
}

/// The computer closes, so that the player sees the banner go down.
void EmployeeUICard::EndStrike(bool isPaidFor)
{
    // The strike may have ended while the video ran; then nothing happens.
    if (!isPaidFor || _state != State::OnStrike) return;
    EMS::Get().InitiateEmployeeStrike(data, false);
    IShopExperience::Instance()->CloseShopPanel(true);
}

// Upgrading

bool EmployeeUICard::CanBeUpgraded() const { return !_slider && _state == State::Hired && data->statsLevel < BasicStats().TopLevel(); }

bool EmployeeUICard::IsUpgradeFree() const { return data->employeeType == EmployeeType::Cashier && StaffTutorial::AsksForUpgrade(); }

int EmployeeUICard::CurrentUpgradeCost() const { return UpgradeCost(BasicStats(), data->statsLevel, StaffTest()); }

/// Videos already watched count as long as the price in videos stays the same.
void EmployeeUICard::CountVideosNeeded()
{
    const int needed = VideosForUpgrade(CurrentUpgradeCost(), StaffTest());
    // With 3 needed and 1 left, nothing changes while the price stays at 3. If it becomes 4, both
    // counts start again at 4.
    if (needed != data->rvCount) data->rvCount = data->remainingRv = needed;
}

/// Instead of energy, to a player who has little of it or has started watching.
bool EmployeeUICard::OffersVideos() const
{
    // After one of 3 videos, 2 are left, and the offer stays even if the player's energy has risen
    // above the threshold. A price of 0 videos means no offer.
    return data->rvCount > 0 && (Prefs::UserEnergy() < StaffTest().activateRvThresholdGems || data->remainingRv < data->rvCount);
}

void EmployeeUICard::UpgradeLevelByCash()
{
    // Read once, before the level goes up, since the price depends on the level. A free upgrade
    // still passes through the rest, with a cost of 0.
    const int cost = IsUpgradeFree() ? 0 : CurrentUpgradeCost();
    if (!CanBeUpgraded() || !Purse::HasEnoughCash(float(cost), true)) return;
    if (cost > 0) Purse::DeductCash(float(cost), CashSinkType::EmployeeStatsLevelUp);
    Prefs::AddNonProductPurchased(float(cost));
    CountForStaff(DayBasedStatsType::UpgradeEmployeesCash, LevelBasedStatsType::UpgradeEmployeesCash, cost);
    StaffTutorial::PaidForUpgrade(data->employeeType);
    RaiseLevel();
}

void EmployeeUICard::UpgradeLevelByGemsClicked()
{
    const int price = StaffTest().upgradesGems;
    if (!CanBeUpgraded() || !Purse::HasEnoughEnergy(price, true)) return;
    Purse::DeductEnergy(price, EnergySinkType::EmployeeUpgrade);
    StaffTutorial::PaidForUpgrade(data->employeeType);
    RaiseLevel();
}

void EmployeeUICard::UpgradeLevelByAd()
{
    AdsManager::Get().PlayRewardedAd(AdCallLocation::UpgradeEmployeeStats, {this, &EmployeeUICard::OnUpgradeAdWatched});
}

void EmployeeUICard::OnUpgradeAdWatched(bool isRewarded)
{
    if (!isRewarded || !CanBeUpgraded()) return;
    StaffTutorial::PaidForUpgrade(data->employeeType);
    CountForStaff(DayBasedStatsType::UpgradeEmployeesRv, LevelBasedStatsType::UpgradeEmployeesRv, 1);
    // With 2 left, the first video leaves 1, which is saved and shown on the button; the second
    // reaches 0 and raises the level.
    if (--data->remainingRv <= 0) return RaiseLevel();
    EMSDataManager::Get().SaveRoster();
    UpdateStats();
    Bounce(*_upgradeAdButton);
}

void EmployeeUICard::RaiseLevel()
{
    ++data->statsLevel;
    // Forces a new count at the next level. If that level also costs 3 videos, CountVideosNeeded
    // would otherwise see no change and leave the remaining number at 0, so one more video would
    // be enough.
    data->rvCount = data->remainingRv = 0;
    // Reported after the level and the counts are set, so that whoever reads the record sees the
    // new values.
    EMS::Get().StatsUpgraded(data);
    SoundManager::Get().PlaySound(SoundType::Product_Upgrade, hapticForce::Light);
    Bounce(*_picture);
}
}
