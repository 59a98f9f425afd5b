#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What a customer is about.
ENGINE_ENUM(CustomerStateType,
            Roaming, EnteringShop, Browsing, Shopping, GoingToCashCounter, WaitingInQueue, Checkout, ExitingShop, WaitingForProduct,
            WaitingOnRack, Calling, Sleeping, VipEnteringShop, VipGoingToWaitingPoint, VipWaitingProduct, VipGoingToRack,
            VipWaitingOnRack, VipPickProduct, VipGoingToCashCounter, VipWaitingOnCashCounter, VipCheckOut, VipExitShop,
            WaitingForCashCounter, VipGoingTowardShop, VipWalkingAroundShop, VipInteracted, VipBrowsing, VipShopping);
ENGINE_ENUM(CustomerMovementType, AStar, Translation); ///< around what stands there; from point to point
ENGINE_ENUM(PaymentMethods, Cash, CreditCard, Coupon);

// How it shows.
ENGINE_ENUM(CustomerSkinType, Vip, SkinA, SkinB, SkinC, SkinD, SkinE, SkinF, SkinG, SkinH, SkinI, SkinJ, SkinK, SkinL, SkinM);
ENGINE_ENUM(CustomerAnimationType, Idle, Walk, Pick, Waiting, Pay, Reaction, CashCollect, Interaction, SelfCheckout);
ENGINE_ENUM(CustomerReactionType, CashCounter, ProductNoFound);
ENGINE_ENUM(CustomerInteractionType, Sleeping, Calling);
ENGINE_ENUM(CustomerWalkType, Simple, WithBasket, WithBag);
ENGINE_ENUM(ShelfLevelType, Level1, Level2, Level3, Level4, Freezer);
ENGINE_ENUM(CustomerPopupType,
            ProductNotFound, UncleanedStore, Sleeping_Male, Sleeping_Female, Calling_Male, Calling_Female, Stuck, WaitingForCashCounter);

/// Moments of a clip on which rules wait.
ENGINE_ENUM(CustomerAnimationEventType,
            PickItemInHand, DropItemInBag, WalkAnimSwitch, PickCheckoutItemInHand, ScanCheckoutItemInHand, DropCheckoutItemInBag,
            ScanCheckoutCardInHand);
}
