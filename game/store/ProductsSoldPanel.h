/*
 * Declares a panel whose open and close calls just forward to its base, and which keeps a
 * reference to one label so the price can change after layout.
 */
#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Shows what withdrawn products were sold for.
class ProductsSoldPanel : public UIPanelBaseHandler
{
public:
    ProductsSoldPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    void UpdateProductsSoldData(float soldPrice);
    void OpenProductsSoldPanel() { OpenPanel(); }
    void CloseProductsSoldPanel() { ClosePanel(); }

private:
    Engine::Ref<Engine::Text> _productsSoldPriceText;
};
}
