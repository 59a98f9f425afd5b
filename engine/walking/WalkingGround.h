#pragma once
#include "engine/core/Bounds.h"
#include "engine/core/Layers.h"
#include "engine/objects/Component.h"
#include <limits>
#include <memory>
#include <optional>
#include <vector>

namespace Engine
{
class WalkingMesh;

/// On a thing that people walk around although it is flat: something is parked there.
class NotWalkedOn : public Component {};

/// Where people can walk: the floors of one storey, without what stands on them. It knows the scene as it was at the last scan, and
/// nothing before the first. The heights of the points it is given don't matter; those of the points it returns are the floor's.
class WalkingGround : public Component
{
public:
    struct Settings
    {
        Bounds room;                          ///< colliders outside it aren't looked at; its top is the height of a head
        uint32_t obstacleLayers = kAllLayers; ///< what falls or is frozen is never an obstacle, nor is a trigger
        float level = 0, step = 0.25f;        ///< a floor reaches below the level and ends within a step of it
        float radius = 0.3f;                  ///< metres that are kept from obstacles
    };
    struct Path
    {
        std::vector<glm::vec3> corners{}; ///< after the start; none where there is no ground
        bool complete = false;            ///< if not, it ends as near to the goal as one gets
    };
    static constexpr float kAnywhere = std::numeric_limits<float>::infinity();

    explicit WalkingGround(const Settings& settings);
    ~WalkingGround() override;
    static WalkingGround* Current() { return s_current.Get(); } ///< the scene's, on which agents walk

    /// Looks at the colliders as they are now. Only the parts in which something has changed are built again.
    void Rescan();
    uint32_t Version() const { return _version; } ///< 0 until the first scan, then another number after each that found a change

    /// The nearest walkable point, when there is one within the reach.
    std::optional<glm::vec3> Nearest(const glm::vec3& point, float reach = kAnywhere) const;
    bool IsWalkable(const glm::vec3& point, float tolerance) const { return Nearest(point, tolerance).has_value(); }
    /// The nearest of the points that one can walk to from another place: where to let out somebody who is fenced in.
    std::optional<glm::vec3> NearestReachable(const glm::vec3& point, const glm::vec3& from) const;

    /// From inside an obstacle, the path steps out of it first.
    Path FindPath(const glm::vec3& from, const glm::vec3& to) const;
    bool IsClear(const glm::vec3& from, const glm::vec3& to) const; ///< one can walk there in a straight line
    glm::vec3 OnFloor(const glm::vec3& point) const;

protected:
    void OnEnable() override { s_current = this; }
    void OnDisable() override;

private:
    static inline Ref<WalkingGround> s_current;

    Settings _settings;
    std::unique_ptr<WalkingMesh> _mesh;
    std::vector<Bounds> _floors; // the highest first
    uint32_t _version = 0;
};
}
