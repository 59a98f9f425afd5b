/*
 * Holds a colour as four floats, made from a packed number or from separate shares, and blends two
 * of them channel by channel.
 */
#pragma once
#include <cstdint>
#include <glm/glm.hpp>

namespace Engine
{
/// Red, green, blue and opacity from 0 to 1, as seen on the screen. `Colour(0xFF9A4D)` reads like the designers' tables.
struct Colour
{
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Colour() = default;
    // Eight bits for each channel, red highest: 0xFF9A4D gives 255, 154 and 77, so about 1, 0.604
    // and 0.302. Higher bits are dropped and opacity stays 1.
    constexpr Colour(uint32_t rgb) : r(float(rgb >> 16 & 255) / 255), g(float(rgb >> 8 & 255) / 255), b(float(rgb & 255) / 255) {}
    constexpr Colour(uint32_t rgb, float alpha) : Colour(rgb) { a = alpha; }
    constexpr Colour(float red, float green, float blue, float alpha = 1) : r(red), g(green), b(blue), a(alpha) {}

    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    glm::vec3 Rgb() const { return {r, g, b}; }
    glm::vec4 Rgba() const { return {r, g, b, a}; }
    friend constexpr bool operator==(const Colour&, const Colour&) = default;
};

// `share` isn't limited: 0 gives `from`, 1 gives `to`, and values outside that range go beyond
// both.
constexpr Colour Mix(const Colour& from, const Colour& to, float share)
{
    return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share,
            from.a + (to.a - from.a) * share};
}
}
