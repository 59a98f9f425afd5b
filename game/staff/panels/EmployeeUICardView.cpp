/*
 * Builds the widgets of the staff card once and repaints them from the saved data and _state.
 * Layout() makes the slider first, because the portrait, the level bars and the actions choose
 * their form by whether _slider is set. It also fills the refs through which the Show functions
 * write, so it has to run before them. ShowPerson(), ShowLevel(), ShowSalary() and ShowActions()
 * each repaint their own part and can be repeated, since they replace what was there.
 * ShowUpgradePrices() is reached through ShowActions() when there is something to upgrade.
 */
#include "game/foundation/Amounts.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/StaffKind.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/StatsBarUIData.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/StaffPrices.h"
#include "game/staff/panels/EmployeeUICard.h"
#include "game/staff/panels/SalarySlider.h"
#include "game/staff/panels/StaffTutorial.h"
#include "game/staff/panels/StatRows.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// Canvas units
constexpr float kStaffCardWidth = 385; // four fit on a 16:9 screen, two and a half on 4:3
constexpr float kActionHeight = 100, kSecondActionWidth = 136;
// The card with a slider gives 48 units of the portrait's height to the controls below.
constexpr float kPortraitHeight = 244, kPortraitHeightWithSlider = 196;

constexpr Colour kStrikeGround = 0xFF8A7A, kLockedGround = 0xE3D3BC;
}

Node EmployeeUICard::Layout()
{
    // Stays empty for the other experience types, and an empty node is then passed to the column
    // below.
    Node slider;
    if (EMS::Get().experienceType == EMSExperienceType::CentralWithSlider)
    {
        // Made before the column, as the parts called there test _slider. The node itself is moved
        // into its place further down, while _slider goes on pointing to the component.
        slider = Made<SalarySlider>(SalarySlider::Shape::Card, Call<float>{this, &EmployeeUICard::SalarySliderChanged});
        _slider = slider->Get<SalarySlider>();
    }
    // The empty column with a filling height takes up the spare room and so pushes the salary and
    // the actions to the bottom edge. The salary row is built even beside a slider, but hidden.
    return Column{.width = kStaffCardWidth, .height = kFill, .gap = 12, .padX = 16, .padY = 16, .align = Align::Stretch, .as = &_card}(
        PortraitPart(),
        Row{.height = 50, .gap = 10}(Label{.term = Presentation().employeeName, .role = TextRole::Heading, .align = Align::Start},
                                     Column{.width = kFill},
                                     Label{.term = fmt::format("{}ET", data->employeeType), .role = TextRole::Label}),
        _slider ? Node() : LevelBars(),
        Column{.width = kFill, .gap = _slider ? 8.0f : 16.0f, .align = Align::Start, .as = &_stats},
        Column{.height = kFill},
        std::move(slider),
        Row{.width = kFill, .height = 46, .gap = 10, .shown = !_slider}(
            Icon{.icon = "💵", .size = 42, .as = &_salaryIcon}, Label{.term = "", .role = TextRole::Price, .as = &_salaryText},
            Label{.term = "", .role = TextRole::Label, .as = &_salaryNote}),
        ActionsPart());
}

Node EmployeeUICard::PortraitPart()
{
    // The picture is a layer of its own under the badge and the button, so ShowPerson() can clear
    // it without losing them.
    return Overlay{.width = kFill, .height = _slider ? kPortraitHeightWithSlider : kPortraitHeight}(
        Overlay{.width = kFill, .height = kFill, .as = &_picture},
        At{kTopLeft, {12, -12}}(
            Column{.look = Surface::Knob, .width = 66, .height = 66}(Icon{.icon = KindOf(data->employeeType).emoji, .size = 44})),
        At{kTopRight, {-10, -10}}( // far from the buttons that are pressed more often
            PushButton{.term = "Fire", .press = {this, &EmployeeUICard::FireButtonClicked}, .look = Surface::Danger,
                       .role = TextRole::HudSmall, .width = 132, .height = 66, .as = &_fireButton}));
}

// Adds to _statsBars without clearing it, so a second call would leave bars of the first row in
// the list. It isn't called for a card with a slider, where the list stays empty.
Node EmployeeUICard::LevelBars()
{
    Node row = Row{.width = kFill, .height = 20, .gap = 5};
    for (int i = 0; i < BasicStats().TopLevel(); ++i)
    {
        // Starts without a picture; ShowLevel() gives it one according to the level.
        auto bar = std::make_unique<Image>(std::string(), 0.0f);
        bar->SetSize({kFill, 20});
        // The ref is taken before the move, after which `bar` is null. The row owns the image from
        // then on.
        _statsBars.emplace_back(bar.get());
        row->Attach(std::move(bar));
    }
    return row;
}

/// One of them is shown at a time; all are the same height, so that the cards stay in line.
Node EmployeeUICard::ActionsPart()
{
    using Self = EmployeeUICard;
    // The wide main button of a row. Its caption is a term, which ShowSalary() or
    // ShowUpgradePrices() may fill in or replace later.
    const auto first = [](const char* name, const char* icon, const char* term, Action press, Ref<Button>* as = nullptr) {
        return PushButton{.term = term, .press = std::move(press), .icon = icon, .width = kFill, .height = kActionHeight, .name = name,
                          .as = as}; };
    // The narrow button beside it, captioned with a bare number. The upgrade buttons start at 0
    // until ShowUpgradePrices() runs, whereas the strike's price is passed in here, as no Show
    // function sets it.
    const auto second = [](const char* name, Surface look, const char* icon, int price, Action press, Ref<Button>* as = nullptr) {
        return PushButton{.term = std::to_string(price), .press = std::move(press), .look = look, .icon = icon,
                          .width = kSecondActionWidth, .height = kActionHeight, .name = name, .as = as}; };
    // Both notes would bind _nothingToBuy, but the choice at the end of the overlay builds just
    // one of them.
    const auto note = [this](Surface look, const char* icon, const char* term) {
        return Row{.look = look, .width = kFill, .height = kFill, .gap = 12, .as = &_nothingToBuy}(
            Icon{.icon = icon, .size = 56}, Label{.term = term, .role = TextRole::Heading}); };
    // The groups lie on top of each other and ShowActions() picks among them. "HireFor" has a
    // VALUE that ShowSalary() fills in; with a slider the plain "Hire" is used, because the wage
    // is already shown above it.
    Node actions = Overlay{.width = kFill, .height = kActionHeight}(
        Row{.look = Surface::Inset, .width = kFill, .height = kFill, .padX = 12, .as = &_lockedGroup}(
            Column{.width = kFill}(Label{.term = "", .wrap = true, .as = &_lockedText})),
        first("Hire", "🤝", _slider ? "Hire" : "HireFor", {this, &Self::HireButtonClicked}, &_hireButton),
        Row{.width = kFill, .gap = 10, .as = &_upgradeButtons}(
            first("UpgradeForCash", "upgrade", "0", {this, &Self::UpgradeLevelByCash}, &_upgradeCashButton),
            second("UpgradeForEnergy", Surface::Energy, "⚡", 0, {this, &Self::UpgradeLevelByGemsClicked}, &_upgradeGemButton),
            WaitingForAds(second("UpgradeForAds", Surface::Primary, kAdIcon, 0, {this, &Self::UpgradeLevelByAd}, &_upgradeAdButton))),
        Row{.width = kFill, .gap = 10, .as = &_onStrikeGroup}(
            WaitingForAds(first("EndStrikeForAd", kAdIcon, "WatchAd", {this, &Self::PaySalaryButtonClicked, true})),
            PriceCheck::On(second("EndStrikeForEnergy", Surface::Energy, "⚡", Presentation().salaryInGems,
                                  {this, &Self::PaySalaryButtonClicked, false}),
                           {.energy = Presentation().salaryInGems})),
        _slider ? note(Surface::Inset, "🌙", "PaidDaily") : note(Surface::Offer, "🏆", "TopLevel"));
    // The tutorial points at the first cashier's buttons, so no other card may register its own.
    // This has to follow the overlay, whose construction sets the two refs.
    if (data->employeeType == EmployeeType::Cashier && data->indexId == 0)
    {
        AlertSystem::Get().ChangeAlertSubStepReference(AlertSubStepName::EmployeeHire, _hireButton.Get());
        AlertSystem::Get().ChangeAlertSubStepReference(AlertSubStepName::EmployeeUpgrade, _upgradeCashButton.Get());
    }
    return actions;
}

/// On the kind's colour: full when at work, pale while nobody is hired, red on strike, grey while locked.
void EmployeeUICard::ShowPerson()
{
    const bool isLocked = _state == State::Locked, isOnStrike = _state == State::OnStrike, isEmpty = isLocked || _state == State::Free;
    // Mixed with white: 0.62 of it for an empty position, 0.2 for a filled one.
    const Colour own = Mix(KindOf(data->employeeType).colour, 0xFFFFFF, isEmpty ? 0.62f : 0.2f);
    const std::string portrait = (isLocked ? "grey:" : "") + PortraitOf(EMS::Get().uiManager->LookOf(*data));
    _card->SetLook(isEmpty ? Surface::Inset : Surface::Well);
    // Without clearing, every refresh would put another portrait over the last. The ground goes in
    // first, then the person, then the banner or the lock.
    _picture->Clear();
    _picture->Put(Patch{.look = Surface::Well, .colour = isOnStrike ? kStrikeGround : isLocked ? kLockedGround : own});
    // Somebody hired stands 16 units left of the middle, an empty position exactly in it. The
    // portrait is 8 units lower than its part: 236, or 188 with a slider.
    _picture->Put(At{kBottom, {isEmpty ? 0.0f : -16.0f, 2}}(
        Icon{.icon = portrait, .size = (_slider ? kPortraitHeightWithSlider : kPortraitHeight) - 8}));
    if (isOnStrike) _picture->Put(At{kTopRight, {-8, -4}}(Icon{.icon = StrikeBannerIcon(), .size = 112}));
    if (isLocked) _picture->Put(At{kTopRight, {-14, -14}}(Icon{.icon = "🔒", .size = 68}));
}

void EmployeeUICard::ShowLevel()
{
    using enum StatsBarType;
    const int level = data->statsLevel, bars = int(_statsBars.size());
    for (int i = 0; i < bars; ++i)
    {
        // With five bars and level 2, bars 0 and 1 are Filled, bar 2 is Indication if an upgrade
        // is possible, and 3 and 4 are Upcoming. At level 5 all five turn Full. The order of the
        // tests matters, as a full row would otherwise pass for Filled.
        const StatsBarType type = level >= bars ? Full : i < level ? Filled : i == level && CanBeUpgraded() ? Indication : Upcoming;
        StatsBarUIData().UpdateStatBar(*_statsBars[size_t(i)], type, true);
    }
    _stats->Clear();
    _stats->Put(StatRowsOf(*data, CanBeUpgraded()));
    // Faded while nobody can work here, that is when locked or on strike; a free position keeps
    // its stats readable.
    _stats->SetAlpha(_state == State::Locked || _state == State::OnStrike ? 0.4f : 1);
}

void EmployeeUICard::ShowSalary()
{
    const Wage wage = DailyWageOf(*data);
    // Set before the branch, since the hire button exists with and without a slider and the wage
    // may cost cash, energy or both.
    PriceCheck::Set(*_hireButton, {wage.cash, wage.energy});
    if (_slider)
    {
        // Still shown when locked or on strike, but it can't be moved then.
        WidgetOf(_slider.Get())->SetInteractable(_state == State::Free || _state == State::Hired);
        // Ends here for a slider's card: the texts below belong to the hidden salary row and to
        // the "HireFor" caption.
        return _slider->Show(data->currentSliderExpSliderValue, wage);
    }
    const bool isOnStrike = _state == State::OnStrike; // the salary isn't shown then, because paying it wouldn't end the strike
    const std::string cash = Money(wage.cash);
    _hireButton->Caption()->SetParameter("VALUE", cash);
    _salaryIcon->SetActive(!isOnStrike);
    _salaryText->SetActive(!isOnStrike);
    _salaryText->SetText(cash);
    // On strike this note stays alone in the row and leads over to the two ways of ending the
    // strike below it.
    _salaryNote->SetTerm(isOnStrike ? "BackToWorkFor" : "PerDay");
    _salaryNote->SetTint(isOnStrike ? Tint::Bad : Tint::Default);
}

void EmployeeUICard::ShowActions()
{
    const bool isCashier = data->employeeType == EmployeeType::Cashier;
    // Between hiring and leaving the page no hire button can be pressed, on whichever card it is.
    const bool waits = StaffTutorial::AsksToLeaveAfterHiring() && !_slider; // upgrades are the tutorial's next step
    // The cashier's card goes on showing its hire button, disabled, after he has been hired. The
    // upgrade buttons lie in the same place, so they are held back by the same flag.
    const bool keepsHireButton = waits && isCashier && _state == State::Hired;
    _lockedGroup->SetActive(_state == State::Locked);
    _hireButton->SetActive(_state == State::Free || keepsHireButton);
    _hireButton->SetInteractable(!waits);
    _fireButton->SetActive(_state == State::Hired);
    // The cashier can't be fired while the tutorial depends on him; the others can.
    _fireButton->SetInteractable(!isCashier || !StaffTutorial::LeadsThePlayer());
    _onStrikeGroup->SetActive(_state == State::OnStrike);
    _upgradeButtons->SetActive(CanBeUpgraded() && !keepsHireButton);
    // This is the note made in ActionsPart(): the top level where staff are upgraded, daily pay
    // where there is a slider.
    _nothingToBuy->SetActive(_state == State::Hired && !CanBeUpgraded());
    if (CanBeUpgraded()) ShowUpgradePrices();
    // The reason is asked for last and only here, because LockedReason() has no term to give for
    // an unlocked position.
    if (_state != State::Locked) return;
    _lockedText->SetTerm(LockedReason());
    _lockedText->SetParameter("VALUE", std::to_string(UnlockingLevel()));
}

void EmployeeUICard::ShowUpgradePrices()
{
    const bool isFree = IsUpgradeFree();
    // A free upgrade is checked against a price of 0, so a player without cash can take it too.
    PriceCheck::Set(*_upgradeCashButton, {.cash = isFree ? 0 : float(CurrentUpgradeCost())});
    if (isFree) _upgradeCashButton->Caption()->SetTerm("Free");
    else _upgradeCashButton->Caption()->SetText(Money(float(CurrentUpgradeCost())));
    // The energy button and the video button share one place: whichever OffersVideos() rules out
    // is hidden.
    _upgradeGemButton->SetActive(!OffersVideos());
    // With a free upgrade on offer, this button and the video button are disabled, so that nobody
    // pays for what the cash button gives for nothing.
    _upgradeGemButton->SetInteractable(!isFree);
    _upgradeGemButton->Caption()->SetText(std::to_string(EMSDataManager::Get().emsAbTest->upgradesGems));
    PriceCheck::Set(*_upgradeGemButton, {.energy = EMSDataManager::Get().emsAbTest->upgradesGems});
    _upgradeAdButton->SetActive(OffersVideos());
    _upgradeAdButton->SetInteractable(!isFree);
    // With three videos left it reads ×3.
    _upgradeAdButton->Caption()->SetText(fmt::format("×{}", data->remainingRv));
}
}
