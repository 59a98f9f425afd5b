#pragma once
#include "game/foundation/types/CustomerTypes.h"
#include "game/foundation/types/GenderType.h"
#include <span>
#include <string>

namespace Marrowby
{
struct PersonLook;

/// One of the people of the street. There is a woman and a man of each type.
struct CustomerSkinData
{
    GenderType genderType = GenderType::Female;
    CustomerSkinType skinType = CustomerSkinType::SkinA;
    std::string_view animator = {}; ///< the clips for its way of walking
};

std::span<const CustomerSkinData> CustomerSkins(); ///< saved customers refer to them by index: add new ones at the end
std::span<const CustomerSkinData> VipSkins();

const PersonLook& LookOf(GenderType genderType, CustomerSkinType skinType);
/// The name of the icon with that person's face.
std::string FaceSprite(GenderType genderType, CustomerSkinType skinType);
}
