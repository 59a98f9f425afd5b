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
}
