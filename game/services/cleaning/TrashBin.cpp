/*
 * Swallows what is put or thrown into a bin, and pays for it where that is due. Things from the
 * hands of the player or the staff fly in by a routine; a thrown box is steered by AwaitThrow and
 * taken by Catch when it hits the bin. Both of the player's ways pass through ChecKRecycleBin,
 * which tries to sell a box and otherwise pays the recycling bonus. While a thing from the hands
 * flies in, `isInTransition` makes the bin ignore collisions. The lid is moved only at a bin that
 * pays for recycling.
 */
#include "game/services/cleaning/TrashBin.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/tween/Tween.h"
#include "engine/visual/WorldText.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/services/BinModel.h"
#include "game/models/services/Sparkles.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/TrashBag.h"
#include "game/store/ArcFlight.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/ProductBox.h"

namespace Marrowby
{
namespace
{
constexpr float kLidSeconds = 0.25f, kCatchSeconds = 0.3f, kCashTextSeconds = 5;
constexpr float kCashTextHeight = 0.22f, kCashTextAbove = 0.36f; // metres: its own height, and that above the rim
constexpr Colour kCashColour = 0x2E9E3E;

/// From now on only the bin moves it, and nothing bumps into it.
void TakeOutOfPhysics(Engine::Object& thing)
{
    // A tween that is still running would fight with the coming flight over position and scale.
    Engine::Tween::StopAll(&thing);
    for (auto* collider : thing.GetAllInChildren<Engine::Collider>()) collider->SetEnabled(false);
    if (auto* body = thing.Get<Engine::RigidBody>()) body->SetEnabled(false);
}

// Kept apart from FlyIn, which the staff use too: their dumping gives no sound and doesn't count
// as an action of the player.
void AnswerPlayersDump()
{
    SoundManager::Get().PlaySound(SoundType::TrashThrow, hapticForce::Medium);
    AdsCaller::Get().ActionFinished();
}
}

TrashBin::TrashBin(bool isRecycleBin, Engine::Object* model)
    : Interactable(InteractionType::TrashBin), isRecycleBin(isRecycleBin), _model(model)
{
    _outline = model->Add<Engine::Outline>();
    // Other bins leave `_trashLid` empty, so SlideLid may be called only after Pays(), which is
    // false for them.
    if (isRecycleBin) _trashLid = model->FindChild("Rails")->FindChild("Lid");
}

void TrashBin::Awake()
{
    _cashText = Owner()->AddChild("Cash text");
    _cashText->SetActive(false);
    auto* text = _cashText->Add<Engine::WorldText>("", kCashTextHeight, Palette::kWhite);
    text->SetPlate(kCashColour);
    text->SetFacesCamera(true);
}

void TrashBin::BaseInteract(bool status)
{
    const Hands& hands = Hands::Get();
    if (!status) DeInteract();
    else if (hands.IsTrolleyInHold() || hands.IsBoxInHold()) BaseInteract(hands.interactionPicked.Get());
    else canHighlight = false;
}

void TrashBin::BaseInteract(Interactable*)
{
    Interact(false); // in the colour of warnings: what goes in is gone
    Hands::Get().ShowActionHandFor(AlertName::DumpEmptyBox);
}

LocalizationType TrashBin::Hint() const
{
    const Hands& hands = Hands::Get();
    // This asks for the kind of bin and not for Pays(), since TrashManager hides the recycling bin
    // while recycling is off.
    if (hands.interactionPicked && isRecycleBin) return LocalizationType::RecycleTrash;
    return hands.IsLitterInHold() ? LocalizationType::DiscardTrash : LocalizationType::DiscardBoxes;
}

// The middle of the rim, in world space. Flights and throws end here, and the cash text rises from
// here.
glm::vec3 TrashBin::DumpTarget() const { return Owner()->ToWorld({0, kBinSize.y, 0}); }

// From the hands

void TrashBin::DumpItem(Engine::Object* thing)
{
    StartRoutine(TakeFromPlayer(thing));
    Hands::Get().onBoxDelete.Raise();
    // Pay is settled while the thing is still in the air: FlyIn destroys it on arrival, and its
    // type and contents must be read before. This also sets `_isLitterThrown`, which
    // TakeFromPlayer reads at its end.
    ChecKRecycleBin(*thing);
}

void TrashBin::ShelverDumpItem(Engine::Object* thing) { StartRoutine(FlyIn(thing)); }

Engine::Routine TrashBin::FlyIn(Engine::Ref<Engine::Object> thing)
{
    isInTransition = true;
    TakeOutOfPhysics(*thing);
    thing->SetLayer(Engine::kLayerOffTrolley);
    // Detached, so that it no longer moves along with whatever carried it.
    thing->SetParent(nullptr);
    co_await MoveObjectOnCurve(thing, {.position = DumpTarget(), .rotation = thing->Rotation(), .scale = glm::vec3(0)});
    // Something else may have destroyed it during the flight. The bin then still ends the
    // transition, or it would go on ignoring thrown boxes.
    if (thing) thing->Destroy();
    isInTransition = false;
    Gulp();
}

Engine::Routine TrashBin::TakeFromPlayer(Engine::Ref<Engine::Object> thing)
{
    // The lid gets 0.25 s beyond the flight time before it starts to close, and needs another 0.25
    // s to shut. The wait of 0.5 s after the landing covers both, so the tutorial goes on when the
    // lid is shut.
    CloseLidAfter(Hands::Get().placeItemSpeedTime + kLidSeconds);
    co_await FlyIn(thing);
    AnswerPlayersDump();
    co_await Engine::Seconds(2 * kLidSeconds); // the lid waits, then shuts
    CleaningTutorial::Get().OnDumped(_isLitterThrown);
}

// Thrown

void TrashBin::AwaitThrow(Box& box)
{
    // A refused box keeps its own course. It isn't caught if it hits the bin anyway, because
    // WasThrownAtBin asks for the same reason.
    if (const LocalizationType reason = box.ReasonToKeep(); reason != LocalizationType::None) return Toasts::ShowWarning(reason);
    constexpr float kShortestSeconds = 0.45f, kSecondsPerMetre = 0.08f, kPatienceSeconds = 0.5f;
    const glm::vec3 way = DumpTarget() - box.Owner()->Position();
    // From 5 m away this gives 0.45 + 0.08 * 5 = 0.85 s. The fixed part also keeps the division
    // below from dividing by zero.
    const float seconds = kShortestSeconds + kSecondsPerMetre * glm::length(way);
    // The first term alone would reach the target in a straight line. Gravity pulls the box down
    // by g * t * t / 2 on the way, and an extra upward speed of g * t / 2 makes up for just that.
    box.Rigidbody()->SetVelocity(way / seconds + glm::vec3(0, Engine::RigidBody::kGravity * seconds / 2, 0));
    _awaited = &box;
    // Without this, the timer of an earlier throw could clear `_awaited` while the new box is
    // still flying.
    CancelDelayed("Missed");
    Delay("Missed", seconds + kPatienceSeconds, [this] { _awaited = nullptr; });
    if (Pays()) SlideLid(kLidOpen);
    CloseLidAfter(seconds + kPatienceSeconds);
}

/// A box that tumbles against a bin by chance, or is carried into it, isn't meant to go in.
bool TrashBin::WasThrownAtBin(const Box& box) const
{
    const Hands& hands = Hands::Get();
    if (box.ReasonToKeep() != LocalizationType::None || box.isDumping || !box.Rigidbody()->IsFree()) return false;
    // Either the box was steered here by AwaitThrow, or it is the one the hands still remember
    // while the player looks at a bin, which need not be this one.
    return _awaited == &box || (hands.tempPicked == &box && dynamic_cast<TrashBin*>(hands.interactionInView.Get()));
}

void TrashBin::OnCollisionEnter(Engine::Collider& other)
{
    if (isInTransition) return;
    if (Box* box = other.Get<Box>(); box && WasThrownAtBin(*box)) Catch(*box);
}

void TrashBin::Catch(Box& box)
{
    Hands& hands = Hands::Get();
    // The hands let go of the box and of what is in view before the box is destroyed.
    hands.tempPicked = nullptr;
    hands.TriggerInteractionOutView();
    Engine::Object* thing = box.Owner();
    // Comes before the box is removed, while its contents can still be valued. Unlike a box given
    // to DumpItem, a thrown one is still registered, so Catch has to remove it.
    ChecKRecycleBin(*thing);
    BoxDataManager::Get().RemoveBox(&box);
    if (const auto* units = dynamic_cast<const UnitBox*>(&box); units && units->ItemsAvailable())
        Toasts::ShowWarning(LocalizationType::ItemsLeftInBox);

    // With its colliders off the box can't hit the bin again and be paid for twice.
    TakeOutOfPhysics(*thing);
    thing->SetLayer(Engine::kLayerDefault);
    Engine::Tween::Position(thing, DumpTarget(), kCatchSeconds);
    Engine::Tween::Scale(thing, 0, kCatchSeconds).Then([thing] { thing->Destroy(); }).Then(this, &TrashBin::Gulp);
    CloseLidAfter(kCatchSeconds);
    AnswerPlayersDump();
    if (AlertSystem::Get().CompleteIfActive(AlertName::DumpEmptyBox)) Prefs::SetDumpEmptyBox(1);
}

void TrashBin::Gulp() { Engine::Tween::PunchScale(_model.Get(), {0.12f, -0.1f, 0.12f}, 0.4f, {.frequency = 4}); }

// Recycling

bool TrashBin::Pays() const { return isRecycleBin && TrashManager::Get().IsRecyclingEnabled(); }

// A box with a resale value is sold at any bin and earns no bonus on top. Everything else pays
// only at a working recycling bin: a box a fixed sum, a litter bag by the piece. At a bonus of
// 0.5, a count of 12 pieces brings 6. The litter count must therefore not be reset before this
// runs.
void TrashBin::ChecKRecycleBin(const Engine::Object& thing)
{
    if (const Box* box = thing.Get<Box>(); (box && Sell(*box)) || !Pays()) return;
    const CleaningGameplayAbTest& rules = *TrashManager::Get().cleaningGameplayAbTest;
    _isLitterThrown = thing.Get<TrashBag>() != nullptr;
    PayOut(_isLitterThrown ? rules.trashRecyclingBonus * float(Prefs::LitterCount()) : rules.boxRecyclingBonus, CashSourceType::TrashRecycle);
}

bool TrashBin::Sell(const Box& box)
{
    const float value = box.ResaleValue();
    if (value <= 0) return false;
    PayOut(value, CashSourceType::FurnitureSold);
    SoundManager::Get().PlaySound(SoundType::StructureSellSound);
    // The box is destroyed soon after, so a listener must not hold on to the reference.
    onSold.Raise(box);
    return true;
}

void TrashBin::PayOut(float amount, CashSourceType source)
{
    using Engine::Tween;
    constexpr float kPopSeconds = 0.45f;
    Purse::AddCash(amount, source);
    SoundManager::Get().PlaySound(SoundType::RecycleBinDump);
    // Furniture is also sold at bins without a lid, hence the check.
    if (Pays()) SlideLid(kLidOpen);
    Sparkle(*Owner()->Parent(), DumpTarget(), kCashColour);

    Engine::Object* text = _cashText.Get();
    text->Get<Engine::WorldText>()->SetText(MoneyWithCents(amount));
    text->SetActive(true);
    text->SetPosition(DumpTarget());
    text->SetLocalScale(0);
    // An earlier payment may still be moving the text. It is stopped before the new tweens start
    // from the rim at a scale of 0.
    Tween::StopAll(text);
    Tween::LocalPosition(text, Engine::Axis::Y, kBinSize.y + kCashTextAbove, kPopSeconds, {.ease = Engine::Ease::OutBack});
    Tween::Scale(text, 1, kPopSeconds, {.ease = Engine::Ease::OutBack});
    // A second payment within 5 s restarts the time; otherwise the first timer would hide the new
    // amount too early.
    CancelDelayed("HideText");
    Delay("HideText", kCashTextSeconds, [text] { text->SetActive(false); });
}

void TrashBin::SlideLid(float to)
{
    // A lid that is halfway turns round from where it is, with no second tween pulling the other
    // way.
    Engine::Tween::StopAll(_trashLid.Get());
    Engine::Tween::LocalPosition(_trashLid.Get(), Engine::Axis::X, to, kLidSeconds, {.ease = Engine::Ease::Linear});
}

/// The lid stays open for things that follow in quick succession.
void TrashBin::CloseLidAfter(float seconds)
{
    if (!Pays()) return;
    // The latest request replaces the pending one even if it is sooner: when a thrown box is
    // caught, 0.3 s takes the place of what was left of the wait.
    CancelDelayed("CloseLid");
    Delay("CloseLid", seconds, [this] { SlideLid(kLidShut); });
}
}
