#include "backend/Painter.h"
#include "backend/Memory.h"
#include "engine/ui/Interface.h"

namespace Backend
{
bool Painter::Draw(glm::ivec2 size)
{
    constexpr double kQuick = 0.002; // seconds
    const Engine::Deadline quick(kQuick);
    const Engine::Interface& interface = Engine::Interface::Current();
    const bool isInterfaceNew = _interface.Prepare(size.x, size.y);
    const Cover cover{size, interface.HidesStore(), interface.Backdrop()};
    const bool isStoreNew = PrepareStore(cover);
    const bool isLost = std::exchange(_isLost, false);
    if (!isInterfaceNew && !isStoreNew && !isLost)
    {
        const bool isBusy = quick.IsOver() || cover.isWhole; // it prepared icons, or is preparing the store
        if (!isBusy) TidyMemory();
        return false;
    }
    if (!cover.isWhole) DrawStore(isStoreNew);
    _interface.Draw();
    return true;
}

/// The gaps that drawing leaves would grow to a fifth of all memory. While nothing moves, nobody notices a long frame, though the next one
/// that draws the whole store takes longer for it.
void Painter::TidyMemory()
{
    constexpr double kSeconds = 60;
    if (!_memoryStays.IsOver()) return;
    GiveBackUnusedMemory();
    _memoryStays = Engine::Deadline(kSeconds);
}

/// Behind a panel the store is blurred, so it needn't move as smoothly.
bool Painter::PrepareStore(const Cover& cover)
{
    constexpr double kBehindPanel = 1 / 16.0; // seconds
    const bool isOther = std::exchange(_cover, cover) != cover, isBlurred = cover.veil == 1;
    if (cover.isWhole || (isBlurred && !isOther && !_storeStays.IsOver())) return isOther;
    _storeStays = Engine::Deadline(kBehindPanel);
    return _scene.Prepare(isBlurred ? Backdrop::SizeFor(cover.size) : cover.size, cover.size.y) || isOther;
}

void Painter::DrawStore(bool isNew)
{
    const auto& [size, isWhole, veil] = _cover;
    if (veil == 1 && !isNew) return _backdrop.ShowAgain();
    if (veil == 1) _backdrop.Begin(size.x, size.y);
    _scene.Draw();
    if (veil > 0 && veil < 1) _backdrop.Copy(size.x, size.y);
    if (veil > 0) _backdrop.Show(veil);
}

void Painter::GetReady(glm::ivec2 size)
{
    const double seconds = _readyShare.Next();
    if (!Engine::Interface::Current().HidesStore()) return;
    _backdrop.GetReady(size.x, size.y);
    _interface.GetReady(size.x, size.y);
    _scene.GetReady(size, seconds);
}
}
