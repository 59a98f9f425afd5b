#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
class CustomerBase;

/// Every customer, in the street and in the store.
class CustomerAIManager : public Engine::Component
{
public:
    bool HaveCustomersInShop() const { NOT_BUILT("customers in the store"); return false; } ///< the VIP customer, too
    CustomerBase* FirstCustomerBase() const { NOT_BUILT("customers in the store"); return nullptr; } ///< of those who are checking out
    void SendCustomerImmediately() { NOT_BUILT("customers in the store"); }                          ///< one from the street comes in
};
}
