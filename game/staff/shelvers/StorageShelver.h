#pragma once
#include "game/staff/shelvers/Shelver.h"

namespace Marrowby
{
/// Piles up delivered boxes, as many as the level allows and the storage racks have room for, and puts them away.
class StorageShelver : public Shelver
{
public:
    explicit StorageShelver(std::shared_ptr<EmployeePlayerData> data) : Shelver(std::move(data)) {}

protected:
    Engine::Routine Work() override;
    void ApplyStats() override;
    WorkType LiftFor(const ProductBox& box) const override;

private:
    Engine::Routine GatherBoxes();
};
}
