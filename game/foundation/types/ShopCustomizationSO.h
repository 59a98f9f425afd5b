#pragma once
#include "engine/core/Colour.h"
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include "engine/visual/Picture.h"
#include "game/foundation/types/SeasonNameType.h"
#include <string>
#include <vector>

namespace Marrowby
{
ENGINE_ENUM(PurchaseType, Cash, Energy, Vip, SeasonPass);
ENGINE_ENUM(TipJarSkinType,
            TipJar_Default, TipJar_Xmas_1, TipJar_Xmas_2, TipJar_Xmas_3, TipJar_CNY_1, TipJar_CNY_2, TipJar1Love25, TipJar2Love25,
            TipJar_Improved);

/// What a floor, wall or roof is covered with; the fields mean what those of a solid do.
struct Material
{
    Engine::Colour colour;
    Engine::Colour second; ///< of the lower part of inner walls
    Engine::Picture picture;
    float repeat = 0; ///< metres
    float gloss = 0.1f;
};

// Options for the look of the store. The first of each list is free.

struct CustomizationData ///< of the logo
{
    std::string icon;
    PurchaseType purchaseType = PurchaseType::Energy;
    float cost = 0;
    bool purchased = false;
};

struct CustomizationColorData ///< of the banner with the store's name
{
    std::string icon;
    PurchaseType purchaseType = PurchaseType::Energy;
    float cost = 0;
    bool purchased = false;
    Engine::Colour bannerColor;
};

struct CustomizationMaterialData
{
    std::string icon;
    PurchaseType purchaseType = PurchaseType::Energy;
    Marrowby::SeasonNameType SeasonNameType = Marrowby::SeasonNameType::None; ///< the season that offers it; None: all year
    float cost = 0;
    bool purchased = false;
    Material material;
};

struct TipJarData
{
    std::string icon;
    TipJarSkinType skinType = TipJarSkinType::TipJar_Default;
    SeasonNameType season = SeasonNameType::None;
    bool purchased = false, selected = false;
    std::string reference; ///< key of the skin's template
    ENGINE_FIELDS(icon, skinType, season, purchased, selected)
};

struct ShopCustomizationSO
{
    std::vector<CustomizationData> logos;
    std::vector<CustomizationColorData> banners;
    std::vector<CustomizationMaterialData> exteriorTop, exteriorWalls, interiorWalls, interiorFloors;
    std::vector<TipJarData> tipJarSkinsData;
};
}
