#pragma once
#include "game/services/cleaning/DirtEmitter.h"
#include "game/services/cleaning/Litter.h"
#include <glm/gtc/quaternion.hpp>

namespace Marrowby
{
struct LitterFileData;

/// Creates and lists the litter.
class LitterEmitter : public DirtEmitter<Litter>
{
public:
    LitterEmitter() : DirtEmitter({.min = 10, .max = 20, .customerReaction = 10}) {}

    bool IsLitterUnlocked() const;
    bool CheckLitterProbability() const;
    Litter& GenerateLitter(const glm::vec3& position); ///< of a random kind, regardless of level and limit

    bool NoLitters() const { return _pieces.empty(); }
    int litterCount() const { return UnclaimedCount(); }
    Litter* GetNearestLitter(const glm::vec3& pos) const; ///< claimed or not; none when there isn't any

    void RemoveLitter(Litter& litter); ///< it was picked up: the player gets the experience, whoever did it
    int RemoveAllLitters();            ///< except claimed ones, without experience; returns how many

    void PopulateLitters(const std::vector<LitterFileData>& litterFileData);
    std::vector<LitterFileData> SaveLitters() const;

private:
    Litter& AddLitter(LitterType litterType, const glm::vec3& position, const glm::quat& rotation);
};
}
