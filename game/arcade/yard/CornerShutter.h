#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
enum class LocalizationType : int32_t;

/// The grille in front of a play corner; its object is the upper edge. The doors that keep the player out vanish at a new level, usually
/// when the player is far away. The grille announces that, so it waits to be seen before it rolls up.
class CornerShutter : public Engine::Component
{
public:
    CornerShutter(Engine::Object& doors, LocalizationType news) : _doors(&doors), _news(news) {}

protected:
    void Awake() override;
    void Update() override;

private:
    bool IsSeen() const;
    void Roll(bool up);

    Engine::Ref<Engine::Object> _doors;
    const LocalizationType _news;
    bool _wasLocked = true, _isUp = false;
    Engine::Subscription _newLevel;
};
}
