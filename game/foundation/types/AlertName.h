#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The steps of the guided tutorial. Their names are preference keys: 1 when a step is done.
ENGINE_ENUM(AlertName,
            Welcome3, Instruction, LookAround, MoveAround, BoxPick, ProductPlace, DumpEmptyBox, PriceAdjust, SliderPriceChange,
            StoreOpen, StartCheckOut, Complete2Checkouts, LaptopInteractToOpenShop, AddProductToCart, BuyProduct, DeliveryWaiting,
            PickUpDelivery, Complete5Checkouts, NewLicencePurchase, NewFurniturePurchase, NewShopSectionPurchase, NewFurniturePlace,
            Order3Product, Complete10Checkouts, Earn200, NewLicence2Purchase, Earn250, PlaceFridge, SellProducts, Upgrade3Products,
            Earn600, DeliveryWaiting2, PrivacyPolicy, EmsTutorialHire, EmsTutorialUpgrade, InteractVip, TasksTut, InteractTipJar,
            DailyTasksTut, DailyTasksClaimTut, LitterPick, LitterDump, Spillage_spill, Spillage_clean, OnlineDeliveryPickBox,
            OnlineDeliveryFillBox, OnlineDeliveryHandoverBox);
}
