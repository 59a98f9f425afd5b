#pragma once
#include "engine/core/Event.h"
#include "engine/core/Layers.h"
#include "engine/objects/Object.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/ActionVerb.h"

namespace Engine
{
class Collider;
struct Ray;
}

namespace Marrowby
{
class Box;
class GuidePin;
class Interactable;
class ShopAsset;
class Trolley;

/// The player's aim and hands. InteractionSystem decides what a press means and knows what is held; this class moves the things. It sits on
/// the player.
class PlayerInteractionController : public Engine::Component
{
public:
    float rayDistance = 4;        ///< metres
    float throwForce = 6;         ///< newton seconds
    float pickupSpeedTime = 0.5f; ///< seconds

    /// Where held things hang: in front of the eyes, on the floor ahead, in the air ahead, and behind the follower.
    Engine::Ref<Engine::Object> boxHolder, assetBuildHolder, levitateBuildHolder, trolleyHolder;
    Engine::Ref<Engine::Object> litterHolder, litterBagHolder, mopHolder;

    /// What the aim meets, and what it meets while a box is held.
    static constexpr uint32_t _intractLayerMask =
        ~Engine::LayerMask(Engine::kLayerEmptyHolder, Engine::kLayerPlayer, Engine::kLayerShelf, Engine::kLayerHeld,
                           Engine::kLayerNoPlacing, Engine::kLayerPreview, Engine::kLayerOffTrolley);
    static constexpr uint32_t _shelfIntractLayerMask = _intractLayerMask | Engine::Bit(Engine::kLayerShelf);

    bool CanWePlaceBox() const;       ///< where the preview shows it
    void SetBoxesDown(const glm::vec3& place); ///< all that are carried, in a stack
    void CountTheHoldingRack() const; ///< adds a new rack in the hands to the layout's counts

protected:
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void LateUpdate() override;
    void OnApplicationPause(bool paused) override;

private:
    enum class Highlight : uint8_t { Refused, Plain, ForHeld, HintOnly };
    /// Everything that outline and hint depend on: they are refreshed when any of it changes under a steady aim.
    struct Judgement
    {
        Highlight highlight = Highlight::Refused;
        Engine::Ref<Interactable> held;
        ActionVerb verb = ActionVerb::None;
        bool operator==(const Judgement&) const = default;
    };

    // Aim
    struct Sight { Engine::Collider* collider; float distance; Interactable* target; };
    bool MayAim() const;
    void Aim();
    Sight SightAlong(const Engine::Ray& ray, float reach) const;
    void LookBeyondReach(const Engine::Ray& ray, const Sight& near);
    void ShowOutOfReach(Interactable* thing);
    void TurnToTapped(const glm::vec2& point);
    bool MayTapWithHeld() const;
    void TurnToMark();
    Highlight HighlightOf(const Interactable& target, float distance) const;
    void ShowTarget(Interactable& target, Highlight highlight);
    void ClearInteraction();
    void ForgetTarget(); // the same without telling InteractionSystem

    // Hands
    void KeepHandsFree();
    void OnInteractionPicked();
    void OnInteractionDroped();
    void FollowView(Engine::Object& held); // along the floor, with the requested turn
    glm::vec3 ThrowVector() const;

    std::vector<Engine::Subscription> _listening;
    Engine::Ref<Interactable> _interactionPicked, _interactionInView, _outOfReach;
    Engine::Ref<Engine::Collider> _hitCollider; // the one judged last
    SceneRef<GuidePin> _guidePin;
    Judgement _judgement;
    float _buildassetYRotation = 0, _rotChangeVal = 0; // degrees: of what is being placed, and still to be turned
    float _movingSeconds = 0;                          // how long the held thing has been moving
    bool _isHolding = false; // in the last frame
    bool _isGamePause = false;

    // PlayerInteractionControllerBoxes.cpp
    void TakeBox(Box& box, bool wasAimedAt);
    void ThrowBox(Box& box);
    void LetGoOfBox(); // the held one has a new place: the next of the stack comes into the hands
    void OnBoxOpenClose(bool isOpen);
    void OnBoxPlace();
    void PreviewBox(); // late in each frame
    void OnBoxInCollision(bool collide, int layer);
    void OnBoxPlaced();
    void OnBoxCancel();
    void OnBoxDelete();
    void EndPreview();

    Engine::Ref<Box> _boxTrans;  // in the preview
    Engine::Pose _previewStart;  // where that one was held
    float _previewSeconds = 0;
    int _boxCollisionLayer = -1; // of what it overlaps
    bool _boxHasGround = true;

    // PlayerInteractionControllerTools.cpp
    void TakeTool(Interactable& tool); // the ball, litter, the litter tool or the mop; nothing for other kinds
    void DropTool(Interactable& tool); // the same kinds
    void LeaveMop();
    void RestMop(); // the held one no longer has its spill in view

    // PlayerInteractionControllerBuild.cpp
    void TakeBuildAsset(ShopAsset& asset);
    void CarryBuildAsset(); // late in each frame
    void PlaceBuildAsset(ShopAsset& asset);
    void OnRackRotated(float valueChange);
    void OnRackCollision(bool status);
    void OnCancelAssetBuild();
    void OnRepackAssetBuild();
    void OnRackInteractionDelete();
    void PackBuildAsset(ShopAsset& asset);
    void EndBuilding(ShopAsset& asset);

    glm::vec3 _buildAssetPosition{0}; // in the world, on its way to where the player points
    bool _isNewBuildAsset = false; // it came out of a box and was never set down

    // PlayerInteractionControllerTrolley.cpp
    void TakeTrolley(Trolley& trolley);
    void SetPushed(Trolley* trolley); // none when it is let go
    void ThrowBoxOffTrolley(Trolley& trolley);
    bool BoxClickedWithTrolley();
    bool TrolleyClickedWithBox();
    void OnTrolleyStandClickedWithTrolley();
    void ExitTrolley();
};
}
