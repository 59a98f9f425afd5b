/*
 * Looks after a rack's shelves and shares out the places to stand in front of it. GetStandPoint
 * and the two methods it calls mark a place as taken until ReturnStandPoint frees it, while the
 * simple waiting place and the shelver's place are given out without being reserved. It also tells
 * ShopAssetManager whether the rack has items.
 */
#include "game/store/racks/ProductRack.h"
#include "engine/core/Random.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
namespace
{
// Metres in front of the rack. Those who wait still fit into an aisle of 1.5 m.
constexpr float kToFrontPoints = 0.45f, kToWaitPoints = 1.05f, kToSpill = 0.6f;
}

void ProductRack::Awake()
{
    Rack::Awake();
    for (ProductShelf* shelf : Owner()->GetAllInChildren<ProductShelf>()) _shelves.emplace_back(shelf);
}

// A shelf that isn't on this rack gives 0, the same as the first shelf, so callers should pass one
// of its own.
int ProductRack::FindShelfIndex(const ProductShelf* shelf) const
{
    const auto found = std::ranges::find(_shelves, shelf, &Engine::Ref<ProductShelf>::Get);
    return found == _shelves.end() ? 0 : int(found - _shelves.begin());
}

void ProductRack::SetItemsWeHave(int count)
{
    _itemsWeHave = count;
    if (HasItems()) ShopAssetManager::Get().AddProductRack(this);
    else ShopAssetManager::Get().RemoveProductRack(this);
}

// Pairs the shelves by position; if one rack has more, the surplus shelves are left as they are.
void ProductRack::CopyTo(ProductRack& other)
{
    for (size_t i = 0; i < std::min(_shelves.size(), other._shelves.size()); ++i) _shelves[i]->CopyTo(*other._shelves[i]);
}

StandPoint ProductRack::FrontPoint(int index) const { return PointBefore(index == 0 ? -0.24f : 0.24f, kToFrontPoints); }
StandPoint ProductRack::WaitPoint(int index) const { return PointBefore(index == 0 ? -0.3f : 0.3f, kToWaitPoints); }
StandPoint ProductRack::SpillPoint() const { return PointBefore(0, kToSpill); }

std::optional<StandPoint> ProductRack::GetFrontStandPoint()
{
    const auto free = std::ranges::find(_frontTaken, false);
    if (free == _frontTaken.end()) return std::nullopt;
    *free = true;
    return FrontPoint(int(free - _frontTaken.begin()));
}

StandPoint ProductRack::GetWaitStandPoint()
{
    // The search stops before the last place, so if the others are taken it yields the last one,
    // free or not. A waiting place is thus always found, and several people may share the last.
    const auto free = std::find(_waitTaken.begin(), _waitTaken.end() - 1, false);
    *free = true;
    return WaitPoint(int(free - _waitTaken.begin()));
}

StandPoint ProductRack::GetStandPoint(bool& wait)
{
    // A newcomer waits if at least as many are waiting as there are free front places, so nobody
    // overtakes. With one free and one waiting, 1 >= 1 means wait; with two free, the newcomer
    // goes to the front. With none free the test always holds, so the front place dereferenced
    // below exists.
    wait = std::ranges::count(_waitTaken, true) >= std::ranges::count(_frontTaken, false);
    return wait ? GetWaitStandPoint() : *GetFrontStandPoint();
}

// Compares with points worked out now, so a point that no longer equals one of them frees nothing.
void ProductRack::ReturnStandPoint(const StandPoint& point)
{
    for (int i = 0; i < kPoints; ++i)
    {
        if (point == FrontPoint(i)) _frontTaken[size_t(i)] = false;
        if (point == WaitPoint(i)) _waitTaken[size_t(i)] = false;
    }
}

StandPoint ProductRack::GetWaitStandPoint_Simple() { return WaitPoint(_indexWaitingStandPoint++ % kPoints); }
StandPoint ProductRack::GetShelverStandPoint() const { return FrontPoint(Engine::Random::Int(0, kPoints)); }

bool ProductRack::IsOpenToStaff() const
{
    return !IsHeld() && isAccessible && FloorPlan::CanWalkTo(PointBefore(0, kToFrontPoints).Position());
}

void ProductRack::PickAsset()
{
    Rack::PickAsset();
    // While this is set, PriceTag::Show keeps the rack's tags hidden.
    isInPlacingMode = true;
}

void ProductRack::PlaceAsset()
{
    Rack::PlaceAsset();
    isInPlacingMode = false;
}

void ProductRack::ToggleItems(bool show)
{
    for (const auto& shelf : _shelves) shelf->ChangeItemStatus(show);
}

void ProductRack::SetComingDesign(std::optional<DesignType> design)
{
    // Every rack under the same main object gets the design, so its sides stay alike, and the data
    // is saved once after the loop.
    for (ProductRack* side : MainTransform()->GetAllInChildren<ProductRack>()) side->_comingDesign = design;
    ShopAssetManager::Get().SaveDataToLocal();
}
}
