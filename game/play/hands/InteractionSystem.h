#pragma once
#include "game/foundation/SceneRef.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
class BatteryBox;
class BatteryConsumer;
class CashCounterBase;
class DeliveryBag;
class FilmBox;
class GuidePin;
class Interactable;
class Litter;
class ProductBox;
class ProductShelf;
class Spillage;
class StorageShelf;
class TrashBag;
class TrashBin;
class UnitBox;
enum class ActionVerb : int32_t;
enum class LocalizationType : int32_t;

/// Decides what a press does, by what the hands hold and aim at.
class InteractionSystem : public Hands
{
public:
    static InteractionSystem& Get() { return static_cast<InteractionSystem&>(Hands::Get()); }
    static InteractionSystem* Instance() { return static_cast<InteractionSystem*>(Hands::Instance()); }
    using Component::Get;

    // Where things are. A point on a border is outside; its height doesn't count.
    bool IsPointWithinShop(const glm::vec3& point) const;
    bool IsPointWithinDoors(const glm::vec3& point) const;
    glm::vec3 GetRandomPoint(float yAxis) const; ///< of the sales floor
    void ActivateDynamicShopOutsideArea(bool status); ///< marks on the pavement where things may stand

    // Buttons
    ActionVerb CurrentVerb() const;    ///< what ActionClicked() would do
    bool HasDeedFor(const Interactable& thing) const; ///< whether what is held, or a free hand, can do anything with it
    void ActionClicked();              ///< the action button is pressed, or repeats its press
    void ActionClickedUp(float timer); ///< released; seconds for which a throw was charged
    void PickUpClicked() override;
    void PlaceClicked();               ///< offers the held box, or what is in it, to what is aimed at
    void RackPlaceClicked();           ///< sets down what is being placed
    void PlaceBoxClicked();            ///< the same, when that is a box
    void BoxCancelPlaceClicked();      ///< takes the box into the hands again
    void PlaceBackClicked();           ///< takes an item back from a shelf into the held box; packs a held decoration
    void BoxPlaceClicked();            ///< begins to set the held box down with care
    void DropClicked() override;
    void OpenClicked();                ///< the held box
    void CloseClicked();
    void TrashClicked();               ///< puts what is held into the bin in view
    void TrashClickedFromTrolley();    ///< puts the trolley's top box there
    void ExitTrolley();
    void LeaveMop();
    void LeaveLitter();
    bool IsProductBoxPicked() const;
    bool BallInHand() const; ///< it has arrived in the hand

    // Build mode: InteractionSystemBuild.cpp
    void RackMouseDown(Engine::Object* mainTransform) override;
    void RackMouseUp() override;
    void PlaceRackClicked();
    void RotateLeftClicked();
    void RotateRightClicked();
    void RackCancelPlaceClicked() override;
    void DeleteRackShowPanelClicked();     ///< asks whether to sell the furniture
    void OnRackInteractionDeleteClicked(); ///< sells it

    // A press on something in the store. It counts only for what is aimed at, and by touch (`checkUI`) only while no finger is on the
    // action button. With `forceOpen` the game presses on the player's behalf, whatever is aimed at, and the aim stays as it is.
    void Tapped(Interactable& thing) override;   ///< by touch: finds the one below that handles it
    void BoxClicked(Interactable* interactable); ///< also for the trolley and the ball
    void PriceTagClicked(Interactable* tag, bool forceOpen);
    void TipJarClicked(Interactable* jar, bool forceOpen);
    void RewardGiftClicked(Interactable* gift, bool forceOpen);
    void LocationedRewardClicked(Interactable* prop, bool forceOpen);
    void CashCounterClicked(Interactable* counter, bool checkUI);
    void ArcadeMachineClicked(Interactable* machine, bool checkUI);
    void ShopOpenCloseClicked(Interactable* gate, bool checkUI);
    void StoreLaptopClicked(Interactable* laptop, bool checkUI);
    void KittenClicked(Interactable* kitten, bool checkUI);
    void EmployeeClicked(Interactable* employee, bool checkUI);
    void CashierClicked(Interactable* cashier, bool checkUI);
    void ShelverClicked(Interactable* shelver, bool checkUI);
    void CustomerClicked(Interactable* customer, bool checkUI);
    void VipCustomerClicked(Interactable* customer, bool checkUI);
    void CleaningToolDisplayShelfClicked(Interactable* shelf, bool checkUI);
    void DeliveryPersonInteractionClicked(bool checkUI);
    void FreeGoodsInteractionClicked(bool checkUI);
    void LitterAndTrashBagInteractionClicked(bool checkUI);
    void VacuumHoverInteraction();
    void SpillageInteractionClicked(bool checkUI);

    // Hands of the tutorial that teaches to serve
    void ShowHandIconAccordingToItem(); ///< at the first item on the player's counter
    void ShowHandIconAccordingToCash(); ///< at what the first customer pays with

    bool HasJustPressedInVain() const; ///< the action button, when there was nothing to do
    bool IsCleaningSpillage() const { return _mopping.IsRunning(); } ///< the player scrubs with the mop

protected:
    void OnAwake() override {}
    void Update() override; ///< vacuum and mop work without a press

private:
    bool TakesPresses(bool checkUI) const;
    bool MayPress(const Interactable* pressed, bool checkUI) const;
    bool MayOpen(const Interactable* pressed, bool forceOpen) const;

    // InteractionSystemActions.cpp
    enum class Deed : uint8_t;
    Deed CurrentDeed() const;
    Deed DeedWith(const Interactable* inView) const;
    bool IsPossible(Deed deed, const Interactable& inView) const; // for what is held
    LocalizationType WhyNot(const Interactable& thing) const;     // what is held keeps the player from using it
    void Tap(Interactable* thing, bool byFinger);
    bool PrepareToTake(Interactable& thing); // false: it can't be taken now
    bool IsHeldMoving() const;
    void StopRepeating() const;
    void Refuse(LocalizationType reason) const; // None: without a word
    void LetGo();

    // InteractionSystemBoxes.cpp
    ActionVerb PlaceVerb() const;
    void AskToOpenBox(); // the player offered a closed one to something: it opens at the second press
    Engine::Object* TakeUnitFrom(UnitBox& box); // none when it is closed or empty; the player is told
    void Stock(ProductBox& box, ProductShelf& shelf);
    void Store(UnitBox& box, StorageShelf& shelf);
    void Wrap(FilmBox& box, ProductShelf& shelf);
    void Insert(BatteryBox& box, BatteryConsumer& slot);
    LocalizationType Repack(ProductBox& box, ProductShelf* shelf); // None: a unit went back into the box
    void ServeWithFreeHands(CashCounterBase& till); // sets down what is carried

    bool _isRepeat = false; // the button has been held since an earlier deed
    bool _hasActed = false; // on the way down, so that letting it go is no tap
    SceneRef<GuidePin> _guidePin;
    static constexpr double _lastClickDelay = 0.3; // seconds
    double _lastClickTime = -_lastClickDelay;
    std::optional<double> _pressedInVainAt;
    double _repackedAt = -1; // the last time, counting what the held button tried in vain after that

    // InteractionSystemCleaning.cpp
    void DumpLitter(TrashBin& bin); // what is held, a piece or the tool, unless the tutorial wants the other bin; also lets go of it
    Engine::Routine DumpHeldLitter(Engine::Ref<TrashBin> bin);
    TrashBag* IdleLitterTool() const;             // the held one, unless it moves
    bool Collect(Litter& litter, TrashBag& tool); // false: it is full
    void TakeIntoHand(Interactable& tool);
    void StartMopping(); // the spill in view, with the held mop, while the finger stays
    Engine::Routine FollowMopping();
    void StopMopping();

    Engine::RoutineHandle _litterDump, _mopping;
    Engine::Ref<Spillage> _spillage; // that is being mopped

    // PlayerInteractionControllerTools.cpp
    bool TakeBall(Interactable& ball); // false: it can't be taken now
    void ThrowBall(float timer);       // the action button was released with the ball held

    // InteractionSystemCourier.cpp
    void FillDeliveryBag(DeliveryBag& bag, ProductShelf& shelf);
    void HandBagToCourier(DeliveryBag& bag, Interactable& courier);

    // PlayerInteractionControllerTrolley.cpp, like ExitTrolley()
    bool MayTakeTrolley(const Interactable& trolley) const; // it stands still and has power, and the player is on the ground

    // InteractionSystemBuild.cpp
    Engine::Routine HoldRing(Engine::Ref<Engine::Object> mainTransform, bool isAssisting);
    Engine::Routine RefuseToLift(Engine::Ref<Engine::Object> mainTransform);
    static void ShowHoldFill(float share);

    Engine::RoutineHandle _holdRing;
};

/// One of its operations, as what a button does.
template <void (InteractionSystem::*Operation)()> void Tell() { (InteractionSystem::Get().*Operation)(); }
}
