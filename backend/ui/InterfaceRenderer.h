#pragma once
#include "engine/ui/DrawList.h"

namespace Backend
{
/// Draws the interface into the bound frame buffer, with OpenGL ES 3.0.
class InterfaceRenderer
{
public:
    InterfaceRenderer();
    ~InterfaceRenderer();
    InterfaceRenderer(const InterfaceRenderer&) = delete;

    /// Everything that Interface::Current() shows, over what is there.
    void Draw(int width, int height);

private:
    using Paint = Engine::DrawList::Paint;
    static constexpr int kPaints = 5;
    struct Program { unsigned name = 0; int screen = 0, edges = 0, fade = 0; };

    void Upload(Engine::GlyphAtlas& atlas, unsigned texture, unsigned format);
    void DrawRuns(const Engine::DrawList& list);

    Program _programs[2][kPaints]; // the second ones fade at the edges of a list
    unsigned _glyphs = 0, _icons = 0, _buffer = 0, _array = 0;
};
}
