/*
 * Runs a wall of small surveys and keeps the balance that they pay into. Connecting, requesting
 * and all bookings go through Reply, which delays the answer and may make it fail, while
 * ShowContent builds the wall at once. The balance lives only in memory, but the day of each
 * answer is stored in Preferences.
 */
#include "engine/services/Offerwall.h"
#include "engine/core/Dates.h"
#include "engine/objects/World.h"
#include "engine/services/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/ui/Parts.h"

namespace Engine
{
namespace
{
struct WallSurvey { const char *question, *one, *other; };

// The question is both the term on the wall and part of the stored key, so a renamed survey could
// be answered again on the same day.
constexpr WallSurvey kWallSurveys[] = {{"WallBreakfast", "🥐", "🥣"}, {"WallPet", "🐱", "🐶"}, {"WallHoliday", "🏖️", "🏔️"}};
constexpr int kSurveyPay = 2;
constexpr int kWallOrder = 15; // above the game's panels, below its messages
constexpr const char* kWallCurrency = "Energy";
}

// Success is settled when the question is asked, not when the answer arrives: losing the network
// in between changes nothing. If the script doesn't answer, the callback is dropped.
void LocalOfferwall::Reply(std::function<void(const Status&)> answer)
{
    const bool works = script.works && _device.isNetworkReachable;
    if (script.answers) CallLater(script.seconds, [=] { answer(works ? Status{} : Status{1, "The service can't be reached"}); });
}

void LocalOfferwall::Connect()
{
    Reply([this](const Status& status) { (status.code == 0 ? onConnected : onConnectFailed).Raise(status); });
}

void LocalOfferwall::RequestContent(Placement placement)
{
    // Capturing `placement` copies the string, though Placement is a reference, so the caller's
    // may be gone by then.
    Reply([this, placement](const Status& status) {
        if (status.code != 0) return onRequestFailed.Raise(placement, status);
        onRequestSucceeded.Raise(placement, true);
        onContentReady.Raise(placement); });
}

void LocalOfferwall::ShowContent(Placement placement)
{
    // While a wall is up, another call does nothing and raises no event.
    if (_wall) return;
    const auto dismiss = [this, placement] {
        _wall->Destroy();
        onContentDismissed.Raise(placement); };
    auto wall = std::make_unique<Canvas>(kWallOrder);
    // Taken before the canvas is moved into the world, as `dismiss` needs it later.
    _wall = wall.get();
    wall->Put(Overlay{.look = Surface::Shade, .width = kFill, .height = kFill}(
        Card{.title = "WallTitle", .icon = "📝", .close = dismiss, .width = 1200}(
            Each(kWallSurveys, [this](const WallSurvey&, int number) { return Survey(number); }))));
    World::Current().Attach(std::move(wall));
    onContentShown.Raise(placement);
}

Node LocalOfferwall::Survey(int number)
{
    const WallSurvey& survey = kWallSurveys[number];
    // The day is local, and it is fixed when the row is built: an answer given after midnight on
    // an open wall still counts for the day before.
    const std::string key = fmt::format("LocalOfferwall{}", survey.question), today = DateText(Time::Local(), "%Y-%m-%d");
    Node row = Row{.look = Surface::Well, .height = 150, .gap = 20, .padX = 30};
    // A plain pointer, because the row is returned to the caller while its own buttons hold this
    // callback.
    const auto answer = [this, key, today, row = row.get()] {
        // Comes first and stops both buttons, so that one row can't pay twice.
        row->SetInteractable(false);
        Preferences::SetText(key, today);
        _balance += kSurveyPay;
        onEarned.Raise({kWallCurrency, kSurveyPay}); };
    row->Put(Column{.width = kFill, .align = Align::Start}(
        Label{.term = survey.question, .role = TextRole::Heading, .align = Align::Start, .wrap = true}));
    row->Put(Label{.term = fmt::format("<sprite index=\"0\">+{}", kSurveyPay), .role = TextRole::Price});
    for (const char* choice : {survey.one, survey.other})
        row->Put(PushButton{.term = "", .press = answer, .look = Surface::Chip, .icon = choice, .name = "WallAnswer"});
    // A survey answered today stays visible but can't be pressed.
    row->SetInteractable(Preferences::GetText(key) != today);
    return row;
}

// Asking for the balance is a change of 0, spending a negative one. The balance is checked when
// the answer is due, so overlapping requests see each other: from 4, two spendings of 3 leave 1
// and refuse the second with code 2. A failure also reports the balance, unchanged.
void LocalOfferwall::Book(Event<const Status&, const Funds&>& answered, int change)
{
    Reply([this, &answered, change](Status status) {
        if (status.code == 0 && _balance + change < 0) status = {2, "The balance is too low"};
        if (status.code == 0) _balance += change;
        answered.Raise(status, {kWallCurrency, _balance}); });
}

void LocalOfferwall::ShowDefaultEarnedCurrencyAlert(const Funds& earned)
{
    _device.ShowToast(Term("WallEarned", {{"VALUE", std::to_string(earned.amount)}}));
}
}
