/*
 * Declares the panel that celebrates a product's level; Layout has to have filled the references
 * before Open uses them.
 */
#pragma once
#include "engine/ui/Parts.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class Burst;
class ProductPriceRise;
enum class ItemType : int32_t;

/// Celebrates a product's new level.
class ProductLevelUpPanel : public UIPanelBaseHandler
{
public:
    ProductLevelUpPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    /// `queuedUIPanelBaseHandler` closes for it, and opens again afterwards.
    void Open(ItemType itemType, UIPanelBaseHandler* queuedUIPanelBaseHandler);
    void Close();

private:
    // Takes the product by value, since it is still needed after Open has returned.
    Engine::Routine Celebrate(ItemType itemType);

    Engine::Ref<Engine::Text> _levelText;
    Engine::Ref<Engine::Image> _itemImage;
    Engine::Ref<ProductPriceRise> _prices;
    Engine::Ref<Burst> _particles;
};
}
