/*
 * Fits the cameras to the screen and shows the expansions and upgrades the player has bought.
 * Loaded progress triggers ShowWhatWasBought(), a resized screen triggers SetCameraGameFOV(), and
 * a change of season refreshes products and decoration while the manager is enabled.
 */
#include "game/store/ShopManager.h"
#include "engine/visual/Screen.h"
#include "game/economy/Season.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Version.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
float FieldOfViewFor(float aspectRatio, float referenceAspectRatio, float referenceVerticalFOV)
{
    // Keeps the visible width constant by changing the vertical angle. For 50 degrees at 2.168,
    // half the width is 0.466 * 2.168 = 1.011; on a screen of 1.6 that gives 2 * atan(0.632),
    // about 64.6 degrees.
    const float halfWidth = std::tan(glm::radians(referenceVerticalFOV) / 2) * referenceAspectRatio;
    return glm::degrees(2 * std::atan(halfWidth / aspectRatio));
}

void ShopManager::OnAwake() { ShopDataManager::onProgressLoaded.Add(this, &ShopManager::ShowWhatWasBought); }

void ShopManager::Start()
{
    SetCameraGameFOV();
    _resized = Engine::Screen::OnResized().Add([this] { SetCameraGameFOV(); });
    ShopDataManager::Get().StoreLevelBar();
    Prefs::SetApplicationVersion(std::string(kVersion));
    StartRoutine(SellWithdrawnProducts());
}

void ShopManager::OnEnable()
{
    Season::onSeasonStatusChanged.Add(this, &ShopManager::UpdateSeasonPassProducts);
    Season::onSeasonStatusChanged.Add(this, &ShopManager::LoadCustomizationData);
}

// Must mirror OnEnable(), or enabling again would subscribe the handlers twice.
void ShopManager::OnDisable()
{
    Season::onSeasonStatusChanged.Remove(this, &ShopManager::UpdateSeasonPassProducts);
    Season::onSeasonStatusChanged.Remove(this, &ShopManager::LoadCustomizationData);
}

void ShopManager::ShowWhatWasBought()
{
    ExpandShopArea();
    ExpandShopStorageArea();
    Hands::Get().onExpansionPurchased.Raise();
    UpgradeCashAndComputerTable();
    if (ShopDataManager::Get().SerivcesPurcashed(ServicesType::Storage)) ShopStorageRoomAreaUnlock();
    CustomizationDataLoaded(_isSeasonOn);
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
        // Any of the three cameras may be absent.
        if (camera) camera->SetFieldOfView(degrees);
    }
}

float ShopManager::CurrentMopPosOnFOV() const
{
    constexpr float kNarrow = 74.33844f, kToWide = -24.282291f; // fields of view, in degrees
    // The divisor is negative, so the result rises as the view narrows: 74.3 degrees give 0, 62.2
    // about 0.5, and 50.06 or less give 1. Without a camera it is 0.
    return _virtualCamera ? std::clamp((_virtualCamera->FieldOfView() - kNarrow) / kToWide, 0.0f, 1.0f) : 0;
}
}
