#pragma once
#include "game/kit/ShopSubPanelAnimation.h"

namespace Marrowby
{
class EmployeeUICard;
enum class EmployeeType : int32_t;
struct EmployeePlayerData;

/// The staff's tab on the store's computer: a card for each place, and above them the coming wages, lest a strike be a surprise.
class EmployeeManagementPanel : public ShopSubPanelAnimation
{
public:
    EmployeeManagementPanel() : ShopSubPanelAnimation(ShopPanelType::Employee) {}
    Engine::Node Layout();

    void AddCard(std::shared_ptr<EmployeePlayerData> data);
    EmployeeUICard* GetEmployeeUICard(EmployeeType type, int employeeIndex) const; ///< none when that place has no card

    void OpenShopPanel(bool skipAnimation) override;
    void ScrollToCard(const EmployeePlayerData& data); ///< when the computer has opened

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
