#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

typedef struct _cairo cairo_t;

namespace Engine
{
/// Icons are emoji. What no emoji shows is drawn by a function under a name of its own, which may stand wherever an icon does.
namespace Icons
{
/// Those of the engine: "arrow", "cross", "tick", "up", "upgrade", "point", "left", "right", "down", "back", "set down", "turn left" and
/// "turn right". "grey:" before any icon takes its colours away.
/// The function draws into a square from 0, 0 (upper left) to 1, 1.
void Add(std::string name, std::function<void(cairo_t*)> draw);
/// The function returns a square of `side` by `side` pixels, from the top: red, green, blue and opacity, colours times opacity.
void AddPixels(std::string name, std::function<std::vector<uint8_t>(int side)> paint);
const std::function<void(cairo_t*)>* Find(std::string_view name);

/// The same for what takes longer than a frame can spare: `prepare` gathers what is needed and returns a painter, which may run on another
/// thread.
using Painter = std::function<std::vector<uint8_t>()>;
void AddSlowPixels(std::string name, std::function<Painter(int side)> prepare);
const std::function<Painter(int side)>* FindSlow(std::string_view name);
void PutPixels(cairo_t* cr, std::vector<uint8_t> pixels, int side);

/// What <sprite index="1"> shows.
const std::string& Sprite(int index);
}
}
