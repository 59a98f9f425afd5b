#include "engine/text/GlyphAtlas.h"
#include "engine/core/Log.h"
#include <cstring>

namespace Engine
{
/// Rows of nearly equal height are filled from left to right.
bool GlyphAtlas::Find(int width, int height, AtlasRect& place)
{
    for (Row& row : _rows)
    {
        if (height > row.height || height * 4 < row.height * 3 || row.used + width > kSide) continue;
        place = {int16_t(row.used), int16_t(row.y), int16_t(width), int16_t(height)};
        row.used += width;
        return true;
    }
    const int rowHeight = (height + 3) & ~3;
    if (_next + rowHeight > kSide || width > kSide) return false;
    _rows.push_back({_next, rowHeight, width});
    place = {0, int16_t(_next), int16_t(width), int16_t(height)};
    _next += rowHeight;
    return true;
}

/// A blank border is uploaded with it: an enlarged picture is sampled a little beyond its edge, where one from before the last reset may
/// still lie.
bool GlyphAtlas::Add(int width, int height, const uint8_t* pixels, int stride, AtlasRect& place)
{
    Upload upload;
    if (_full || !Find(width + 2, height + 2, upload.place))
    {
        _full = true;
        return false;
    }
    place = {int16_t(upload.place.x + 1), int16_t(upload.place.y + 1), int16_t(width), int16_t(height)};
    const size_t pixel = size_t(_bytesPerPixel), row = size_t(upload.place.width) * pixel;
    upload.pixels.resize(size_t(upload.place.height) * row);
    for (int y = 0; y < height; ++y) std::memcpy(&upload.pixels[size_t(y + 1) * row + pixel], pixels + y * stride, size_t(width) * pixel);
    _uploads.push_back(std::move(upload));
    return true;
}

void GlyphAtlas::Reset()
{
    _rows.clear();
    _uploads.clear();
    _next = 0;
    _full = false;
    ++_generation;
}

void GlyphAtlas::BeginFrame()
{
    if (!_full) return;
    Log::Info("An atlas of {} is full and starts anew", _bytesPerPixel == 1 ? "glyphs" : "icons");
    Reset();
}
}
