/*
 * Creates litter, lists it and takes it off the list. New and restored pieces both go through
 * AddLitter, which offers them to the tutorial, but only new ones grow and raise the event. A
 * piece leaves the list through RemoveLitter, with experience, or through RemoveAllLitters,
 * without.
 */
#include "game/services/cleaning/LitterEmitter.h"
#include "game/economy/Purse.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "game/services/cleaning/TrashFileData.h"
#include "game/services/cleaning/TrashManager.h"

namespace Marrowby
{
bool LitterEmitter::IsLitterUnlocked() const
{
    const TrashManager& cleaning = TrashManager::Get();
    return cleaning.isCleaningServiceActive() && Prefs::UserLevel() >= cleaning.cleaningGameplayAbTest->litterUnlockLevel;
}

bool LitterEmitter::CheckLitterProbability() const
{
    return IsLitterUnlocked() && Roll(TrashManager::Get().cleaningGameplayAbTest->litterSpawnProbability);
}

Litter& LitterEmitter::GenerateLitter(const glm::vec3& position)
{
    const auto litterType = GetRandomEnumValue<LitterType>();
    // Only x and z of the position count: litter lies at height 0, turned at random.
    Litter& litter = AddLitter(litterType, {position.x, 0, position.z}, Engine::FromEuler({0, float(Engine::Random::Int(0, 360)), 0}));
    litter.Appear();
    TrashAddOrRemoved.Raise();
    return litter;
}

Litter& LitterEmitter::AddLitter(LitterType litterType, const glm::vec3& position, const glm::quat& rotation)
{
    Engine::Object* object = TrashManager::Get().Owner()->AddChild("Litter");
    object->SetPose(position, rotation);
    Litter* litter = object->Add<Litter>(litterType);
    _pieces.emplace_back(litter);
    CleaningTutorial::Get().SpawnTutorialArrow(*litter);
    return *litter;
}

Litter* LitterEmitter::GetNearestLitter(const glm::vec3& pos) const
{
    const auto distance = [&pos](const Engine::Ref<Litter>& litter) { return glm::distance(litter->Owner()->Position(), pos); };
    // Among equally near pieces the oldest wins, because the first minimum is taken.
    return _pieces.empty() ? nullptr : std::ranges::min_element(_pieces, {}, distance)->Get();
}

void LitterEmitter::RemoveLitter(Litter& litter)
{
    // A piece that isn't listed any more gives nothing, so its experience is granted once at most.
    if (std::erase(_pieces, &litter) == 0) return;
    TrashManager& cleaning = TrashManager::Get();
    Purse::AddUpdate_UserXp(cleaning.cleaningGameplayAbTest->xpPerLitter, false);
    // The piece is off the list by now, so neither this check nor a listener of the event still
    // finds it there.
    cleaning.AllowOpeningWhenClean();
    TrashAddOrRemoved.Raise();
}

int LitterEmitter::RemoveAllLitters()
{
    const std::vector<Engine::Ref<Litter>> taken = TakeUnclaimed();
    // TakeUnclaimed has already raised the event, so listeners saw the shorter list before these
    // objects were destroyed.
    for (const auto& litter : taken) litter->Owner()->Destroy();
    return int(taken.size());
}

void LitterEmitter::PopulateLitters(const std::vector<LitterFileData>& litterFileData)
{
    if (!TrashManager::Get().isCleaningServiceActive()) return;
    for (const LitterFileData& record : litterFileData) AddLitter(record.litterType, record.position, record.rotation.Quaternion());
}

std::vector<LitterFileData> LitterEmitter::SaveLitters() const
{
    std::vector<LitterFileData> records;
    // Pieces that a cleaner has claimed are saved too, but not the claim: they come back
    // unclaimed.
    for (const auto& litter : _pieces)
        records.push_back({litter->litterType, litter->Owner()->Position(), RotationFileData::Of(litter->Owner()->Rotation())});
    return records;
}
}
