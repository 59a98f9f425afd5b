#pragma once
#include "game/kit/FollowsControls.h"

namespace Marrowby
{
/// The look of a control for a momentary action: a round button under the thumb, or a line that names the key.
class DeedFace : public FollowsControls
{
public:
    struct Setup
    {
        std::string icon;
        Engine::Key key;
        std::string keyName;
        float size;        ///< of the round button
        float iconSize;
        float captionWidth;
        Engine::TextRole captionRole;
        bool isKeyLast = false; ///< for lines at the right edge, whose keys form a column
    };
    /// Puts both faces into the control. Without a caption the line stays empty: there is nothing to do.
    static DeedFace* AddTo(Engine::Widget& control, const Setup& setup, const std::string& captionTerm = {});

    explicit DeedFace(float size) : _size(size) {}
    void SetCaption(const std::string& term, bool hasKey = true); ///< without a key it is advice: a press does nothing

    static constexpr float kLineHeight = 54;

protected:
    void ArrangeFor(ControlScheme scheme) override;

private:
    const float _size;
    Engine::Ref<Engine::Widget> _round, _line, _keyCap;
    Engine::Ref<Engine::Text> _roundCaption, _lineCaption;
    bool _hasCaption = false;
};
}
