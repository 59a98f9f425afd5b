#include "engine/time/Time.h"
#include "engine/visual/Stage.h"

namespace Engine
{
namespace
{
constexpr float kOccluderReach = 30;
constexpr float kCasterDensity = 45;
constexpr double kQuietSeconds = 3; // without a change, until a mesh is built that nobody sees yet: customers empty a rack unit by unit
constexpr size_t kMostAmendedCorners = 20000; // each change hands all of them to the device again
// Pixels per metre for which each level of detail is built. The finest is for what is right before the eyes.
constexpr float kLevelDensity[] = {1200, 660, 370, 200, 110, 62, 34, 18, 10, 5.5f};

/// The coarsest that has that density; but close to the border between two levels, the last one stays, so that not every step changes it.
int LevelFor(float density, int before)
{
    int level = int(std::size(kLevelDensity)) - 1;
    while (level > 0 && kLevelDensity[level] < density) --level;
    const bool isAtBorder = before >= 0 && std::abs(before - level) == 1 &&
                            std::abs(density / kLevelDensity[std::max(level, before)] - 1) < 0.12f;
    return isAtBorder ? before : level;
}
}

/// Behind something that hides the scene, it builds for as long as there is time; false when that was too short.
bool Stage::AddStill(const View& view, Device& device, const Deadline* readyUntil)
{
    _frame.still.clear();
    struct Near { bool large; float distance; Place* place; }; // walls and ceilings last: they are mostly behind other things
    std::vector<Near> near;
    const double now = Time::UnscaledNow();
    Near ahead{.distance = kTurnReach}; // the nearest that isn't seen and has no mesh yet
    const auto lookAhead = [&](Place& place) {
        if (place.sector.IsEmpty() || (place.level >= 0 && place.levels[place.level].id) || now < place.changedAt + kQuietSeconds) return;
        const float distance = place.sector.DistanceFrom(view.eye);
        if (distance < ahead.distance) ahead = {.distance = distance, .place = &place}; };
    _occlusion.Begin(view.projection);
    for (auto& [key, place] : _places)
    {
        Update(place, &device);
        const glm::vec3 &low = place.sector.Low(), &high = place.sector.High();
        for (const GroundArea& relit : _changedLight) place.isStale |= relit.Touches(GroundArea::Below(low, high));
        if (place.sector.IsEmpty() || !_occlusion.IsInView(low, high))
        {
            lookAhead(place);
            continue;
        }
        near.push_back({std::get<0>(key), place.sector.DistanceFrom(view.eye), &place});
        place.sector.AddOccluders(_occlusion, near.back().distance < kOccluderReach);
    }
    _changedLight.clear();
    std::ranges::sort(near, {}, [](const Near& n) { return std::pair(n.large, n.distance); });
    const auto levelOf = [&](const Place& place, float distance) {
        return LevelFor(kEnough * view.density / std::max(distance, 0.4f), place.level); };
    bool mayBuild = true; // one in each frame, of those that can wait: a rack that is moved changes the light of a dozen
    for (const auto& [large, distance, place] : near)
    {
        const uint32_t blocks = place->sector.SeenBlocks(_occlusion);
        if (!blocks)
        {
            lookAhead(*place);
            continue;
        }
        int level = levelOf(*place, distance);
        const bool isOutdated = place->isStale || (place->amends.id && level != place->level);
        const bool hasOther = place->level >= 0 && place->levels[place->level].id;
        if (isOutdated || !place->levels[level].id)
        {
            if (readyUntil && !mayBuild && readyUntil->IsOver()) return false;
            const bool canWait = hasOther && !readyUntil;
            if (canWait && !mayBuild) level = place->level;
            else if (isOutdated) Forget(*place);
            mayBuild = false;
        }
        Show(*place, level, blocks, device);
    }
    // Whoever turns around would wait for all of them at once.
    if (ahead.place && mayBuild && !readyUntil) Build(*ahead.place, levelOf(*ahead.place, ahead.distance), device);
    return true;
}

/// True when its blocks are others than before.
bool Stage::Build(Place& place, int level, Device& device)
{
    const bool isRearranged = place.sector.Arrange();
    KeptMesh& kept = place.levels[level];
    _built.Clear();
    kept.spans = place.sector.Build(_built, _light, kLevelDensity[level]);
    device.Keep(kept.id = ++_lastId, _built);
    kept.usedAt = Time::UnscaledNow();
    place.level = level;
    return isRearranged;
}

void Stage::Show(Place& place, int level, uint32_t blocks, Device& device)
{
    KeptMesh& kept = place.levels[level];
    if (!kept.id && Build(place, level, device)) blocks = ~0u;
    kept.usedAt = Time::UnscaledNow();
    place.level = level;
    place.shownIn = _frameNumber;
    _frame.still.push_back({kept.id, blocks});
    if (place.amends.id) _frame.still.push_back({place.amends.id, ~0u});
}

void Stage::Update(Place& place, Device* amending)
{
    const Sector::Change change = place.sector.Update();
    if (change == Sector::Change::None) return;
    place.changedAt = Time::UnscaledNow();
    if (place.casters) _dropped.push_back(std::exchange(place.casters, 0));
    const bool isInView = place.shownIn + 1 == _frameNumber && place.level >= 0 && place.levels[place.level].id;
    if (amending && isInView && change == Sector::Change::Small) Amend(place, *amending);
    else Forget(place);
}

void Stage::Amend(Place& place, Device& device)
{
    _isAmended = true;
    KeptMesh& shown = place.levels[place.level];
    for (KeptMesh& mesh : place.levels)
        if (&mesh != &shown) Forget(mesh);
    const Sector::Amendment amendment = place.sector.Amend(place.amended, _light, kLevelDensity[place.level]);
    const auto isOld = [&](const Sector::Span& span) { return std::ranges::find(amendment.old, span.part) != amendment.old.end(); };
    for (const Sector::Span& span : shown.spans)
        if (isOld(span)) device.Erase(shown.id, span.from, span.to);
    for (const Sector::Span& span : place.amends.spans)
        if (isOld(span)) place.amended.Erase(span.from, span.to);
    for (KeptMesh* mesh : {&shown, &place.amends}) std::erase_if(mesh->spans, isOld);
    std::ranges::copy(amendment.added, std::back_inserter(place.amends.spans));
    if (place.amends.spans.empty()) place.amended.Clear();

    if (!place.amends.id) place.amends.id = ++_lastId;
    device.Keep(place.amends.id, place.amended);
    place.isStale |= place.amended.vertices.size() > kMostAmendedCorners;
}

void Stage::Forget(KeptMesh& mesh)
{
    if (mesh.id) _dropped.push_back(mesh.id);
    mesh = {};
}

void Stage::Forget(Place& place)
{
    for (KeptMesh& mesh : place.levels) Forget(mesh);
    Forget(place.amends);
    place.amended = {};
    place.isStale = false;
}

std::vector<uint32_t> Stage::Casters(const GroundArea& area, Device& device)
{
    std::vector<uint32_t> casters;
    for (auto& [key, place] : _places)
    {
        Update(place);
        if (place.sector.IsEmpty() || !area.Touches(ShadowOf(place.sector.Low(), place.sector.High()))) continue;
        if (!place.casters)
        {
            _built.Clear();
            place.sector.BuildCasters(_built, _light, kCasterDensity);
            device.Keep(place.casters = ++_lastId, _built);
        }
        casters.push_back(place.casters);
    }
    return casters;
}
}
