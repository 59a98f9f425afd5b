#pragma once
#include "engine/core/Event.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class TipJar;
class TipJarHudIcon;
class TipJarPanelBase;
struct Item;

/// The rules of all tip jars. They share one amount, which is a preference, and a cap that grows with the store's level.
class TipJarManager : public AbstractSingleton<TipJarManager>
{
public:
    void AddTipJar(TipJar* tipJar); ///< and gives it the chosen skin
    void RemoveTipJar(TipJar* tipJar);
    void UnlockTipJars(int playerLevel); ///< or locks them: then they are hidden and take nothing
    bool IsUnlocked() const { return _isUnlocked; }
    void UpdateSkins(); ///< another one was chosen
    void DisableInfoPanels();

    float CollectedAmount() const;
    float GetMaxTipLimit() const;
    float Fill() const; ///< 0 to 1
    float TipJarFillPercentage() const { return 100 * Fill(); }
    bool IsFilled() const;
    bool IsTipJarHalfFilled() const { return CollectedAmount() >= GetMaxTipLimit() / 2; }

    float DefaultShare(bool isCustomerAssisted) const; ///< of a bill
    bool AddTip(float tip);                            ///< as far as there is room; true when the amount rose
    void EmptyTipJars();

    bool IsImprovedTipJarActive() const { return tipJarAbTest.experienceType == TipJarExpType::improved; }
    TipJarPanelBase* Panel() const; ///< the one of the two that this player has
    void OpenSkins() const;         ///< that panel, at its page of skins

    // For developers
    void ResetTipJars(); ///< also the day's claims
    void FillTipJars();

    Engine::Event<> TipCollected; ///< a tip raised the amount
    Engine::Event<> TipUpdated;   ///< the amount or the cap changed otherwise

    TipJarAbTest tipJarAbTest;
    int tipJarUnlockAtLevel = 2; ///< store level
    std::string tipJarIcon = "🫙";
    int tipClaimingWatchedRVCount = 0; ///< advertisements watched towards the next claim of all tips

protected:
    void OnAwake() override;
    void Start() override;

private:
    void GetUpdatedTestValues();
    void ApplyFetchedValuesOnce();
    void RefreshOnLevelUp(const Item&) { Refresh(); }
    void Refresh();
    void RefreshTipJarIcon();

    std::vector<Engine::Ref<TipJar>> _tipJars;
    SceneRef<TipJarHudIcon> _tipJarIcon;
    bool _isUnlocked = false, _remoteDataFetched = false;
};
}
