#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Builds the rows of licences and expansions on the store's computer.
class UpgradeCSVReader : public Engine::Component
{
public:
    void AddProductsLicensesInCanvas() { NOT_BUILT("the rows of licences"); }
    void AddShopExpansionInCanvas() { NOT_BUILT("the rows of expansions"); }
    void AddStorageExpensionInCanvas() { NOT_BUILT("the rows of expansions"); }
    void AddCashCounterUpgradeInCanvas() { NOT_BUILT("the rows of expansions"); }
};
}
