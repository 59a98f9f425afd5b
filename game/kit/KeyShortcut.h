#pragma once
#include "engine/input/Input.h"
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The name of a key for a pill, as small as can still be read.
Engine::Node KeyCap(Engine::Key key, const std::string& name);

/// Lets a key press the button that this sits on, and shows its name to keyboard players: while the mouse turns the view, it can't reach
/// the buttons. On other widgets it only shows the name.
class KeyShortcut : public Engine::Component
{
public:
    /// Without a `place` the name stands below a round button and at the end of a long one.
    KeyShortcut(Engine::Key key, std::string name, std::optional<Engine::At> place = {})
        : _key(key), _name(std::move(name)), _place(place)
    {
    }

protected:
    void Awake() override;
    void OnEnable() override { Update(); } // a finger's player doesn't see it for even one frame
    void Update() override;

private:
    const Engine::Key _key;
    const std::string _name;
    const std::optional<Engine::At> _place;
    Engine::Ref<Engine::Widget> _cap;
};

/// For a button whose face has no room left: the key's name lies on its corner.
Engine::Node WithKeyAtCorner(Engine::Key key, std::string name, Engine::Node button);
}
