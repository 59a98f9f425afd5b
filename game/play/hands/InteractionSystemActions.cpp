// What the action button does for each pair of held thing and thing in view; picking up and throwing.
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/guide/GuidePin.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/UIVirtualActionButton.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/tools/TrashBag.h"
#include "game/store/boxes/PlayerBoxHoldingStack.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/DecorAsset.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyStand.h"

namespace Marrowby
{
// What a press amounts to, before it is done. CurrentDeed() chooses one, CurrentVerb() names it
// and ActionClicked() carries it out, so a new value needs a case in both, and one in IsPossible()
// if it depends on what is held.
enum class InteractionSystem::Deed : uint8_t
{
    Nothing, Tap, Take, TakeLitter, HoldToMove, HoldToMop, Fill, HandOver, Serve, Bin, BinFromTrolley, LoadHeldBox, LoadBoxInView, Park,
    SetDown, Build, ChargeThrow
};

namespace
{
/// Releasing the press that sets a machine down must not start it.
void MarkMachineAsBuilding(Interactable* fixture, bool isBuilding)
{
    // Set by ActionClicked() and cleared by ActionClickedUp() after a short press. Null and
    // fixtures of other kinds fall through both casts.
    if (auto* counter = dynamic_cast<CashCounterBase*>(fixture)) counter->isMachineBuilding = isBuilding;
    if (auto* machine = dynamic_cast<ArcadeMachineAsset*>(fixture)) machine->isMachineBuilding = isBuilding;
}

// The trolley comes first, whichever of the two is held. The casts are unchecked, so the kinds
// must be settled before, as kRules does. A full trolley gives None although the deed remains, so
// that a press can still tell the player about the lack of space.
ActionVerb LoadVerb(const Interactable& trolley, const Interactable& box)
{
    const bool hasRoom = static_cast<const Trolley&>(trolley).HasRoomFor(static_cast<const Box&>(box));
    return hasRoom ? ActionVerb::Load : ActionVerb::None;
}

void TellTutorialOfTaking()
{
    AlertSystem& tutorial = AlertSystem::Get();
    tutorial.CompleteIfActive(AlertName::BoxPick);
    // This alert isn't completed here; only a pref notes that something was taken.
    if (tutorial.IsActiveAndNotCompleted(AlertName::PickUpDelivery)) Engine::Preferences::SetInt("PickUpDeliveryArrow", 1);
}
}

// The order decides: a box being placed or a fixture being built goes before whatever is in view.
// Neither needs an aim; the rest is left to DeedWith().
InteractionSystem::Deed InteractionSystem::CurrentDeed() const
{
    if (!CanInteract()) return Deed::Nothing;
    if (interactionPicked && boxInPlacement) return Deed::SetDown;
    if (IsBuildAssetInHold()) return Deed::Build;
    return DeedWith(interactionInView.Get());
}

// Null stands for nothing in view. Free hands are settled at once, while a held thing is looked up
// in kRules and then checked by IsPossible(). A held mop aimed at a spill gives HoldToMop, for
// example; aimed at a shelf it matches no rule and gives Nothing.
InteractionSystem::Deed InteractionSystem::DeedWith(const Interactable* thing) const
{
    using Kind = InteractionType;
    const Kind held = HeldKind();
    const Kind inView = thing ? thing->interactionType : Kind::Empty;
    if (held == Kind::Empty)
    {
        if (!thing) return Deed::Nothing;
        if (!thing->isPickable) return Deed::Tap;
        // A fixture begins to move under a held press; for a till or an arcade machine,
        // ActionClickedUp() makes a short one into a tap.
        return IsFixtureKind(inView) ? Deed::HoldToMove : inView == Kind::Litter ? Deed::TakeLitter : Deed::Take;
    }

    struct Rule { Kind held, inView; Deed deed; };
    // A pair that isn't listed has no deed, and only the first match counts, so a pair must not be
    // listed twice. The ball can be thrown only with nothing in view.
    static constexpr Rule kRules[] = {
        {Kind::Box, Kind::Box, Deed::Take},
        {Kind::Box, Kind::Shelf, Deed::Fill},
        {Kind::Box, Kind::MiscellaneousShelf, Deed::Fill},
        {Kind::Box, Kind::DeliveryPerson, Deed::HandOver},
        {Kind::Box, Kind::CashCounter, Deed::Serve},
        {Kind::Box, Kind::TrashBin, Deed::Bin},
        {Kind::Box, Kind::Trolley, Deed::LoadHeldBox},
        {Kind::Trolley, Kind::Box, Deed::LoadBoxInView},
        {Kind::Trolley, Kind::SpecialFurniture, Deed::Park},
        {Kind::Trolley, Kind::TrashBin, Deed::BinFromTrolley},
        {Kind::Litter, Kind::TrashBin, Deed::Bin},
        {Kind::LitterBag, Kind::Litter, Deed::TakeLitter},
        {Kind::LitterBag, Kind::TrashBin, Deed::Bin},
        {Kind::Mop, Kind::Spillage, Deed::HoldToMop},
        {Kind::BasketBall, Kind::Empty, Deed::ChargeThrow}};
    const auto* rule = std::ranges::find_if(kRules, [&](const Rule& r) { return r.held == held && r.inView == inView; });
    // With nothing in view, as for the ball, there is nothing to check and nothing to dereference.
    const bool isPossible = rule != std::end(kRules) && (!thing || IsPossible(rule->deed, *thing));
    return isPossible ? rule->deed : Deed::Nothing;
}

// Expects a pair that kRules has matched. The unchecked casts rest on that, and so does the use of
// box without a null test under Fill, which is listed for held boxes only.
bool InteractionSystem::IsPossible(Deed deed, const Interactable& inView) const
{
    const auto* box = dynamic_cast<const Box*>(interactionPicked.Get());
    const bool isBag = box && box->BoxType() == OrderType::DeliveryBag;
    switch (deed)
    {
    case Deed::Take: // on top of those already held
    {
        // A further box needs leave to carry several, room on the player's stack, and a ProductBox
        // both in the hands and in view. Without a player there is no stack, and so no room.
        const auto* stack = player ? player->Get<PlayerBoxHoldingStack>() : nullptr;
        const bool hasRoom = canCarryMultiplexes && stack && !stack->IsStackFull();
        return hasRoom && IsProductBoxPicked() && dynamic_cast<const ProductBox*>(&inView) && inView.isPickable;
    }
    case Deed::Fill:
        // Things of two kinds get this far, Shelf and MiscellaneousShelf. The type of the box
        // decides which will do, by kind for products and by class for the others.
        switch (box->BoxType())
        {
        case OrderType::Product: return inView.interactionType == InteractionType::Shelf;
        case OrderType::Battery: return !dynamic_cast<const ProductShelf*>(&inView);
        case OrderType::Film:
        case OrderType::DeliveryBag: return dynamic_cast<const ProductShelf*>(&inView);
        default: return false;
        }
    case Deed::HandOver: return isBag;
    case Deed::Serve: // without a customer, the box stays in the hands
    {
        const auto& counter = static_cast<const CashCounterBase&>(inView);
        return counter.Verb() == ActionVerb::Serve && counter.CanInteract() && counter.HasWaitingCustomersInQueue();
    }
    // Held litter and its bag are no Box and pass; a box passes unless it gives a reason to be
    // kept.
    case Deed::Bin: return !box || box->ReasonToKeep() == LocalizationType::None;
    // CurrentVerb() relies on this when it dereferences TopBox().
    case Deed::BinFromTrolley: return static_cast<const Trolley&>(*interactionPicked).HasBoxes();
    case Deed::LoadHeldBox: return dynamic_cast<const UnitBox*>(box);
    case Deed::Park: return dynamic_cast<const TrolleyStand*>(&inView);
    // Free hands never get here, since DeedWith() has returned before; what is held is the bag.
    case Deed::TakeLitter: return static_cast<const TrashBag&>(*interactionPicked).CanPickTrash();
    // Listed one by one instead of under a default, so that a compiler can point out a value added
    // later.
    case Deed::Nothing: case Deed::Tap: case Deed::HoldToMove: case Deed::HoldToMop: case Deed::LoadBoxInView:
    case Deed::SetDown: case Deed::Build: case Deed::ChargeThrow: return true;
    }
    return true;
}

// This also works for a thing that isn't in view. It leaves out what CurrentDeed() checks first:
// CanInteract() and anything that is being placed or built.
bool InteractionSystem::HasDeedFor(const Interactable& thing) const { return DeedWith(&thing) != Deed::Nothing; }

// The first reason that applies is returned, so the order of the tests matters. None means that
// there is nothing to tell the player.
LocalizationType InteractionSystem::WhyNot(const Interactable& thing) const
{
    const auto* box = dynamic_cast<const Box*>(interactionPicked.Get());
    // A box at a bin ends the search here either way, even when it has no reason to be kept.
    if (box && thing.interactionType == InteractionType::TrashBin) return box->ReasonToKeep();
    const auto* shelf = dynamic_cast<const Shelf*>(&thing);
    // A shelf is judged by its rack, for access as well as for the verb, while HasDeedFor() below
    // still asks about the shelf itself.
    const Interactable& wanted = shelf ? *shelf->GetRack() : thing;
    // Comes before the question of what is held, because a blocked rack is blocked for free hands
    // too.
    if (const auto* rack = dynamic_cast<const Rack*>(&wanted); rack && !rack->isAccessible) return LocalizationType::FridgeBlock;
    if (!interactionPicked || wanted.Verb() == ActionVerb::None) return LocalizationType::None; // free hands wouldn't help either
    if (HasDeedFor(thing)) return LocalizationType::None;                                       // it is only too far away
    switch (interactionPicked->interactionType)
    {
    case InteractionType::Box: return LocalizationType::PutBoxDownFirst;
    case InteractionType::LitterBag:
        // The bag gives its own reason only at another piece of litter; at anything else it gets
        // the same advice as a held piece.
        if (thing.interactionType == InteractionType::Litter) return static_cast<const TrashBag&>(*interactionPicked).WhyFull();
        [[fallthrough]];
    case InteractionType::Litter: return LocalizationType::EmptyLitterFirst;
    case InteractionType::Mop: return LocalizationType::PutMopAwayFirst;
    case InteractionType::Trolley: return LocalizationType::LeaveTrolleyFirst;
    default: return LocalizationType::None;
    }
}

// None can also come from a deed that exists, such as setting a box down against a wall or loading
// a full trolley. ActionClicked() then raises onPressedInVain, but still goes on to that deed's
// case.
ActionVerb InteractionSystem::CurrentVerb() const
{
    switch (CurrentDeed())
    {
    case Deed::Nothing: return ActionVerb::None;
    case Deed::Tap:
    case Deed::Take:
    // These deeds arise only with a thing in view, so it can be dereferenced.
    case Deed::HoldToMove: return interactionInView->Verb();
    case Deed::TakeLitter: return ActionVerb::Take;
    case Deed::HoldToMop: return ActionVerb::Mop;
    case Deed::Serve: return ActionVerb::Serve;
    case Deed::Fill:
    case Deed::HandOver: return PlaceVerb();
    case Deed::Bin: return ActionVerb::ThrowAway;
    case Deed::BinFromTrolley:
    {
        const Box& top = *static_cast<const Trolley&>(*interactionPicked).TopBox();
        return top.ReasonToKeep() == LocalizationType::None ? ActionVerb::ThrowAway : ActionVerb::None;
    }
    case Deed::LoadHeldBox: return LoadVerb(*interactionInView, *interactionPicked);
    case Deed::LoadBoxInView: return LoadVerb(*interactionPicked, *interactionInView);
    case Deed::Park: return ActionVerb::Park;
    case Deed::SetDown: return isBoxCollidingWall ? ActionVerb::None : ActionVerb::Place;
    case Deed::Build: return isRackColliding ? ActionVerb::None : ActionVerb::Place;
    case Deed::ChargeThrow: return ActionVerb::Throw;
    }
    return ActionVerb::None;
}

bool InteractionSystem::IsProductBoxPicked() const { return dynamic_cast<const ProductBox*>(interactionPicked.Get()); }

void InteractionSystem::ActionClicked()
{
    // While the held thing is still moving, the press is dropped altogether and doesn't even count
    // as made in vain.
    if (IsHeldMoving()) return;
    const Deed deed = CurrentDeed();
    UIVirtualActionButton* button = _uIVirtualActionButton.Get();
    // Holding the button down only fills: the aim may slip over a price tag or a bin on its way to the next shelf.
    _isRepeat = button && button->isContinualAction;
    // While the guide turns the view, it passes shelves that nobody has chosen.
    if (_isRepeat && (deed != Deed::Fill || (_guidePin && _guidePin->IsTurningView()))) return;

    // When there is a reason to tell, the event is left out, as Refuse() answers a press without a
    // deed. The time of the vain press is noted in both cases.
    const bool hasReason = interactionPrevented && WhyNot(*interactionPrevented) != LocalizationType::None;
    if (!_isRepeat && !hasReason && CurrentVerb() == ActionVerb::None) onPressedInVain.Raise();

    // Read at the release: a short press that has already done something must not also tap what is
    // in view by then. HoldToMove is left out, since its release may still turn out to be a tap.
    _hasActed = deed != Deed::Nothing && deed != Deed::HoldToMove;
    Interactable* inView = interactionInView.Get();
    switch (deed)
    {
    case Deed::Nothing:
        _pressedInVainAt = Engine::Time::Now();
        if (hasReason) return Refuse(WhyNot(*interactionPrevented));
        // With a box in the hands the button goes on repeating, so filling begins as soon as the
        // aim reaches a shelf that takes it.
        if (button && IsBoxInHold()) button->isContinualAction = isMouseOverButton; // the view may be turning to the rack
        return;
    case Deed::Tap: return Tap(inView, false);
    case Deed::Take: return PickUpClicked();
    case Deed::TakeLitter: return LitterAndTrashBagInteractionClicked(false);
    // The cast rests on IsFixtureKind(), by which DeedWith() chose this deed.
    case Deed::HoldToMove: return RackMouseDown(static_cast<ShopAsset*>(inView)->MainTransform());
    case Deed::HoldToMop: return RackMouseDown(inView->Owner());
    case Deed::Fill:
        // Set before placing, so that a Refuse() on the way can still end the repeating; set
        // afterwards, it would start it again.
        if (button) button->isContinualAction = isMouseOverButton;
        return PlaceClicked();
    case Deed::HandOver: return PlaceClicked();
    case Deed::Serve: return ServeWithFreeHands(static_cast<CashCounterBase&>(*inView));
    case Deed::Bin: return TrashClicked();
    case Deed::BinFromTrolley: return TrashClickedFromTrolley();
    case Deed::LoadHeldBox:
        // A false from Raise() is taken to mean that the trolley had no room.
        if (!onTrolleyClickedWithBox.Raise()) Refuse(LocalizationType::NotEnoughSpaceTrolley);
        return;
    case Deed::LoadBoxInView:
        if (!onBoxClickedWithTrolley.Raise()) Refuse(LocalizationType::NotEnoughSpaceTrolley);
        return;
    case Deed::Park:
        // The stand's listeners hear of it first; the false after that is the counterpart of the
        // true raised in PrepareToTake().
        onTrolleyStandClickedWithTrolley.Raise();
        return onUITrolleyClickedAction.Raise(false);
    case Deed::SetDown: return RackPlaceClicked();
    case Deed::Build:
        // Marked before it is set down, because the release of this same press is still to come
        // and may find the machine in view.
        if (!isRackColliding) MarkMachineAsBuilding(interactionPicked.Get(), true);
        return RackPlaceClicked();
    case Deed::ChargeThrow:
        // Only the charging starts here; ActionClickedUp() throws the ball.
        if (button) button->isContinualActionBall = true;
        return;
    }
}

// A vain press at 10.0 counts until just before 12.0. If there has been none yet, the answer is
// false.
bool InteractionSystem::HasJustPressedInVain() const
{
    constexpr double kJust = 2; // seconds
    return _pressedInVainAt && Engine::Time::Now() < *_pressedInVainAt + kJust;
}

// The thing must not be null. The kinds are listed without a default, so a new one needs its place
// here, be it among those that a tap leaves alone.
void InteractionSystem::Tap(Interactable* thing, bool byFinger)
{
    using enum InteractionType;
    // Taken before the handler runs and compared afterwards: the sound is played only if
    // CanInteract() has gone from true to false.
    const bool isStoreInReach = CanInteract();
    switch (thing->interactionType)
    {
    case PriceTag: PriceTagClicked(thing, byFinger); break;
    case CashCounter: CashCounterClicked(thing, byFinger); break;
    case ShopGate: ShopOpenCloseClicked(thing, byFinger); break;
    case Store: StoreLaptopClicked(thing, byFinger); break;
    case Cashier: CashierClicked(thing, byFinger); break;
    case ArcadeMachine: ArcadeMachineClicked(thing, byFinger); break;
    case TipJar: TipJarClicked(thing, byFinger); break;
    case CleaningToolShelf: CleaningToolDisplayShelfClicked(thing, byFinger); break;
    case Spillage: SpillageInteractionClicked(byFinger); break;
    case RewardTreeGift: RewardGiftClicked(thing, byFinger); break;
    case Customer: CustomerClicked(thing, byFinger); break;
    case Shelver: ShelverClicked(thing, byFinger); break;
    case LocationedReward: LocationedRewardClicked(thing, byFinger); break;
    case DeliveryPerson: DeliveryPersonInteractionClicked(false); break;
    case Kitten: KittenClicked(thing, byFinger); break;
    case Employee: EmployeeClicked(thing, byFinger); break;
    case VipCustomer: VipCustomerClicked(thing, byFinger); break;
    case FreeGoods: FreeGoodsInteractionClicked(byFinger); break;
    // A tap does nothing with these: they are carried, moved or filled.
    case Empty: case Box: case Rack: case Shelf: case TrashBin: case BasketBall: case Trolley: case SpecialFurniture:
    case MiscellaneousShelf: case GroundDecor: case WallDecor: case Litter: case LitterBag: case Mop: break;
    }
    if (isStoreInReach && !CanInteract()) SoundManager::Get().PlayTapSound(); // it has opened a panel
}

void InteractionSystem::Tapped(Interactable& thing)
{
    using enum InteractionType;
    // A thing that can't be used now gets its explanation before its kind is looked at. Without a
    // reason no toast appears, but the repeating still stops.
    if (interactionPrevented == &thing && CanInteract()) return Refuse(WhyNot(thing));
    switch (thing.interactionType)
    {
    // These take the way of the action button, and only when they are what is in view.
    case Box: case Trolley: case BasketBall: return BoxClicked(&thing);
    case Litter: return LitterAndTrashBagInteractionClicked(true);
    case PriceTag: case TipJar: case ArcadeMachine: case LocationedReward: return Tap(&thing, false); // they have no other use
    default: return Tap(&thing, true);
    }
}

// The release throws a held ball, closes a deed done on the way down, or becomes a tap on a till
// or an arcade machine. Only one of these happens for each release.
void InteractionSystem::ActionClickedUp(float timer)
{
    constexpr float kLongestTap = 0.25f; // seconds
    // Cleared before the early returns, so that it can't spill over into the next press.
    const bool hasActed = std::exchange(_hasActed, false);
    if (interactionPicked)
    {
        // A ball held against a wall stays in the hand, and the release does nothing with other
        // held things.
        if (BallInHand() && !isBoxCollidingWall) ThrowBall(timer);
        return;
    }
    // A press of 0.2 seconds is a tap; one of exactly 0.25 no longer is.
    if (!interactionInView || timer >= kLongestTap) return;
    if (hasActed) return MarkMachineAsBuilding(interactionInView.Get(), false); // it set something down in front of a till, for example
    // Holding the button on these begins to move them; if released before that, it was a tap.
    const InteractionType kind = interactionInView->interactionType;
    if (kind == InteractionType::CashCounter || kind == InteractionType::ArcadeMachine) Tap(interactionInView.Get(), false);
}

void InteractionSystem::BoxClicked(Interactable* interactable)
{
    // A locked mouse also presses the action button.
    if (interactionInView == interactable && !isMouseOverButton) ActionClicked();
}

bool InteractionSystem::IsHeldMoving() const { return interactionPicked && interactionPicked->inMovingState; }

void InteractionSystem::StopRepeating() const
{
    if (_uIVirtualActionButton) _uIVirtualActionButton->isContinualAction = false;
}

// The repeating stops first, so a button that stays down doesn't bring up the same toast again and
// again.
void InteractionSystem::Refuse(LocalizationType reason) const
{
    StopRepeating();
    if (reason != LocalizationType::None) Toasts::ShowToast(reason, false);
}

// Whatever can refuse sits in PrepareToTake(), before the hands change. After it, the new thing is
// put into interactionPicked first, so that the listeners of onInteractionPicked find it there.
void InteractionSystem::PickUpClicked()
{
    Interactable* thing = interactionInView.Get();
    if (!thing) return;
    HapticsManager::Get().PlayHaptics(hapticForce::Light);
    if (!PrepareToTake(*thing)) return;
    if (interactionPicked) onInteractionChange.Raise({}); // the buttons for what was held go
    interactionPicked = thing;
    TriggerInteractionOutView();
    onInteractionPicked.Raise();
}

// Besides deciding, it does what goes with the taking: it shows the build panel for fixtures, and
// plays the sound and moves the tutorial on for a box. The fixtures return early and so get
// neither sound nor tutorial from here.
bool InteractionSystem::PrepareToTake(Interactable& thing)
{
    // Returns true so that it can end a chain of conditions: a rack with a customer at it never
    // gets as far as the panel.
    const auto build = [](BuildPanelType panel, bool isSellable = false) {
        UIManager::Get().ShowStoreBuildPanel(panel, isSellable);
        return true; };
    const InteractionType kind = thing.interactionType;
    if (const auto* rack = dynamic_cast<Rack*>(&thing))
        return !rack->IsCustomerOnRack() && rack->isAccessible && build(BuildPanelType::Rack);
    // Counters of every type but Fixed are offered as sellable.
    if (const auto* counter = dynamic_cast<CashCounterBase*>(&thing))
        return build(BuildPanelType::CashCounter, counter->cashCounterType != CashCounterType::Fixed);
    if (kind == InteractionType::ArcadeMachine) return build(BuildPanelType::ArcadeMachine);
    if (kind == InteractionType::SpecialFurniture) return build(BuildPanelType::SpecialFurniture);
    if (kind == InteractionType::GroundDecor) return build(BuildPanelType::GroundDecor);
    if (kind == InteractionType::WallDecor)
        return build(BuildPanelType::WallDecor, ShopDataManager::Get().GetDecor(static_cast<DecorAsset&>(thing).decorType).isSellable);
    // TakeBall() is called for a ball only; if it succeeds, the code goes on to the sound below.
    if (kind == InteractionType::BasketBall && !TakeBall(thing)) return false;
    if (kind == InteractionType::Trolley)
    {
        if (!MayTakeTrolley(thing))
        {
            // A verb of None is answered with the hint about the battery; other obstacles refuse
            // without a word.
            if (thing.Verb() == ActionVerb::None) Refuse(LocalizationType::FillBattery);
            return false;
        }
        onUITrolleyClickedAction.Raise(true);
        return true;
    }
    const bool isBox = kind == InteractionType::Box;
    const bool sounds = isBox || kind == InteractionType::BasketBall; // tools have their own
    if (sounds) SoundManager::Get().PlaySound(SoundType::BoxPick, hapticForce::Light);
    if (isBox) TellTutorialOfTaking();
    return true;
}

void InteractionSystem::DropClicked()
{
    if (!interactionPicked || IsHeldMoving() || boxInPlacement || IsBuildAssetInHold()) return;
    if (isBoxCollidingWall) return Refuse(LocalizationType::NoRoomToThrow);
    auto* box = dynamic_cast<Box*>(interactionPicked.Get());
    // A bin counts even if it is only the prevented thing, as long as nothing else is in view. It
    // has to be found before LetGo() gives up the view.
    auto* bin = dynamic_cast<TrashBin*>((interactionInView ? interactionInView : interactionPrevented).Get());
    if (box)
    {
        SoundManager::Get().PlaySound(SoundType::BoxThrow, hapticForce::Light);
        box->hasThrown = true;
        // LetGo() empties interactionPicked, so the thrown box is kept here.
        tempPicked = box;
    }
    LetGo();
    // The bin is told last, when the box has left the hands.
    if (box && bin) bin->AwaitThrow(*box);
}

void InteractionSystem::LetGo()
{
    // Has to be asked while the litter is still held, before the next line empties the hands.
    if (IsLitterInHold()) Prefs::SetLitterCount(0);
    // A trolley stays in interactionPicked, so the listeners of onInteractionDroped still find it
    // there.
    if (!IsTrolleyInHold()) interactionPicked = nullptr;
    TriggerInteractionOutView();
    onInteractionDroped.Raise();
}
}
