#pragma once
#include "engine/objects/Component.h"
#include "engine/visual/Solid.h"
#include <vector>

namespace Engine
{
class Object;

/// What an object looks like: solids in the object's own space. Things with moving parts are trees of objects with a model each.
///
///     rack->Add<Model>(std::vector<Solid>{
///         {.position = {0, 0.06f, 0}, .size = {1.8f, 0.12f, 0.46f}, .colour = 0x7A5436},
///         {.shape = Shape::Can, .position = {0, 0.2f, 0}, .size = {0.1f, 0.14f, 0.1f}, .colour = 0xD93A2B, .picture = tomatoes}});
///
/// What stands still costs nothing. If something moves often, move its object, not its solids.
class Model : public Component
{
public:
    explicit Model(std::vector<Solid> solids = {}) : _solids(std::move(solids)) {}

    const std::vector<Solid>& Solids() const { return _solids; }
    void SetSolids(std::vector<Solid> solids);
    void Add(Solid solid);
    void SetPicture(size_t index, Picture picture); ///< another price on the tag, another name on the sign
    void SetColour(size_t index, Colour colour);

    /// Colours the whole model; the opacity says how much. Opacity 0 takes the tint off.
    void SetTint(Colour tint);
    const Colour& Tint() const { return _tint; }

    /// Below 1, one sees through the whole model, but not into it: for people who come close to the eye. It then costs as if it moved.
    void SetOpacity(float opacity);
    float Opacity() const { return _opacity; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Stage;
    void Changed(std::vector<Solid> before = {});

    std::vector<Solid> _solids;
    Colour _tint = kNoTint;
    float _opacity = 1;
    static constexpr uint32_t kNotOnStage = ~0u;
    uint32_t _place = kNotOnStage;
};

/// Tints all models of the object and below it, including inactive ones: green and red while building.
void TintAll(Object& top, Colour tint);
/// Likewise.
void SetOpacityOfAll(const Object& top, float opacity);
}
