/*
 * Plays an advertising network by following an AdScript that it shares with its owner. Load makes
 * a unit ready after the scripted delay; Show then puts up a banner, or has Open cover the game.
 * What happens is told through Report. The state of each unit is kept in `_units` under its format
 * and name, and an entry appears when it is first asked for.
 */
#include "engine/services/LocalAds.h"
#include "engine/Application.h"
#include "engine/services/AdBanner.h"
#include "engine/services/AdScreen.h"

namespace Engine
{
using enum AdReport::What;

namespace
{
constexpr double kAppOpenLength = 3; // seconds at most

struct FormatRule { const char* name; double dollars; };
// Pay uses the number of the AdFormat as the index, so the rows must stay in the order of that
// enum.
constexpr FormatRule kFormatRules[] = { // by format
    {"BANNER", 0.0005}, {"MREC", 0.001}, {"INTER", 0.008}, {"REWARDED", 0.015}, {"APPOPEN", 0.004}};

bool Covers(AdFormat format) { return format != AdFormat::Banner && format != AdFormat::Rectangle; }
}

Task<bool> LocalAds::Start(Setup)
{
    return Answer<bool>(_script.network, [works = _script.network.works] { return works; });
}

// Starts the unit over: it isn't ready and its old banner goes, but `isShown` stays, so a banner
// that was wanted returns by itself once the new load is filled. A silent network leaves the unit
// unready and reports nothing.
void LocalAds::Load(AdFormat format, const std::string& unit, const AdPlace& place)
{
    Unit& asked = _units[{format, unit}];
    asked.place = place;
    asked.isReady = false;
    if (asked.banner) std::exchange(asked.banner, nullptr)->Destroy();
    if (!_script.network.answers) return;
    // Decided when the load is asked for; changing the script during the delay no longer affects
    // it.
    const bool isFilled =
        _script.network.works && !_script.emptyUnits.contains(unit) && (format != AdFormat::AppOpen || _script.hasAppOpens);
    CallLater(_script.network.seconds, [this, format, unit, isFilled] {
        Unit& loaded = _units[{format, unit}];
        loaded.isReady = isFilled;
        // Show may have come before the load was done. The banner is then put up now, and its Paid
        // is reported ahead of Loaded.
        if (isFilled && loaded.isShown) ShowBanner(format, unit);
        Report({isFilled ? Loaded : NotLoaded, format, unit}); });
}

void LocalAds::Show(AdFormat format, const std::string& unit)
{
    Unit& shown = _units[{format, unit}];
    if (!Covers(format))
    {
        // Remembered even if nothing is ready, so that the end of the load can show it.
        shown.isShown = true;
        if (shown.isReady) ShowBanner(format, unit);
    }
    else if (std::exchange(shown.isReady, false) && _script.opens)
        MainThread::Post([this, format, unit] { Open(format, unit); }); // the game isn't paused in the middle of a frame
    else Report({NotShown, format, unit});
}

// The banner is only switched off. A later Show switches the same one on again, without another
// payment.
void LocalAds::Hide(AdFormat format, const std::string& unit)
{
    Unit& hidden = _units[{format, unit}];
    hidden.isShown = false;
    if (hidden.banner) hidden.banner->SetActive(false);
}

void LocalAds::ShowBanner(AdFormat format, const std::string& unit)
{
    Unit& shown = _units[{format, unit}];
    // Paid is reported once for each banner that is built, not for each time it appears.
    if (!shown.banner)
    {
        shown.banner = World::Current().Attach(std::make_unique<AdBanner>(format, shown.place));
        World::Current().KeepAcrossReloads(shown.banner.Get());
        Pay(format, unit);
    }
    shown.banner->SetActive(true);
}

void LocalAds::Pay(AdFormat format, const std::string& unit)
{
    const FormatRule& rule = kFormatRules[size_t(format)];
    Report({Paid, format, unit, {.amount = rule.dollars, .currency = "USD", .network = "invented", .format = rule.name}});
}

// Covers the game in one of two ways: with a screen that is handed both callbacks, or, if
// `closedAfter` is set, with timers alone. The pause ends only in `closed`, so each way has to
// reach it.
void LocalAds::Open(AdFormat format, const std::string& unit)
{
    ++_script.opened;
    Pay(format, unit);
    Application::Current().SetPaused(Application::kAdvertisement, true);
    const auto earned = [this, format, unit] { if (format == AdFormat::Rewarded) Report({Earned, format, unit}); };
    const auto closed = [this, format, unit] {
        Application::Current().SetPaused(Application::kAdvertisement, false);
        Report({Closed, format, unit}); };
    if (!_script.closedAfter)
    {
        // With the usual 5 seconds, an app-open advertisement lasts min(5, 3) = 3.
        const double length = format == AdFormat::AppOpen ? std::min(_script.length, kAppOpenLength) : _script.length;
        Input::Current().SetMouseLocked(false);
        World::Current().Attach(std::make_unique<AdScreen>(format == AdFormat::Rewarded, float(length), earned, closed));
        return;
    }
    // Of 5 seconds, closing after 2 brings only Closed; closing after 5 or more also brings
    // Earned, which is reported for the rewarded format alone.
    if (*_script.closedAfter >= _script.length) CallLater(_script.length, earned);
    CallLater(*_script.closedAfter, closed);
}
}
