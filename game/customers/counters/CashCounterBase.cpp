/*
 * Sets a counter up and handles it as the owner of a line, as something to tap and as a fixture
 * that can be moved. `Awake` creates the queue that the questions about the line go to, so it has
 * to run before them. It starts with a straight line of points, which `LayOutQueue` later replaces
 * with one fitted to the ground. The pose of the `Fixed` counter goes through `Prefs`:
 * `OnBuildAssetDropped` writes it and `TakeSavedPose` reads it.
 */
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/customers/counters/QueueLayout.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/Places.h"
#include "game/kit/hands/Hands.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/fixtures/AssetInteractArea.h"

namespace Marrowby
{
namespace
{
constexpr float kAroundCounter = 0.7f, kAroundWaiting = 0.6f; // metres of floor that others keep clear of
}

CashCounterBase::CashCounterBase(CashCounterType cashCounterType)
    : FurnitureAsset(InteractionType::CashCounter), cashCounterType(cashCounterType)
{
}

void CashCounterBase::Awake()
{
    if (cashCounterType == CashCounterType::Fixed)
    {
        // `OnBuildAssetDropped` sets this flag together with the pose, so a till that has been
        // moved before can be moved again and returns to its place.
        isPickable = Prefs::SecondCashCounterTestRun();
        if (isPickable) TakeSavedPose();
    }
    if (!tipJar) tipJar = Owner()->GetInChildren<TipJar>(true);
    bagArt = Owner()->FindChild("Bag");
    // The bag starts at scale 0, out of sight, until `SetBagVisibility` grows it to 1.
    bagArt->SetLocalScale(0);
    _queueManager = Owner()->Add<QueueManager>();
    Queue().SetQueuePoints(StraightLine(*Owner(), cashCounterType));
}

// The line

ActionVerb CashCounterBase::Verb() const { return ActionVerb::Serve; }
LocalizationType CashCounterBase::Hint() const { return LocalizationType::Checkout; }

CustomerBase* CashCounterBase::FirstCustomer() const { return dynamic_cast<CustomerBase*>(Queue().FirstEntity()); }
int CashCounterBase::CustomersCount() const { return Queue().Count(); }
int CashCounterBase::MaxCustomerCapacity() const { return Queue().MaxCapacity(); }

bool CashCounterBase::CanHaveCustomer() const
{
    // With a capacity of 4, two in line and one on the way, 3 < 4 lets one more come. After that 4
    // < 4 fails.
    return CustomersCount() + _goingToCashCounterCustomerCount < MaxCustomerCapacity() && !IsHeld();
}

void CashCounterBase::LayOutQueue(const Engine::WalkingGround& ground, std::span<const glm::vec3> taken)
{
    Queue().SetQueuePoints(FitLine(StraightLine(*Owner(), cashCounterType), ground, taken));
}

bool CashCounterBase::IsPointWithinSafeArea(const glm::vec3& point) const
{
    // The body is measured at `SavedPose()`, not at the present transform, and grown by 0.7 m on
    // each side. After that each point of the line counts, whether or not somebody stands there.
    // Height is ignored: an offset of 0.3 m in x and 0.4 m in z is 0.5 m, within the 0.6 m.
    const Engine::Bounds body = assetInteractArea->BoundsAt(SavedPose());
    if (Places::Area{body.low.x, body.high.x, body.low.z, body.high.z}.Grown(kAroundCounter, kAroundCounter).Contains(point)) return true;
    for (int i = 0; i < MaxCustomerCapacity(); ++i)
        if (const glm::vec3 off = Queue().QueuePoint(i).Position() - point; std::hypot(off.x, off.z) < kAroundWaiting) return true;
    return false;
}

// The player

bool CashCounterBase::CanInteract() const { return Hands::Get().CanInteract(); }

bool CashCounterBase::CanPick() const
{
    // Moving the counter moves its line too, so it waits until the shop is closed and the last
    // customer has gone, not just those in this line.
    return isPickable && !HasWaitingCustomersInQueue() && !Prefs::ShopIsOpened() && !CustomerAIManager::Get().HaveCustomersInShop();
}

void CashCounterBase::BaseInteract(bool status)
{
    const Hands& hands = Hands::Get();
    // Only a start with nothing picked goes on to the checkout prompt; the base class deals with
    // the rest.
    if (!status || hands.interactionPicked) return FurnitureAsset::BaseInteract(status);
    canHighlight = CanInteract();
    if (!canHighlight) return;
    Interact(true);
    hands.ShowActionHandFor(AlertName::StartCheckOut);
}

void CashCounterBase::OnPointerDown(const Engine::Pointer& pointer)
{
    // The base class gets the press only while the counter may be moved. Taps work at other times
    // too, as `OnPointerClick` doesn't ask `CanPick`.
    if (CanPick()) FurnitureAsset::OnPointerDown(pointer);
}

void CashCounterBase::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) OnTap();
}

void CashCounterBase::OnTap() { Hands::Get().Tapped(*this); }

void CashCounterBase::SetIntractableColliders(bool areEnabled)
{
    // Only colliders on this object itself are switched, not those of its children.
    for (const auto& component : Owner()->Components())
        if (auto* collider = dynamic_cast<Engine::Collider*>(component.get())) collider->SetEnabled(areEnabled);
}

// As a fixture

void CashCounterBase::SetLevel(int level)
{
    // The length of the line comes from `NewCashCounterExperience`; `level` itself only sets the
    // stars.
    Queue().UpdateMaxCustomerCapacity(Engine::World::Current().Find<NewCashCounterExperience>()->GetCashCounterCustomerQueueLimit());
    ShowLevelStars(*Owner(), level);
}

void CashCounterBase::TakeSavedPose()
{
    MainTransform()->SetPose(Prefs::DefaultCashCounterPosition(), Engine::FromEuler(Prefs::DefaultCashCounterRotation()));
}

void CashCounterBase::PickAsset()
{
    FurnitureAsset::PickAsset();
    DeInteract();
}

Box* CashCounterBase::CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot)
{
    // Only a new counter turns into a box, of its own type and at the start pose. For one that was
    // already placed there is no box to return.
    if (!isNewAsset) return nullptr;
    return TakePlaceBy(BoxDataManager::Get().CreateAndReturnImmediateBox(cashCounterType, startPos, startRot));
}

void CashCounterBase::OnBuildAssetDropped()
{
    FurnitureAsset::OnBuildAssetDropped();
    // The prefs hold a single counter's pose, so another type going past this line would overwrite
    // the first till's.
    if (cashCounterType != CashCounterType::Fixed) return;
    isPickable = true;
    Prefs::SetSecondCashCounterTestRun(true);
    Prefs::SetDefaultCashCounterPosition(MainTransform()->Position());
    Prefs::SetDefaultCashCounterRotation(MainTransform()->Euler());
}

void CashCounterBase::ApplyHoldingLayer(int layer)
{
    FurnitureAsset::ApplyHoldingLayer(layer);
    const bool isPlaced = layer != Engine::kLayerHeld;
    Queue().ShowMarkers(isPlaced);
    // A jar that isn't unlocked is left alone, so setting the counter down doesn't bring it into
    // view.
    if (tipJar && TipJarManager::Get().IsUnlocked()) tipJar->Owner()->SetActive(isPlaced);
}

void CashCounterBase::AddData() { ShopAssetManager::Get().AddCashCounterData(this, true); }
}
