/*
 * Shows the time, the day's number and the button that ends the day. Callers push new values in
 * through the Show methods, and a press goes on to UIManager, which ends the day.
 */
#include "game/play/DayClock.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Texts.h"
#include "game/economy/DayRules.h"
#include "game/kit/FollowsControls.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/OverlayFade.h"
#include "game/kit/tutorial/GuideParts.h"
#include "game/play/UIManager.h"

namespace Marrowby
{
using namespace Engine;

Node DayClock::Layout()
{
    constexpr float kHand = 150;
    Node endTheDay = PushButton{.term = "EndTheDay", .press = {this, &DayClock::DayEndClicked}, .icon = "🌙"};
    endTheDay->Add<KeyShortcut>(Key::Enter, "Enter");
    Node clock = Row{.look = Surface::Pill, .height = 76, .gap = 16, .padX = 28}(
        Icon{.icon = "🌤️", .size = 46, .as = &_sky},
        Label{.term = "", .role = TextRole::Hud, .as = &_time},
        Label{.term = "DayNumber", .role = TextRole::HudSmall, .as = &_day});
    clock->SetPivot(kTop);
    clock->Add<SmallForKeys>();
    Node dayEnd = Overlay{.shown = false, .as = &_dayEndButton}(
        std::move(endTheDay), At{kTop}(Overlay{.width = kHand, .height = 1}(
            TappingHand{.size = kHand, .turn = TappingHand::kFromAbove, .shown = false, .as = &_hand})));
    dayEnd->Add<OverlayFade>(FullScreenType::ControlsUIDisable); // it would stick out below a low card
    return Overlay{.width = kFill, .height = kFill}(
        At{kTop}(std::move(clock)), AtBottomCentre(BottomMessage::DayEndButton, std::move(dayEnd)));
}

void DayClock::ShowTime(int minutesSinceMidnight, bool isEvening)
{
    // Kept so that WriteTime can write the same time again when the texts change.
    _minutes = minutesSinceMidnight;
    WriteTime();
    _sky->SetPicture(isEvening ? "🌙" : "🌤️");
}

// The time is set as finished text rather than as a term, so it has to be written anew when the
// texts change.
void DayClock::Awake() { Texts::OnChanged().Add(this, &DayClock::WriteTime); }
void DayClock::WriteTime() { _time->SetText(ClockText(_minutes)); }
void DayClock::ShowDay(int number) { _day->SetParameter("VALUE", std::to_string(number)); }

void DayClock::ShowDayEndButton(bool shown)
{
    _dayEndButton->SetActive(shown);
    // The hand lies inside the button's overlay, so it can be switched on regardless of shown: it
    // appears only together with the button.
    _hand->SetActive(Preferences::GetInt("FirstTimeDayEnded") == 0);
}

void DayClock::DayEndClicked() { UIManager::Get().EndTheDay(); }
}
