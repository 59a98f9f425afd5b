#pragma once
#include "engine/core/Colour.h"

namespace Engine
{
/// What a surface is for. Panels name a role, never a colour, a corner or a shadow: those stand in Theme.cpp.
enum class Surface : uint8_t
{
    None,
    Veil,     ///< over the whole screen behind a panel; the store below is blurred
    Card,     ///< a panel
    Inset,    ///< a sunken part of a card
    Well,     ///< a figure, a product, a line of a list
    Offer,    ///< a well that calls for attention
    Ribbon,   ///< a title
    Primary, Energy, Danger, Plain, Quiet, ///< buttons; Quiet shows only its text
    Chip, ChipOn, ///< a small choice
    Pill, Round,  ///< on the view of the store: a figure, a button
    KeyCap,       ///< the name of a key on a pill
    Stick,        ///< the ground below a joystick's knob
    Toast, ToastBad,
    Track, TrackLight, Fill, FillGood, ///< of a bar; the light track lies on a card
    Knob, SwitchOff, SwitchOn,
    Entry,    ///< what can be typed into
    Badge, Divider, Reticle, Ring, RingTrack,
    Halo,     ///< a thin white ring, to be tinted
    Cover,    ///< hides the whole screen
    Poster, Glow, Shade, ///< of an advertisement: its ground, a light behind the product, what dims it behind a question
    Scene,    ///< the ground of a picture over the whole screen: the store isn't drawn below
    Drawer, Slot, SlotLit, Device, Display, ///< of the till: the cash drawer, its compartments, the card reader and its screen
    Dusk,     ///< darkens the store towards the lower edge, behind what slides up there
    Monitor, Page, SideTab, SideTabOn,      ///< the store's computer: its case, what it shows, and the choices on the case
    Speech, SpeechUrgent, ///< what the assistant says
    Dim,      ///< over everything but the one thing to press
    Film,     ///< the bars above and below a scene that plays by itself
    Guide,    ///< what to do next: rings and arrows
    Season, SeasonRibbon, SeasonFill, ///< of the love season: its card, title and bar
    Gift, GiftReady, GiftTaken,       ///< a reward: to come, to take, taken
    Count
};

enum class TextRole : uint8_t
{
    Title, Heading, Body, Label, Small,
    Figure, FigureBig, Price,
    Button, Quiet, Chip,
    Hud, HudSmall, KeyCap,
    Floating, ///< over the view of the store, without a surface
    Logo,     ///< the store's name on the splash
    Count
};
enum class Tint : uint8_t { Default, Good, Bad, Accent, White, Soft, Ink };

/// Lengths are canvas units: the screen is 1080 high.
struct SurfaceStyle
{
    Colour top{0, 0, 0, 0}, bottom{0, 0, 0, 0}; ///< a soft gradient keeps large areas alive
    float radius = 0;
    Colour lip{0, 0, 0, 0};                     ///< the darker front edge that makes a button look pressable
    float lipHeight = 0;
    Colour edge{0, 0, 0, 0};
    float edgeWidth = 0;
    Colour shadow{0, 0, 0, 0};
    float blur = 0, drop = 0;
};

struct TextStyle
{
    float size = 34;
    int weight = 700;
    Colour colour;
    Colour shadow{0, 0, 0, 0};
    float drop = 0;
    Colour outline{0, 0, 0, 0};
    float outlineWidth = 0;
};

/// Spaces, sizes and motion that panels share.
namespace Theme
{
constexpr float kTouch = 88;             ///< smallest side of what can be pressed
constexpr float kGap = 24, kBlockGap = 28, kCardPad = 48;
constexpr float kScreenMargin = 40, kNotchMargin = 100; ///< the wider one on screens wider than 2:1
constexpr float kOpenSeconds = 0.2f, kOpenScale = 0.8f; ///< a panel opens from this scale, fading in and slowing down
constexpr float kPressSeconds = 0.08f, kPressScale = 0.95f;
constexpr Colour kGuide = 0x8BE063; ///< what to do next, on the screen and in the store: rings, outlines, free places

const SurfaceStyle& Of(Surface surface);
const TextStyle& Of(TextRole role);
Colour Of(Tint tint, TextRole role);
}
}
