#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Sums the day up, offers some more of its income and begins the next day.
class DayEndPanelHandler : public UIPanelBaseHandler
{
public:
    static constexpr int kEnergyPrice = 5; ///< of the extra income

    Engine::Node Layout();

    void DayCompleted(); ///< opens it

private:
    // Any of the three ends the day; later presses do nothing.
    void MultiProfitRewardedVideoClicked();
    void MultiProfitGemSpendClicked();
    void NoThanksClicked();

    Engine::Routine AnimateNumbers();
    Engine::Routine CountUp(float seconds, void (DayEndPanelHandler::*show)(float part));
    void ShowCustomers(float part);
    void ShowMoney(float part);
    void PayExtraIncome(bool isEarned);
    void Leave();
    void OnPanelClosed();

    Engine::Ref<Engine::Text> _dayParam, _totalCustomersTxt, _happyCustomersTxt, _angryCustomersTxt;
    Engine::Ref<Engine::Text> _incomeTxt, _expenseTxt, _totalProfitTxt, _extraIncomeTxt;
    Engine::Ref<Engine::Widget> _profitPanel;
    Engine::Ref<Engine::Button> _noThanks, _nextDay; // only one of them is shown

    int _satisfied = 0, _unsatisfied = 0;
    float _dayIncome = 0, _dayexpense = 0, _dayRewardedIncome = 0;
    bool _isDecided = true; // a button was pressed; until the next opening
};
}
