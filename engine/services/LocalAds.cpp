#include "engine/services/LocalAds.h"
#include "engine/Application.h"
#include "engine/services/AdBanner.h"
#include "engine/services/AdScreen.h"

namespace Engine
{
using enum AdReport::What;

namespace
{
bool Covers(AdFormat format) { return format == AdFormat::Interstitial || format == AdFormat::Rewarded; }
}

Task<bool> LocalAds::Start()
{
    return Answer<bool>(_script.network, [works = _script.network.works] { return works; });
}

void LocalAds::Load(AdFormat format, const std::string& unit, AdPosition position)
{
    Unit& asked = _units[unit];
    asked.format = format;
    asked.position = position;
    asked.isReady = false;
    if (asked.banner) std::exchange(asked.banner, nullptr)->Destroy();
    if (!_script.network.answers) return;
    const bool isFilled = _script.network.works && !_script.emptyUnits.contains(unit);
    CallLater(_script.network.seconds, [this, format, unit, isFilled] {
        Unit& loaded = _units[unit];
        loaded.isReady = isFilled;
        if (isFilled && loaded.isShown) ShowBanner(loaded);
        Report({isFilled ? Loaded : NotLoaded, format, unit}); });
}

bool LocalAds::IsReady(const std::string& unit) const
{
    const auto found = _units.find(unit);
    return found != _units.end() && found->second.isReady;
}

void LocalAds::Show(const std::string& unit)
{
    Unit& shown = _units[unit];
    if (!Covers(shown.format))
    {
        shown.isShown = true;
        if (shown.isReady) ShowBanner(shown);
    }
    else if (std::exchange(shown.isReady, false) && _script.opens)
        MainThread::Post([this, format = shown.format, unit] { Open(format, unit); }); // the game isn't paused in the middle of a frame
    else Report({NotShown, shown.format, unit});
}

void LocalAds::Hide(const std::string& unit)
{
    Unit& hidden = _units[unit];
    hidden.isShown = false;
    if (hidden.banner) hidden.banner->SetActive(false);
}

void LocalAds::ShowBanner(Unit& unit)
{
    if (!unit.banner)
    {
        unit.banner = World::Current().Attach(std::make_unique<AdBanner>(unit.format, unit.position));
        World::Current().KeepAcrossReloads(unit.banner.Get());
    }
    unit.banner->SetActive(true);
}

void LocalAds::Open(AdFormat format, const std::string& unit)
{
    ++_script.opened;
    Application::Current().SetPaused(Application::kAdvertisement, true);
    const auto earned = [this, format, unit] { if (format == AdFormat::Rewarded) Report({Earned, format, unit}); };
    const auto closed = [this, format, unit] {
        Application::Current().SetPaused(Application::kAdvertisement, false);
        Report({Closed, format, unit}); };
    if (!_script.closedAfter)
    {
        Input::Current().SetMouseLocked(false);
        World::Current().Attach(std::make_unique<AdScreen>(format == AdFormat::Rewarded, float(_script.length), earned, closed));
        return;
    }
    if (*_script.closedAfter >= _script.length) CallLater(_script.length, earned);
    CallLater(*_script.closedAfter, closed);
}
}
