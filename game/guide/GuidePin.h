#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"
#include "game/guide/Advice.h"

namespace Marrowby
{
class FirstPersonController;

/// Says "here" in the store: a pin above the place, a ring around it, and the same pin at the screen's edge while it is out of sight.
class GuidePin : public Engine::Component
{
public:
    explicit GuidePin(Engine::Object& scene);
    Engine::Node Layout();

    void Follow(const std::optional<GuideMark>& mark); ///< in every frame
    /// Turns the player's view to the mark as soon as there is one and the player is free. It ends when the player looks around or walks.
    void Glance();
    void StopGlance() { _glance.Stop(); }
    bool IsTurningView() const; ///< until the view has come to rest
    Engine::Rect Area() const; ///< on the screen, with what it is at; empty while it isn't there
    std::optional<glm::vec3> Tip() const; ///< none while nothing is pointed at
    std::optional<glm::vec3> Sight() const; ///< where the view would come to rest; none also while something hides that
    bool IsAt(const Engine::Collider& thing) const;

private:
    float DownTo(const glm::vec3& ground) const;
    Engine::Routine TurnView();
    bool IsPlayerFree() const;
    bool IsPlayerSteering() const;

    Engine::Ref<Engine::Object> _tip, _ring;
    std::optional<glm::vec3> _sight;
    Engine::Ref<Engine::WorldPin> _pin;
    Engine::Ref<Engine::Widget> _drop;
    Engine::Ref<Engine::Image> _icon;
    std::string _shownIcon; // empty while there is no mark
    Engine::RoutineHandle _glance;
    SceneRef<FirstPersonController> _player;
};

/// With keys, the action is named to the right of the reticle. A player who reads it there no longer needs what lies in this area.
bool WouldCoverDeed(const Engine::Rect& area);
}
