/*
 * Draws the tutorial's figures and pointers with cairo and registers them as icons, so widgets can
 * ask for them by name. Coordinates are fractions of a square with side 1, and y goes down. Later
 * shapes cover earlier ones, so the order of the calls is the depth of the picture and can't be
 * changed freely. Clips cut off what would stick out, and each is undone by a restore before the
 * parts that may overlap the edge.
 */
#include "game/kit/tutorial/TutorialDrawings.h"
#include "engine/text/Brush.h"
#include "engine/text/Icons.h"
#include "engine/ui/Theme.h"
#include <cmath>
#include <numbers>
#include <vector>

namespace Marrowby
{
namespace
{
using Engine::Brush, Engine::Colour;
constexpr double kTurn = 2 * std::numbers::pi;
constexpr Colour kFur = 0xF2A24B, kStripe = 0xD47A2A, kMilk = 0xFFF6E6, kInk = 0x2B1A14, kLip = 0xA83A2E;

enum class Mood : uint8_t { Happy, Blink, Talk, Worried };

/// The kitten of the store in a round window; its ears stand out above.
void DrawZadoz(cairo_t* cr, Mood mood)
{
    const Brush b(cr);
    const bool isWorried = mood == Mood::Worried;
    const Colour backTop = isWorried ? 0xF7B6A6 : 0x7FD3C6, backBottom = isWorried ? 0xE8705C : 0x2F9C90;
    // The window
    const double wx = 0.5, wy = 0.555, wr = 0.425;
    // This disc lies 0.014 lower than the white one on it and shows as a darker lower edge. The
    // background is then clipped to a radius of 0.39, which leaves a white rim of 0.035.
    b.Flat(wx, wy + 0.014, wr, wr, 0xD9B48C);
    b.Flat(wx, wy, wr, wr, 0xFFFDF8);
    cairo_save(cr);
    cairo_arc(cr, wx, wy, wr - 0.035, 0, kTurn);
    cairo_clip(cr);
    b.Shape({0, 0.1, 1, 0.1, 1, 1, 0, 1}, 0, backTop, backBottom);
    // Shoulders and a bow tie
    b.Ball(0.5, 1.02, 0.30, 0.27, kFur);
    b.Ball(0.5, 1.02, 0.17, 0.24, kMilk);
    cairo_restore(cr);

    for (const double side : {-1.0, 1.0})
    {
        // Each pass mirrors around x = 0.5, here to 0.31 and 0.69. When he is worried the ear's
        // tip moves 0.05 outwards and sinks from 0.10 to 0.18. The ears come before the head,
        // which hides their lower ends.
        const double x = 0.5 + side * 0.19, droop = isWorried ? 0.05 : 0;
        b.Shape({x - side * 0.12, 0.31, x + side * (0.075 + droop), 0.10 + droop * 1.6, x + side * 0.10, 0.40}, 0.055,
                Mix(kFur, 0xFFFFFF, 0.08f), kFur);
        b.Shape({x - side * 0.055, 0.29, x + side * (0.06 + droop * 0.8), 0.165 + droop * 1.5, x + side * 0.075, 0.33}, 0.028,
                0xFFC2B0, 0xF5A28E);
        b.Ball(0.5 + side * 0.27, 0.60, 0.10, 0.09, kFur);
    }
    b.Ball(0.5, 0.50, 0.35, 0.285, kFur);
    b.Curve({0.5, 0.245, 0.5, 0.28, 0.5, 0.3, 0.5, 0.325}, 0.042, kStripe);
    for (const double side : {-1.0, 1.0})
    {
        b.Curve({0.5 + side * 0.085, 0.262, 0.5 + side * 0.08, 0.28, 0.5 + side * 0.075, 0.295, 0.5 + side * 0.07, 0.31}, 0.036, kStripe);
        b.Curve({0.5 + side * 0.335, 0.50, 0.5 + side * 0.30, 0.505, 0.5 + side * 0.29, 0.505, 0.5 + side * 0.275, 0.50}, 0.028, kStripe);
        b.Curve({0.5 + side * 0.335, 0.565, 0.5 + side * 0.31, 0.565, 0.5 + side * 0.30, 0.56, 0.5 + side * 0.285, 0.555}, 0.026, kStripe);
    }

    // Mouth, below the muzzle
    if (mood == Mood::Talk || mood == Mood::Happy)
    {
        // Drawn before the muzzle, which covers the upper part. The muzzle ends at 0.694 at the
        // lowest, while the mouth reaches 0.725 when happy and 0.75 when talking.
        const double open = mood == Mood::Talk ? 0.075 : 0.05;
        b.Flat(0.5, 0.675, 0.06, open, kLip);
        b.Flat(0.5, 0.675 + open * 0.55, 0.038, open * 0.4, 0xF58A8A);
    }
    b.Ball(0.5 - 0.062, 0.632, 0.085, 0.062, kMilk);
    b.Ball(0.5 + 0.062, 0.632, 0.085, 0.062, kMilk);
    // These mouths are mere lines, so they go on top of the muzzle. As y goes down, the larger
    // values in the middle make a smile and the smaller ones below make a frown.
    if (mood == Mood::Blink) b.Curve({0.44, 0.695, 0.47, 0.72, 0.53, 0.72, 0.56, 0.695}, 0.018, kLip);
    if (isWorried) b.Curve({0.445, 0.735, 0.47, 0.70, 0.53, 0.70, 0.555, 0.735}, 0.02, kLip);
    b.Shape({0.478, 0.578, 0.522, 0.578, 0.5, 0.602}, 0.022, 0xF98FA0, 0xE8667C);

    for (const double side : {-1.0, 1.0})
    {
        const double x = 0.5 + side * 0.145;
        b.Flat(0.5 + side * 0.235, 0.592, 0.05, 0.032, {0xF0705A, 0.45f});
        if (mood == Mood::Blink) b.Curve({x - 0.05, 0.50, x - 0.03, 0.455, x + 0.03, 0.455, x + 0.05, 0.50}, 0.024, kInk);
        else
        {
            b.Flat(x, 0.485, 0.052, 0.068, kInk);
            b.Flat(x, 0.515, 0.034, 0.03, {0x8A4A22, 0.8f});
            // The highlights are shifted by the same amount in both eyes, not mirrored, so the
            // light seems to come from one side.
            b.Flat(x + 0.015, 0.458, 0.021, 0.023, 0xFFFFFF);
            b.Flat(x - 0.018, 0.512, 0.010, 0.011, {0xFFFFFF, 0.9f});
        }
        if (isWorried)
            b.Curve({x + side * 0.06, 0.395, x + side * 0.02, 0.375, x - side * 0.02, 0.355, x - side * 0.045, 0.345}, 0.024, kStripe);
        // Two whiskers a side start close together and spread: they end at 0.628 and 0.70.
        for (const double y : {0.0, 0.045})
            b.Curve({0.5 + side * 0.16, 0.632 + y * 0.6, 0.5 + side * 0.25, 0.625 + y, 0.5 + side * 0.30, 0.62 + y * 1.2,
                     0.5 + side * 0.365, 0.628 + y * 1.6}, 0.009, {0xFFFDF6, 0.95f});
    }
    if (isWorried) // a drop of sweat
    {
        cairo_move_to(cr, 0.80, 0.30);
        cairo_curve_to(cr, 0.86, 0.38, 0.86, 0.43, 0.81, 0.43);
        cairo_curve_to(cr, 0.76, 0.43, 0.76, 0.38, 0.80, 0.30);
        b.Fill(0x6CC8F2);
        b.Flat(0.795, 0.395, 0.012, 0.018, {0xFFFFFF, 0.9f});
    }
    // Bow tie
    b.Shape({0.5, 0.80, 0.405, 0.755, 0.405, 0.865, 0.5, 0.82}, 0.03, 0xFF8A4A, 0xE8562A);
    b.Shape({0.5, 0.80, 0.595, 0.755, 0.595, 0.865, 0.5, 0.82}, 0.03, 0xFF8A4A, 0xE8562A);
    b.Ball(0.5, 0.81, 0.035, 0.036, 0xF5712C);
}

/// The old owner, dressed for the beach, down to his belt.
void DrawRavo(cairo_t* cr)
{
    const Brush b(cr);
    constexpr Colour kSkin = 0xFFCFA3, kWhite = 0xF7F2EA, kStraw = 0xF2CB6E, kShirt = 0x2FA7A0;
    // Darkens a sleeve by 12 percent, so that it stands out from the shirt of the same colour.
    const auto arm = [&](std::vector<double> p, double width, const Colour& c) { b.Curve(std::move(p), width, Mix(c, 0x7A2E10, 0.12f)); };
    // The raised arm, behind the body
    arm({0.70, 0.72, 0.80, 0.68, 0.85, 0.62, 0.865, 0.50}, 0.115, kShirt);
    b.Curve({0.867, 0.50, 0.87, 0.47, 0.872, 0.44, 0.874, 0.41}, 0.075, kSkin);
    for (int i = 0; i < 4; ++i) // fingers, spread
    {
        // Angles from straight up, in radians: -0.42, -0.12, 0.18 and 0.48. Sine therefore goes to
        // x and cosine is taken off y. The palm comes afterwards and covers the roots.
        const double a = -0.42 + 0.3 * i, sx = std::sin(a), cy = std::cos(a), x = 0.852 + 0.018 * i;
        b.Curve({x, 0.35, x + 0.03 * sx, 0.35 - 0.03 * cy, x + 0.07 * sx, 0.35 - 0.07 * cy, x + 0.1 * sx, 0.35 - 0.1 * cy}, 0.027, kSkin);
    }
    b.Curve({0.85, 0.375, 0.83, 0.37, 0.81, 0.355, 0.795, 0.33}, 0.03, kSkin);
    b.Flat(0.876, 0.368, 0.045, 0.044, kSkin);

    // Body with a flowery shirt
    cairo_save(cr);
    // The shirt's outline becomes the clip, so flowers near its edge are cut off by it.
    cairo_move_to(cr, 0.24, 1.02);
    cairo_curve_to(cr, 0.22, 0.75, 0.28, 0.645, 0.50, 0.645);
    cairo_curve_to(cr, 0.72, 0.645, 0.78, 0.75, 0.76, 1.02);
    cairo_close_path(cr);
    cairo_path_t* outline = cairo_copy_path(cr);
    cairo_clip(cr);
    b.Ball(0.5, 0.95, 0.36, 0.36, kShirt);
    constexpr double kFlowers[][3] = {{0.33, 0.77, 0}, {0.64, 0.80, 1}, {0.42, 0.93, 2}, {0.71, 0.94, 0}, {0.27, 0.92, 1}, {0.58, 0.98, 2}};
    for (const auto& [x, y, kind] : kFlowers)
    {
        const Colour petal = kind == 0 ? 0xFFE066 : kind == 1 ? 0xFF9AB0 : 0xFFFDF6;
        // Five petals, 72 degrees apart, around a centre that is drawn over them.
        for (int i = 0; i < 5; ++i) b.Flat(x + 0.026 * std::cos(kTurn * i / 5), y + 0.026 * std::sin(kTurn * i / 5), 0.018, 0.018, petal);
        b.Flat(x, y, 0.012, 0.012, 0xF5712C);
    }
    b.Shape({0.42, 0.63, 0.58, 0.63, 0.5, 0.78}, 0.01, kSkin, kSkin);
    b.Curve({0.5, 0.78, 0.5, 0.85, 0.5, 0.95, 0.5, 1.02}, 0.008, {0x1C6E68, 0.8f});
    cairo_restore(cr);
    cairo_path_destroy(outline);
    b.Curve({0.40, 0.655, 0.43, 0.70, 0.46, 0.74, 0.495, 0.775}, 0.035, 0x48BDB5);
    b.Curve({0.60, 0.655, 0.57, 0.70, 0.54, 0.74, 0.505, 0.775}, 0.035, 0x48BDB5);
    // Drawn after the body and thus in front of it, unlike the raised arm.
    arm({0.315, 0.725, 0.25, 0.79, 0.215, 0.88, 0.205, 1.04}, 0.12, kShirt);

    // Head
    for (const double side : {-1.0, 1.0})
    {
        // Hair and ears come before the head, which hides their inner halves.
        b.Ball(0.5 + side * 0.195, 0.44, 0.065, 0.085, kWhite);
        b.Ball(0.5 + side * 0.212, 0.465, 0.035, 0.05, kSkin);
    }
    b.Ball(0.5, 0.44, 0.20, 0.20, kSkin);
    for (const double side : {-1.0, 1.0})
    {
        b.Flat(0.5 + side * 0.118, 0.485, 0.042, 0.028, {0xF0705A, 0.5f});
        b.Flat(0.5 + side * 0.075, 0.432, 0.021, 0.031, kInk);
        b.Flat(0.5 + side * 0.075 + 0.006, 0.421, 0.007, 0.008, 0xFFFFFF);
        b.Curve({0.5 + side * 0.112, 0.383, 0.5 + side * 0.09, 0.364, 0.5 + side * 0.065, 0.364, 0.5 + side * 0.045, 0.377}, 0.022, kWhite);
    }
    b.Flat(0.5, 0.555, 0.045, 0.032, kLip);
    b.Flat(0.5, 0.572, 0.028, 0.014, 0xF58A8A);
    // Covers the upper part of the mouth, so it has to follow it.
    b.Ball(0.448, 0.522, 0.068, 0.033, kWhite, 0.25); // moustache
    b.Ball(0.552, 0.522, 0.068, 0.033, kWhite, -0.25);
    b.Ball(0.5, 0.475, 0.036, 0.032, Mix(kSkin, 0xF0705A, 0.25f));

    // Straw hat
    b.Ball(0.5, 0.29, 0.31, 0.06, kStraw);
    cairo_save(cr);
    // Without this clip the crown would reach down to 0.415 and cover the eyebrows; it is cut off
    // at the middle of the brim.
    cairo_rectangle(cr, 0, 0, 1, 0.29);
    cairo_clip(cr);
    b.Ball(0.5, 0.26, 0.185, 0.155, kStraw);
    cairo_restore(cr);
    b.Curve({0.326, 0.25, 0.38, 0.285, 0.62, 0.285, 0.674, 0.25}, 0.045, 0xE8562A);
}

/// A white glove whose finger points to the upper left; the fingertip is at 0.33, 0.13.
void DrawHand(cairo_t* cr)
{
    const Brush b(cr);
    cairo_translate(cr, 0.5, 0.5);
    // Turns around the middle by about 24 degrees to the left. The upright finger's start at
    // (0.47, 0.17) lands near (0.34, 0.21). TappingHand uses the resulting fingertip as its pivot,
    // with y counted from below, so a change here needs one there.
    cairo_rotate(cr, -0.42);
    cairo_translate(cr, -0.5, -0.5);
    // Hides the darker ink used for the faces within this function.
    constexpr Colour kInk = 0x4A2C1A;
    // Called twice: the ink pass is 0.06 wider and leaves an outline of 0.03 on either side. All
    // ink comes before all white, so no outline runs between the fingers, and the creases at the
    // end separate them again.
    const auto shape = [&](double fat, const Colour& c) {
        b.Curve({0.47, 0.17, 0.47, 0.3, 0.47, 0.4, 0.47, 0.58}, 0.125 + fat, c);      // the pointing finger
        b.Curve({0.595, 0.45, 0.6, 0.5, 0.6, 0.55, 0.6, 0.6}, 0.115 + fat, c);        // three bent ones
        b.Curve({0.70, 0.48, 0.705, 0.52, 0.705, 0.56, 0.70, 0.62}, 0.11 + fat, c);
        b.Curve({0.795, 0.53, 0.8, 0.56, 0.8, 0.6, 0.785, 0.65}, 0.095 + fat, c);
        b.Curve({0.31, 0.535, 0.34, 0.60, 0.38, 0.66, 0.45, 0.72}, 0.11 + fat, c);    // thumb
        b.Curve({0.52, 0.66, 0.6, 0.68, 0.66, 0.68, 0.72, 0.665}, 0.23 + fat, c);     // palm
    };
    b.Curve({0.53, 0.83, 0.58, 0.835, 0.66, 0.835, 0.71, 0.82}, 0.15, kInk);
    shape(0.06, kInk);
    b.Curve({0.53, 0.83, 0.58, 0.835, 0.66, 0.835, 0.71, 0.82}, 0.09, 0xF5712C);
    shape(0, 0xFFFFFF);
    for (const auto& [x, y] : {std::pair(0.535, 0.50), {0.652, 0.52}, {0.752, 0.56}})
        b.Curve({x, y, x, y + 0.03, x, y + 0.06, x, y + 0.085}, 0.016, {0x9A7558, 0.9f});
}

void DrawDrop(cairo_t* cr)
{
    const Brush b(cr);
    const auto shape = [&](double rim, const Colour& top, const Colour& bottom) {
        b.Shape({0.58, 0.27, 0.935, 0.5, 0.58, 0.73}, 0.04 + 2 * rim, top, bottom);
        b.Flat(0.5, 0.5, 0.285 + rim, 0.285 + rim, Mix(top, bottom, 0.5f)); };
    // The white pass has a disc of 0.32 instead of 0.285, which leaves a rim around the green one.
    // The beak points right, so a GuideDrop without a turn does too.
    shape(0.035, 0xFFFFFF, 0xFFFFFF);
    shape(0, Engine::Theme::kGuide, 0x4FBB3A);
    b.Flat(0.5, 0.5, 0.225, 0.225, 0xFFFDF8);
}

/// Of a bubble, pointing to the speaker on its right.
void DrawTail(cairo_t* cr, const Colour& colour) { Brush(cr).Shape({0, 0.12, 0.84, 0.62, 0, 0.88}, 0.14, colour, colour); }
}

// The names are the only link to the widgets that show these drawings, so renaming one means
// changing its users as well. Moods and colours are bound in small functions, because a registered
// drawing gets nothing but the cairo context.
void AddTutorialDrawings()
{
    using Engine::Icons::Add;
    Add("zadoz happy", [](cairo_t* cr) { DrawZadoz(cr, Mood::Happy); });
    Add("zadoz blink", [](cairo_t* cr) { DrawZadoz(cr, Mood::Blink); });
    Add("zadoz talk", [](cairo_t* cr) { DrawZadoz(cr, Mood::Talk); });
    Add("zadoz worried", [](cairo_t* cr) { DrawZadoz(cr, Mood::Worried); });
    Add("ravo", DrawRavo);
    Add("pointing hand", DrawHand);
    Add("guide drop", DrawDrop);
    Add("speech tail", [](cairo_t* cr) { DrawTail(cr, 0xFFF8EA); });
    Add("speech tail urgent", [](cairo_t* cr) { DrawTail(cr, 0xE75E4C); });
}
}
