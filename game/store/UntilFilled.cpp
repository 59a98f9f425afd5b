/*
 * Looks once a second at the number of racks and hides the object's children from 10 racks on;
 * below that, or without a layout, they show.
 */
#include "game/store/UntilFilled.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
Engine::Routine UntilFilled::CountRacks()
{
    constexpr int kFilled = 10; // racks
    constexpr float kSecondsBetweenLooks = 1;
    while (true)
    {
        const ShopAssetManager* layout = ShopAssetManager::Instance(); // none before the game has begun
        const bool isFilled = layout && layout->GetRackCount() >= kFilled;
        for (Engine::Object* thing : Owner()->Children()) thing->SetActive(!isFilled);
        co_await Engine::Seconds(kSecondsBetweenLooks);
    }
}
}
