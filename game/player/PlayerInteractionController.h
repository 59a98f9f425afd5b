#pragma once
#include "engine/core/Layers.h"
#include "engine/objects/Object.h"

namespace Engine
{
class Collider;
}

namespace Marrowby
{
class Box;
class Interactable;
class PlayerBoxHoldingStack;
class ShopAsset;
class Trolley;

/// The player's aim and hands. The interaction hub decides what a press means and knows what is held; this moves the things.
/// Stands on the player.
class PlayerInteractionController : public Engine::Component
{
public:
    float rayDistance = 4;        ///< metres
    float throwForce = 6;         ///< newton seconds
    float pickupSpeedTime = 0.5f; ///< seconds

    /// Where held things hang: before the eyes, on the floor ahead, in the air ahead, and behind the follower.
    Engine::Ref<Engine::Object> boxHolder, assetBuildHolder, levitateBuildHolder, trolleyHolder;
    Engine::Ref<Engine::Object> litterHolder, litterBagHolder, mopHolder;

    void CountTheHoldingRack() const; ///< adds a new rack in the hands to the layout's counts

protected:
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void LateUpdate() override;
    void OnApplicationPause(bool paused) override;

private:
    // Aim and boxes
    void ClearInteraction();
    void OnInteractionPicked();
    void OnInteractionDroped();
    void LetGoOfBox();           // the held one has found another place: the next of the stack comes into the hands
    void FollowView(Engine::Object& held); // along the floor, with the turn that was asked for
    glm::vec3 ThrowVector() const;

    Engine::Ref<Interactable> _interactionPicked, _interactionInView;
    Engine::Ref<Engine::Collider> _hitCollider; // that was judged last
    float _buildassetYRotation = 0, _rotChangeVal = 0; // degrees: of what is being placed, and still to be turned
    bool _isGamePause = false;

    // PlayerInteractionControllerTools.cpp
    void TakeTool(Interactable& tool); // the ball, litter, the litter tool or the mop; nothing for other kinds
    void DropTool(Interactable& tool); // the same kinds
    void LeaveMop();
    void CleanMop(bool status);
    void RestMop(); // the held one has lost its spill from view

    // PlayerInteractionControllerBuild.cpp
    void TakeBuildAsset(ShopAsset& asset);
    void CarryBuildAsset(); // late in each frame
    void PlaceBuildAsset(ShopAsset& asset);
    void OnRackRotated(float valueChange);
    void OnRackCollision(bool status);
    void OnCancelAssetBuild();
    void OnRepackAssetBuild();
    void OnRackInteractionDelete();

    bool _isNewBuildAsset = false; // it came out of a box and was never set down

    // PlayerInteractionControllerTrolley.cpp
    void TakeTrolley(Trolley& trolley);
    void ThrowBoxOffTrolley(Trolley& trolley);
    bool BoxClickedWithTrolley();
    bool TrolleyClickedWithBox();
    void OnTrolleyStandClickedWithTrolley();
    void ExitTrolley();
};
}
