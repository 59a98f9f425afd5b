#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The time and the day's number at the top of the screen, and the button that ends the day.
class DayClock : public Engine::Component
{
public:
    Engine::Node Layout();

    void ShowTime(int minutesSinceMidnight, bool isEvening);
    void ShowDay(int number);
    void ShowDayEndButton(bool shown); ///< at the end of the first day a hand points at it
    bool IsDayEndButtonShown() const { return _dayEndButton->IsActive(); }
    Engine::Widget* DayEndButton() const { return _dayEndButton.Get(); }

protected:
    void Awake() override;

private:
    void DayEndClicked();
    void WriteTime();

    int _minutes = 0;
    Engine::Ref<Engine::Text> _time, _day;
    Engine::Ref<Engine::Image> _sky;
    Engine::Ref<Engine::Widget> _dayEndButton, _hand;
};
}
