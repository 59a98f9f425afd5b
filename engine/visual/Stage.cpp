#include "engine/visual/Stage.h"
#include "engine/core/Layers.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"
#include "engine/visual/Model.h"
#include "engine/visual/Outline.h"
#include "engine/visual/PictureStore.h"
#include "engine/visual/WorldText.h"

namespace Engine
{
namespace
{
Stage* s_current = nullptr;

constexpr float kSectorSide = 2.5f, kLargeSectorSide = 14;
constexpr float kOverhead = 2.1f;        // lamps and signs are seen above what hides the rest
constexpr float kOccluderReach = 30;
constexpr double kRestSeconds = 0.7;     // after which a thing that moved is merged again
constexpr double kForgetSeconds = 8;     // after which a mesh that isn't in view is dropped
constexpr float kShadowReach = 1.4f;     // metres that the shadow of a moving thing may lie beside it
constexpr float kLongShadow = 7;         // that of a house
constexpr float kHighest = 6;            // of things near the ground
constexpr float kLandscapeSide = 15;      // hills and seas darken nothing
constexpr float kCasterDensity = 45, kMovingCasterDensity = 20;
constexpr float kSmallestMovingCaster = 0.15f; // noses and fingers need no shadow
constexpr float kGroundShadowSize = 0.3f; // of things whose shadows are worth drawing the ground's light again
constexpr float kDarkeningSize = 0.9f;    // of those that darken their neighbours
// Pixels a metre takes, for which each level of detail is built. The finest is for what is right before the eyes.
constexpr float kEnough = 0.75f;         // share of the wanted density that will do
constexpr float kLevelDensity[] = {1200, 660, 370, 200, 110, 62, 34, 18};

/// Share of its box that a shape fills.
float FullnessOf(Shape shape)
{
    switch (shape)
    {
    case Shape::Box: return 1.2f; // cells that are nearly filled count as full
    case Shape::Ball:
    case Shape::Fruit: return 0.6f;
    case Shape::Dome:
    case Shape::Roof:
    case Shape::Bottle: return 0.6f;
    case Shape::Cylinder:
    case Shape::Can: return 0.9f;
    case Shape::Cone: return 0.35f;
    }
    return 1;
}

bool Touch(const Stage::Area& area, const glm::vec3& low, const glm::vec3& high)
{
    return low.x < area.high.x && high.x > area.low.x && low.z < area.high.y && high.z > area.low.y;
}

void Include(Stage::Area& area, const glm::vec3& low, const glm::vec3& high)
{
    area.low = glm::min(area.low, {low.x, low.z});
    area.high = glm::max(area.high, {high.x, high.z});
}
}

Stage::Stage()
{
    s_current = this;
    if (!World::Exists()) return;
    for (Model* model : World::Current().FindAll<Model>()) if (model->IsActiveAndEnabled()) Enter(*model);
    for (Outline* outline : World::Current().FindAll<Outline>()) if (outline->IsActiveAndEnabled()) Enter(*outline);
    for (WorldText* text : World::Current().FindAll<WorldText>()) if (text->IsActiveAndEnabled()) Enter(*text);
}

Stage::~Stage()
{
    for (const Entry& entry : _entries) entry.model->_place = Model::kNotOnStage;
    s_current = nullptr;
}

Stage* Stage::Current() { return s_current; }

Stage::Entry& Stage::EntryOf(const Model& model) { return _entries[model._place]; }

void Stage::Enter(Model& model)
{
    model._place = uint32_t(_entries.size());
    _entries.push_back({.model = &model});
    _lively.push_back(&model);
    model.Owner()->Follow(Object::kPicture);
}

void Stage::Leave(Model& model)
{
    if (model._place == Model::kNotOnStage) return;
    if (EntryOf(model).state == State::Still) Unsettle(EntryOf(model));
    else std::erase(_lively, &model);
    if (model._place + 1 != _entries.size())
    {
        EntryOf(model) = std::move(_entries.back());
        EntryOf(model).model->_place = model._place;
    }
    _entries.pop_back();
    model._place = Model::kNotOnStage;
}

void Stage::Change(Model& model)
{
    if (model._place == Model::kNotOnStage) return;
    Entry& entry = EntryOf(model);
    if (entry.state != State::Still) return;
    Unsettle(entry);
    entry.state = State::New;
    _lively.push_back(&model);
}

void Stage::SetTowardsSun(const glm::vec3& direction)
{
    if (glm::distance(direction, _light.TowardsSun()) < 0.002f) return;
    _light.SetTowardsSun(direction);
    for (auto& [key, place] : _places) Forget(place);
    _changedGround = _extent;
}

void Stage::Relight(const Area& area)
{
    for (Area* changed : {&_changedGround, &_changedLight})
    {
        changed->low = glm::min(changed->low, area.low);
        changed->high = glm::max(changed->high, area.high);
    }
}

/// Models whose objects moved leave the merged meshes; those that have come to rest join them.
bool Stage::FollowMoved(const Deadline& until)
{
    const double now = Time::UnscaledNow();
    for (const Ref<Object>& object : World::Current().TakeMoved(Object::kPicture))
    {
        if (!object) continue;
        for (const auto& component : object->Components())
        {
            Model* model = dynamic_cast<Model*>(component.get());
            if (!model || model->_place == Model::kNotOnStage) continue;
            Entry& entry = EntryOf(*model);
            if (entry.state == State::New) continue; // stands where it was put
            if (entry.state == State::Still)
            {
                Unsettle(entry);
                _lively.push_back(model);
            }
            entry.state = State::Moving;
            entry.movedAt = now;
        }
    }
    bool isDone = true;
    std::erase_if(_lively, [&](Model* model) {
        Entry& entry = EntryOf(*model);
        const bool held = model->Owner()->Layer() == kLayerHeld;
        if (held) entry.state = State::Moving;
        if (held || (entry.state == State::Moving && now < entry.movedAt + kRestSeconds)) return false;
        if (until.IsOver()) return isDone = false;
        Settle(entry);
        return true; });
    return isDone && _light.Update(until);
}

void Stage::Settle(Entry& entry)
{
    entry.state = State::Still;
    const Pose& pose = entry.model->Owner()->WorldPose();
    const std::vector<Solid>& solids = entry.model->Solids();
    for (uint32_t i = 0; i < solids.size(); ++i)
    {
        const Solid& solid = solids[i];
        const PlacedSolid placed(solid, pose);
        const bool large = placed.Largest() > kSectorSide, overhead = placed.centre.y > kOverhead;
        const float side = large ? kLargeSectorSide : kSectorSide;
        Place& place = _places[{large, overhead, int(std::floor(placed.centre.x / side)), int(std::floor(placed.centre.z / side))}];
        if (std::ranges::find(entry.places, &place) == entry.places.end()) entry.places.push_back(&place);
        place.sector.Add(*entry.model, i, placed);
        PictureStore::LayersOf(solid.picture); // painted before it is seen

        const glm::vec3 size = placed.high - placed.low;
        if (std::min(size.x, size.z) > kLandscapeSide) continue;
        if (Mesher::IsGround(placed.centre, size, {0, 1, 0}) || solid.glow > 0 || solid.colour.a < 0.99f) continue;
        const Filled& filled = entry.filled.emplace_back(Filled{placed.low, placed.high, FullnessOf(solid.shape), solid.shadow});
        _light.Fill(filled.low, filled.high, filled.share, filled.shadow);
        NoteChange(filled);
        const bool isLookedAt = !large && solid.shadow && placed.low.y < kHighest; // from near
        if (isLookedAt) Include(_extent, placed.low, placed.high);
    }
}

void Stage::Unsettle(Entry& entry)
{
    for (Place* place : entry.places) place->sector.Remove(*entry.model);
    for (const Filled& f : entry.filled)
    {
        _light.Fill(f.low, f.high, -f.share, f.shadow);
        NoteChange(f);
    }
    entry.places.clear();
    entry.filled.clear();
}

/// Remembers where the light is another now.
void Stage::NoteChange(const Filled& filled)
{
    const float side = std::max(filled.high.x - filled.low.x, filled.high.z - filled.low.z);
    if (filled.shadow && side > kGroundShadowSize) Include(_changedGround, filled.low, filled.high);
    if (side > kDarkeningSize) Include(_changedLight, filled.low, filled.high);
}

void Stage::Update(Place& place)
{
    if (place.sector.Update()) Forget(place);
}

void Stage::Forget(Place& place)
{
    for (KeptMesh& mesh : place.meshes) if (mesh.id) _dropped.push_back(std::exchange(mesh.id, 0));
}

uint32_t Stage::MeshOf(Place& place, int level, float density, Device& device)
{
    KeptMesh& kept = place.meshes[level];
    kept.usedAt = Time::UnscaledNow();
    if (kept.id) return kept.id;
    _built.Clear();
    place.sector.Build(_built, _light, density, level == kCasterLevel);
    kept.id = ++_lastId;
    device.Keep(kept.id, _built);
    return kept.id;
}

bool Stage::GetReady(const Deadline& until)
{
    if (!FollowMoved(until)) return false;
    for (auto& [key, place] : _places)
    {
        if (until.IsOver()) return false;
        Update(place);
    }
    return true;
}

const Stage::Frame& Stage::Prepare(const View& view, Device& device)
{
    _frame.still.clear();
    FollowMoved();
    _frame.changedGround = std::exchange(_changedGround, {}); // also by what left between two frames
    _frame.changedLight = std::exchange(_changedLight, {});

    constexpr float kReach = 0.5f; // metres that something darkens around it
    const Area relit{_frame.changedLight.low - kReach, _frame.changedLight.high + kReach};
    struct Near { bool large; float distance; Place* place; }; // walls and ceilings last: most of them is behind other things
    std::vector<Near> near;
    _occlusion.Begin(view.projection);
    for (auto& [key, place] : _places)
    {
        Update(place);
        const glm::vec3 &low = place.sector.Low(), &high = place.sector.High();
        if (Touch(relit, low, high)) Forget(place);
        if (place.sector.IsEmpty() || !_occlusion.IsInView(low, high)) continue;
        near.push_back({std::get<0>(key), glm::distance(view.eye, glm::clamp(view.eye, low, high)), &place});
        place.sector.AddOccluders(_occlusion, near.back().distance < kOccluderReach);
    }
    std::ranges::sort(near, {}, [](const Near& n) { return std::pair(n.large, n.distance); });
    for (const auto& [large, distance, place] : near)
    {
        const uint32_t blocks = place->sector.SeenBlocks(_occlusion);
        if (!blocks) continue;
        const float wanted = view.density / std::max(distance, 0.4f);
        int level = kLevels - 1;
        while (level > 0 && kLevelDensity[level] < wanted * kEnough) --level;
        // Whoever stands between two levels doesn't change them with each step.
        if (place->level >= 0 && std::abs(place->level - level) == 1)
        {
            const float border = kLevelDensity[std::max(level, place->level)] / kEnough;
            if (std::abs(wanted / border - 1) < 0.12f) level = place->level;
        }
        place->level = level;
        _frame.still.push_back({MeshOf(*place, level, kLevelDensity[level], device), blocks});
    }
    _frame.showsSky = !_occlusion.HidesSky();

    AddMoving(view);
    AddWords(view);
    AddHighlights(view);
    ForgetUnused(device);
    return _frame;
}

void Stage::AddMoving(const View& view)
{
    for (Mesh* mesh : {&_frame.moving, &_frame.faded, &_frame.movingCasters, &_frame.held}) mesh->Clear();
    _frame.movingAreas.clear();
    for (const Model* model : _lively)
    {
        if (model->Solids().empty()) continue;
        const Pose& pose = model->Owner()->WorldPose();
        glm::vec3 low(1e9f), high(-1e9f);
        for (const Solid& solid : model->Solids())
        {
            const PlacedSolid placed(solid, pose);
            low = glm::min(low, placed.low);
            high = glm::max(high, placed.high);
        }
        if (!_occlusion.IsInView(low - kShadowReach, high + kShadowReach)) continue;
        const bool held = model->Owner()->Layer() == kLayerHeld;
        const glm::vec3 centre = (low + high) * 0.5f;
        if (held || !_occlusion.Hides(Occlusion::kNoGroup, low, high))
        {
            const float density = kEnough * view.density / std::max(glm::distance(view.eye, centre), 0.4f);
            const bool faded = !held && model->Opacity() < 0.98f;
            Mesher mesher(held ? _frame.held : faded ? _frame.faded : _frame.moving, _light, density);
            mesher.LightTogether(centre, 0.35f);
            if (faded) mesher.SetOpacity(model->Opacity());
            for (const Solid& solid : model->Solids()) mesher.Add(solid, pose, model->Tint());
        }
        if (held || low.y > kOverhead) continue;
        Mesher casters(_frame.movingCasters, _light, kMovingCasterDensity); // also of what is hidden: its shadow may be seen
        casters.LightTogether(centre, 0);
        for (const Solid& solid : model->Solids())
            if (std::max({solid.size.x, solid.size.y, solid.size.z}) > kSmallestMovingCaster) casters.Add(solid, pose);
        Area area;
        Include(area, low, high);
        _frame.movingAreas.push_back(area);
    }
}

void Stage::AddWords(const View& view)
{
    _frame.words.Clear();
    for (const WorldText* text : _texts)
    {
        if (!text->_picture) continue; // no words
        Pose pose = text->Owner()->WorldPose();
        const glm::vec3 towardsEye = view.eye - pose.position;
        if (text->_facesCamera && glm::length(glm::vec2(towardsEye.x, towardsEye.z)) > 0.01f)
            pose.rotation = glm::angleAxis(std::atan2(towardsEye.x, towardsEye.z), glm::vec3(0, 1, 0));
        // Opacity just below 1 puts it with what is blended over the rest; only the letters are seen.
        const Solid plate{.size = {text->_height * text->_width, text->_height, 0.001f},
                          .rounding = 0,
                          .colour = {0x000000, 0.0f},
                          .glow = 1,
                          .picture = text->_picture};
        Mesher(_frame.words, _light, 1000).Add(plate, pose);
    }
}

void Stage::AddHighlights(const View& view)
{
    _frame.highlights.clear();
    for (const Outline* outline : _outlines)
    {
        const auto same = std::ranges::find_if(
            _frame.highlights, [&](const Highlight& h) { return h.colour == outline->colour && h.width == outline->width; });
        Highlight& highlight = same != _frame.highlights.end()
                                   ? *same
                                   : _frame.highlights.emplace_back(Highlight{{}, outline->colour, outline->width});
        for (const Model* model : outline->Owner()->GetAllInChildren<Model>())
        {
            if (!model->IsActiveAndEnabled()) continue;
            const Pose& pose = model->Owner()->WorldPose();
            const float density = view.density / std::max(glm::distance(view.eye, pose.position), 0.4f);
            for (const Solid& solid : model->Solids())
            {
                // The line grows along the normals, so thin boxes need their round edges even from afar: a note, a card.
                constexpr float kSeenRounding = 3; // pixels
                const bool isRounded = solid.shape == Shape::Box && solid.rounding > 0;
                Mesher mesher(highlight.mesh, _light, isRounded ? std::max(density, kSeenRounding / solid.rounding) : density);
                mesher.LightTogether(pose.position, 0);
                mesher.Add(solid, pose);
            }
        }
    }
}

std::vector<uint32_t> Stage::Casters(const Area& area, Device& device)
{
    std::vector<uint32_t> casters;
    for (auto& [key, place] : _places)
    {
        Update(place);
        const bool isNear = Touch(area, place.sector.Low() - kLongShadow, place.sector.High() + kLongShadow);
        if (isNear && !place.sector.IsEmpty()) casters.push_back(MeshOf(place, kCasterLevel, kCasterDensity, device));
    }
    return casters;
}

void Stage::ForgetUnused(Device& device)
{
    for (uint32_t id : std::exchange(_dropped, {})) device.Drop(id);
    const double now = Time::UnscaledNow();
    if (now < _nextForgetting) return;
    _nextForgetting = now + 1;
    for (auto& [key, place] : _places)
        for (KeptMesh& mesh : place.meshes)
            if (mesh.id && now > mesh.usedAt + kForgetSeconds) device.Drop(std::exchange(mesh.id, 0));
}
}
