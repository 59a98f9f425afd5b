/*
 * Answers whether a price can be paid in cash or energy, and fits the cameras to the shape of the
 * screen. The checks deduct nothing; a refusal can reach the player through Refuse and the toast
 * of UIManager. Start sets the fields of view, and does so again on a resize, then stores the
 * level bar's fill and the version. While enabled, the manager also listens for changes of the
 * season's status.
 */
#include "game/game_ui/ShopManager.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Preferences.h"
#include "engine/visual/Screen.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/Version.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/season/SeasonPassManager.h"
#include "game/live_ops/presents/OutOffResourceHandler.h"
#include "game/player/CameraManager.h"
#include "game/remote_config/ABTestData.h"

namespace Marrowby
{
namespace
{
void Refuse(LocalizationType reason)
{
    UIManager& hub = UIManager::Get();
    hub.SetToastText(reason);
    hub.PopInToastMsg(false);
}

float InTenths(float amount) { return float(Engine::RoundHalfToEven(amount, 1)); }
}

// Keeps the horizontal extent: the tangent of half the vertical angle times the aspect is half the
// width at distance 1, and dividing by the new aspect gives the new half height. With a reference
// of 50 degrees at 2.167939, a 16:9 screen gets about 59.25 degrees and a 4:3 screen about 74.34.
// Both aspects must be above zero.
float FieldOfViewFor(float aspectRatio, float referenceAspectRatio, float referenceVerticalFOV)
{
    const float halfWidth = std::tan(glm::radians(referenceVerticalFOV) / 2) * referenceAspectRatio;
    return glm::degrees(2 * std::atan(halfWidth / aspectRatio));
}

void ShopManager::Start()
{
    SetCameraGameFOV();
    _resized = Engine::Screen::OnResized().Add([this] { SetCameraGameFOV(); });
    StoreLevelBar();
    Prefs::SetApplicationVersion(std::string(kVersion));
}

void ShopManager::OnEnable() { SeasonPassManager::onSeasonStatusChanged.Add(this, &ShopManager::UpdateSeasonPassProducts); }
void ShopManager::OnDisable() { SeasonPassManager::onSeasonStatusChanged.Remove(this, &ShopManager::UpdateSeasonPassProducts); }

// Rounds both sides, so a balance of 9.96 pays a cost of 10.04: each becomes 10.0.
bool ShopManager::CanAfford(float cost) { return InTenths(cost) <= InTenths(Prefs::UserCash()); }

bool ShopManager::HasEnoughCash(float cost, bool showToast)
{
    // The rounded balance is stored even when the answer turns out to be no.
    Prefs::SetUserCash(InTenths(Prefs::UserCash()));
    if (CanAfford(cost)) return true;
    if (showToast) Refuse(LocalizationType::NotEnoughCash);
    return false;
}

bool ShopManager::HasEnoughEnergy(int cost, bool showToast)
{
    if (Prefs::UserEnergy() >= cost) return true;
    // The panel doesn't depend on showToast: a silent check can still open it when the test is on.
    if (outOfEnergyPanel && ABTestData::GetABTestBoolValue(ABTestType::OutOfResourcePanel)) outOfEnergyPanel->ShowPanel(float(cost));
    if (showToast) Refuse(LocalizationType::NotEnoughEnergy);
    return false;
}

bool ShopManager::HasEnoughDynamicCurrency(float dynamicCost, PurchaseType purchaseSourceType)
{
    switch (purchaseSourceType)
    {
    case PurchaseType::Cash: return HasEnoughCash(dynamicCost, true);
    // Energy is whole, so the fraction is dropped in the player's favour: 4.9 asks for 4.
    case PurchaseType::Energy: return HasEnoughEnergy(Engine::Truncate(dynamicCost), true);
    case PurchaseType::Vip:
    case PurchaseType::SeasonPass: break;
    }
    Engine::Log::Error("Dynamic Currency Source was not defined properly");
    return false;
}

void ShopManager::StoreLevelBar()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const int position = Prefs::UserLevel() - 1;
    const float min = float(economy.GetShopLevelWiseMinXp(position)), max = float(economy.GetShopLevelWiseMaxXp(position));
    // Levels count from 1, the table from 0. With limits of 100 and 300, 150 XP fills 0.25; equal
    // limits give 0 instead of a division by zero.
    Prefs::SetLevelBarNormalizeValue(min == max ? 0 : std::clamp((float(Prefs::UserXp()) - min) / (max - min), 0.0f, 1.0f));
}

void ShopManager::SetCameraGameFOV()
{
    // The screen for which the view of the store was framed.
    constexpr float _gameReferenceAspectRatio = 2.167939f, _gameReferenceVerticalFOV = 50;
    SetCamFOV(_gameReferenceAspectRatio, _gameReferenceVerticalFOV);
}

void ShopManager::SetCamFOV(float referenceAspectRatio, float referenceVerticalFOV)
{
    const float degrees = FieldOfViewFor(Engine::Screen::Aspect(), referenceAspectRatio, referenceVerticalFOV);
    for (const auto& camera : {_virtualCamera, _holdingCamera, CameraManager::Get().playerCashCounterCam})
    {
        if (camera) camera->SetFieldOfView(degrees);
    }
}

float ShopManager::CurrentMopPosOnFOV() const
{
    constexpr float kNarrow = 74.33844f, kToWide = -24.282291f; // fields of view, in degrees
    // Narrow screens have the larger angle, hence the negative span: about 59.25 degrees gives
    // 0.62, and the reference's 50 lands just above 1 and is clamped.
    return _virtualCamera ? std::clamp((_virtualCamera->FieldOfView() - kNarrow) / kToWide, 0.0f, 1.0f) : 0;
}
}
