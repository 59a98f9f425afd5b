#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The kinds of things that the player can aim at or hold.
ENGINE_ENUM(InteractionType,
            Empty, Box, Rack, Shelf, PriceTag, CashCounter, ShopGate, TrashBin, Store, Cashier, BasketBall, ArcadeMachine, Trolley,
            SpecialFurniture, MiscellaneousShelf, GroundDecor, TipJar, WallDecor, Litter, LitterBag, CleaningToolShelf, Spillage, Mop,
            RewardTreeGift, Customer, Shelver, LocationedReward, DeliveryPerson, Kitten, Employee, VipCustomer, FreeGoods);

constexpr bool IsFixtureKind(InteractionType kind)
{
    using enum InteractionType;
    return kind == Rack || kind == CashCounter || kind == ArcadeMachine || kind == SpecialFurniture || kind == GroundDecor || kind == WallDecor;
}

/// What the player aims at and holds, as the reticle and the action buttons need it.
struct InteractionProperties
{
    bool canHighlight = false;
    bool hasInteraction = false; ///< something is in view
    bool isHolding = false;
    bool isOpen = false;         ///< the held box
    bool isCloseable = false;
    bool trolleyHasBoxes = false;
    bool isTrolleyInHand = false;
    InteractionType interactionType = InteractionType::Empty;
};
}
