/*
 * Draws the interface's DrawList with one indexed draw call for each batch. Prepare fetches the
 * list, sends new glyphs and icons to the two atlas textures and groups the runs into batches;
 * Draw uploads the quads in the order of the batches and paints them. The batches point into the
 * stored list, so they must be rebuilt whenever it is replaced. Colours are multiplied by their
 * opacity in the shaders, and the blending relies on that. GetReady is called ahead of time to
 * spread the cost of first use over several frames.
 */
#include "backend/ui/InterfaceRenderer.h"
#include "backend/ui/Shader.h"
#include "engine/ui/Interface.h"
#include <algorithm>
#include <cstddef>
#include <epoxy/gl.h>
#include <span>

namespace Backend
{
using Engine::DrawList;
using Engine::GlyphAtlas;

namespace
{
// All four corners of a quad have the same data; the vertex number tells them apart.
constexpr const char* kVertex = R"(
layout(location = 0) in vec4 cornerAcross;
layout(location = 1) in vec4 downSize;
layout(location = 2) in vec4 source;
layout(location = 3) in vec4 top;
layout(location = 4) in vec4 bottom;
layout(location = 5) in vec2 roundness;
uniform vec2 screen;
out vec2 place;      // in the atlas, or from the middle of a shape
out vec2 corner;     // from the middle of a picture
out vec4 colour;
flat out vec4 shape; // half size, radius, extra
void main()
{
    vec2 part = vec2(gl_VertexID & 1, gl_VertexID >> 1 & 1);
#ifdef IS_SHAPE
    vec2 reach = mix(source.xy, source.zw, part);
    place = (reach - .5) * downSize.zw;
    shape = vec4(downSize.zw * .5, roundness);
#else
    vec2 reach = part;
    place = (source.xy + part * source.zw) / 2048.;
    shape = vec4(0., 0., roundness);
    corner = part - .5;
#endif
    colour = mix(top, bottom, clamp(reach.y, 0., 1.));
    colour.rgb *= colour.a;
    vec2 at = cornerAcross.xy + cornerAcross.zw * reach.x + downSize.xy * reach.y;
    gl_Position = vec4(at / screen * vec2(2., -2.) + vec2(-1., 1.), 0., 1.);
})";

// Takes the distance to the nearest edge in units of that edge's fade: 5 pixels inside an edge
// that fades over 20 gives 0.25. Both vectors are in the order left, bottom, right, top, counted
// from the bottom left like gl_FragCoord.
constexpr const char* kFade = R"(
uniform vec4 edges, fade; // of a list
float Fade()
{
    vec4 within = vec4(gl_FragCoord.xy - edges.xy, edges.zw - gl_FragCoord.xy) / fade;
    return clamp(min(min(within.x, within.y), min(within.z, within.w)), 0., 1.);
}
)";

// Where a point lies around the middle, as a share of a whole turn: 0 at the top, clockwise.
constexpr const char* kTurn = "float TurnOf(vec2 at) { return fract(atan(at.x, -at.y) / 6.2831853 + 1.); }\n";

// Has no soft edge of its own, so Draw leaves blending off for it where the clip doesn't fade.
constexpr const char* kSolid = "in vec4 colour; out vec4 pixel; void main() { pixel = colour * Fade(); }";

// The distance to the outline of a rounded rectangle is negative inside. Cover falls from 1 to 0
// between -0.5 and 0.5 pixels, which smooths the edge. An extra above 1 widens that to a soft
// shadow: with 10, it runs from -10 to 10. Its fade is cubed, so half way it is 0.125 instead of
// 0.5.
constexpr const char* kShape = R"(
in vec2 place; in vec4 colour; flat in vec4 shape; out vec4 pixel;
void main()
{
    vec2 beyond = abs(place) - shape.xy + shape.z;
    float distance = length(max(beyond, 0.)) + min(max(beyond.x, beyond.y), 0.) - shape.z;
    float cover = clamp(.5 - distance, 0., 1.), fade = Fade();
    if (shape.w > 1.)
    {
        cover = clamp(.5 - distance / (2. * shape.w), 0., 1.);
        cover = cover * cover * (3. - 2. * cover);
        fade *= fade * fade; // sooner than what stands on it, or it would show through
    }
    pixel = colour * cover * fade;
})";

// Here the radius is the thickness of a ring, with 0 for a full disc, and the extra is the share
// of a turn to show: 0.25 reaches from the top to the right. The difference in turns times the
// pixels in a turn makes the end about one pixel soft. From 1 on, that cut is skipped, so a full
// ring has no seam.
constexpr const char* kDial = R"(
in vec2 place; in vec4 colour; flat in vec4 shape; out vec4 pixel;
void main()
{
    float radius = min(shape.x, shape.y), ring = shape.z > 0. ? shape.z : radius, from = length(place);
    float cover = clamp(radius - from + .5, 0., 1.) * clamp(from - radius + ring + .5, 0., 1.);
    float edge = 6.2831853 * max(from, 1.); // pixels in a whole turn
    if (shape.w < 1.) cover *= clamp((shape.w - TurnOf(place)) * edge + .5, 0., 1.);
    pixel = colour * cover * Fade();
})";

constexpr const char* kGlyph = R"(
uniform sampler2D atlas; in vec2 place; in vec4 colour; flat in vec4 shape; out vec4 pixel;
void main() { pixel = colour * texture(atlas, place).r * Fade(); })";

// An extra above 0 makes the picture grey and pale: opaque white becomes 0.9, opaque black 0.2.
// The added light is scaled by the opacity, so empty places stay empty. A radius below 1 is the
// share of a turn that stays visible, clockwise from the top.
constexpr const char* kPicture = R"(
uniform sampler2D atlas; in vec2 place; in vec2 corner; in vec4 colour; flat in vec4 shape; out vec4 pixel;
void main()
{
    vec4 picture = texture(atlas, place);
    if (shape.w > 0.) picture.rgb = vec3(dot(picture.rgb, vec3(.3, .6, .1)) * .7 + picture.a * .2);
    if (shape.z < 1. && TurnOf(corner) > shape.z) picture = vec4(0.);
    pixel = picture * colour * Fade();
})";

constexpr size_t kIndicesOfQuad = 6;

/// What a run covers.
Engine::Rect AreaOf(const DrawList& list, const DrawList::Run& run)
{
    // For shapes, the source is the part of the quad to draw, which may reach past it to leave
    // room for a soft edge: from -0.1 to 1.1, a quad 100 wide covers 120. For glyphs and pictures
    // it is a place in the atlas, so the whole quad counts. This must match the vertex shader.
    const bool isShape = run.paint == DrawList::Paint::Solid || run.paint == DrawList::Paint::Shape || run.paint == DrawList::Paint::Dial;
    // Starts inside out, so that the first corner sets both ends.
    Engine::Rect area{glm::vec2(1e9f), glm::vec2(-1e9f)};
    for (const DrawList::Quad& q : std::span(list.Quads()).subspan(size_t(run.first), size_t(run.count)))
    {
        const glm::vec4 part = isShape ? q.source : glm::vec4(0, 0, 1, 1);
        // All four corners are needed, as a quad may be turned.
        for (const glm::vec2& at : {glm::vec2(part.x, part.y), glm::vec2(part.z, part.y), glm::vec2(part.x, part.w), glm::vec2(part.z, part.w)})
        {
            const glm::vec2 corner = q.corner + q.across * at.x + q.down * at.y;
            area = {glm::min(area.low, corner), glm::max(area.high, corner)};
        }
    }
    return area;
}

unsigned MakeAtlas(unsigned storage)
{
    unsigned texture;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    // The vertex shader divides places in the atlas by 2048, so kSide must agree with it.
    glTexStorage2D(GL_TEXTURE_2D, 1, storage, GlyphAtlas::kSide, GlyphAtlas::kSide);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return texture;
}
}

InterfaceRenderer::InterfaceRenderer()
{
    const std::string picture = kVertex, shape = "#define IS_SHAPE\n" + picture;
    // In the order of DrawList::Paint, whose number picks the program.
    const std::pair<const std::string&, const char*> sources[kPaints] = {{shape, kSolid}, {shape, kShape}, {shape, kDial},
        {picture, kGlyph}, {picture, kPicture}};
    for (int i = 0; i < kPaints; ++i)
    {
        const unsigned name = MakeProgram(sources[i].first, std::string(kTurn) + kFade + sources[i].second);
        const auto find = [&](const char* uniform) { return glGetUniformLocation(name, uniform); };
        _programs[i] = {name, find("screen"), find("edges"), find("fade")};
    }
    _glyphs = MakeAtlas(GL_R8);
    _icons = MakeAtlas(GL_RGBA8);
    DescribeQuad();
    // A new context has none of the pictures that an older one was given.
    Engine::Interface::Current().Texts().glyphs.Reset();
    Engine::Interface::Current().Texts().icons.Reset();
}

void InterfaceRenderer::DescribeQuad()
{
    using Quad = DrawList::Quad;
    glGenVertexArrays(1, &_array);
    glGenBuffers(1, &_buffer);
    glGenBuffers(1, &_indices);
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    // The vertex array remembers this binding, so UploadQuads can fill the indices while only the
    // array is bound.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    struct Field { int count; unsigned type; size_t offset; };
    // Most fields read two neighbouring pairs of a Quad at once, such as corner and across, so
    // those members must stay next to each other and in this order.
    constexpr Field kFields[] = {{4, GL_FLOAT, offsetof(Quad, corner)}, {4, GL_FLOAT, offsetof(Quad, down)},
                                 {4, GL_FLOAT, offsetof(Quad, source)}, {4, GL_UNSIGNED_BYTE, offsetof(Quad, top)},
                                 {4, GL_UNSIGNED_BYTE, offsetof(Quad, bottom)}, {2, GL_FLOAT, offsetof(Quad, radius)}};
    for (unsigned i = 0; i < std::size(kFields); ++i)
    {
        const Field& f = kFields[i];
        glEnableVertexAttribArray(i);
        // Bytes are normalised: 255 arrives in the shader as 1.
        glVertexAttribPointer(i, f.count, f.type, f.type == GL_UNSIGNED_BYTE, sizeof(Quad), reinterpret_cast<const void*>(f.offset));
    }
    glBindVertexArray(0);
}

InterfaceRenderer::~InterfaceRenderer()
{
    for (const Program& p : _programs) glDeleteProgram(p.name);
    glDeleteTextures(1, &_glyphs);
    glDeleteTextures(1, &_icons);
    glDeleteBuffers(1, &_buffer);
    glDeleteBuffers(1, &_indices);
    glDeleteVertexArrays(1, &_array);
}

/// False when there was nothing new.
bool InterfaceRenderer::Upload(GlyphAtlas& atlas, unsigned texture, unsigned format)
{
    const auto uploads = atlas.TakeUploads();
    if (uploads.empty()) return false;
    glBindTexture(GL_TEXTURE_2D, texture);
    // Rows are packed without padding. With the usual alignment of 4, a glyph 5 pixels wide would
    // be read as 8 bytes a row.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (const GlyphAtlas::Upload& u : uploads)
        glTexSubImage2D(GL_TEXTURE_2D, 0, u.place.x, u.place.y, u.place.width, u.place.height, format, GL_UNSIGNED_BYTE, u.pixels.data());
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    return true;
}

bool InterfaceRenderer::Prepare(int width, int height)
{
    Engine::Interface& interface = Engine::Interface::Current();
    DrawList list(interface.Texts(), width, height);
    interface.Draw(list);
    // The samplers are never given a unit, so they read unit 0. Draw binds its textures without
    // choosing the unit again.
    glActiveTexture(GL_TEXTURE0);
    // Both uploads must run before the test below, which would skip the second one if it stood
    // inside. New pixels count as a change even when the list is the same.
    const bool hasNewGlyphs = Upload(interface.Texts().glyphs, _glyphs, GL_RED), hasNewIcons = Upload(interface.Texts().icons, _icons, GL_RGBA);
    if (_list && list.ShowsSameAs(*_list) && !hasNewGlyphs && !hasNewIcons) return false;
    // The old batches point into the list that is replaced here, so JoinRuns must follow at once.
    _list.emplace(std::move(list));
    JoinRuns();
    return true;
}

// The list is thrown away; what drawing it added to the atlases is uploaded by the next Prepare.
// The rehearsal takes six calls: 0 is Solid without blending, 1 to 4 are the other paints, and 5
// is Solid again, blended. It waits until the index buffer holds a quad to draw.
void InterfaceRenderer::GetReady(int width, int height)
{
    Engine::Interface& interface = Engine::Interface::Current();
    DrawList list(interface.Texts(), width, height);
    list.isRehearsal = true;
    interface.Draw(list);
    // One at a time, so that the picture over the store keeps moving. Solid quads are blended only where they fade.
    if (_indexedQuads > 0 && _rehearsed <= kPaints) Rehearse(Paint(_rehearsed % kPaints), _rehearsed > 0);
}

/// Draws nothing with a program, because drivers compile it only when it is first used, and once more for blending.
void InterfaceRenderer::Rehearse(Paint paint, bool blends)
{
    ++_rehearsed;
    glUseProgram(_programs[int(paint)].name);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, paint == Paint::Picture ? _icons : _glyphs);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    if (blends) glEnable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
    // An empty scissor lets the draw call run without touching a pixel.
    glScissor(0, 0, 0, 0);
    glBindVertexArray(_array);
    glDrawElements(GL_TRIANGLES, kIndicesOfQuad, GL_UNSIGNED_INT, nullptr);
    glBindVertexArray(0);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
}

/// Draws runs of one kind together, to change programs less often, unless that would put one below something that it lies on.
void InterfaceRenderer::JoinRuns()
{
    constexpr size_t kLookBack = 12; // batches
    _batches.clear();
    for (const DrawList::Run& run : _list->Runs())
    {
        const DrawList::Clip& clip = run.clip;
        // An empty clip shows nothing, and would give glScissor a negative size.
        if (clip.right <= clip.left || clip.bottom <= clip.top) continue;
        const Part part{&run, AreaOf(*_list, run)};
        const auto liesOn = [&](const Batch& batch) {
            return std::ranges::any_of(batch.parts, [&](const Part& below) { return below.area.Overlaps(part.area); }); };
        Batch* joined = nullptr;
        // Looks back from the newest batch for one with the same paint and clip. A batch of
        // another kind that the run overlaps ends the search, since the run must be drawn after
        // it. Two buttons side by side, listed as shape, text, shape, text, thus become two
        // batches. The limit keeps long lists cheap.
        for (size_t i = _batches.size(); i > 0 && i + kLookBack > _batches.size() && !joined; --i)
        {
            Batch& batch = _batches[i - 1];
            if (batch.paint == run.paint && batch.clip == clip) joined = &batch;
            else if (liesOn(batch)) break;
        }
        if (!joined) joined = &_batches.emplace_back(Batch{run.paint, clip, {}});
        joined->parts.push_back(part);
    }
}

/// In the order of the batches.
void InterfaceRenderer::UploadQuads()
{
    // Static, to keep its memory from one frame to the next.
    static std::vector<DrawList::Quad> corners;
    corners.clear();
    for (const Batch& batch : _batches)
        for (const Part& part : batch.parts)
            for (const DrawList::Quad& quad : std::span(_list->Quads()).subspan(size_t(part.run->first), size_t(part.run->count)))
                corners.insert(corners.end(), 4, quad);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(DrawList::Quad)), corners.data(), GL_STREAM_DRAW);

    const size_t quads = corners.size() / 4;
    if (quads <= _indexedQuads) return;
    // The indices are the same for all quads, so they are rewritten only when there are more quads
    // than before. Half as many again are added: 100 quads make indices for 150.
    _indexedQuads = quads + quads / 2;
    std::vector<uint32_t> indices;
    indices.reserve(_indexedQuads * kIndicesOfQuad);
    // Bit 0 of the vertex number means across and bit 1 down, so the triangles 0 1 2 and 2 1 3
    // share the diagonal of the quad. Four vertices for each quad keep those bits right.
    for (uint32_t first = 0; first < 4 * _indexedQuads; first += 4)
        for (const uint32_t corner : {0, 1, 2, 2, 1, 3}) indices.push_back(first + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(), GL_STATIC_DRAW);
}

void InterfaceRenderer::Draw()
{
    if (_batches.empty()) return;
    glViewport(0, 0, _list->Width(), _list->Height());
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    glBindVertexArray(_array);
    UploadQuads();

    const Program* bound = nullptr;
    size_t first = 0;
    for (const Batch& batch : _batches)
    {
        const DrawList::Clip& clip = batch.clip;
        const Program& program = _programs[int(batch.paint)];
        // Batches in a row with the same program skip this. The edges and the fade below belong to
        // the clip and are set for each batch.
        if (std::exchange(bound, &program) != &program)
        {
            glUseProgram(program.name);
            glUniform2f(program.screen, float(_list->Width()), float(_list->Height()));
            glBindTexture(GL_TEXTURE_2D, batch.paint == Paint::Picture ? _icons : _glyphs);
        }
        if (clip.fade != glm::vec4(0) || batch.paint != Paint::Solid) glEnable(GL_BLEND);
        else glDisable(GL_BLEND);
        // The shader divides by the fade. With 0.001, a pixel centre half a pixel inside gives
        // 500, which is clamped to 1: a hard edge.
        const glm::vec4 fade = glm::max(clip.fade, glm::vec4(1e-3f));
        // Clips count from the top and OpenGL from the bottom: with a height of 800, a clip that
        // ends at 300 starts at 500.
        glUniform4f(program.edges, float(clip.left), float(_list->Height() - clip.bottom), float(clip.right), float(_list->Height() - clip.top));
        // The list has left, top, right, bottom; the shader wants left, bottom, right, top.
        glUniform4f(program.fade, fade.x, fade.w, fade.z, fade.y);
        glScissor(clip.left, _list->Height() - clip.bottom, clip.right - clip.left, clip.bottom - clip.top);
        size_t count = 0;
        for (const Part& part : batch.parts) count += size_t(part.run->count);
        glDrawElements(GL_TRIANGLES, GLsizei(count * kIndicesOfQuad), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(first * kIndicesOfQuad * sizeof(uint32_t)));
        // Counts quads in the order in which UploadQuads wrote them; both loops must go through
        // the batches alike.
        first += count;
    }
    glBindVertexArray(0);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
}
}
