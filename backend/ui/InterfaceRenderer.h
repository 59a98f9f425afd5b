#pragma once
#include "engine/ui/DrawList.h"
#include <optional>

namespace Backend
{
/// Draws the interface into the bound frame buffer, with OpenGL ES 3.0.
class InterfaceRenderer
{
public:
    InterfaceRenderer();
    ~InterfaceRenderer();
    InterfaceRenderer(const InterfaceRenderer&) = delete;

    /// Takes over everything that Interface::Current() shows. False when it is the same as the last time.
    bool Prepare(int width, int height);
    void Draw(); ///< what was prepared, over what is there
    void GetReady(int width, int height); ///< paints what is transparent now and may soon be seen

private:
    using Paint = Engine::DrawList::Paint;
    static constexpr int kPaints = 5;
    struct Program { unsigned name = 0; int screen = 0, edges = 0, fade = 0; };
    struct Part { const Engine::DrawList::Run* run; Engine::Rect area; };
    struct Batch { Paint paint; Engine::DrawList::Clip clip; std::vector<Part> parts; }; ///< what is drawn at once

    void Rehearse(Paint paint, bool blends);
    bool Upload(Engine::GlyphAtlas& atlas, unsigned texture, unsigned format);
    void DescribeQuad();
    void JoinRuns();
    void UploadQuads();

    Program _programs[kPaints];
    std::optional<Engine::DrawList> _list; // as last drawn
    std::vector<Batch> _batches;
    int _rehearsed = 0;       // ways of drawing
    size_t _indexedQuads = 0; // for which there are indices
    unsigned _glyphs = 0, _icons = 0, _buffer = 0, _indices = 0, _array = 0;
};
}
