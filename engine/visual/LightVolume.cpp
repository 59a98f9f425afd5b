#include "engine/visual/LightVolume.h"
#include <algorithm>
#include <cmath>

namespace Engine
{
namespace
{
constexpr int kFull = 64;
constexpr float kGroundShare = 0.55f; // what lies below the floor takes about half of the light
constexpr float kSunHeight = 2.2f;    // nothing above it stands in the sun's way: ceilings, lamps, signs
}

void LightVolume::Fill(const glm::vec3& low, const glm::vec3& high, float share, bool shadow)
{
    const auto cell = [](float metres) { return int(std::floor(metres / kCell)); };
    const int bottom = std::max(cell(low.y - kBottom), 0), top = std::min(cell(high.y - kBottom) + 1, kHeight);
    if (bottom >= top) return;
    const glm::ivec2 from = glm::max(glm::ivec2(cell(low.x), cell(low.z)), glm::ivec2(-kReach));
    const glm::ivec2 to = glm::min(glm::ivec2(cell(high.x) + 1, cell(high.z) + 1), glm::ivec2(kReach));
    if (from.x >= to.x || from.y >= to.y) return;
    Reach(from, to);
    const glm::ivec2 first = glm::max(from - _low, glm::ivec2(0)), last = glm::min(to - _low, _size);
    if (first.x >= last.x || first.y >= last.y) return;

    const auto covered = [](int index, float from, float to) { // the part of a cell
        return std::min(float(index + 1), to / kCell) - std::max(float(index), from / kCell); };
    for (int z = first.y; z < last.y; ++z)
    {
        const float depth = covered(z + _low.y, low.z, high.z) * share * kFull;
        for (int x = first.x; x < last.x; ++x)
        {
            const float area = depth * covered(x + _low.x, low.x, high.x);
            for (int y = bottom; y < top; ++y)
            {
                const int amount = int(std::lround(area * covered(y, low.y - kBottom, high.y - kBottom)));
                _matter[Index(x, y, z)] = int16_t(_matter[Index(x, y, z)] + amount);
                if (shadow) _shade[Index(x, y, z)] = int16_t(_shade[Index(x, y, z)] + amount);
            }
        }
    }
    NoteArea(_changed, GroundArea::Below(low, high));
}

/// Grows the volume so that it covers these cells, with room for what comes beside them: the more, the larger it is already.
void LightVolume::Reach(const glm::ivec2& low, const glm::ivec2& high)
{
    const glm::bvec2 below = glm::lessThan(low, _low), above = glm::greaterThan(high, _low + _size);
    if (_size.x > 0 && !glm::any(below) && !glm::any(above)) return;
    const glm::ivec2 room = glm::max(_size / 4, glm::ivec2(32));
    const glm::ivec2 oldHigh = _low + _size;
    glm::ivec2 newLow = low - room, newHigh = high + room;
    for (int i = 0; i < 2 && _size.x > 0; ++i)
    {
        newLow[i] = below[i] ? low[i] - room[i] : _low[i];
        newHigh[i] = above[i] ? high[i] + room[i] : oldHigh[i];
    }
    const glm::ivec2 newSize = newHigh - newLow;

    const LightVolume old = std::move(*this);
    const size_t count = size_t(newSize.x) * size_t(newSize.y) * kHeight;
    *this = {};
    _towardsSun = old._towardsSun;
    _low = newLow;
    _size = newSize;
    _matter.assign(count, 0);
    _shade.assign(count, 0);
    _open.assign(count, 255);
    for (int z = 0; z < old._size.y; ++z)
    {
        const size_t from = old.Index(0, 0, z), length = size_t(old._size.x) * kHeight;
        const size_t to = Index(old._low.x - _low.x, 0, z + old._low.y - _low.y);
        std::copy_n(old._matter.begin() + long(from), length, _matter.begin() + long(to));
        std::copy_n(old._shade.begin() + long(from), length, _shade.begin() + long(to));
    }
    _changed = {{glm::vec2(_low) * kCell, glm::vec2(_low + _size) * kCell}};
}

bool LightVolume::Update(const Deadline& until)
{
    constexpr int kSpread = 2, kRows = 24;
    while (!_changed.empty())
    {
        if (until.IsOver()) return false;
        GroundArea& area = _changed.back();
        const glm::ivec2 low = glm::max(glm::ivec2(glm::floor(area.low / kCell)) - kSpread, _low);
        const glm::ivec2 high = glm::min(glm::ivec2(glm::floor(area.high / kCell)) + 1 + kSpread, _low + _size);
        const int end = std::min(low.y + kRows, high.y);
        Blur(low, {high.x, end});
        area.low.y = (float(end + kSpread) + 0.5f) * kCell;
        if (end == high.y) _changed.pop_back();
    }
    return true;
}

/// Spreads what is filled by two cells to each side, smoothly, and keeps what is left open.
void LightVolume::Blur(glm::ivec2 low, glm::ivec2 high)
{
    const glm::ivec2 size = high - low + 4; // with the cells that are spread into the wanted ones
    const int strideX = kHeight, strideZ = kHeight * size.x;
    std::vector<float> a(size_t(strideZ) * size_t(size.y)), b(a.size());
    const int ground = int(-kBottom / kCell);
    for (int z = 0; z < size.y; ++z)
        for (int x = 0; x < size.x; ++x)
        {
            const glm::ivec2 at = glm::clamp(glm::ivec2(x, z) + low - 2 - _low, glm::ivec2(0), _size - 1);
            float* column = &a[size_t(z * strideZ + x * strideX)];
            const int16_t* matter = &_matter[Index(at.x, 0, at.y)];
            for (int y = 0; y < kHeight; ++y) column[y] = y < ground ? kGroundShare : std::clamp(float(matter[y]) / kFull, 0.0f, 1.0f);
        }
    const int count = int(a.size());
    for (int pass = 0; pass < 6; ++pass)
    {
        const int step = pass % 3 == 0 ? 1 : pass % 3 == 1 ? strideX : strideZ;
        b = a; // what wraps around at the rims isn't used, or is filled alike
        for (int i = step; i < count - step; ++i) a[size_t(i)] = (b[size_t(i - step)] + b[size_t(i)] + b[size_t(i + step)]) * (1 / 3.0f);
    }
    for (int z = low.y; z < high.y; ++z)
        for (int x = low.x; x < high.x; ++x)
        {
            const float* column = &a[size_t((z - low.y + 2) * strideZ + (x - low.x + 2) * strideX)];
            uint8_t* open = &_open[Index(x - _low.x, 0, z - _low.y)];
            for (int y = 0; y < kHeight; ++y) open[y] = uint8_t(255 * std::clamp(1.08f - column[y] * 1.05f, 0.18f, 1.0f));
        }
}

/// Between the middles of the cells.
template <class T> float LightVolume::Read(const std::vector<T>& cells, const glm::vec3& point, float outside) const
{
    const glm::vec3 at = glm::vec3(point.x, point.y - kBottom, point.z) / kCell - glm::vec3(float(_low.x), 0, float(_low.y)) - 0.5f;
    if (!(at.x >= 0 && at.z >= 0 && at.x < float(_size.x - 1) && at.z < float(_size.y - 1) && at.y < float(kHeight - 3))) return outside;
    const glm::vec3 inside(at.x, std::max(at.y, 0.0f), at.z);
    const glm::ivec3 cell(inside);
    const glm::vec3 share = inside - glm::vec3(cell);
    const T* corner = &cells[Index(cell.x, cell.y, cell.z)];
    const auto column = [&](const T* c) { return float(c[0]) + (float(c[1]) - float(c[0])) * share.y; };
    const size_t row = size_t(_size.x) * kHeight;
    const float near = column(corner) + (column(corner + kHeight) - column(corner)) * share.x;
    const float far = column(corner + row) + (column(corner + row + kHeight) - column(corner + row)) * share.x;
    return near + (far - near) * share.z;
}

float LightVolume::Open(const glm::vec3& point) const { return Read(_open, point, 255) / 255; }

float LightVolume::Sunny(const glm::vec3& point) const
{
    constexpr float kStep = 0.14f;
    float light = 1;
    if (_towardsSun.y < 0.1f) return light;
    for (glm::vec3 p = point + _towardsSun * (kStep * 0.7f); p.y < kSunHeight && light > 0.05f; p += _towardsSun * kStep)
        light *= 1 - std::clamp(Read(_shade, p, 0) / kFull * 1.6f - 0.25f, 0.0f, 1.0f);
    return light;
}
}
