#include "engine/core/Layers.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/visual/Model.h"
#include "engine/visual/ModelBounds.h"
#include "engine/visual/Outline.h"
#include "engine/visual/Stage.h"
#include "engine/visual/WorldText.h"

namespace Engine
{
namespace
{
constexpr float kShadowDensity = 12;  // limbs are plain boxes then
constexpr float kShadowBlur = 0.25f;  // metres around a shadow
constexpr float kHighestGround = 0.2f;
constexpr float kFineDetail = 1.3f;   // share of the wanted density, for the little that is right before the eyes
constexpr float kNear = 2.2f;         // metres: any nearer, and bent edges would show their corners
constexpr float kLightReach = 0.35f;  // metres around a moving thing at which its light is read

float DensityAt(const Stage::View& view, const glm::vec3& place) { return view.density / std::max(glm::distance(view.eye, place), 0.4f); }
}

Stage::Loose& Stage::LooseOf(const Model& model)
{
    std::unique_ptr<Loose>& loose = EntryOf(model).loose;
    if (!loose)
    {
        loose = std::make_unique<Loose>();
        loose->bounds = BoundsOf(model.Solids());
    }
    loose->usedAt = Time::UnscaledNow();
    return *loose;
}

void Stage::AddMoving(const View& view)
{
    for (Mesh* mesh : {&_frame.moving, &_frame.faded, &_frame.movingCasters, &_frame.held}) mesh->Clear();
    _frame.movingAreas.clear();
    for (const Model* model : _lively)
    {
        const Pose& pose = model->Owner()->WorldPose();
        if (model->Solids().empty() || pose.scale == glm::vec3(0)) continue;
        Loose& loose = LooseOf(*model);
        const PlacedSolid box({.position = loose.bounds.Centre(), .size = loose.bounds.Size()}, pose);
        const float opacity = model->Opacity();
        const bool held = model->Owner()->Layer() == kLayerHeld && opacity == 1;
        const bool isSeen = held || (opacity > 0 && !_occlusion.HidesSmall(box.low, box.high));
        if (isSeen)
        {
            Mesh& mesh = held ? _frame.held : opacity < 1 ? _frame.faded : _frame.moving;
            const bool isFine = held || glm::distance(view.eye, box.centre) < kNear;
            loose.look.Fit(*model, (isFine ? kFineDetail : kEnough) * DensityAt(view, box.centre));
            loose.look.AddSeen(mesh, pose, view.eye, {_light, box.centre, glm::vec3(kLightReach)}, opacity);
        }
        if (!held) AddShadow(*model, box.low, box.high, isSeen);
    }
}

void Stage::AddShadow(const Model& model, const glm::vec3& low, const glm::vec3& high, bool isSeen)
{
    constexpr float kFlat = 0.03f; // metres above the ground
    if (low.y > kOverhead || high.y < kFlat) return;
    LooseMesh& shadow = EntryOf(model).loose->shadow;
    shadow.Fit(model, kShadowDensity);
    if (shadow.IsEmpty()) return;
    // What is hidden itself may cast a shadow that isn't.
    const GroundArea area = ShadowOf(low, high).Grown(kShadowBlur);
    if (!isSeen && _occlusion.HidesSmall({area.low.x, 0, area.low.y}, {area.high.x, kHighestGround, area.high.y})) return;
    shadow.AddAll(_frame.movingCasters, model.Owner()->WorldPose());
    _frame.movingAreas.push_back(area);
}

/// Below a box, and on its side away from the sun.
GroundArea Stage::ShadowOf(const glm::vec3& low, const glm::vec3& high) const
{
    const glm::vec3 along = _light.TowardsSun() * (-std::max(high.y, 0.0f) / _light.TowardsSun().y);
    return GroundArea::Below(low, high).With(GroundArea::Below(low + along, high + along));
}

void Stage::AddWords(const View& view)
{
    _frame.words.Clear();
    // They are blended, so near ones come last.
    const auto depthOf = [&](const WorldText* text) { return (view.projection * glm::vec4(text->Owner()->Position(), 1)).w; };
    std::ranges::stable_sort(_texts, std::greater(), depthOf);
    for (WorldText* text : _texts)
    {
        text->FollowPainted();
        if (!text->_shown) continue; // no words
        Pose pose = text->Owner()->WorldPose();
        const glm::vec3 towardsEye = view.eye - pose.position;
        const float away = glm::length(glm::vec2(towardsEye.x, towardsEye.z)); // on the ground
        if (text->_facesCamera && away > 0.01f)
            pose.rotation = glm::angleAxis(std::atan2(towardsEye.x, towardsEye.z), glm::vec3(0, 1, 0)) *
                            glm::angleAxis(-std::atan2(towardsEye.y, away), glm::vec3(1, 0, 0));
        // Opacity just below 1 puts it with what is blended over the rest; only the letters are seen.
        const Solid plate{.size = {text->_height * text->_shown.Description()->width, text->_height, 0.001f},
                          .rounding = 0,
                          .colour = {0x000000, 0.0f},
                          .glow = 1,
                          .picture = text->_shown};
        Mesher(_frame.words, 1000).Add(plate, pose);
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
            if (model->_place == Model::kNotOnStage || model->Opacity() < 1) continue; // no line around what one looks through
            const Pose& pose = model->Owner()->WorldPose();
            LooseMesh& mesh = LooseOf(*model).outline;
            mesh.Fit(*model, DensityAt(view, pose.position));
            mesh.AddSeen(highlight.mesh, pose, view.eye, {});
        }
    }
}
}
