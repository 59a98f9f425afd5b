/*
 * Draws boxes into a small grid of cells that holds the closeness and the group of the nearest
 * box, and tests other boxes against it. Begin must come first for each view, as it empties the
 * grid and sets the projection; then all that hides is added, and only then do the questions get
 * full answers. Add and Hides share Cover, which cuts the sides of a box into rows of cells.
 * HidesSmall and HidesSky read the grid directly.
 */
#include "engine/visual/Occlusion.h"
#include <algorithm>
#include <cmath>

namespace Engine
{
namespace
{
// The least w of a corner that is still projected; it keeps the division by w away from 0.
constexpr float kNearest = 0.05f;

// The library's functions are too slow for millions of cells a second.
int RoundDown(float value) { return int(value) - (float(int(value)) > value); }
// The cast cuts towards 0, so the comparison corrects by one where needed: 2.3 becomes 2 and then
// 3, while -1.5 becomes -1 and stays.
int RoundUp(float value) { return int(value) + (float(int(value)) < value); }
}

void Occlusion::Begin(const glm::mat4& projection)
{
    _projection = projection;
    _closeness.assign(size_t(kWidth) * kHeight, 0);
    // Old group numbers may remain: where the closeness is 0 a cell hides nothing whatever its
    // group, and Add writes both together.
    _groups.resize(_closeness.size());
    _nextGroup = 0;
    const glm::mat4 rows = glm::transpose(projection);
    // Each sum is 0 or more on the inner side of one border, as x >= -w is the same as w + x >= 0.
    // Nothing is cut off in the distance.
    const glm::vec4 borders[] = {rows[3] + rows[0], rows[3] - rows[0], rows[3] + rows[1], rows[3] - rows[1], rows[3] + rows[2]};
    std::ranges::copy(borders, _borders);
}

bool Occlusion::IsInView(const glm::vec3& low, const glm::vec3& high) const
{
    return std::ranges::none_of(_borders, [&](const glm::vec4& border) {
        // The corner of the box that lies furthest to the inner side. If even this one is behind
        // the border, the whole box is. A box near a corner of the view may pass although it is
        // outside.
        const glm::vec3 foremost = glm::mix(low, high, glm::greaterThan(glm::vec3(border), glm::vec3(0)));
        return glm::dot(glm::vec3(border), foremost) + border.w < 0; });
}

/// Calls `visit(row, first, last, closeness, step)` for each row of cells that a side of the box covers, until it returns false.
template <class F> void Occlusion::Cover(const glm::vec3& centre, const glm::mat3& rotation, const glm::vec3& half, F&& visit) const
{
    glm::vec4 corners[8];
    for (int i = 0; i < 8; ++i)
    {
        // The bits of the number choose the side on x, y and z; kSides relies on this numbering.
        const glm::vec3 side(i & 1 ? half.x : -half.x, i & 2 ? half.y : -half.y, i & 4 ? half.z : -half.z);
        corners[i] = _projection * glm::vec4(centre + rotation * side, 1);
    }
    struct Point { float x, y, closeness; }; // in cells
    constexpr int kSides[6][4] = {{0, 2, 6, 4}, {1, 5, 7, 3}, {0, 4, 5, 1}, {2, 3, 7, 6}, {0, 1, 3, 2}, {4, 6, 7, 5}};
    for (const auto& side : kSides)
    {
        // Cutting four corners by one plane leaves at most five points.
        Point points[8];
        int count = 0;
        const auto add = [&](const glm::vec4& p) {
            points[count++] = {(p.x / p.w * 0.5f + 0.5f) * kWidth, (p.y / p.w * 0.5f + 0.5f) * kHeight, 1 / p.w};
        };
        for (int i = 0; i < 4; ++i) // what lies behind the eye is cut off
        {
            const glm::vec4 &from = corners[side[i]], &to = corners[side[(i + 1) % 4]];
            if (from.w >= kNearest) add(from);
            // Adds the point where w is just kNearest: from 0.25 to -0.15 that is halfway, -0.2 /
            // -0.4 = 0.5.
            if ((from.w < kNearest) != (to.w < kNearest)) add(glm::mix(from, to, (kNearest - from.w) / (to.w - from.w)));
        }
        for (int corner = 2; corner < count; ++corner)
        {
            const Point &a = points[0], &b = points[corner - 1], &c = points[corner];
            const float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
            if (area <= 0.01f) continue; // faces away
            // A row counts if its middle is inside: from 10.6 to 13.2 these are rows 11 and 12,
            // with middles 11.5 and 12.5.
            const int low = std::max(RoundUp(std::min({a.y, b.y, c.y}) - 0.5f), 0);
            const int high = std::min(RoundDown(std::max({a.y, b.y, c.y}) - 0.5f), kHeight - 1);
            // How much the closeness changes from one cell to the next, across and down. It can
            // simply be added up because it is linear on the screen.
            const float perX = ((b.closeness - a.closeness) * (c.y - a.y) - (c.closeness - a.closeness) * (b.y - a.y)) / area;
            const float perY = ((c.closeness - a.closeness) * (b.x - a.x) - (b.closeness - a.closeness) * (c.x - a.x)) / area;
            for (int y = low; y <= high; ++y)
            {
                // Where this row crosses the triangle.
                const float middle = float(y) + 0.5f;
                float left = 1e9f, right = -1e9f;
                const Point* around[4] = {&a, &b, &c, &a};
                for (int i = 0; i < 3; ++i)
                {
                    const Point &from = *around[i], &to = *around[i + 1];
                    // Skips edges that don't cross the row, level ones among them, so the divisor
                    // below is never 0.
                    if ((from.y <= middle) == (to.y <= middle)) continue;
                    const float x = from.x + (to.x - from.x) * (middle - from.y) / (to.y - from.y);
                    left = std::min(left, x);
                    right = std::max(right, x);
                }
                // If no edge crossed, left and right keep their starting values, which makes first
                // greater than last.
                const int first = RoundUp(std::max(left - 0.5f, 0.0f)), last = RoundDown(std::min(right - 0.5f, float(kWidth - 1)));
                if (first > last) continue;
                const float closeness = a.closeness + (float(first) + 0.5f - a.x) * perX + (middle - a.y) * perY;
                if (!visit(size_t(y) * kWidth, first, last, closeness, perX)) return;
            }
        }
    }
}

void Occlusion::Add(uint16_t group, const glm::vec3& centre, const glm::mat3& rotation, const glm::vec3& half)
{
    Cover(centre, rotation, half, [this, group](size_t row, int first, int last, float closeness, float step) {
        for (size_t cell = row + size_t(first); cell <= row + size_t(last); ++cell, closeness += step)
        {
            // Of two equally close boxes the first one stays.
            if (_closeness[cell] >= closeness) continue;
            _closeness[cell] = closeness;
            _groups[cell] = group;
        }
        return true; });
}

bool Occlusion::Hides(uint16_t group, const glm::vec3& low, const glm::vec3& high) const
{
    // A little smaller than the box, because what only shows in a crack isn't worth drawing, but as near as its foremost part may be.
    constexpr float kCrack = 0.03f, kNearer = 0.05f;
    if (!IsInView(low, high)) return true;
    bool covered = false, shows = false;
    Cover((low + high) * 0.5f, glm::mat3(1), glm::max((high - low) * 0.5f - kCrack, glm::vec3(0.001f)),
          [&](size_t row, int first, int last, float closeness, float step) {
        covered = true;
        // The factor asks a hider to be about 0.05 nearer than the box: at distance 2 the
        // closeness 0.5 becomes 0.5125, which is distance 1.95. A cell of the box's own group
        // counts as showing, or the box would hide itself.
        for (size_t cell = row + size_t(first); cell <= row + size_t(last) && !shows; ++cell, closeness += step)
            shows = _closeness[cell] <= closeness * (1 + kNearer * closeness) || _groups[cell] == group;
        return !shows; });
    // A box that covers the middle of no cell can't be judged and counts as visible.
    return covered && !shows;
}

bool Occlusion::HidesSmall(const glm::vec3& low, const glm::vec3& high) const
{
    if (!IsInView(low, high)) return true;
    glm::vec4 corners[8] = {_projection * glm::vec4(low, 1)};
    // The projection is linear, so the other seven corners follow from the first by adding
    // columns, which doubles their number with each axis.
    for (int axis = 0; axis < 3; ++axis)
        for (int i = 0; i < 1 << axis; ++i) corners[i + (1 << axis)] = corners[i] + _projection[axis] * (high[axis] - low[axis]);
    glm::vec2 from(1), to(-1);
    float closeness = 0;
    for (const glm::vec4& corner : corners)
    {
        // Too near the eye to be projected, so it counts as visible.
        if (corner.w < kNearest) return false;
        const float own = 1 / corner.w;
        from = glm::min(from, glm::vec2(corner) * own);
        to = glm::max(to, glm::vec2(corner) * own);
        // The nearest corner stands for the whole rectangle, so the box is rather drawn needlessly
        // than left out.
        closeness = std::max(closeness, own);
    }
    const auto cellOf = [](const glm::vec2& place) {
        const glm::vec2 cells(kWidth, kHeight);
        return glm::ivec2(glm::clamp((place * 0.5f + 0.5f) * cells, glm::vec2(0), cells - 1.0f)); };
    const glm::ivec2 first = cellOf(from), last = cellOf(to);
    for (int y = first.y; y <= last.y; ++y)
        for (int x = first.x; x <= last.x; ++x)
            if (_closeness[size_t(y * kWidth + x)] <= closeness) return false;
    return true;
}

// One empty cell is enough for the sky to show.
bool Occlusion::HidesSky() const { return std::ranges::find(_closeness, 0.0f) == _closeness.end(); }
}
