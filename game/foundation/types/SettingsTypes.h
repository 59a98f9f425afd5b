#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// Saved by number: add new ones at the end. Each has a line in `engine/text/Scripts.h` and a table in `content/texts/translations`.
ENGINE_ENUM(LanguageType,
            English, French, Dutch, Portuguese, Spanish, Turkish, Chinese, Japanese, Korean, Thai, Indonesian, Russian, Arabic,
            Italian, Vietnamese);

/// The game's pages elsewhere.
ENGINE_ENUM(SocialMediaType, SocialNetwork, PhotoNetwork, ChatServer);

/// What the device can do.
ENGINE_ENUM(DeviceTier, Low, Mid, High);
}
