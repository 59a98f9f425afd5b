#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// Decorations. Saved as numbers; the names are terms and remote identifiers.
ENGINE_ENUM(DecorType,
            Tree_Xmas, Snowman_Xmas, GiftBoxes_1_Xmas, GiftBoxes_2_Xmas, NorthPole_Xmas, NutCracker_Xmas,
            SantaSleigh_Xmas, SnowRabits_Xmas, Garland_Xmas, Candles_Xmas, Owl_Xmas, Poster1_Xmas, Poster2_Xmas,
            Poster3_Xmas, Poster4_Xmas, Stocking1_Xmas, Stocking2_Xmas, Stocking3_Xmas, Wreath_Xmas, Poster5_Xmas,
            Poster1, Poster2, Poster3, Poster4, Poster5, Poster6, Poster7, Poster8, Poster9, SnowRabits2_Xmas,
            Vase_CNY, Tree_CNY, Lion_CNY, Gifts_CNY, Fireworks_CNY, Bull_CNY, HandFan_CNY, Lantern_CNY,
            PaperDecoration1_CNY, PaperDecoration2_CNY, Poster1_CNY, Poster2_CNY, Poster3_CNY, Poster4_CNY,
            Poster5_CNY, Rabbit_CNY, RedBanner_CNY, Snake_CNY, WallHanging_CNY, HeartBalloonsLove25,
            HeartCarpetLove25, TeddyBearLove25, ArrowHeartLove25, HeartBirdLove25, Poster1Love25, Poster2Love25,
            RoseBouquetLove25, None, MSP_Organic_Chalkboard, MSP_Fruity_Mascot, MSP_Silver_Plaque, MSP_Arcade_Machine,
            MSP_Product_Standees, MSP_Promo_TV, MSP_Ravo_Standee, MSP_Cat_Statue, MSP_Pro_Plaque, MSP_Cat_Companion,
            MSP_Wavy_Man, MSP_Fish_Tank, MSP_Turntable_Setup, MSP_Cat_Play_Area, MSP_Marrowby_Diorama,
            MSP_Elite_Plaque);
}
