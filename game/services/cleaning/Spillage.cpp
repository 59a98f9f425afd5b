/*
 * Takes a spill from spreading to removal. Its colliders are off while it spreads, and Wipe does
 * nothing until they are on. Mopping fills the timers of the zones, and when none is dirty, Wipe
 * calls CleanTheSpillage, which gives the reward at once and removes the object a little later. A
 * linked rack is closed on all sides in the meantime and opens again when the emitter reports no
 * spill that blocks it.
 */
#include "game/services/cleaning/Spillage.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/RackPlan.h"
#include "game/models/services/DirtModel.h"
#include "game/services/cleaning/CleaningReward.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "game/services/cleaning/MopInteraction.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/WallPosterAnim.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/store/racks/ProductRack.h"

namespace Marrowby
{
namespace
{
constexpr float kSpreadSeconds = 1.5f, kSignSeconds = 0.25f, kLingerSeconds = 1;

/// Seconds of rubbing in which a zone's timer grows by 1.
float CleaningTimerMax() { return float(kToolLevels - MopLevel()); }

std::vector<ProductRack*> AllSidesOf(const ProductRack& rack) { return rack.MainTransform()->GetAllInChildren<ProductRack>(); }

WallPosterAnim* CloseOff(ProductRack& side)
{
    constexpr float kAhead = 0.14f, kInset = 0.1f; // metres; the posts of neighbours stand side by side
    constexpr float kSeconds = 0.3f;
    const glm::vec3 size = PlanOf(side.GetRackType(), side.GetVariationType()).size;
    side.isAccessible = false;
    Engine::Object* banner = TrashManager::Get().Owner()->AddChild("Banner");
    // In front of the side, in its own space: a rack 1 metre deep puts the banner at z = -0.5 -
    // 0.14 = -0.64.
    banner->SetPose(side.Owner()->ToWorld({0, 0, -size.z / 2 - kAhead}), side.Owner()->Rotation() * Engine::FromEuler({0, 180, 0}));
    // It starts without height and rises from the floor.
    banner->SetLocalScale({1, 0, 1});
    Engine::Tween::Scale(banner, 1, kSeconds, {.ease = Engine::Ease::OutBack});
    // The inset counts at both ends: a side 2 metres wide gets a banner of 1.8.
    return banner->Add<WallPosterAnim>(size.x - 2 * kInset);
}
}

ActionVerb Spillage::Verb() const { return isBeingCleaned ? ActionVerb::None : ActionVerb::Mop; }
LocalizationType Spillage::Hint() const { return isBeingCleaned ? LocalizationType::None : LocalizationType::UseMop; }

void Spillage::Awake()
{
    constexpr glm::vec3 kAimedAt{kWidth + 0.3f, 0.1f, 1.5f}; // larger than the spill: the mop's head is closer than the aim
    Engine::Object* model = Owner()->Attach(BuildSpill(spillageType));
    _art = model->FindChild("Zones");
    _cleanUpSign = model->FindChild("Sign");
    // Cancels the spill's own scale, so that the sign is equally large at small and large spills:
    // at a scale of 2 it gets 0.5.
    _cleanUpSign->SetLocalScale(1.0f / Owner()->LocalScale());
    _outline = model->Add<Engine::Outline>();
    // Child i is paired with the size of zone i, so the order of the model's zones must match
    // SizeOfZone.
    for (size_t i = 0; i < _art->ChildCount(); ++i) _mopInteractions.emplace_back(_art->Child(i)->Add<MopInteraction>(SizeOfZone(i)));
    Owner()->SetLayer(Engine::kLayerInteraction);
    _collider = Owner()->Add<Engine::BoxCollider>(kAimedAt);
    _collider->SetTrigger(true);

    constexpr glm::vec3 kSign{0.36f, 0.62f, 0.3f}; // it catches the eye, so players aim at it
    const glm::vec3 scale = Owner()->LocalScale();
    // Divided by the spill's scale like the sign itself, so that the two keep matching.
    _signCollider = Owner()->Add<Engine::BoxCollider>(kSign / scale, glm::vec3(0, kSign.y / 2, 0) / scale);
    _signCollider->SetTrigger(true);
}

void Spillage::SpreadFrom(const glm::vec3& pivotPosition)
{
    _collider->SetEnabled(false);
    _signCollider->SetEnabled(false);
    _cleanUpSign->SetLocalScale(0);
    // The art starts at the pivot in the world and slides back to the spill's own origin while it
    // grows.
    _art->SetPosition(pivotPosition);
    _art->SetLocalScale(0);
    Engine::Tween::LocalPosition(_art.Get(), glm::vec3(0), kSpreadSeconds);
    Engine::Tween::Scale(_art.Get(), 1, kSpreadSeconds).Then([this] {
        // A cleaner can finish the spill while it is still spreading. The collider must then stay
        // off and the sign down.
        if (_isCleaned) return;
        _collider->SetEnabled(true);
        SetCleanSignAnimation(!Hands::Get().IsMopInHold() && !isBeingCleaned); });
}

void Spillage::LinkSpillToRack(ProductRack& rack)
{
    _rackWithSpill = &rack;
    // A spill blocks the whole fixture, so each side is closed and gets its own banner.
    for (ProductRack* side : AllSidesOf(rack)) _banners.emplace_back(CloseOff(*side));
}

ProductRack* Spillage::RackWithSpill() const { return _rackWithSpill.Get(); }

float Spillage::GetRadius() const { return kWidth / 2 * Owner()->Scale().x; }

void Spillage::OnPointerClick(const Engine::Pointer& pointer)
{
    if (Hands& hands = Hands::Get(); IsTap(pointer) && hands.interactionInView == this) hands.Tapped(*this);
}

// Mopping

void Spillage::Wipe(const glm::vec3& point, float radius, float seconds)
{
    // A disabled collider means that the spill is still spreading or already cleaned. Below, a
    // longer CleaningTimerMax slows the work: at 3, a zone takes 0.7 * 3 = 2.1 seconds of rubbing.
    if (isBeingCleaned || !_collider->IsEnabled()) return;
    for (const auto& zone : _mopInteractions)
        if (zone->Touches(point, radius)) zone->Wipe(seconds / CleaningTimerMax());
    if (!SpillRemaining()) CleanTheSpillage(false);
}

void Spillage::WipeUpTo(float share)
{
    // Zones are finished one after the other. With 4 zones and a share of 0.6 this starts at 2.4:
    // the first two zones are filled up, the third gets to 0.4 * 0.7 = 0.28, and the fourth is
    // left alone because its target is negative. Zones that are further along keep their progress.
    // Even a share of 1 doesn't end the spill: that takes CleanTheSpillage.
    float zones = share * float(_mopInteractions.size());
    for (const auto& zone : _mopInteractions)
    {
        const float missing = zones-- * MopInteraction::cleaningThreshold - zone->CleaningTimer();
        if (missing > 0) zone->Wipe(missing);
    }
}

bool Spillage::SpillRemaining() const { return std::ranges::any_of(_mopInteractions, &MopInteraction::IsDirty); }

// The share that is already wiped: 0 for an untouched spill, 1 when all zones are clean. Two clean
// zones out of four give 0.5.
float Spillage::SpillRemainingTime() const
{
    float timers = 0;
    for (const auto& zone : _mopInteractions) timers += zone->CleaningTimer();
    return timers / (MopInteraction::cleaningThreshold * float(_mopInteractions.size()));
}

void Spillage::SetCleanSignAnimation(bool status)
{
    // Also while the sign is hidden: players who aimed at it go on wiping without looking down.
    _signCollider->SetEnabled(!isBeingCleaned && !_isCleaned);
    // The sign may still be moving the other way, and two tweens would fight over its scale.
    Engine::Tween::StopAll(_cleanUpSign.Get());
    Engine::Tween::Scale(_cleanUpSign.Get(), status ? 1.0f / Owner()->LocalScale() : glm::vec3(0), kSignSeconds,
                         {.ease = status ? Engine::Ease::OutBack : Engine::Ease::InQuad});
}

// The end

void Spillage::CleanTheSpillage(bool isCleaner)
{
    constexpr float kRewardSize = 1.7f;
    // The player and a cleaner can both get here. Only the first call gives the reward and counts
    // for the tasks.
    if (std::exchange(_isCleaned, true)) return;
    TrashManager& cleaning = TrashManager::Get();
    SoundManager::Get().PlaySound(SoundType::SpillCleaned);
    if (!isCleaner) CleaningTutorial::Get().OnSpillCleaned();
    cleaning.spillageEmitter.RemoveSpillage(*this, isCleaner);
    CountSpillsForTasks(1);

    _collider->SetEnabled(false);
    // A cleaner may finish while zones are still dirty. The full threshold completes any of them,
    // since Wipe stops at the limit, and clean ones ignore it.
    for (const auto& zone : _mopInteractions) zone->Wipe(MopInteraction::cleaningThreshold);
    SetCleanSignAnimation(false);
    for (const auto& banner : _banners) banner->EnableFading();
    // With 0 for a cleaner, only the stars appear.
    ShowCleaningReward(Owner()->Position(), isCleaner ? 0 : cleaning.cleaningGameplayAbTest->xpPerSpill, kRewardSize);
    // The delay leaves time for the zones to fade, which takes half a second, and for the sign to
    // shrink.
    Delay("Destroy", kLingerSeconds, [this] { DestroyTheSpillage(); });
}

void Spillage::DestroyTheSpillage()
{
    // Another spill may still lie at the same rack, which then stays closed.
    if (_rackWithSpill && !TrashManager::Get().spillageEmitter.Blocks(*_rackWithSpill))
        for (ProductRack* side : AllSidesOf(*_rackWithSpill)) side->isAccessible = true;
    // The banners are children of the trash manager's object, so they wouldn't disappear along
    // with the spill.
    for (const auto& banner : std::exchange(_banners, {})) banner->Owner()->Destroy();
    Owner()->SetActive(false);
    Owner()->Destroy();
}
}
