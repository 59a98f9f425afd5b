#include "backend/Painter.h"
#include "engine/ui/Interface.h"

namespace Backend
{
bool Painter::Draw(glm::ivec2 size)
{
    const Engine::Interface& interface = Engine::Interface::Current();
    const bool isInterfaceNew = _interface.Prepare(size.x, size.y), isStoreSeen = !interface.HidesStore();
    const float hidden = interface.Backdrop();
    const bool isStoreDue = isStoreSeen && IsStoreDue(hidden, size);
    if (!isInterfaceNew && !isStoreDue && !_isLost) return false;
    _isLost = false;
    if (isStoreDue) DrawStore(size, hidden);
    else if (isStoreSeen) _backdrop.ShowAgain();
    _interface.Draw();
    return true;
}

/// Blurred behind a panel, it needn't move as smoothly.
bool Painter::IsStoreDue(float hidden, glm::ivec2 size)
{
    constexpr double kBehindPanel = 1 / 16.0; // seconds
    const bool isOther = std::exchange(_size, size) != size;
    if (hidden < 1)
    {
        _storeStays = Engine::Deadline(0);
        return true;
    }
    if (!_storeStays.IsOver() && !isOther) return false;
    _storeStays = Engine::Deadline(kBehindPanel);
    return true;
}

void Painter::DrawStore(glm::ivec2 size, float hidden)
{
    if (hidden == 1)
    {
        _backdrop.Begin(size.x, size.y);
        _scene.Draw({_backdrop.Width(), _backdrop.Height()});
    }
    else
    {
        _scene.Draw(size);
        if (hidden > 0) _backdrop.Copy(size.x, size.y);
    }
    if (hidden > 0) _backdrop.Show(hidden);
}

void Painter::GetReady(glm::ivec2 size)
{
    constexpr double kReadyFor = 0.010; // seconds of a frame: the picture before the store goes on moving smoothly
    if (!Engine::Interface::Current().HidesStore()) return;
    _backdrop.GetReady(size.x, size.y);
    _scene.GetReady(size, kReadyFor);
}
}
