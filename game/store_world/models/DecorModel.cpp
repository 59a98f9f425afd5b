/*
 * Tells whether a decoration belongs on the ground or on a wall, and BuildDecor shapes its block
 * after that answer.
 */
#include "game/store_world/models/DecorModel.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
DecorPlace PlaceOf(DecorType type)
{
    using enum DecorType;
    constexpr DecorType kOnGround[] = {
        Tree_Xmas, Snowman_Xmas, GiftBoxes_1_Xmas, GiftBoxes_2_Xmas, NorthPole_Xmas, NutCracker_Xmas, SantaSleigh_Xmas, SnowRabits_Xmas,
        SnowRabits2_Xmas, Vase_CNY, Tree_CNY, Lion_CNY, Gifts_CNY, Fireworks_CNY, HeartBalloonsLove25, HeartCarpetLove25, TeddyBearLove25,
        MSP_Fruity_Mascot, MSP_Arcade_Machine, MSP_Product_Standees, MSP_Ravo_Standee, MSP_Cat_Statue, MSP_Cat_Companion, MSP_Wavy_Man,
        MSP_Fish_Tank, MSP_Turntable_Setup, MSP_Cat_Play_Area, MSP_Marrowby_Diorama};
    // Whatever isn't listed counts as a wall decoration, so a new one that stands on the ground
    // has to be added above.
    return std::ranges::count(kOnGround, type) ? DecorPlace::Ground : DecorPlace::Wall;
}

Engine::Tree BuildDecor(DecorType type)
{
    NOT_BUILT("the looks of decorations");
    // The ground block starts at height 0; the wall block is centred on its object's height.
    return Thing("Decor", {PlaceOf(type) == DecorPlace::Ground ? Block({0, 0.5f, 0}, {0.6f, 1, 0.6f}, 0.05f, 0xE8503F)
                                                               : Block({0, 0, -0.02f}, {0.7f, 1, 0.04f}, 0.01f, 0xE8503F)});
}
}
