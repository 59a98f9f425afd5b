/*
 * Gives the rules and the visuals of customers one set of names for states, movement, payment,
 * looks and clips. The types only hold values; which state follows which is not decided here. No
 * number is set by hand, so each list counts from 0 and a value inserted in the middle shifts
 * those after it.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What a customer is doing.
ENGINE_ENUM(CustomerStateType,
            Roaming, EnteringShop, Browsing, Shopping, GoingToCashCounter, WaitingInQueue, Checkout, ExitingShop, WaitingForProduct,
            WaitingOnRack, Calling, Sleeping, VipEnteringShop, VipGoingToWaitingPoint, VipWaitingProduct, VipGoingToRack,
            VipWaitingOnRack, VipPickProduct, VipGoingToCashCounter, VipWaitingOnCashCounter, VipCheckOut, VipExitShop,
            WaitingForCashCounter, VipGoingTowardShop, VipWalkingAroundShop, VipInteracted, VipBrowsing, VipShopping);
ENGINE_ENUM(CustomerMovementType, AStar, Translation); ///< around obstacles; straight from point to point
ENGINE_ENUM(PaymentMethods, Cash, CreditCard, Coupon);

// How that looks.
ENGINE_ENUM(CustomerSkinType, Vip, SkinA, SkinB, SkinC, SkinD, SkinE, SkinF, SkinG, SkinH, SkinI, SkinJ, SkinK, SkinL, SkinM);
ENGINE_ENUM(CustomerAnimationType, Idle, Walk, Pick, Waiting, Pay, Reaction, CashCollect, Interaction, SelfCheckout);
ENGINE_ENUM(CustomerReactionType, CashCounter, ProductNoFound);
ENGINE_ENUM(CustomerInteractionType, Sleeping, Calling);
ENGINE_ENUM(CustomerWalkType, Simple, WithBasket, WithBag);
// Level1 is 0, so the number is one less than the level: Level4 is 3 and Freezer 4.
ENGINE_ENUM(ShelfLevelType, Level1, Level2, Level3, Level4, Freezer);
// Only Sleeping and Calling have separate male and female popups.
ENGINE_ENUM(CustomerPopupType,
            ProductNotFound, UncleanedStore, Sleeping_Male, Sleeping_Female, Calling_Male, Calling_Female, Stuck, WaitingForCashCounter);

/// Moments in a clip that rules wait for.
ENGINE_ENUM(CustomerAnimationEventType,
            PickItemInHand, DropItemInBag, WalkAnimSwitch, PickCheckoutItemInHand, ScanCheckoutItemInHand, DropCheckoutItemInBag,
            ScanCheckoutCardInHand);
}
