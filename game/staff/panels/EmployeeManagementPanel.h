#pragma once
#include "game/kit/ShopSubPanelAnimation.h"

namespace Marrowby
{
class EmployeeUICard;
enum class EmployeeType : int32_t;
struct EmployeePlayerData;

/// The staff tab on the store's computer: a card for each position, and above them the wages due, so that a strike is no surprise.
class EmployeeManagementPanel : public ShopSubPanelAnimation
{
public:
    EmployeeManagementPanel() : ShopSubPanelAnimation(ShopPanelType::Employee) {}
    Engine::Node Layout();

    void AddCard(std::shared_ptr<EmployeePlayerData> data);
    EmployeeUICard* GetEmployeeUICard(EmployeeType type, int employeeIndex) const; ///< none when that position has no card

    void OpenShopPanel(bool skipAnimation) override;
    void ScrollToCard(const EmployeePlayerData& data); ///< once the computer has opened

protected:
    void Awake() override;

private:
    void UpdateCards();
    void OrderCards();
    void ShowStriker();
    void ShowWages();
    Engine::Routine CentreSoon(Engine::Ref<Engine::Widget> card);

    std::vector<Engine::Ref<EmployeeUICard>> _employeeUICards; // in the roster's order
    Engine::Ref<Engine::Widget> _cardHolder, _strikes;
    Engine::Ref<Engine::ScrollView> _scrollView;
    Engine::Ref<Engine::Text> _wagesText, _strikesText;
    Engine::RoutineHandle _scrolling;
};
}
