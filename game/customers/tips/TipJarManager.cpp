/*
 * Keeps the one amount behind all jars, its cap and the level from which jars are shown, and tells
 * jars, icon and panels of changes. AddTip stores the sum before it raises TipCollected, since
 * listeners read it back; emptying, filling and a new level go through Refresh and TipUpdated.
 * OnAwake sets built-in values, Start puts the level from UnlockingManager over the built-in one,
 * and fetched test values replace both.
 */
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/tips/TipJarHudIcon.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/customers/tips/TipJarPanelImproved.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/economy/UnlockingManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
namespace
{
constexpr int kFormerUnlockLevel = 2; // players past it keep the jars, whatever the table says now
constexpr float kShareOfAssistedCustomer = 10; // times the bill: help at a self checkout is meant to fill the jars
}

void TipJarManager::OnAwake()
{
    tipJarAbTest.unlockLevel = tipJarUnlockAtLevel;
    tipJarAbTest.tipPerCustomer = 0.2f;
    tipJarAbTest.baseMaxTip = 55;
    tipJarAbTest.tipPerLevel = 10;
    AddTipJarSkinTemplates();
    StoreLevel::onLevelReached.Add(this, &TipJarManager::UnlockTipJars);
    StoreLevel::OnLevelUp.Add(this, &TipJarManager::RefreshOnLevelUp);
    ShopDataManager::onProgressLoaded.Add(this, &TipJarManager::UpdateSkins);
}

void TipJarManager::Start()
{
    // A level of 0 or less leaves the built-in one. If the table says 5, a player who starts at
    // level 1 gets 5, and one who starts at level 3 gets 2.
    if (const int level = UnlockingManager::Get().GetMechanicUnlockLevel(MechanicsType::TipJar); level > 0)
        tipJarUnlockAtLevel = Prefs::UserLevel() < kFormerUnlockLevel ? level : kFormerUnlockLevel;
    UnlockTipJars(Prefs::UserLevel());
    JsonABTestManager& tests = JsonABTestManager::Get();
    tests.onDefaultJsonInitialized.Add(this, &TipJarManager::GetUpdatedTestValues);
    tests.onJsonAbTestFetched.Add(this, &TipJarManager::ApplyFetchedValuesOnce);
    if (const SceneRef<SplashScreenManager> splash; splash)
        splash->onSplashScreenLoadingCompleted.Add(this, &TipJarManager::ApplyFetchedValuesOnce);
}

void TipJarManager::ApplyFetchedValuesOnce()
{
    // Two events lead here, the fetched tests and the end of the splash screen's loading; the
    // first to come applies the values and the other does nothing.
    if (!std::exchange(_remoteDataFetched, true)) GetUpdatedTestValues();
}

void TipJarManager::GetUpdatedTestValues()
{
    const auto* test = JsonABTestManager::Get().GetFetchedTest<TipJarAbTest>();
    // Without a fetched test, the values from OnAwake and Start stay in force.
    if (!test) return;
    tipJarAbTest = *test;
    Engine::Log::Info("isImprovedTipJarActive: {0}", IsImprovedTipJarActive() ? "True" : "False");
    tipJarUnlockAtLevel = test->unlockLevel;
    UnlockTipJars(Prefs::UserLevel());
    UpdateSkins(); // each experience has its own plain jar
    Refresh();
}

// The jars

void TipJarManager::AddTipJar(TipJar* tipJar)
{
    std::erase(_tipJars, nullptr); // packed into boxes with their counters
    if (!tipJar || std::ranges::find(_tipJars, tipJar) != _tipJars.end()) return;
    UnlockTipJars(Prefs::UserLevel());
    _tipJars.push_back(tipJar);
    tipJar->UpdateSkin(AppliedTipJarSkin());
    // UnlockTipJars touches jars only when the state flips, and this one was not in the list yet,
    // so it is switched on or off here.
    tipJar->Owner()->SetActive(_isUnlocked);
}

void TipJarManager::RemoveTipJar(TipJar* tipJar) { std::erase(_tipJars, tipJar); }

void TipJarManager::UnlockTipJars(int playerLevel)
{
    const bool isUnlocked = playerLevel >= tipJarUnlockAtLevel;
    if (std::exchange(_isUnlocked, isUnlocked) == isUnlocked) return; // the jar of a counter that is being carried stays hidden
    for (const Engine::Ref<TipJar>& jar : _tipJars) if (jar) jar->Owner()->SetActive(isUnlocked);
}

void TipJarManager::UpdateSkins()
{
    for (const Engine::Ref<TipJar>& jar : _tipJars) if (jar) jar->UpdateSkin(AppliedTipJarSkin());
    RefreshTipJarIcon();
}

void TipJarManager::DisableInfoPanels()
{
    for (const Engine::Ref<TipJar>& jar : _tipJars) if (jar) jar->DisableInfoPanel();
}

TipJarPanelBase* TipJarManager::Panel() const
{
    if (IsImprovedTipJarActive()) return SceneRef<TipJarPanelImproved>().Get();
    return SceneRef<TipJarPanel>().Get();
}

void TipJarManager::OpenSkins() const
{
    Panel()->OpenPanel();
    Panel()->ShowSkinsPanel();
}

// The amount

float TipJarManager::CollectedAmount() const { return Prefs::TipJarCollectedAmount(); }

float TipJarManager::GetMaxTipLimit() const
{
    // With the built-in 55 and 10 a level, the jars hold 85 at level 3.
    return tipJarAbTest.baseMaxTip + float(tipJarAbTest.tipPerLevel) * float(Prefs::UserLevel());
}

float TipJarManager::Fill() const
{
    const float cap = GetMaxTipLimit();
    // A cap of 0 or less counts as an empty jar instead of being divided by; an amount above the
    // cap counts as 1.
    return cap > 0 ? std::clamp(CollectedAmount() / cap, 0.0f, 1.0f) : 0;
}

bool TipJarManager::IsFilled() const
{
    constexpr float kSlack = 1e-6f; // sums of tips are a little off
    return Fill() >= 1 - kSlack;
}

float TipJarManager::DefaultShare(bool isCustomerAssisted) const
{
    return isCustomerAssisted ? kShareOfAssistedCustomer : tipJarAbTest.tipPerCustomer;
}

bool TipJarManager::AddTip(float tip)
{
    // With 84 collected and a cap of 85, a tip of 3 leaves 85 and returns true. With 90 collected
    // under that cap, the result would be 85, so nothing is written. A tip of zero, below zero or
    // NaN fails the comparison too.
    const float before = CollectedAmount(), after = std::min(before + tip, GetMaxTipLimit());
    if (!(after > before)) return false; // the player keeps what lies above a lowered cap
    Prefs::SetTipJarCollectedAmount(after);
    RefreshTipJarIcon();
    TipCollected.Raise();
    return true;
}

void TipJarManager::EmptyTipJars()
{
    Prefs::SetTipJarCollectedAmount(0);
    tipClaimingWatchedRVCount = 0;
    Refresh();
}

void TipJarManager::ResetTipJars()
{
    Prefs::SetTipClaimCountToday(0);
    EmptyTipJars();
}

void TipJarManager::FillTipJars()
{
    Prefs::SetTipJarCollectedAmount(GetMaxTipLimit());
    Refresh();
}

void TipJarManager::Refresh()
{
    RefreshTipJarIcon();
    TipUpdated.Raise();
}

void TipJarManager::RefreshTipJarIcon()
{
    // The icon shows in the improved experience alone, from half the cap on. Under the same
    // condition the alert is asked for at each refresh until its step is completed.
    const bool isWorthIt = IsImprovedTipJarActive() && IsTipJarHalfFilled();
    if (_tipJarIcon) _tipJarIcon->SetShown(isWorthIt);
    AlertSystem& tutorial = AlertSystem::Get();
    if (isWorthIt && !tutorial.IsStepCompleted(AlertName::InteractTipJar)) tutorial.StartTipJarAlert();
}
}
