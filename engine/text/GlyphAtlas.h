#pragma once
#include <cstdint>
#include <utility>
#include <vector>

namespace Engine
{
struct AtlasRect
{
    int16_t x = 0, y = 0, width = 0, height = 0;
};

/// One large picture that glyphs or icons share. It keeps no pixels: what was added waits until the window takes it.
class GlyphAtlas
{
public:
    static constexpr int kSide = 2048;

    explicit GlyphAtlas(int bytesPerPixel) : _bytesPerPixel(bytesPerPixel) {}

    /// False when it is full: it starts anew with the next frame, and everything has to be added again.
    bool Add(int width, int height, const uint8_t* pixels, int stride, AtlasRect& place);
    /// Changes whenever everything has to be added again.
    int Generation() const { return _generation; }
    void Reset();
    void BeginFrame();

    struct Upload { AtlasRect place; std::vector<uint8_t> pixels; };
    std::vector<Upload> TakeUploads() { return std::exchange(_uploads, {}); }

private:
    struct Row { int y, height, used; };
    bool Find(int width, int height, AtlasRect& place);

    int _bytesPerPixel, _generation = 1, _next = 0;
    bool _full = false;
    std::vector<Row> _rows;
    std::vector<Upload> _uploads;
};
}
