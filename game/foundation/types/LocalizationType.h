/*
 * Gives each message of the game a value, so that code can pick one without holding its text. The
 * text is looked up by the value's name, so a renamed value needs the same change in
 * content/texts, odd spellings included. The groups only sort the list for the reader. The
 * function at the end tells callers which of the messages concern a closed store.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What toasts and the assistant say. A value's name is its term in content/texts.
ENGINE_ENUM(LocalizationType,
            None,
            // Balances
            NotEnoughCash, NotEnoughEnergy,
            // The market
            EmptyCart, CartLimitReached,
            // The store's gate
            OpenStore, CloseStore, ShopUncleand, UseLaptop,
            // Boxes and shelves
            InteractPickStock, InteractCashCounterBox, PlaceFurniture, OpenBoxFirst, NoMoreProducts, ThrowBoxTrash, PlaceProductRack,
            AdjustPrice, SetPriceSlider, TapToRefill, RemovePriceTag, NoSpace, SameProductsShelf, RepackFromShelf, ShelfAutoRefill,
            FridgeBlock, PlacementErrorFruit, PlacementErrorDry, PlacementErrorFridge, PlacementProductFreezer, PlacementErrorDeli,
            FilmRack, FilmRackError, NoRoomToThrow, NoRoomToRoll, RollOrWalk, OrderArrived, OrdersArrived,
            // Full hands
            PutBoxDownFirst, EmptyLitterFirst, PutMopAwayFirst, LeaveTrolleyFirst,
            // Building
            MoveFurniture, MoveDecor, FurnitureInUse, MoveAfterClosing, CannotPlace, PlaceInStore, PlaceNearStore, PlaceOnSalesFloor,
            PlaceInStorage, PlaceOnWall, PlaceOnLeavingWall, PlaceInDoorway, PlaceOnDeliveries, PlaceOnPlayer,
            // Bins
            DiscardBoxes, DiscardTrash, RecycleTrash, UseRecycle, ItemsLeftInBox, FilmsLeftInBox, KeepWhatIsUnique,
            // The trolley
            TrolleyWaits, PickTrolley, FillBattery, NotEnoughSpaceTrolley, BatteryTutorial_1, BatteryTutorial_2,
            // Counters and customers
            Checkout, CashierServesHere, InteractSelfCheckoutToAssist, MoveSelfCashCounter, ClaimTips, TapToEndCall, TapToWake, ActivateVip,
            CustomerInteractionTutorial,
            // Cleaning
            PickTrash, TrashBagFull, LitterPickLimit, UseCleaningShelf, UseBestTools, UseMop, BuyMop, TapToClean,
            // The courier
            DeliveryBag, DeliveryBagRightShelf, DeliveryBagWrongShelf, DeliveryBagRightItemFull, DeliveryBagShelfEmpty, EmptyDeliveryBag,
            DeliveryBagWaits, DeliveryBagTomorrow, InCompleteDeliveryBox, DeliveryBoyWithBag, DeliveryBoy,
            // Staff
            StrikeBegun, Employee, HireACashier, HireAShopShelver, HireAStorageShelver, HireACleaner, TapToFireCashier,
            TapToFireShopShelver, TapToFireStorageShelver, TapToFireCleaner,
            // Games and presents
            InteractPickBall, TapToPlay, TapToOpen, TapToClaimReward, FreeGoodsToast, CourtOpened, ArcadeOpened,
            // Furniture for sale
            SellFurniture, SellCashCounter, SellSelfCheckout, SellDecor,
            // The assistant about the day
            Onboarding30, Onboarding31, Onboarding34, ShopeUncleand2);

// Compares with a fixed list and looks neither at names nor at the group a value stands in. A new
// message about a closed store counts only once it is added here.
constexpr bool IsAboutClosedStore(LocalizationType message)
{
    using enum LocalizationType;
    // Onboarding34 sits in the same group but yields false, and so do OpenStore, CloseStore and
    // ShopUncleand. ShopeUncleand2 is a different value from ShopUncleand, despite the similar
    // name.
    return message == Onboarding30 || message == Onboarding31 || message == ShopeUncleand2;
}
}
