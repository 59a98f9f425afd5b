/*
 * Runs a timed bar over the splash and takes itself away once the bar is full. The static instance
 * doubles as the loading flag: Awake sets it, IsLoading reads it, and EndTheScreen clears it.
 */
#include "game/kit/ads/MrecLoadingScreen.h"
#include "engine/time/Time.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
using namespace Engine;

Node MrecLoadingScreen::Layout()
{
    return At{kTop, {0, -190}}(Bar{.width = 1120, .track = Surface::Pill, .height = 48, .as = &_loadingFillRT});
}

void MrecLoadingScreen::Awake() { s_instance = this; }

void MrecLoadingScreen::Start()
{
    constexpr double kFirstLoad = 3; // seconds of play
    // Leaves before the rectangle is requested, so _mrecShown stays false and the ending hides
    // nothing.
    if (Time::Now() < kFirstLoad) return EndTheScreen();
    Owner()->MoveToFront();
    _mrecShown = MonetizationSettings::Instance()->showMrecOnLoadingScreen;
    if (_mrecShown) AdsManager::Get().ShowMrec(AdCallLocation::LoadingScreen);
}

void MrecLoadingScreen::Update()
{
    constexpr float kSplashTime = 7, kSlowDownAtFill = 0.7f;
    if (!IsLoading()) return;
    // Only the alpha changes, so the bar goes on filling while the rectangle isn't visible.
    WidgetOf(this)->SetAlpha(AdsManager::MrecIsVisible ? 1 : 0);
    // Up to 0.7 the bar fills at 2/7 a second, which takes 2.45 seconds. The rest runs at a
    // quarter of that pace and takes about 4.2.
    FillAmountAddition(Time::Delta() / kSplashTime * (_lastFill > kSlowDownAtFill ? 0.5f : 2));
    if (_lastFill >= 1) EndTheScreen();
}

void MrecLoadingScreen::FillAmountAddition(float value) { _loadingFillRT->SetFill(_lastFill += value); }

void MrecLoadingScreen::EndTheScreen()
{
    // Clears the flag and tests it in one step, so a second call does nothing.
    if (!std::exchange(s_instance, nullptr)) return;
    if (_mrecShown) AdsManager::Get().HideMrec();
    Owner()->Destroy();
}
}
