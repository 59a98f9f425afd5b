#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class FillBar;

/// The kitten Zadoz below the upper right buttons, with what he says. He takes no touches.
class AssistantView : public Engine::Component
{
public:
    Engine::Node Layout();

    /// A step of the tutorial; a target above 0 shows the bar.
    void Say(const std::string& icon, const std::string& term, int target = 0, int done = 0);
    void Warn(const std::string& icon, const std::string& term); ///< worried, on red
    void SetValueTerm(const std::string& term); ///< what {VALUE} stands for in what he says next
    void SetProgress(int done);
    void Fold();  ///< leaves only icon and bar when a step takes long
    void Cheer(); ///< the step is done: tick, jump, closed eyes
    void Hide();
    void SetFaded(bool isFaded); ///< out of sight for a while, with all that he says
    void SetHushed(bool isHushed); ///< hides his words: something else is there
    void SetRoom(float width); ///< in canvas units, for him and his bubble
    bool Covers(const Engine::Rect& area) const; ///< he or what he says

    static constexpr float kAnyRoom = std::numeric_limits<float>::infinity();

protected:
    void Update() override;
    Engine::Rect Words() const { return _bubble->Area(); } ///< on the screen
    Engine::Rect Face() const { return _face->Area(); }
    bool AreWordsHidden() const { return _isFaded || _isHushed; }

private:
    void Show(const std::string& icon, const std::string& term, bool isUrgent);
    void FitIntoRoom();
    float Balanced(float widest);

    Engine::Ref<Engine::Widget> _whole, _bubble, _well, _tick, _words;
    Engine::Ref<Engine::Image> _face, _icon, _tail;
    Engine::Ref<Engine::Text> _text;
    Engine::Ref<FillBar> _taskbar;
    float _room = kAnyRoom;
    bool _isUrgent = false, _isFaded = false, _isHushed = false;
    double _saidAt = 0, _cheeredAt = -10, _nextBlink = 3;
};
}
