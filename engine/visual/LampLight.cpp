/*
 * Adds up the pools of all enabled lamps in one map of cells and reads the light at a point from
 * it. Lamps that come or go and steps of the sun only raise counters and tell the stage which
 * ground to light again. The map itself is brought up to date when it is next asked for. A new
 * arrangement draws it anew, while a step of the sun only rescales the stored noon values.
 */
#include "engine/visual/LampLight.h"
#include "engine/objects/Object.h"
#include "engine/visual/Stage.h"
#include <algorithm>
#include <cmath>

namespace Engine
{
namespace
{
constexpr float kHeightStep = 0.05f;
constexpr float kFade = 0.7f;    // the share that is lost with each metre above its height
constexpr float kIndoors = 2;    // metres; above lamps that hang higher, a ceiling throws light back:
constexpr float kAtCeiling = 0.85f;

std::vector<const LampLight*> s_lamps;
uint32_t s_version = 0, s_arrangement = 0; // the second only rises when lamps or windows come or go
float s_sun = 1;

/// From the middle, with the soft rim.
glm::vec2 ReachOf(const LampLight::Pool& pool)
{
    const glm::vec2 straight = pool.half + pool.soft;
    // The slant moves the near and far ends sideways, so the box gets wider: half (1, 2), soft 1
    // and slant 0.5 give (2, 3) and then (3.5, 3).
    return straight + glm::vec2(std::abs(pool.slant) * straight.y, 0);
}
}

void LampLight::OnEnable()
{
    // The list changes before the note, so that a map read because of it already has this lamp.
    s_lamps.push_back(this);
    NoteChange();
}

void LampLight::OnDisable()
{
    std::erase(s_lamps, this);
    NoteChange();
}

void LampLight::SetSun(float share)
{
    constexpr float kSteps = 5;
    // Rounded to fifths: 0.47 becomes 0.4. Within one step the value stays exactly equal, and
    // nothing is drawn again.
    const float sun = std::round(share * kSteps) / kSteps;
    if (std::exchange(s_sun, sun) == sun) return;
    for (const LampLight* lamp : s_lamps) lamp->NoteChange(Part::Sun);
}

void LampLight::NoteChange(Part part) const
{
    // Counted before the stage is looked for, so the map gets renewed even when there is none.
    // Moving an enabled lamp counts nothing.
    ++s_version;
    if (part == Part::All) ++s_arrangement;
    Stage* stage = Stage::Current();
    if (!stage) return;
    const glm::vec3 place = Owner()->Position();
    for (const Pool& pool : _pools)
    {
        if (part == Part::Sun && !pool.isSun) continue;
        const glm::vec2 at = glm::vec2(place.x, place.z) + pool.at, reach = ReachOf(pool);
        if (pool.isSun) stage->RelightGround({at - reach, at + reach});
        else stage->Relight({at - reach, at + reach});
    }
}

uint32_t LampLight::Version() { return s_version; }

const LampLight::Map& LampLight::All()
{
    static Map map;
    static std::vector<uint8_t> noon; // the sun in each cell, before it sets
    static uint32_t version = 0, arrangement = 0;
    // The exchange stores the new number and hands back the old one, so the test and the update
    // are one step.
    if (std::exchange(version, s_version) == s_version) return map;
    if (std::exchange(arrangement, s_arrangement) != s_arrangement)
    {
        Draw(map);
        noon.resize(map.cells.size());
        std::ranges::transform(map.cells, noon.begin(), &Map::Cell::sun);
    }
    // Starts from noon each time. Scaling the present values would add up, and the sun could never
    // get brighter again: 200 at noon is 120 at 0.6 and 200 again at 1.
    std::ranges::transform(map.cells, noon, map.cells.begin(), [](Map::Cell cell, uint8_t sun) {
        cell.sun = uint8_t(float(sun) * s_sun);
        return cell; });
    return map;
}

/// With the sun of noon.
void LampLight::Draw(Map& map)
{
    struct Placed { glm::vec2 at, reach; const Pool* pool; };
    std::vector<Placed> pools;
    glm::vec2 low(1e9f), high(-1e9f);
    for (const LampLight* lamp : s_lamps)
        for (const Pool& pool : lamp->_pools)
        {
            const glm::vec3 place = lamp->Owner()->Position();
            const Placed& placed = pools.emplace_back(Placed{glm::vec2(place.x, place.z) + pool.at, ReachOf(pool), &pool});
            low = glm::min(low, placed.at - placed.reach);
            high = glm::max(high, placed.at + placed.reach);
        }
    if (pools.empty())
    {
        map = {};
        return;
    }
    // One cell more on each side gives the dark rim, into which At can interpolate: 2 m of light
    // take 20 + 2 cells.
    map.corner = low - Map::kCell;
    map.size = glm::ivec2(glm::ceil((high - low) / Map::kCell)) + 2;
    map.cells.assign(size_t(map.size.x) * size_t(map.size.y), {});
    static std::vector<float> sums; // new memory would take longer than all the rest
    for (const bool isSun : {false, true})
    {
        // Lamps and sun are summed separately, as they go into different bytes of a cell.
        sums.assign(map.cells.size(), 0);
        for (const auto& [at, reach, pool] : pools)
        {
            if (pool->isSun != isSun) continue;
            const auto cellOf = [&](const glm::vec2& place) { return glm::ivec2((place - map.corner) / Map::kCell); };
            const glm::ivec2 from = cellOf(at - reach), to = cellOf(at + reach);
            for (int z = from.y; z <= to.y; ++z)
                for (int x = from.x; x <= to.x; ++x)
                {
                    glm::vec2 away = map.corner + (glm::vec2(x, z) + 0.5f) * Map::kCell - at;
                    // Shears the slanted pool back into an upright rectangle: with a slant of 0.5,
                    // a cell 2 m ahead and 1 m to the right counts as 0 to the right.
                    away.x -= pool->slant * away.y;
                    const glm::vec2 beyond = glm::max(glm::abs(away) - pool->half, glm::vec2(0));
                    // Full light inside, half of it in the middle of the rim, none from `soft`
                    // onwards. So `soft` has to be above 0.
                    const float light = glm::smoothstep(0.0f, 1.0f, 1 - glm::length(beyond) / pool->soft);
                    if (light <= 0) continue;
                    const size_t cell = size_t(z) * size_t(map.size.x) + size_t(x);
                    sums[cell] += pool->strength * light;
                    Map::Cell& lit = map.cells[cell];
                    // Only the stored byte is clamped, not the sum, so the order of pools doesn't
                    // matter: 0.8 + 0.5 - 0.4 gives 0.9, where clamping at each step would give
                    // 0.6.
                    const float share = std::clamp(sums[cell], 0.0f, 1.0f) * 255;
                    if (isSun) lit.sun = uint8_t(share);
                    else
                    {
                        lit.light = uint8_t(share);
                        // Where pools overlap, the highest one decides how far up the light goes.
                        lit.height = std::max(lit.height, uint8_t(pool->height / kHeightStep));
                    }
                }
        }
    }
}

float LampLight::At(const glm::vec3& point)
{
    const Map& map = All();
    // A cell's value belongs to its middle, hence the half.
    const glm::vec2 at = (glm::vec2(point.x, point.z) - map.corner) / Map::kCell - 0.5f;
    const glm::vec2 last(map.size - 1);
    // Written as a negation so that NaN also ends here. The map of a single cell, when there are
    // no lamps, gives 0 everywhere.
    if (!(at.x >= 0 && at.y >= 0 && at.x < last.x && at.y < last.y)) return 0;
    const glm::ivec2 cell(at);
    const glm::vec2 share = at - glm::vec2(cell);
    const Map::Cell *near = &map.cells[size_t(cell.y) * size_t(map.size.x) + size_t(cell.x)], *far = near + map.size.x;
    const float light = glm::mix(glm::mix(float(near[0].light), float(near[1].light), share.x),
                                 glm::mix(float(far[0].light), float(far[1].light), share.x), share.y) / 255;
    const float height = float(near->height) * kHeightStep;
    // Full up to the height, then less: a pool 1 m high leaves 0.3 at 2 m and nothing from about
    // 2.4 m. Under a lamp above kIndoors it doesn't fall below 0.85.
    return light * std::clamp(1 - (point.y - height) * kFade, height > kIndoors ? kAtCeiling : 0.0f, 1.0f);
}
}
