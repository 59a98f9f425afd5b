/*
 * Splits the game's sounds by how they end: one enum for those that play once and stop by
 * themselves, the other for those that go on until something switches them off. A sound belongs in
 * the second if code has to stop it again, such as walking, a vacuum or background music. Each
 * entry's name has to match a sound in content/sounds, so renaming an entry means renaming its
 * sound as well. No entry is given a number, so one put in the middle moves the numbers of all
 * that follow it.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// Sounds that play once. Each has a sound of the same name in content/sounds.
ENGINE_ENUM(SoundType, Tap, PlayerJump, OrderArrival, BoxThrow, BoxPick, BoxOpening, ItemPlacement, ItemScan, POS_Open, POS_ButtonTap,
            CashTrayOpen, CurrencyNoteTap, CurrencyCoinTap, ShopOpenClosed, DayEnd, TrashThrow, CheckoutAlert, StructureSellSound,
            PriceSliderAdjustment, CustomerShopEnter, Reaction_Male_Good, Reaction_Male_Normal, Reaction_Male_Bad, Reaction_Female_Good,
            Reaction_Female_Normal, Reaction_Female_Bad, LevelUp, Prompt_Negative, Alert_Completed, Order_Placed, Box_Drop,
            Items_Placed_Counter, Story_Sound, Zadoz_Intro, Arcade_Flappy_Collect, Arcade_Flappy_Fail, Arcade_Flappy_Jump,
            Arcade_Skate_Collect, Arcade_Skate_Fail, Arcade_Skate_Jump, Arcade_GameOver, BatteryInOut, TrolleyPickup, Arcade_Santa_HoHo,
            Arcade_Santa_MerryXMas, SeasonPassClaim, TipCollect, Arcade_Snake_Eating, Arcade_Snake_Death, DailyChainMiniPassRewardClaim,
            Arcade_Balloon_Normal_Pop_1, Arcade_Balloon_Normal_Pop_2, Arcade_Balloon_Bonus_Pop, Arcade_Balloon_Penalty_Pop,
            Arcade_LovePop_GameOver, MopPicked, SpillCleaned, TrashBagOpened, TrashPicked, Wake_Male, Wake_Female, EndCall, XpGain,
            Reaction_Female_CouponAccepted, Reaction_Female_CouponRejected, Reaction_Male_CouponAccepted, Reaction_Male_CouponRejected,
            SelfCheckout_Error, Claim_Tip, Delivery_Truck, Product_Upgrade, Bag_closing, Hand_Pick, Mop_Cleaning, Mop_Opening, Stick_Claw,
            RecycleBinDump, VacuumCleanerTrash, Ball_Bounce, Ball_Goal, Ball_StreakLost);

/// Sounds that go on until they are switched off, also named as in content/sounds.
ENGINE_ENUM(ContinuesSoundType, Main_BGMusic, SkateRun_BGMusic, SantaFlight_BGMusic, PlayerWalking, PlayerTrolley, BirdsChirping,
            ZodiacSnake_BGMusic, LovePop_BGMusic, MopCleaning, Customer_Sleeping, Customer_Calling_Male, Customer_Calling_Female, Vacuum,
            FlappyPlane_BGMusic);

/// Which of the two volumes in the settings counts.
ENGINE_ENUM(SoundCategory, Sfx, Music);

// Listed from the weakest to the strongest; a new force belongs at its place in that order.
ENGINE_ENUM(hapticForce, Light, Medium, Heavy);
}
