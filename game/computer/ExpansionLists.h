#pragma once
#include "game/computer/PurchaseCard.h"
#include "game/kit/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// Base of the tabs whose last three lists are the steps of the sales floor, the storage room and the room for customers.
class ExpansionLists : public ShopSubHeaderSelection
{
public:
    using ShopSubHeaderSelection::ShopSubHeaderSelection;

protected:
    /// Puts the tab's own header and list, if it has one, before those three.
    Engine::Node LayoutAfter(Engine::Node header, Engine::Node list);
    /// The second and third lists appear once their service is bought.
    void InitializeExpansions(bool withLastSteps);

private:
    int _firstHeader = 0;
    PurchaseCards _shop, _storage, _capacity;
};
}
