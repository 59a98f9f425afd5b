/*
 * Decides whether a press may act, so that the second half of a double tap doesn't hit a panel
 * that has just opened or pay twice. Openings, closings and payments are noted with their time,
 * and Takes() holds a new press against them for half a second.
 */
#include "engine/ui/PressGuard.h"
#include "engine/time/Time.h"
#include "engine/ui/Widget.h"

namespace Engine
{
namespace
{
constexpr double kGuarded = 0.5; // seconds
constexpr float kSamePlace = 100; // canvas units: a double tap stays within them

bool IsRecent(double time) { return Time::UnscaledNow() < time + kGuarded; }

/// Enter and Space press the same button.
Key Alike(Key key) { return key == Key::Space ? Key::Enter : key; }
}

bool Costs::Something(const Widget& button) { return button.Look() == Surface::Energy || button.Get<Costs>(); }

bool PressGuard::Done::IsRepeatedBy(const Press& press) const
{
    if (!IsRecent(at)) return false;
    if (!by) return true;
    // A key and a touch never repeat each other, as Key::None equals no real key; Space does
    // repeat Enter.
    if (press.key != Key::None || by->key != Key::None) return Alike(press.key) == Alike(by->key);
    return glm::distance(press.at, by->at) < kSamePlace;
}

PressGuard::Done PressGuard::Now() const { return {Time::UnscaledNow(), _doing}; }

void PressGuard::PanelOpened(Widget& panel)
{
    std::erase_if(_opened, [&](const Opened& opened) { return !IsRecent(opened.at) || opened.panel == &panel; });
    _opened.push_back({&panel, Time::UnscaledNow()});
}

void PressGuard::PanelClosed() { _closed = Now(); }
void PressGuard::Pays() { _paid = Now(); }

bool PressGuard::Takes(const Press& press, const Widget* pressed) const
{
    // Escape that has found a button passes even right after a panel closed.
    if (press.key == Key::Escape && pressed) return true;
    if (_closed.IsRepeatedBy(press)) return false;
    if (!pressed) return true;
    const auto isNew = [pressed](const Opened& opened) {
        return opened.panel && IsRecent(opened.at) && pressed->IsIn(opened.panel.Get()); };
    return std::ranges::none_of(_opened, isNew) && !(Costs::Something(*pressed) && _paid.IsRepeatedBy(press));
}
}
