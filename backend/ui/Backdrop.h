#pragma once
#include <glm/glm.hpp>

namespace Backend
{
/// The store behind an open panel, blurred and darkened: that calms the picture, and the store may be drawn small meanwhile.
///
///     const float hidden = Engine::Interface::Current().Backdrop();
///     if (hidden == 1) { backdrop.Begin(size.x, size.y); DrawStore(Backdrop::SizeFor(size)); }
///     else { DrawStore(size); if (hidden > 0) backdrop.Copy(size.x, size.y); }
///     if (hidden > 0) backdrop.Show(hidden);
class Backdrop
{
public:
    Backdrop() = default;
    ~Backdrop();
    Backdrop(const Backdrop&) = delete;

    /// Compiles what is needed, which takes longer than a frame, so something else must cover the screen.
    void GetReady(int screenWidth, int screenHeight);
    /// From here to Show(), the store is drawn into a small picture, which has a depth and a stencil buffer.
    void Begin(int screenWidth, int screenHeight);
    /// Takes what the screen shows now.
    void Copy(int screenWidth, int screenHeight);
    /// Draws it over the screen with that opacity.
    void Show(float alpha);
    void ShowAgain(float alpha = 1); ///< with the store as it was then

    static glm::ivec2 SizeFor(const glm::ivec2& screen) { return glm::max(screen / 4, 1); } ///< of the small picture

private:
    struct Picture { unsigned texture = 0, frame = 0; int width = 0, height = 0; };
    void Prepare(int screenWidth, int screenHeight);
    void Free();
    int Width() const { return _pictures[0].width; }
    int Height() const { return _pictures[0].height; }
    void BeginBlur();
    void Blur(unsigned texture, unsigned frame, int width, int height, float reach, float alpha);

    Picture _pictures[3]; // the store, and two smaller ones that are blurred into each other
    unsigned _copy = 0, _depth = 0, _program = 0, _array = 0, _screen = 0;
    int _readySteps = 0;
    int _reach = 0, _tint = 0, _screenWidth = 0, _screenHeight = 0;
};
}
