/*
 * Waits for both the trolley and its saved boxes, which may arrive in either order, then stacks
 * them and destroys its own object. Whichever comes first is only stored.
 */
#include "game/store/trolley/TrolleyBoxManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/Box.h"
#include "game/store/trolley/Trolley.h"

namespace Marrowby
{
void TrolleyBoxManager::Awake()
{
    ShopAssetManager::Get().OnTrolleySpawned.Add(this, &TrolleyBoxManager::TrolleySpawned);
    BoxDataManager::Get().TrolleyBoxSpawned.Add(this, &TrolleyBoxManager::TrolleyBoxSpawned);
}

void TrolleyBoxManager::TrolleySpawned(Trolley* trolley)
{
    _trolley = trolley;
    SetupBoxesInTrolley();
}

void TrolleyBoxManager::TrolleyBoxSpawned(const std::vector<Box*>& boxes)
{
    _boxes.emplace(boxes.begin(), boxes.end());
    // AddBoxes puts each box on top, so the lowest index has to go first.
    std::ranges::stable_sort(*_boxes, {}, [](const Engine::Ref<Box>& box) { return box->trolleyStackIndex; });
    SetupBoxesInTrolley();
}

void TrolleyBoxManager::SetupBoxesInTrolley()
{
    // An empty list counts as arrived; only an unset one keeps it waiting.
    if (!_trolley || !_boxes) return;
    for (const auto& box : *_boxes) if (box) _trolley->AddBoxes(*box, 0); // one too many stays a loose box
    _boxes.reset();
    Owner()->Destroy();
}
}
