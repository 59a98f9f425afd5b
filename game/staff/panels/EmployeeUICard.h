#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class SalarySlider;
struct EmployeeBasicStats;
struct EmployeePlayerData;
struct EmployeeUIData;

/// The card of one position on the staff page: it hires and fires, sells upgrades, sets the salary and ends a strike.
class EmployeeUICard : public Engine::Component
{
public:
    explicit EmployeeUICard(std::shared_ptr<EmployeePlayerData> data) : data(std::move(data)) {}
    Engine::Node Layout();

    void UpdateStats(); ///< shows the current state
    bool IsUnlocked() const { return _state != State::Locked; }
    int UnlockingLevel() const;

    void HireButtonClicked();
    void FireButtonClicked();
    void PaySalaryButtonClicked(bool fromAd); ///< ends the strike
    void UpgradeLevelByCash();
    void UpgradeLevelByGemsClicked();
    void UpgradeLevelByAd();
    void SalarySliderChanged(float value);

    Engine::Event<> onSalaryChanged;
    const std::shared_ptr<EmployeePlayerData> data;

private:
    enum class State : uint8_t { Locked, Free, Hired, OnStrike };

    // EmployeeUICardView.cpp
    Engine::Node PortraitPart();
    Engine::Node LevelBars();
    Engine::Node ActionsPart();
    void ShowPerson();
    void ShowLevel();
    void ShowSalary();
    void ShowActions();
    void ShowUpgradePrices();

    const EmployeeBasicStats& BasicStats() const;
    const EmployeeUIData& Presentation() const;
    const char* LockedReason() const; // a term; none when it is unlocked
    bool CanBeUpgraded() const;
    bool IsUpgradeFree() const;
    int CurrentUpgradeCost() const;
    void CountVideosNeeded();
    bool OffersVideos() const;
    void OnUpgradeAdWatched(bool isRewarded);
    void RaiseLevel();
    void EndStrike(bool isPaidFor);

    State _state = State::Locked;
    Engine::Ref<Engine::Widget> _card, _picture, _stats;
    Engine::Ref<Engine::Widget> _lockedGroup, _upgradeButtons, _onStrikeGroup, _nothingToBuy;
    Engine::Ref<Engine::Image> _salaryIcon;
    Engine::Ref<Engine::Text> _salaryText, _salaryNote, _lockedText;
    Engine::Ref<Engine::Button> _hireButton, _fireButton, _upgradeCashButton, _upgradeGemButton, _upgradeAdButton;
    std::vector<Engine::Ref<Engine::Image>> _statsBars;
    Engine::Ref<SalarySlider> _slider; // none where staff are upgraded
};
}
