#pragma once
#include "game/kit/FollowsControls.h"

namespace Marrowby
{
/// What a control for a deed of the moment looks like: a round button below the thumb, or a line that names the key.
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
        bool isKeyLast = false; ///< lines that stand at the right edge have their keys in a column
    };
    /// Puts both faces into the control. Without a caption the line is empty: there is nothing to do.
    static DeedFace* AddTo(Engine::Widget& control, const Setup& setup, const std::string& captionTerm = {});

    explicit DeedFace(float size) : _size(size) {}
    void SetCaption(const std::string& term);

    static constexpr float kLineHeight = 54;

protected:
    void ArrangeFor(ControlScheme scheme) override;

private:
    const float _size;
    Engine::Ref<Engine::Widget> _round, _line;
    Engine::Ref<Engine::Text> _roundCaption, _lineCaption;
    bool _hasCaption = false;
};
}
