#pragma once
#include <cstdint>

namespace Marrowby
{
/// The tabs of the store's computer.
enum class ShopPanelType : int32_t
{
    MainMenu = 0,
    Market = 1,
    Licenses = 2,
    Expansion = 3,
    Services = 4,
    Customize = 5,
    Shop = 6,
    Employee = 9,
    Upgrades = 10
};
}
