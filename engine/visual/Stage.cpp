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

constexpr float kSectorSide = 2.5f, kLargeSectorSide = 14; // metres near the ground; each storey up doubles the first
constexpr double kRestSeconds = 0.7;      // after which a thing that moved is merged again
constexpr double kForgetSeconds = 8;      // after which a mesh that isn't in view is dropped
constexpr int kHighestStorey = 2;         // roofs, which nobody sees from as close as a lamp
constexpr float kHighest = 6;             // of things near the ground
constexpr float kLandscapeSide = 15;      // hills and seas darken nothing
constexpr float kGroundShadowSize = 0.3f; // of things whose shadows are worth drawing the ground's light again
constexpr float kLitterSize = 0.1f;       // of those that lie on the ground, where one sees whether a shadow has an owner
constexpr float kDarkeningSize = 0.9f;    // of those that darken their neighbours
constexpr float kDarkeningReach = 0.5f;   // metres around them

bool IsSame(const Pose& a, const Pose& b) { return a.position == b.position && a.rotation == b.rotation && a.scale == b.scale; }

/// Asks for all that aren't, so that they are painted together.
bool ArePainted(const std::vector<Solid>& solids)
{
    return std::ranges::count_if(solids, [](const Solid& solid) { return !PictureStore::IsPainted(solid.picture); }) == 0;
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
    std::erase_if(_repainted, [&](const Repainted& r) { return r.model == &model; });
    if (EntryOf(model).state == State::Still) Unsettle(EntryOf(model));
    else std::erase(_lively, &model);
    Refill(EntryOf(model), {});
    if (model._place + 1 != _entries.size())
    {
        EntryOf(model) = std::move(_entries.back());
        EntryOf(model).model->_place = model._place;
    }
    _entries.pop_back();
    model._place = Model::kNotOnStage;
}

void Stage::Change(Model& model, std::vector<Solid> before)
{
    if (model._place == Model::kNotOnStage) return;
    Entry& entry = EntryOf(model);
    const auto repainted = std::ranges::find(_repainted, &model, &Repainted::model);
    if (entry.state != State::New && before.size() == model.Solids().size() && !ArePainted(model.Solids()))
    {
        if (repainted == _repainted.end()) _repainted.push_back({&model, std::move(before)});
        return;
    }
    if (repainted != _repainted.end()) _repainted.erase(repainted);
    entry.loose.reset();
    if (entry.state != State::Still) return;
    Unsettle(entry); // it stays in the light volume: usually it fills the same space, with another colour or price
    entry.state = State::New;
    _lively.push_back(&model);
}

void Stage::Stir(Model& model)
{
    if (model._place == Model::kNotOnStage) return;
    Entry& entry = EntryOf(model);
    if (entry.state == State::Still)
    {
        Unsettle(entry);
        _lively.push_back(&model);
    }
    Refill(entry, {});
    entry.state = State::Moving;
    entry.movedAt = Time::Now(); // in a paused game, nothing comes to rest
}

void Stage::SetTowardsSun(const glm::vec3& direction)
{
    if (glm::distance(direction, _light.TowardsSun()) < 0.002f) return;
    _light.SetTowardsSun(direction);
    for (auto& [key, place] : _places) place.isStale = true;
    if (!_extent.IsEmpty()) _changedGround = {_extent};
}

void Stage::Relight(const GroundArea& area)
{
    NoteArea(_changedGround, area);
    NoteArea(_changedLight, area);
}

void Stage::FollowPainted()
{
    std::vector<Model*> painted;
    for (const Repainted& r : _repainted) if (ArePainted(r.model->Solids())) painted.push_back(r.model);
    for (Model* model : painted) Change(*model);
}

/// Models whose objects moved leave the merged meshes; those that have come to rest join them.
bool Stage::FollowMoved(const Deadline& until)
{
    const double now = Time::Now();
    for (const Ref<Object>& object : World::Current().TakeMoved(Object::kPicture))
    {
        if (!object) continue;
        for (const auto& component : object->Components())
        {
            Model* model = dynamic_cast<Model*>(component.get());
            if (!model || model->_place == Model::kNotOnStage) continue;
            const Entry& entry = EntryOf(*model);
            // A new one stands where it was put; a change of components or layer is reported like a move.
            const bool stays = entry.state != State::Moving && (!entry.settled || IsSame(*entry.settled, object->WorldPose()));
            if (!stays || object->Layer() == kLayerHeld) Stir(*model);
        }
    }
    bool isDone = true;
    std::erase_if(_lively, [&](Model* model) {
        Entry& entry = EntryOf(*model);
        const bool staysApart = model->Owner()->Layer() == kLayerHeld || model->Opacity() < 1;
        if (staysApart && entry.state == State::New) Stir(*model);
        if (staysApart || (entry.state == State::Moving && now < entry.movedAt + kRestSeconds)) return false;
        if (until.IsOver()) return isDone = false;
        Settle(entry);
        return true; });
    return isDone && _light.Update(until);
}

void Stage::Settle(Entry& entry)
{
    entry.state = State::Still;
    const Pose& pose = entry.settled.emplace(entry.model->Owner()->WorldPose());
    const std::vector<Solid>& solids = entry.model->Solids();
    std::vector<Filled> filled;
    for (uint32_t i = 0; i < solids.size(); ++i)
    {
        const Solid& solid = solids[i];
        const PlacedSolid placed(solid, pose);
        const bool large = placed.Largest() > kSectorSide;
        const int storey = std::clamp(int(placed.centre.y / kOverhead), 0, kHighestStorey);
        const float side = large ? kLargeSectorSide : kSectorSide * float(1 << storey);
        Place& place = _places[{large, storey, int(std::floor(placed.centre.x / side)), int(std::floor(placed.centre.z / side))}];
        if (std::ranges::find(entry.places, &place) == entry.places.end()) entry.places.push_back(&place);
        place.sector.Add(*entry.model, i, placed);
        PictureStore::SlotsOf(solid.picture); // so that it is painted before it is seen

        const glm::vec3 size = placed.high - placed.low;
        if (std::min(size.x, size.z) > kLandscapeSide) continue;
        if (Mesher::IsGround(placed.centre, size, {0, 1, 0}) || solid.glow > 0 || solid.colour.a < 0.99f) continue;
        filled.push_back({placed.low, placed.high, FullnessOf(solid.shape), solid.shadow});
        const bool isLookedAt = !large && solid.shadow && placed.low.y < kHighest; // from near
        if (isLookedAt) _extent = _extent.With(GroundArea::Below(placed.low, placed.high));
    }
    Refill(entry, std::move(filled));
}

void Stage::Unsettle(Entry& entry)
{
    for (Place* place : entry.places) place->sector.Remove(*entry.model);
    entry.places.clear();
}

/// Puts these boxes into the light volume in place of its old ones, and notes where that changes the light.
void Stage::Refill(Entry& entry, std::vector<Filled> filled)
{
    if (filled == entry.filled) return;
    const auto fill = [this](const Filled& f, float sign) {
        _light.Fill(f.low, f.high, sign * f.share, f.shadow);
        const GroundArea area = GroundArea::Below(f.low, f.high);
        const float side = std::max(f.high.x - f.low.x, f.high.z - f.low.z);
        if (f.shadow && side > (f.low.y < kLitterSize ? kLitterSize : kGroundShadowSize)) NoteArea(_changedGround, area);
        if (side > kDarkeningSize) NoteArea(_changedLight, area.Grown(kDarkeningReach)); };
    for (const Filled& f : entry.filled) fill(f, -1);
    entry.filled = std::move(filled);
    for (const Filled& f : entry.filled) fill(f, 1);
}

bool Stage::GetReady(const Deadline& until)
{
    FollowPainted();
    if (!FollowMoved(until)) return false;
    for (auto& [key, place] : _places)
    {
        if (until.IsOver()) return false;
        Update(place);
    }
    return true;
}

/// Adds people and their thoughts once in advance, so that their pictures are painted before anybody sees them.
void Stage::BuildMoving(const View& view)
{
    AddMoving(view);
    AddWords(view);
}

const Stage::Frame& Stage::Prepare(const View& view, Device& device)
{
    ++_frameNumber;
    std::swap(_frame, _before);
    FollowPainted();
    FollowMoved();
    _frame.changedGround = std::exchange(_changedGround, {}); // including changes by what left between two frames
    AddStill(view, device);
    _frame.showsSky = !_occlusion.HidesSky();

    AddMoving(view);
    AddWords(view);
    AddHighlights(view);
    ForgetUnused(view, device);
    const bool isOtherView = std::exchange(_view, view) != view, isAmended = std::exchange(_isAmended, false);
    _hasChanged = isOtherView || isAmended || !_frame.changedGround.empty() || _frame != _before;
    return _frame;
}

void Stage::ForgetUnused(const View& view, Device& device)
{
    const double now = Time::UnscaledNow();
    if (now >= _nextForgetting)
    {
        _nextForgetting = now + 1;
        for (auto& [key, place] : _places)
        {
            const glm::vec3 nearest = glm::clamp(view.eye, place.sector.Low(), place.sector.High());
            const bool isNear = !place.sector.IsEmpty() && glm::distance(view.eye, nearest) < kTurnReach;
            for (KeptMesh& mesh : place.levels)
            {
                const bool staysReady = isNear && &mesh == &place.levels[std::max(place.level, 0)];
                if (!mesh.id || staysReady || now < mesh.usedAt + kForgetSeconds) continue;
                if (place.amends.id) Forget(place);
                else Forget(mesh);
            }
        }
        for (Entry& entry : _entries)
            if (entry.loose && now > entry.loose->usedAt + kForgetSeconds) entry.loose.reset();
    }
    for (uint32_t id : std::exchange(_dropped, {})) device.Drop(id);
}
}
