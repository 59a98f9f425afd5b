#pragma once
#include "game/staff/agents/EmployeeBase.h"

namespace Marrowby
{
class Litter;
class Spillage;

/// Of three places around a spill, the one nearest to the cleaner: beyond it, or to either side in front of its rack.
glm::vec3 StandPointAtSpill(const glm::vec3& cleaner, const Engine::Pose& rack, const glm::vec3& spill);

/// Mops spills first, then picks up litter, and takes the bag to the bin when it is full or the floor is clean. A cleaner who must leave
/// finishes his round.
class Cleaner : public EmployeeBase
{
public:
    explicit Cleaner(std::shared_ptr<EmployeePlayerData> data) : EmployeeBase(std::move(data)) {}

    int LitterPicked() const { return _litterPicked; } ///< in the bag

protected:
    Engine::Routine Work() override;
    void ApplyStats() override;

private:
    Engine::Routine WaitForDirt();
    Engine::Routine MopSpills();
    Engine::Routine Mop(Engine::Ref<Spillage> spill);
    Engine::Routine CollectLitter();
    Engine::Routine Pick(Engine::Ref<Litter> litter);
    Engine::Routine DumpLitter();
    Litter* NextLitter() const; ///< none when the bag is full
    void ShowBag(bool isOpen);

    float _moppingTime = 0; // seconds
    float _litterCapacity = 0;
    float _timesABeginner = 1; // as fast as one
    int _litterPicked = 0;
    Engine::Ref<Engine::Object> _bag;
};
}
