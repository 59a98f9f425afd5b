/*
 * Keeps a grid of how much solid matter each cell holds and derives from it how open a place is
 * and how much sun reaches it. Filling adds to the matter and notes the area as changed. Updating
 * then blurs the noted areas strip by strip, as far as the time allows, and stores how much they
 * are closed. Openness therefore lags behind until the update is through, while the sun reads the
 * unblurred shade, which is current at once.
 */
#include "engine/visual/LightVolume.h"
#include <algorithm>
#include <cmath>

namespace Engine
{
namespace
{
// Ten full solids in one cell make 240, which still fits into a byte.
constexpr int kFull = 24; // solids overlap, but never ten of them
constexpr float kGroundShare = 0.55f; // what lies below the floor takes about half of the light
constexpr float kSunHeight = 2.2f;    // nothing above it stands in the sun's way: ceilings, lamps, signs

// Up to about 0.08 of matter leaves a cell fully open at 255; half full gives 141, and from about
// 0.86 on it stays at 45, so nothing gets quite black.
uint8_t OpenFor(float matter) { return uint8_t(255 * std::clamp(1.08f - matter * 1.05f, 0.18f, 1.0f)); }
}

/// How open it is above empty ground, at each height.
const std::array<uint8_t, LightVolume::kHeight>& LightVolume::EmptyColumn()
{
    static const auto column = [] {
        std::array<float, kHeight> matter{};
        std::fill_n(matter.begin(), kGround, kGroundShare);
        for (int pass = 0; pass < 2; ++pass) // as Blur does
        {
            const std::array<float, kHeight> before = matter;
            // Bottom and top are neighbours here because they are in Blur too, where one column
            // follows the other in memory. Otherwise empty ground would differ from this column
            // there.
            for (int y = 0; y < kHeight; ++y)
                matter[size_t(y)] = (before[size_t((y + kHeight - 1) % kHeight)] + before[size_t(y)] + before[size_t((y + 1) % kHeight)]) / 3;
        }
        std::array<uint8_t, kHeight> open;
        std::ranges::transform(matter, open.begin(), OpenFor);
        return open; }();
    return column;
}

void LightVolume::Fill(const glm::vec3& low, const glm::vec3& high, float share, bool shadow)
{
    // Rounds down, not towards zero: half a cell left of the origin is cell -1, not 0.
    const auto cell = [](float metres) { return int(std::floor(metres / kCell)); };
    const int bottom = std::max(cell(low.y - kBottom), 0), top = std::min(cell(high.y - kBottom) + 1, kHeight);
    if (bottom >= top) return;
    // The world's origin lies at index kReach. What sticks out of the grid is cut off, and the
    // upper ends are exclusive.
    const glm::ivec2 first = glm::max(glm::ivec2(cell(low.x), cell(low.z)) + kReach, glm::ivec2(0));
    const glm::ivec2 last = glm::min(glm::ivec2(cell(high.x) + 1, cell(high.z) + 1) + kReach, glm::ivec2(kSide));
    if (first.x >= last.x || first.y >= last.y) return;
    if (_matter.empty())
    {
        constexpr size_t kCount = size_t(kSide) * kSide * kHeight;
        for (Cells* cells : {&_matter, &_shade, &_closed}) *cells = Cells(kCount); // one by one, because a copy would write to all of it
    }

    const auto covered = [](int index, float from, float to) { // how much of a cell
        // A solid from 3.25 to 5, counted in cells, covers 0.75 of cell 3 and all of cell 4. If it
        // ends right on a border, the cell beyond gets 0.
        return std::min(float(index + 1), to / kCell) - std::max(float(index), from / kCell); };
    for (int z = first.y; z < last.y; ++z)
    {
        const float depth = covered(z - kReach, low.z, high.z) * share * kFull;
        for (int x = first.x; x < last.x; ++x)
        {
            const float area = depth * covered(x - kReach, low.x, high.x);
            for (int y = bottom; y < top; ++y)
            {
                const int amount = int(std::lround(area * covered(y, low.y - kBottom, high.y - kBottom)));
                // The plain sum is kept, even above kFull, and only clamped when it is read. So a
                // negative share takes away just what the same box added before, also where others
                // overlap it.
                _matter[Index(x, y, z)] = uint8_t(_matter[Index(x, y, z)] + amount);
                if (shadow) _shade[Index(x, y, z)] = uint8_t(_shade[Index(x, y, z)] + amount);
            }
        }
    }
    NoteArea(_changed, GroundArea::Below(low, high));
}

bool LightVolume::Update(const Deadline& until)
{
    // The spread has to match Blur, which reaches two cells to each side. Time is checked between
    // strips of 24 rows, so an update overruns by one strip at most.
    constexpr int kSpread = 2, kRows = 24;
    while (!_changed.empty())
    {
        if (until.IsOver()) return false;
        GroundArea& area = _changed.back();
        const glm::ivec2 low = glm::max(glm::ivec2(glm::floor(area.low / kCell)) - kSpread, glm::ivec2(-kReach));
        const glm::ivec2 high = glm::min(glm::ivec2(glm::floor(area.high / kCell)) + 1 + kSpread, glm::ivec2(kReach));
        const int end = std::min(low.y + kRows, high.y);
        Blur(low, {high.x, end});
        // Sets the rest so that the next round starts at `end`: for 10 it is 12.5 cells, rounded
        // down to 12, less the spread of 2. The half keeps rounding errors from reaching another
        // row.
        area.low.y = (float(end + kSpread) + 0.5f) * kCell;
        if (end == high.y) _changed.pop_back();
    }
    return true;
}

/// Smoothly spreads what is filled by two cells to each side, and stores how much that closes each cell.
void LightVolume::Blur(glm::ivec2 low, glm::ivec2 high)
{
    const glm::ivec2 size = high - low + 4; // with the cells that are spread into the wanted ones
    const int strideX = kHeight, strideZ = kHeight * size.x;
    std::vector<float> a(size_t(strideZ) * size_t(size.y)), b(a.size());
    for (int z = 0; z < size.y; ++z)
        for (int x = 0; x < size.x; ++x)
        {
            // Beyond the edge of the grid the outermost cells are repeated.
            const glm::ivec2 at = glm::clamp(glm::ivec2(x, z) + low - 2 + kReach, glm::ivec2(0), glm::ivec2(kSide - 1));
            float* column = &a[size_t(z * strideZ + x * strideX)];
            const uint8_t* matter = &_matter[Index(at.x, 0, at.y)];
            // The ground has a fixed share, whatever was filled in there. Overlapping solids count
            // as one full one.
            for (int y = 0; y < kHeight; ++y) column[y] = y < kGround ? kGroundShare : std::clamp(float(matter[y]) / kFull, 0.0f, 1.0f);
        }
    const int count = int(a.size());
    for (int pass = 0; pass < 6; ++pass)
    {
        // Height, x and z take turns, twice each. Two averages of three along an axis weigh the
        // cells 1, 2, 3, 2, 1 out of 9, hence the reach of two.
        const int step = pass % 3 == 0 ? 1 : pass % 3 == 1 ? strideX : strideZ;
        b = a; // what wraps around at the rims isn't used, or is just as full
        for (int i = step; i < count - step; ++i) a[size_t(i)] = (b[size_t(i - step)] + b[size_t(i)] + b[size_t(i + step)]) * (1 / 3.0f);
    }
    for (int z = low.y; z < high.y; ++z)
        for (int x = low.x; x < high.x; ++x)
        {
            const float* column = &a[size_t((z - low.y + 2) * strideZ + (x - low.x + 2) * strideX)];
            uint8_t* closed = &_closed[Index(x + kReach, 0, z + kReach)];
            // Stored as the difference from empty ground, so 0 is right for every cell that no
            // solid is near, and those need no blurring.
            for (int y = 0; y < kHeight; ++y) closed[y] = uint8_t(std::max(EmptyColumn()[size_t(y)] - OpenFor(column[y]), 0));
        }
}

/// Interpolated between the middles of the cells; 0 outside.
float LightVolume::Read(const Cells& cells, const glm::vec3& point) const
{
    const glm::vec3 at = glm::vec3(point.x, point.y - kBottom, point.z) / kCell + glm::vec3(kReach, 0, kReach) - 0.5f;
    // In Blur the ground wraps around into the two topmost cells; this limit keeps the reading
    // below them. NaN gives 0 too.
    if (!(at.x >= 0 && at.z >= 0 && at.x < kSide - 1 && at.z < kSide - 1 && at.y < kHeight - 3)) return 0;
    const glm::vec3 inside(at.x, std::max(at.y, 0.0f), at.z);
    const glm::ivec3 cell(inside);
    const glm::vec3 share = inside - glm::vec3(cell);
    const uint8_t* corner = &cells[Index(cell.x, cell.y, cell.z)];
    const auto column = [&](const uint8_t* c) { return float(c[0]) + (float(c[1]) - float(c[0])) * share.y; };
    // Cells lie in memory by height first, then x, then z, so a step to the next z is a whole row
    // of columns.
    constexpr size_t row = size_t(kSide) * kHeight;
    const float near = column(corner) + (column(corner + kHeight) - column(corner)) * share.x;
    const float far = column(corner + row) + (column(corner + row + kHeight) - column(corner + row)) * share.x;
    return near + (far - near) * share.z;
}

float LightVolume::Open(const glm::vec3& point) const
{
    // Before the first fill there are no cells, and everything is open.
    if (_closed.empty()) return 1;
    const float height = std::clamp((point.y - kBottom) / kCell - 0.5f, 0.0f, float(kHeight - 3));
    const auto cell = size_t(height);
    const float above = EmptyColumn()[cell + 1], below = EmptyColumn()[cell];
    // Takes back what Blur stored: 255 above empty ground less 100 closed gives about 0.61.
    // Outside the grid only the empty column counts.
    return (glm::mix(below, above, height - float(cell)) - Read(_closed, point)) / 255;
}

float LightVolume::Sunny(const glm::vec3& point) const
{
    constexpr float kStep = 0.14f;
    float light = 1;
    // A low sun would need very many steps to get above kSunHeight, and one at or below the
    // horizon would never get there.
    if (_towardsSun.y < 0.1f || _shade.empty()) return light;
    // Starts a little away from the point, so that the surface it lies on shades it less, and
    // stops early once hardly any light is left.
    for (glm::vec3 p = point + _towardsSun * (kStep * 0.7f); p.y < kSunHeight && light > 0.05f; p += _towardsSun * kStep)
        light *= 1 - std::clamp(Read(_shade, p) / kFull * 1.6f - 0.25f, 0.0f, 1.0f);
    return light;
}
}
