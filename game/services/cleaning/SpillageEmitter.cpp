/*
 * Creates the puddles in front of cooled racks, keeps them in `_pieces` and turns that list into
 * file records and back. New spills and restored ones meet in AddSpillage, which builds the
 * object, ties it to its rack and lists it. A spill leaves the list through RemoveSpillage once it
 * is mopped up, or through RemoveAllSpillages, which takes the unclaimed ones together. Making and
 * mopping up a spill raise TrashAddOrRemoved, on which the lists are saved.
 */
#include "game/services/cleaning/SpillageEmitter.h"
#include "game/economy/Purse.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/models/goods/RackPlan.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "game/services/cleaning/TrashFileData.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"

namespace Marrowby
{
namespace
{
/// A rack doesn't move while there is a spill in front of it, so its place identifies it. The record's numbers don't: they call a plain
/// deli a fridge.
ProductRack* RackBehind(const glm::vec3& spill)
{
    constexpr float kTolerance = 0.3f; // metres
    ProductRack* nearest = nullptr;
    // The tolerance is also the first value to beat: a rack 0.3 m away or farther is refused, and
    // of the nearer ones the closest wins. With cooled racks at 0.25 and 0.1, the second replaces
    // the first.
    float least = kTolerance;
    for (ProductRack* rack : ShopAssetManager::Get().GetProductionRacks())
    {
        const float distance = glm::distance(rack->SpillPoint().Position(), spill);
        if (!SpillageEmitter::CanSpill(*rack) || distance >= least) continue;
        nearest = rack;
        least = distance;
    }
    return nearest;
}
}

bool SpillageEmitter::CanSpill(const ProductRack& rack)
{
    const RackType type = rack.GetRackType();
    return type == RackType::Fridge || type == RackType::Freezer || type == RackType::Deli;
}

bool SpillageEmitter::IsSpillUnlocked() const
{
    const TrashManager& cleaning = TrashManager::Get();
    // The unlock level itself counts: if it is 8, a player on level 8 gets spills.
    return cleaning.isSpillServiceActive() && Prefs::UserLevel() >= cleaning.cleaningGameplayAbTest->spillUnlockLevel;
}

bool SpillageEmitter::CheckSpillageProbability() const
{
    return IsSpillUnlocked() && Roll(TrashManager::Get().cleaningGameplayAbTest->spillSpawnProbability);
}

// A point is covered up to and including the radius, so a neighbour's wide puddle can also keep a
// rack from getting its own.
bool SpillageEmitter::AlreadyHadSpillageAtPoint(const glm::vec3& point) const
{
    const bool isCovered = std::ranges::any_of(_pieces, [&point](const Engine::Ref<Spillage>& spill) {
        return glm::distance(spill->Owner()->Position(), point) <= spill->GetRadius(); });
    Engine::Log::Info("Already Had Spillage: {}", isCovered);
    return isCovered;
}

Spillage& SpillageEmitter::GenerateSpill(ProductRack& rack)
{
    constexpr float kOverhang = 0.2f; // metres by which it is wider than its rack
    const float width = PlanOf(rack.GetRackType(), rack.GetVariationType()).size.x + kOverhang;
    // Scale 1 is the upper limit. A rack 1.2 m wide gives 1.4 / 1.7, about 0.82; from 1.5 m on the
    // result stays at 1.
    const Engine::Pose pose{rack.SpillPoint().Position(), rack.Owner()->Rotation(), glm::vec3(std::min(width / Spillage::kWidth, 1.0f))};
    Spillage& spill = AddSpillage(GetRandomEnumValue<SpillageType>(), pose, rack);
    // This stays out of AddSpillage because a restored spill has already run out.
    spill.SpreadFrom(rack.Owner()->Position());
    // Raised after the spill is listed, so that a save started by it includes the new one.
    TrashAddOrRemoved.Raise();
    return spill;
}

// Checks neither level, chance nor whether the place is taken, and raises no event itself: that is
// up to the callers.
Spillage& SpillageEmitter::AddSpillage(SpillageType spillageType, const Engine::Pose& pose, ProductRack& rack)
{
    Engine::Object* object = TrashManager::Get().Owner()->AddChild("Spill");
    object->SetPose(pose.position, pose.rotation);
    object->SetLocalScale(pose.scale);
    Spillage* spill = object->Add<Spillage>(spillageType);
    spill->LinkSpillToRack(rack);
    _pieces.emplace_back(spill);
    CleaningTutorial::Get().SpawnTutorialArrow(*spill);
    return *spill;
}

Spillage* SpillageEmitter::GetSpillage() const { return _pieces.empty() ? nullptr : GetRandomElement(_pieces).Get(); }

bool SpillageEmitter::Blocks(const ProductRack& rack) const
{
    return std::ranges::any_of(_pieces, [&rack](const Engine::Ref<Spillage>& spill) {
        // Main transforms are compared instead of racks, so that a spill at one side blocks the
        // others too. A spill whose rack is gone blocks nothing.
        return spill->RackWithSpill() && spill->RackWithSpill()->MainTransform() == rack.MainTransform(); });
}

void SpillageEmitter::SetSpillageCleanUpSign(bool cleanUpSign)
{
    for (const auto& spill : _pieces)
        if (!spill->isBeingCleaned) spill->SetCleanSignAnimation(cleanUpSign);
}

void SpillageEmitter::RemoveSpillage(Spillage& spillage, bool isCleaner)
{
    // Erasing is also the guard: a spill that isn't listed, as on a second call, brings no
    // experience and raises nothing. It has to come before AllowOpeningWhenClean, which must find
    // the spill gone.
    if (std::erase(_pieces, &spillage) == 0) return;
    TrashManager& cleaning = TrashManager::Get();
    if (!isCleaner) Purse::AddUpdate_UserXp(cleaning.cleaningGameplayAbTest->xpPerSpill);
    cleaning.AllowOpeningWhenClean();
    TrashAddOrRemoved.Raise();
}

int SpillageEmitter::RemoveAllSpillages()
{
    // The spills leave the list before they are destroyed, so the loop runs over a separate list
    // and `_pieces` holds none of them any more.
    const std::vector<Engine::Ref<Spillage>> taken = TakeUnclaimed();
    for (const auto& spill : taken) spill->DestroyTheSpillage();
    return int(taken.size());
}

void SpillageEmitter::PopulateSpillages(const std::vector<SpillageFileData>& spillageFileData)
{
    if (!TrashManager::Get().isSpillServiceActive()) return;
    for (const SpillageFileData& record : spillageFileData)
    {
        // The file isn't part of the cloud copy: after a restore it may describe a different store.
        if (ProductRack* rack = RackBehind(record.position))
            AddSpillage(record.spillageType, {record.position, record.rotation.Quaternion(), record.scale}, *rack);
        else Engine::Log::Warning("A saved spill is left out: no rack stands behind it");
    }
}

std::vector<SpillageFileData> SpillageEmitter::SaveSpillage() const
{
    std::vector<SpillageFileData> records;
    for (const auto& spill : _pieces)
    {
        const ProductRack* rack = spill->RackWithSpill();
        // Without a rack there is nothing that RackBehind could match at the next start.
        if (!rack) continue;
        const Engine::Pose& pose = spill->Owner()->WorldPose();
        records.push_back({spill->spillageType, pose.position, RotationFileData::Of(pose.rotation), pose.scale,
                           GetRackNum(rack->GetRackType(), rack->GetVariationType()), GetRackVariationNum(rack->GetVariationType())});
    }
    return records;
}
}
