/*
 * Offers callers three separate steps, passing the sum as a float, opening and closing; each body
 * consists of a NOT_BUILT notice.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Tells what withdrawn products were sold for.
class ProductsSoldPanel : public UIPanelBaseHandler
{
public:
    void UpdateProductsSoldData(float soldPrice) { NOT_BUILT("the news of withdrawn products"); }
    void OpenProductsSoldPanel() { NOT_BUILT("the news of withdrawn products"); }
    void CloseProductsSoldPanel() { NOT_BUILT("the news of withdrawn products"); }
};
}
