#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The products. Saved arrays of products are indexed by value - 1. Players read the names that products.json gives them, or else these.
ENGINE_ENUM(ItemType,
            None, Apple, Orange, Cereal_Fruit_Loops, Coffee_Medium, Sugar, Bottled_Water, Tea_Black, Flour, Oil, Pasta_Penne, Bread,
            Peanut_Butter, Jelly, Nutella, Milk, Orange_Juice, Cereal_Cocoa_Puffs, Eggs_8_Pack, Butter, Yoghurt_Strawberry, Avocados,
            Milk_6_Pack, Marshmallows, Chocolate_Kitkat, Chocolate_Hersheys, Chips_BBQ, Coke_Bottle, Sprite_Bottle, Salmon,
            Cheese_Mozarella, Beef, Frozen_Pizza, Frozen_French_Fries, Ice_cream_Chocolate, Peach, Kiwi, Sushi, Pepsi_Bottle, Coke_Can,
            Sprite_Can, Chocolate_Cake, Fruit_Cake, Milk_Chocolate, White_Chocolate, Salted_Chips, Apple_Juice, Mango, Pomegranate,
            Tomato, Bell_Pepper, Cabbage, Broccoli, Hand_Soap, Window_Cleaner, Toilet_Paper, Shampoo, Toothpaste, Tide_Pods,
            Frozen_Green_Beans, Blueberry_Yoghurt, Honey, Rice, Cat_Food, Dog_Food, Coconut, Pumpkin, Green_Apple, Radish, Cauliflower,
            Melon, Tuna_Salad, Pasta_Salad, Chicken_Salad, Coleslaw, Fried_Chicken, Meatloaf, Season_Item_1, Season_Item_2,
            Season_Item_3, Season_Item_4, Season_Item_5, Season_Item_6);

/// How a product's units are arranged in its box and on a shelf. The name says both: kind of rack and its grid, box and its grid (across,
/// deep, high). Each is a bit, so that a shelf can list the ones it takes.
ENGINE_ENUM(StorageType,
            None = 0,
            FR_4x3x1_B1_4x3x1 = 1 << 0,
            SH_4x3x1_B1_4x3x1 = 1 << 1,
            SH_4x2x1_B2_4x2x1 = 1 << 2,
            SH_5x2x2_B3_5x2x2 = 1 << 3,
            SH_4x2x1_B4_4x2x1 = 1 << 4,
            SH_4x3x1_B5_4x3x1 = 1 << 5,
            SH_4x1x1_B3_4x1x1 = 1 << 6,
            SH_3x4x1_B6_1x3x4 = 1 << 7,
            FG_5x2x1_B1_5x2x1 = 1 << 8,
            FG_4x2x1_B2_4x2x1 = 1 << 9,
            FG_3x2x2_B2_3x2x2 = 1 << 10,
            FG_4x2x2_B2_4x2x2 = 1 << 11,
            FG_3x3x1_B3_3x3x1 = 1 << 12,
            IC_2x2x6_B1_2x2x6 = 1 << 13,
            IC_3x3x2_B2_3x3x2 = 1 << 14,
            FR_3x2x1_B2_3x2x1 = 1 << 15,
            DL_4x2x1_B1_2x2x2 = 1 << 16,
            DL_4x2x1_B1_4x1x2 = 1 << 17,
            B1_1X1X1_Battery = 1 << 18,
            SH_4x3x1_B7_4x3x1 = 1 << 19,
            SH_4x2x1_B8_4x2x1 = 1 << 20,
            FG_4x2x1_B3_4x2x1 = 1 << 21,
            IC_2x2x3_B3_2x2x3 = 1 << 22,
            SH_4x3x1_B9_4x3x1 = 1 << 23,
            FR_4x3x1_B3_4x3x1 = 1 << 24,
            SH_4x2x1_B10_4x2x1 = 1 << 25,
            SH_4x3x1_B11_4x3x1 = 1 << 26,
            SH_5x2x2_B12_5x2x2 = 1 << 27,
            FG_5x2x1_B2_5x2x1 = 1 << 28,
            SH_4x2x1_B13_4x2x1 = 1 << 29,
            SH_4x2x1_B10_4x2x1_L25 = 1 << 30);

ENGINE_ENUM(LicenseType,
            None, Essentials_License_1, Fruits_License_1, Dairy_License_1, Condiments_License_1, Drinks_License_1, Snacks_License_1,
            Household_License_1, Vegetables_License_1, Frozen_License_1, Specialty_License_1, Deli_License_1, Essentials_License_2,
            Fruits_License_2, Dairy_License_2, Drinks_License_2, Snacks_License_2, Household_License_2, Vegetables_License_2,
            Specialty_License_2, Deli_License_2, Essentials_License_3, Fruits_License_3, Snacks_License_3);
}
