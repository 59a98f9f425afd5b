#pragma once
#include "engine/input/Input.h"
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class PlayerInput;

/// Presses the button that it sits on by a key, whose name the button shows to who plays with the keyboard: while the mouse turns the
/// view it can't reach the buttons. On other widgets it only shows the name.
class KeyShortcut : public Engine::Component
{
public:
    KeyShortcut(Engine::Key key, std::string name) : _key(key), _name(std::move(name)) {}

protected:
    void Awake() override;
    void Update() override;

private:
    const Engine::Key _key;
    const std::string _name;
    Engine::Ref<Engine::Widget> _cap;
    SceneRef<PlayerInput> _player;
};
}
