/*
 * Rebuilds a grid of product buttons at each opening, then shows the panel.
 */
#include "game/scene/dev/ProductCheatPanel.h"
#include "game/economy/ShopDataManager.h"
#include "game/scene/dev/DevParts.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
using namespace Engine;

Node ProductCheatPanel::Layout()
{
    return ToolCard{.title = "Fill With", .icon = "🥫", .close = [this] { ClosePanel(); }}(
        ScrollGrid{.columns = 3, .gap = 12, .as = &_content});
}

void ProductCheatPanel::Open(bool isStorage)
{
    _content->Clear(); // the season's products change
    _content->Put(Each(ShopDataManager::Get().Items(), [isStorage](const Item& item) {
        // Holds copies of the mode and the product type, so a button keeps the mode it was built
        // with. Changing between shelves and storage therefore needs the rebuild as well.
        const auto fill = [isStorage, type = item.itemType] {
            if (isStorage) ShopAssetManager::Get().FillRackStorage(type);
            else ShopAssetManager::Get().FillRackProduction(type, true); };
        return ToolButton(item.name, fill, item.icon); }));
    OpenPanel();
}
}
