#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// What an offer gives. Each has one colour and one object, in the store, on the HUD and in panels.
enum class Gift : uint8_t { Cash, Energy, Sneakers, Carry };

struct GiftLook { const char* icon; Colour colour, ribbon; };
const GiftLook& LookOf(Gift gift);

/// The object alone, about 0.4 m high, centred on the origin.
Engine::Tree BuildGift(Gift gift);

/// An open present; the object is its child "Gift" and floats above it. `OpenPresent` makes it hop out, sway and shine.
Engine::Tree BuildPresent(Gift gift);
void OpenPresent(Engine::Object& present);

/// The objects as icons: added once, then named by `GiftIcon`.
void AddGiftIcons();
std::string GiftIcon(Gift gift);
}
