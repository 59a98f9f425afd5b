/*
 * Declares the panel that sells held furniture: one call fills it, another opens it, and the
 * player then sells or closes.
 */
#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
enum class LocalizationType : int32_t;

/// Asks whether to sell the furniture in the player's hands.
class FurnitureSellPanel : public UIPanelBaseHandler
{
public:
    FurnitureSellPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    // Call it before opening: OpenFurnitureSellPanel doesn't refresh anything and would show the
    // previous furniture's data.
    void UpdateFurnitureSellData(float unitPrice, LocalizationType localizationType, const std::string& furnitureImage);
    void OpenFurnitureSellPanel() { OpenPanel(); }
    void CloseFurnitureSellPanel();
    void SellTheFurniture();

private:
    Engine::Ref<Engine::Image> _furnitureImage;
    Engine::Ref<Engine::Text> _furnitureSellHeadingText, _furnitureSellPriceText, _goodsWarning;
};
}
