#pragma once
#include "engine/camera/VirtualCamera.h"
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/live_ops/SeasonNameType.h"

namespace Marrowby
{
class FirstPersonController;
class Gate;
class OutOffResourceHandler;
class ProductsSoldPanel;
class SeasonEndPanel;
class StoreParts;
enum class PurchaseType : int32_t;

/// The store itself: what the player can pay, how far it is expanded, how long its day is.
class ShopManager : public AbstractSingleton<ShopManager>
{
public:
    // What the player can pay. These only answer: deduct through UIManager. Cash counts in tenths, also the stored balance.
    static bool CanAfford(float cost); ///< for a mere look: the balance keeps its cents
    bool HasEnoughCash(float cost, bool showToast);
    bool HasEnoughEnergy(int cost, bool showToast);
    bool HasEnoughDynamicCurrency(float dynamicCost, PurchaseType purchaseSourceType); ///< cash or energy

    // The day, in game hours
    int totalWorkGameHours = 12;
    int openShopAtGameHour = 9;
    int startSunSetAfterHour = 9; ///< after the opening
    float dayWorkDurationInRealMinutes = 7;
    float GetGameMinuteDurationInRealTime() const { return dayWorkDurationInRealMinutes / float(totalWorkGameHours); } ///< seconds
    int MinutesOfDay() const { return totalWorkGameHours * 60; }
    int SunsetStart() const { return (totalWorkGameHours - startSunSetAfterHour) * 60; } ///< game minutes before closing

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

    // Products that go with a season, and such that are sold no more
    void EndPass(); ///< pays for what is left of the season's products
    void ShowSeasonEndPanel(float amount);
    void UpdateSeasonPassProducts(bool status); ///< a season runs
    float GetDeprecatedItemsAmount();           ///< they vanish
    float SellDeprecatedItems(float price);     ///< adds the price of what was sold elsewhere
    void CustomizationDataLoaded(bool status);

    bool shopOpen = false;    ///< the gate; customers come in while it is set
    bool customizationXmasStatus = false;
    SceneRef<Gate> shopGate;
    SceneRef<FirstPersonController> playerController;
    Engine::Ref<OutOffResourceHandler> outOfCashPanel, outOfEnergyPanel; ///< their scene sets them
    SceneRef<ProductsSoldPanel> productsSoldPanel;

protected:
    void OnAwake() override {}
    void Start() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void StoreLevelBar();

    SceneRef<StoreParts> _parts;
    SceneRef<SeasonEndPanel> _seasonEndPanel;
    Engine::Subscription _resized;
};

/// The vertical field of view, in degrees, that shows on this screen as wide a view as the reference does.
float FieldOfViewFor(float aspectRatio, float referenceAspectRatio, float referenceVerticalFOV);
}
