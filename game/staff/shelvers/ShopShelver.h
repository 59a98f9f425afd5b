#pragma once
#include "game/staff/shelvers/Shelver.h"
#include "game/staff/shelvers/ShopShelverJob.h"

namespace Marrowby
{
/// Fills empty shelves, a box at a time. Empty boxes stay in the arms until there are several, or nothing else to do, and then go into
/// the bin. While no shelf needs a box, puts deliveries into storage.
class ShopShelver : public Shelver
{
public:
    explicit ShopShelver(std::shared_ptr<EmployeePlayerData> data) : Shelver(std::move(data)) {}

protected:
    Engine::Routine Work() override;
    void ApplyStats() override;
    void OnHired() override;
    WorkType LiftFor(const ProductBox& box) const override;

private:
    std::optional<ShopShelverJob> NextJob();
    Engine::Routine Do(ShopShelverJob job);
    Engine::Routine Stock(Engine::Ref<ProductBox> box, Engine::Ref<ProductShelf> shelf);
    Engine::Routine PlaceItems(Engine::Ref<ProductBox> box, Engine::Ref<ProductShelf> shelf);
    Engine::Routine DumpBoxes();

    float _stockSpeed = 0; // seconds for a box, whatever it holds
};
}
