#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// What an offer brings. One colour and one thing each, in the store, on the HUD and in panels.
enum class Gift : uint8_t { Cash, Energy, Sneakers, Carry };

struct GiftLook { const char* icon; Colour colour, ribbon; };
const GiftLook& LookOf(Gift gift);

/// The thing alone, about 0.4 m high around its middle.
Engine::Tree BuildGift(Gift gift);

/// An open present; the thing is its child "Gift" and floats above it. `OpenPresent` lets it hop out, sway and shine.
Engine::Tree BuildPresent(Gift gift);
void OpenPresent(Engine::Object& present);

/// The things as icons: added once, then named by `GiftIcon`.
void AddGiftIcons();
std::string GiftIcon(Gift gift);
}
