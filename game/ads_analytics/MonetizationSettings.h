#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// Test builds have the developers' tools.
ENGINE_ENUM(BuildType, Test, Production);

/// How advertising and analytics are set up.
struct MonetizationSettings
{
    BuildType buildType = BuildType::Test;

    static MonetizationSettings* Instance();
};
}
