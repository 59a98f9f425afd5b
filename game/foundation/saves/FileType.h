#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The player's saves that are copied to other devices.
ENGINE_ENUM(FileType, Shop, Rack, Box, UserPrefs);

constexpr const char* kCustomersFile = "customerNew.json";

constexpr const char* FileNameOf(FileType type)
{
    switch (type)
    {
    case FileType::Rack: return "rack.json";
    case FileType::Box: return "box.dat";
    case FileType::UserPrefs: return "prefs.json";
    case FileType::Shop: break;
    }
    return "shop.dat";
}
}
