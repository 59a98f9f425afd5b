/*
 * Carries the remote settings for the VIP customer and turns the experience's name into an enum;
 * without remote values the experience is none.
 */
#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"

namespace Marrowby
{
ENGINE_ENUM(VipCustomerExpType, none, vipLimitedTime, vipFullDay);

/// Remote settings for the VIP customer.
struct VIP
{
    static constexpr Engine::Limits kLimits[] = {{"vipRewardMultiplier", 0, 100}};
    std::string testName = "vip_customer_abtest", testVariant = "control";
    // Kept as text, and has to be spelled like an entry of VipCustomerExpType for ExperienceType
    // to find it.
    std::string experienceType = "none";
    int vipSpawnLimit = 0; ///< visits a day
    int vipTime = 0;       ///< seconds
    int maxProducts = 0;
    float vipRewardMultiplier = 0;
    ENGINE_FIELDS(testName, testVariant, experienceType, vipSpawnLimit, vipTime, maxProducts, vipRewardMultiplier)

    /// An unknown text means none.
    VipCustomerExpType ExperienceType() const
    {
        return Engine::ParseEnum<VipCustomerExpType>(experienceType).value_or(VipCustomerExpType::none);
    }
};
}
