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
constexpr double kRestSeconds = 0.7;     // after which a thing that moved is merged again
constexpr double kForgetSeconds = 8;     // after which a mesh that isn't in view is dropped
constexpr float kShadowReach = 1.4f;     // metres that a shadow may lie beside its thing
constexpr float kCasterDensity = 45;
// Pixels a metre takes, for which each level of detail is built. The finest is for what is right before the eyes.
constexpr float kLevelDensity[] = {1300, 560, 240, 110, 50, 20};

Pose PoseOf(const Object& object) { return {object.Position(), object.Rotation(), object.Scale()}; }

struct Box { glm::vec3 low, high; };

Box BoundsOf(const Solid& solid, const Pose& pose)
{
    const glm::vec3 centre = pose.position + pose.rotation * (pose.scale * solid.position);
    const glm::mat3 turn = glm::mat3_cast(pose.rotation * solid.rotation);
    glm::vec3 reach(0);
    for (int i = 0; i < 3; ++i) reach += glm::abs(turn[i]) * solid.size[i] * 0.5f;
    reach *= glm::max(pose.scale.x, glm::max(pose.scale.y, pose.scale.z));
    return {centre - reach, centre + reach};
}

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

/// The planes of what is in view; what they look at from behind isn't.
struct Frustum
{
    glm::vec4 planes[5];

    explicit Frustum(const glm::mat4& projection)
    {
        const glm::mat4 rows = glm::transpose(projection);
        planes[0] = rows[3] + rows[0], planes[1] = rows[3] - rows[0], planes[2] = rows[3] + rows[1], planes[3] = rows[3] - rows[1];
        planes[4] = rows[3] + rows[2];
        for (glm::vec4& p : planes) p /= glm::length(glm::vec3(p));
    }
    bool Sees(const glm::vec3& low, const glm::vec3& high) const
    {
        return std::ranges::none_of(planes, [&](const glm::vec4& p) {
            const glm::vec3 foremost = glm::mix(low, high, glm::greaterThan(glm::vec3(p), glm::vec3(0)));
            return glm::dot(glm::vec3(p), foremost) + p.w < 0; });
    }
};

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
    for (auto& [place, sector] : _sectors) sector.changed = true;
    _frame.changedGround = _extent;
}

/// Models whose objects moved leave the merged meshes; those that have come to rest join them.
void Stage::FollowMoved()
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
    std::erase_if(_lively, [&](Model* model) {
        Entry& entry = EntryOf(*model);
        const bool held = model->Owner()->Layer() == kLayerHeld;
        if (held) entry.state = State::Moving;
        if (held || (entry.state == State::Moving && now < entry.movedAt + kRestSeconds)) return false;
        Settle(entry);
        return true; });
    _light.Update();
}

void Stage::Settle(Entry& entry)
{
    entry.state = State::Still;
    const Pose pose = PoseOf(*entry.model->Owner());
    const std::vector<Solid>& solids = entry.model->Solids();
    for (uint32_t i = 0; i < solids.size(); ++i)
    {
        const Solid& solid = solids[i];
        const Box box = BoundsOf(solid, pose);
        const glm::vec3 size = box.high - box.low, centre = (box.low + box.high) * 0.5f;
        const bool large = std::max({size.x, size.y, size.z}) > kSectorSide;
        const float side = large ? kLargeSectorSide : kSectorSide;
        Sector& sector = _sectors[{large, int(std::floor(centre.x / side)), int(std::floor(centre.z / side))}];
        if (std::ranges::find(entry.sectors, &sector) == entry.sectors.end()) entry.sectors.push_back(&sector);
        sector.parts.push_back({entry.model, i});
        sector.changed = true;

        const bool ground = Mesher::IsGround(centre, size, {0, 1, 0});
        if (ground || solid.glow > 0 || solid.colour.a < 0.99f) continue;
        const Filled filled{box.low, box.high, FullnessOf(solid.shape), solid.shadow};
        _light.Fill(filled.low, filled.high, filled.share, filled.shadow);
        entry.filled.push_back(filled);
        if (!solid.shadow) continue;
        Include(_extent, box.low, box.high);
        if (std::max(size.x, size.z) > 0.3f) Include(_frame.changedGround, box.low, box.high);
    }
}

void Stage::Unsettle(Entry& entry)
{
    for (Sector* sector : entry.sectors)
    {
        std::erase_if(sector->parts, [&](const Part& part) { return part.model == entry.model; });
        sector->changed = true;
    }
    for (const Filled& f : entry.filled)
    {
        _light.Fill(f.low, f.high, -f.share, f.shadow);
        if (f.shadow && std::max(f.high.x - f.low.x, f.high.z - f.low.z) > 0.3f) Include(_frame.changedGround, f.low, f.high);
    }
    entry.sectors.clear();
    entry.filled.clear();
}

void Stage::MeasureAgain(Sector& sector)
{
    sector.changed = false;
    sector.low = glm::vec3(1e9f);
    sector.high = glm::vec3(-1e9f);
    for (const Part& part : sector.parts)
    {
        const Box box = BoundsOf(part.model->Solids()[part.solid], PoseOf(*part.model->Owner()));
        sector.low = glm::min(sector.low, box.low);
        sector.high = glm::max(sector.high, box.high);
    }
    for (KeptMesh& mesh : sector.meshes) if (mesh.id) _dropped.push_back(std::exchange(mesh.id, 0));
}

uint32_t Stage::MeshOf(Sector& sector, int level, float density, Device& device)
{
    KeptMesh& kept = sector.meshes[level];
    kept.usedAt = Time::UnscaledNow();
    if (kept.id) return kept.id;
    static Mesh mesh;
    mesh.Clear();
    Mesher mesher(mesh, _light, density);
    for (const Part& part : sector.parts)
    {
        const Solid& solid = part.model->Solids()[part.solid];
        if (level != kCasterLevel || solid.shadow) mesher.Add(solid, PoseOf(*part.model->Owner()), part.model->Tint());
    }
    kept.id = ++_lastId;
    device.Keep(kept.id, mesh);
    return kept.id;
}

const Stage::Frame& Stage::Prepare(const View& view, Device& device)
{
    _frame.still.clear();
    _frame.changedGround = {};
    FollowMoved();

    const Frustum frustum(view.projection);
    struct Seen { float distance; Sector* sector; };
    static std::vector<Seen> seen;
    seen.clear();
    for (auto& [place, sector] : _sectors)
    {
        if (sector.changed) MeasureAgain(sector);
        if (sector.parts.empty() || !frustum.Sees(sector.low, sector.high)) continue;
        seen.push_back({glm::distance(view.eye, glm::clamp(view.eye, sector.low, sector.high)), &sector});
    }
    std::ranges::sort(seen, {}, &Seen::distance);
    for (const Seen& s : seen)
    {
        const float wanted = view.density / std::max(s.distance, 0.4f);
        int level = kLevels - 1;
        while (level > 0 && kLevelDensity[level] < wanted * 0.8f) --level;
        // Whoever stands between two levels doesn't change them with each step.
        if (s.sector->level >= 0 && std::abs(s.sector->level - level) == 1)
        {
            const float border = kLevelDensity[std::max(level, s.sector->level)] / 0.8f;
            if (std::abs(wanted / border - 1) < 0.12f) level = s.sector->level;
        }
        s.sector->level = level;
        _frame.still.push_back(MeshOf(*s.sector, level, kLevelDensity[level], device));
    }

    AddMoving(view);
    AddWords(view);
    AddHighlights(view);
    ForgetUnused(device);
    return _frame;
}

void Stage::AddMoving(const View& view)
{
    _frame.moving.Clear();
    _frame.held.Clear();
    _frame.movingAreas.clear();
    const Frustum frustum(view.projection);
    for (const Model* model : _lively)
    {
        if (model->Solids().empty()) continue;
        const Pose pose = PoseOf(*model->Owner());
        Box all{glm::vec3(1e9f), glm::vec3(-1e9f)};
        for (const Solid& solid : model->Solids())
        {
            const Box box = BoundsOf(solid, pose);
            all = {glm::min(all.low, box.low), glm::max(all.high, box.high)};
        }
        if (!frustum.Sees(all.low - kShadowReach, all.high + kShadowReach)) continue;
        const bool held = model->Owner()->Layer() == kLayerHeld;
        const glm::vec3 centre = (all.low + all.high) * 0.5f;
        Mesher mesher(held ? _frame.held : _frame.moving, _light, view.density / std::max(glm::distance(view.eye, centre), 0.4f));
        mesher.LightTogether(centre, 0.35f);
        for (const Solid& solid : model->Solids()) mesher.Add(solid, pose, model->Tint());
        if (held || all.low.y > 2.2f) continue;
        Area area;
        Include(area, all.low, all.high);
        _frame.movingAreas.push_back(area);
    }
}

void Stage::AddWords(const View& view)
{
    _frame.words.Clear();
    for (const WorldText* text : _texts)
    {
        if (!text->_picture) continue; // no words
        Pose pose = PoseOf(*text->Owner());
        const glm::vec3 towardsEye = view.eye - pose.position;
        if (text->_facesCamera && glm::length(glm::vec2(towardsEye.x, towardsEye.z)) > 0.01f)
            pose.rotation = glm::angleAxis(std::atan2(towardsEye.x, towardsEye.z), glm::vec3(0, 1, 0));
        // Opacity just below 1 puts it with what is blended over the rest; only the letters are seen.
        const Solid plate{.size = {text->_height * text->_width, text->_height, 0.001f}, .rounding = 0, .colour = {0x000000, 0.0f}, .glow = 1, .picture = text->_picture};
        Mesher(_frame.words, _light, 1000).Add(plate, pose);
    }
}

void Stage::AddHighlights(const View& view)
{
    _frame.highlights.clear();
    for (const Outline* outline : _outlines)
    {
        Highlight& highlight = _frame.highlights.emplace_back();
        highlight.colour = outline->colour;
        highlight.width = outline->width;
        for (const Model* model : outline->Owner()->GetAllInChildren<Model>())
        {
            if (!model->IsActiveAndEnabled()) continue;
            const Pose pose = PoseOf(*model->Owner());
            Mesher mesher(highlight.mesh, _light, view.density / std::max(glm::distance(view.eye, pose.position), 0.4f));
            mesher.LightTogether(pose.position, 0);
            for (const Solid& solid : model->Solids()) mesher.Add(solid, pose);
        }
    }
}

std::vector<uint32_t> Stage::Casters(const Area& area, Device& device)
{
    std::vector<uint32_t> casters;
    for (auto& [place, sector] : _sectors)
    {
        if (sector.changed) MeasureAgain(sector);
        const bool near = sector.low.x - kShadowReach < area.high.x && sector.high.x + kShadowReach > area.low.x &&
                          sector.low.z - kShadowReach < area.high.y && sector.high.z + kShadowReach > area.low.y;
        if (near && !sector.parts.empty()) casters.push_back(MeshOf(sector, kCasterLevel, kCasterDensity, device));
    }
    return casters;
}

void Stage::ForgetUnused(Device& device)
{
    for (uint32_t id : std::exchange(_dropped, {})) device.Drop(id);
    const double now = Time::UnscaledNow();
    if (now < _nextForgetting) return;
    _nextForgetting = now + 1;
    for (auto& [place, sector] : _sectors)
        for (KeptMesh& mesh : sector.meshes)
            if (mesh.id && now > mesh.usedAt + kForgetSeconds) device.Drop(std::exchange(mesh.id, 0));
}
}
