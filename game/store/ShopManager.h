#pragma once
#include "engine/camera/VirtualCamera.h"
#include "engine/core/Event.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class FirstPersonController;
class Gate;
class OutOffResourceHandler;
class ProductsSoldPanel;
class SeasonEndPanel;
class StoreParts;

/// The store itself: how far it is expanded, and what happens to goods that are no longer sold.
class ShopManager : public AbstractSingleton<ShopManager>, public Purse, public StoreDay
{
public:
    // Areas: as many steps as were bought, or as many as given
    void ExpandShopArea();
    void ExpandShopArea(int unlockedExpansions);
    void ExpandShopStorageArea();
    void ExpandShopStorageArea(int unlockedExpansions);
    void ShopStorageRoomAreaUnlock();
    void UpgradeCashAndComputerTable();

    // The view keeps its width on every screen.
    void SetCamFOV(float referenceAspectRatio, float referenceVerticalFOV);
    void SetCameraGameFOV();
    float CurrentMopPosOnFOV() const; ///< between the mop's places on wide (1) and narrow (0) screens
    Engine::Ref<Engine::VirtualCamera> _virtualCamera;  ///< the player's eyes
    Engine::Ref<Engine::VirtualCamera> _holdingCamera;  ///< shows what is held

    // Products that leave with a season, and those that are no longer sold
    void EndPass(); ///< pays for what is left of the season's products
    void ShowSeasonEndPanel(float amount);
    void UpdateSeasonPassProducts(bool status); ///< a season runs
    float GetDeprecatedItemsAmount();           ///< and removes them
    float SellDeprecatedItems(float price);     ///< adds the price of what was sold elsewhere
    void LoadCustomizationData(bool status);    ///< the same: a season unlocks the store's looks, once the progress is loaded
    void CustomizationDataLoaded(bool status);

    bool customizationXmasStatus = false;
    SceneRef<Gate> shopGate;
    SceneRef<FirstPersonController> playerController;
    Engine::Ref<OutOffResourceHandler> outOfCashPanel, outOfEnergyPanel; ///< their scene sets them
    SceneRef<ProductsSoldPanel> productsSoldPanel;

protected:
    void OnAwake() override;
    void Start() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowWhatWasBought();
    Engine::Routine SellWithdrawnProducts();

    SceneRef<StoreParts> _parts;
    SceneRef<SeasonEndPanel> _seasonEndPanel;
    Engine::Subscription _resized;
    bool _isSeasonOn = false;
};

/// The vertical field of view, in degrees, at which this screen shows as wide a view as the reference.
float FieldOfViewFor(float aspectRatio, float referenceAspectRatio, float referenceVerticalFOV);
}
