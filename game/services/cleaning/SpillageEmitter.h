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

/// Creates and lists the spills.
class SpillageEmitter : public DirtEmitter<Spillage>
{
public:
    SpillageEmitter() : DirtEmitter({.min = 5, .max = 15, .customerReaction = 1}) {}

    static bool CanSpill(const ProductRack& rack); ///< it keeps its goods cold
    bool IsSpillUnlocked() const;
    bool CheckSpillageProbability() const;
    bool AlreadyHadSpillageAtPoint(const glm::vec3& point) const;
    Spillage& GenerateSpill(ProductRack& rack); ///< of a random kind, regardless of level and limit

    bool NoSpillage() const { return _pieces.empty(); }
    int spillCount() const { return UnclaimedCount(); }
    Spillage* GetSpillage() const;                 ///< a random one, claimed or not; none when there isn't any
    bool Blocks(const ProductRack& rack) const;    ///< there is a spill in front of one of its sides
    void SetSpillageCleanUpSign(bool cleanUpSign); ///< of all that aren't claimed

    void RemoveSpillage(Spillage& spillage, bool isCleaner); ///< it was mopped up: only the player's own work brings experience
    int RemoveAllSpillages();                                ///< except claimed ones, without experience; returns how many

    void PopulateSpillages(const std::vector<SpillageFileData>& spillageFileData);
    std::vector<SpillageFileData> SaveSpillage() const;

private:
    Spillage& AddSpillage(SpillageType spillageType, const Engine::Pose& pose, ProductRack& rack);
};
}
