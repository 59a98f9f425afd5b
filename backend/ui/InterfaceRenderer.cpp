#include "backend/ui/InterfaceRenderer.h"
#include "backend/ui/Shader.h"
#include "engine/ui/Interface.h"
#include <cstddef>
#include <epoxy/gl.h>

namespace Backend
{
using Engine::DrawList;
using Engine::GlyphAtlas;

namespace
{
// A quad is one instance: its four corners come from the vertex number.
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
    vec2 part = vec2(gl_VertexID & 1, gl_VertexID >> 1);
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

constexpr const char* kPlain = "#define FADE 1.\n";
constexpr const char* kFading = R"(
uniform vec4 edges, fade;
float Fade()
{
    vec4 within = vec4(gl_FragCoord.xy - edges.xy, edges.zw - gl_FragCoord.xy) / fade;
    return clamp(min(min(within.x, within.y), min(within.z, within.w)), 0., 1.);
}
#define FADE Fade()
)";

// The part of a whole turn at which a point lies, seen from the middle: 0 at the top, clockwise.
constexpr const char* kTurn = "float TurnOf(vec2 at) { return fract(atan(at.x, -at.y) / 6.2831853 + 1.); }\n";

constexpr const char* kSolid = "in vec4 colour; out vec4 pixel; void main() { pixel = colour * FADE; }";

constexpr const char* kShape = R"(
in vec2 place; in vec4 colour; flat in vec4 shape; out vec4 pixel;
void main()
{
    vec2 beyond = abs(place) - shape.xy + shape.z;
    float distance = length(max(beyond, 0.)) + min(max(beyond.x, beyond.y), 0.) - shape.z;
    float cover = clamp(.5 - distance, 0., 1.), fade = FADE;
    if (shape.w > 1.)
    {
        cover = clamp(.5 - distance / (2. * shape.w), 0., 1.);
        cover = cover * cover * (3. - 2. * cover);
        fade *= fade * fade; // sooner than what stands on it, through which it would be seen
    }
    pixel = colour * cover * fade;
})";

constexpr const char* kDial = R"(
in vec2 place; in vec4 colour; flat in vec4 shape; out vec4 pixel;
void main()
{
    float radius = min(shape.x, shape.y), ring = shape.z > 0. ? shape.z : radius, from = length(place);
    float cover = clamp(radius - from + .5, 0., 1.) * clamp(from - radius + ring + .5, 0., 1.);
    float edge = 6.2831853 * max(from, 1.); // so many pixels are a whole turn
    if (shape.w < 1.) cover *= clamp((shape.w - TurnOf(place)) * edge + .5, 0., 1.);
    pixel = colour * cover * FADE;
})";

constexpr const char* kGlyph = R"(
uniform sampler2D atlas; in vec2 place; in vec4 colour; flat in vec4 shape; out vec4 pixel;
void main() { pixel = colour * texture(atlas, place).r * FADE; })";

constexpr const char* kPicture = R"(
uniform sampler2D atlas; in vec2 place; in vec2 corner; in vec4 colour; flat in vec4 shape; out vec4 pixel;
void main()
{
    vec4 picture = texture(atlas, place);
    if (shape.w > 0.) picture.rgb = vec3(dot(picture.rgb, vec3(.3, .6, .1)) * .7 + picture.a * .2);
    if (shape.z < 1. && TurnOf(corner) > shape.z) picture = vec4(0.);
    pixel = picture * colour * FADE;
})";

unsigned MakeAtlas(unsigned storage)
{
    unsigned texture;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, storage, GlyphAtlas::kSide, GlyphAtlas::kSide);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return texture;
}
}

InterfaceRenderer::InterfaceRenderer()
{
    const std::string picture = kVertex, shape = "#define IS_SHAPE\n" + picture;
    const std::pair<const std::string&, const char*> sources[kPaints] = {{shape, kSolid}, {shape, kShape}, {shape, kDial},
        {picture, kGlyph}, {picture, kPicture}};
    for (const bool fades : {false, true})
    {
        for (int i = 0; i < kPaints; ++i)
        {
            const unsigned name = MakeProgram(sources[i].first, std::string(kTurn) + (fades ? kFading : kPlain) + sources[i].second);
            const auto find = [&](const char* uniform) { return glGetUniformLocation(name, uniform); };
            _programs[fades][i] = {name, find("screen"), find("edges"), find("fade")};
        }
    }
    _glyphs = MakeAtlas(GL_R8);
    _icons = MakeAtlas(GL_RGBA8);
    glGenVertexArrays(1, &_array);
    glGenBuffers(1, &_buffer);
    // A new context has none of the pictures that an older one was given.
    Engine::Interface::Current().Texts().glyphs.Reset();
    Engine::Interface::Current().Texts().icons.Reset();
}

InterfaceRenderer::~InterfaceRenderer()
{
    for (const auto& programs : _programs) for (const Program& p : programs) glDeleteProgram(p.name);
    glDeleteTextures(1, &_glyphs);
    glDeleteTextures(1, &_icons);
    glDeleteBuffers(1, &_buffer);
    glDeleteVertexArrays(1, &_array);
}

void InterfaceRenderer::Upload(GlyphAtlas& atlas, unsigned texture, unsigned format)
{
    const auto uploads = atlas.TakeUploads();
    if (uploads.empty()) return;
    glBindTexture(GL_TEXTURE_2D, texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (const GlyphAtlas::Upload& u : uploads)
        glTexSubImage2D(GL_TEXTURE_2D, 0, u.place.x, u.place.y, u.place.width, u.place.height, format, GL_UNSIGNED_BYTE, u.pixels.data());
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
}

void InterfaceRenderer::Draw(int width, int height)
{
    Engine::Interface& interface = Engine::Interface::Current();
    DrawList list(interface.Texts(), width, height);
    interface.Draw(list);
    glActiveTexture(GL_TEXTURE0);
    Upload(interface.Texts().glyphs, _glyphs, GL_RED);
    Upload(interface.Texts().icons, _icons, GL_RGBA);
    if (!list.Quads().empty()) DrawRuns(list);
}

void InterfaceRenderer::DrawRuns(const DrawList& list)
{
    using Quad = DrawList::Quad;
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.Quads().size() * sizeof(Quad)), list.Quads().data(), GL_STREAM_DRAW);
    for (unsigned i = 0; i < 6; ++i)
    {
        glEnableVertexAttribArray(i);
        glVertexAttribDivisor(i, 1);
    }

    const Program* bound = nullptr;
    for (const DrawList::Run& run : list.Runs())
    {
        const DrawList::Clip& clip = run.clip;
        if (clip.right <= clip.left || clip.bottom <= clip.top) continue;
        const bool fades = clip.fade != glm::vec4(0);
        const Program& program = _programs[fades][int(run.paint)];
        if (std::exchange(bound, &program) != &program)
        {
            glUseProgram(program.name);
            glUniform2f(program.screen, float(list.Width()), float(list.Height()));
            glBindTexture(GL_TEXTURE_2D, run.paint == Paint::Picture ? _icons : _glyphs);
        }
        if (fades || run.paint != Paint::Solid) glEnable(GL_BLEND);
        else glDisable(GL_BLEND);
        if (fades)
        {
            const glm::vec4 fade = glm::max(clip.fade, glm::vec4(1e-3f));
            glUniform4f(program.edges, float(clip.left), float(list.Height() - clip.bottom), float(clip.right),
                float(list.Height() - clip.top));
            glUniform4f(program.fade, fade.x, fade.w, fade.z, fade.y);
        }
        glScissor(clip.left, list.Height() - clip.bottom, clip.right - clip.left, clip.bottom - clip.top);
        // OpenGL ES 3.0 has no first instance: the run's place goes into the pointers.
        const auto at = [&](size_t field) { return reinterpret_cast<const void*>(size_t(run.first) * sizeof(Quad) + field); };
        glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, sizeof(Quad), at(offsetof(Quad, corner)));
        glVertexAttribPointer(1, 4, GL_FLOAT, GL_FALSE, sizeof(Quad), at(offsetof(Quad, down)));
        glVertexAttribPointer(2, 4, GL_FLOAT, GL_FALSE, sizeof(Quad), at(offsetof(Quad, source)));
        glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Quad), at(offsetof(Quad, top)));
        glVertexAttribPointer(4, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Quad), at(offsetof(Quad, bottom)));
        glVertexAttribPointer(5, 2, GL_FLOAT, GL_FALSE, sizeof(Quad), at(offsetof(Quad, radius)));
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, run.count);
    }
    glBindVertexArray(0);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
}
}
