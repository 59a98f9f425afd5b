#pragma once
#include "engine/animation/Animation.h"
#include "engine/storage/Json.h"
#include <set>

namespace Engine
{
/// All poses, clips and controllers by their names.
class AnimationLibrary
{
    template <class T> using Named = std::map<std::string, T, std::less<>>;

public:
    static AnimationLibrary& Game(); ///< those of content/animation
    static AnimationLibrary Load();  ///< reads them; throws a JsonError when one is wrong

    /// Adds what a file holds. Using a name that doesn't exist is an error.
    void Add(const Json& json, std::string_view source);

    const Posture* FindPose(std::string_view name) const;
    const Clip* FindClip(std::string_view name) const;
    const AnimationController* FindController(std::string_view name) const;
    /// What to play in place of some clips and poses: a person with a walk of their own has such a set.
    const Named<std::string>* FindOverrides(std::string_view name) const;

    const Named<Posture>& Poses() const { return _content.poses; }
    const Named<AnimationController>& Controllers() const { return _content.controllers; }

    /// The names of all parts that a controller may move.
    std::set<std::string, std::less<>> PartsOf(const AnimationController& controller) const;

private:
    struct Content
    {
        Named<Posture> poses;
        Named<Clip> clips;
        Named<AnimationController> controllers;
        Named<Named<std::string>> overrides;
        ENGINE_FIELDS(poses, clips, controllers, overrides)
    };
    Content _content;
};
}
