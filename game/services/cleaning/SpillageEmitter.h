#pragma once
#include "game/services/cleaning/DirtEmitter.h"
#include "game/services/cleaning/Spillage.h"

namespace Engine
{
struct Pose;
}

namespace Marrowby
{
struct SpillageFileData;

/// Makes and lists the spills.
class SpillageEmitter : public DirtEmitter<Spillage>
{
public:
    SpillageEmitter() : DirtEmitter({.min = 5, .max = 15, .customerReaction = 1}) {}

    static bool CanSpill(const ProductRack& rack); ///< it keeps its goods cold
    bool IsSpillUnlocked() const;
    bool CheckSpillageProbability() const;
    bool AlreadyHadSpillageAtPoint(const glm::vec3& point) const;
    Spillage& GenerateSpill(ProductRack& rack); ///< of any kind, whatever level and limit say

    bool NoSpillage() const { return _pieces.empty(); }
    int spillCount() const { return UnclaimedCount(); }
    Spillage* GetSpillage() const;                 ///< any, claimed or not; none when there isn't any
    bool Blocks(const ProductRack& rack) const;    ///< a spill lies before one of its sides
    void SetSpillageCleanUpSign(bool cleanUpSign); ///< of all that aren't claimed

    void RemoveSpillage(Spillage& spillage, bool isCleaner); ///< it was mopped up: only the player's own work brings experience
    int RemoveAllSpillages();                                ///< but the claimed, without experience; answers how many

    void PopulateSpillages(const std::vector<SpillageFileData>& spillageFileData);
    std::vector<SpillageFileData> SaveSpillage() const;

private:
    Spillage& AddSpillage(SpillageType spillageType, const Engine::Pose& pose, ProductRack& rack);
};
}
