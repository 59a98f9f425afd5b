#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Every customer, in the street and in the store.
class CustomerAIManager : public Engine::Component
{
public:
    bool HaveCustomersInShop() const { NOT_BUILT("customers in the store"); return false; } ///< the VIP customer, too
};
}
