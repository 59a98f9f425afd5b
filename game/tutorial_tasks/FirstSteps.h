#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class FirstPersonController;
class PlayerInput;

/// Tells a new player how to walk and to look, and then to open the store, each until it is done. Stands in for the guided tutorial:
/// take it away with that.
class FirstSteps : public Engine::Component
{
public:
    Engine::Node Layout();

protected:
    void Update() override;

private:
    bool IsDoing(size_t step) const;
    void Show();

    size_t _step = 0;
    float _doneFor = 0; // seconds
    bool _isForKeys = false;
    Engine::Ref<Engine::Widget> _hint;
    Engine::Ref<Engine::Image> _icon;
    Engine::Ref<Engine::Text> _text;
    SceneRef<FirstPersonController> _player;
    SceneRef<PlayerInput> _input;
};
}
