/*
 * Puts a blurred, tinted version of the scene on the screen. The scene reaches the first picture
 * either by being drawn there after Begin or by Copy from the screen. Show blurs it through two
 * further pictures, and ShowAgain repeats only the last step. Begin or Copy must come first, since
 * their call of Prepare makes the pictures and notes which frame buffer is the screen.
 */
#include "backend/ui/Backdrop.h"
#include "backend/ui/Shader.h"
#include <algorithm>
#include <epoxy/gl.h>

namespace Backend
{
namespace
{
constexpr const char* kBackdropVertex = R"(
out vec2 place;
void main()
{
    place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.;
    gl_Position = vec4(place * 2. - 1., 0., 1.);
})";
// Averages four points lying diagonally around the pixel. Reach is a share of the picture, not a
// count of pixels.
constexpr const char* kBackdropFragment = R"(
in vec2 place; uniform sampler2D picture; uniform vec2 reach; uniform vec4 tint; out vec4 pixel;
void main()
{
    vec2 other = vec2(reach.x, -reach.y);
    vec3 sum = texture(picture, place + reach).rgb + texture(picture, place - reach).rgb
             + texture(picture, place + other).rgb + texture(picture, place - other).rgb;
    pixel = vec4(sum * .25 * tint.rgb, tint.a);
})";

unsigned MakeTexture(unsigned format, int width, int height)
{
    unsigned texture;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, format, width, height);
    for (const unsigned filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    // Points beyond the edge repeat it; wrapping would bring in colour from the opposite side.
    for (const unsigned wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    return texture;
}
}

Backdrop::~Backdrop()
{
    // No program means that Prepare never made anything, so there is nothing to delete.
    if (!_program) return;
    Free();
    glDeleteProgram(_program);
    glDeleteVertexArrays(1, &_array);
}

void Backdrop::Free()
{
    for (Picture& p : _pictures)
    {
        glDeleteTextures(1, &p.texture);
        glDeleteFramebuffers(1, &p.frame);
        p = {};
    }
    glDeleteRenderbuffers(1, &_depth);
    glDeleteTextures(1, &_copy);
    // Zero makes the next Copy create it in the new size.
    _copy = 0;
}

void Backdrop::Prepare(int screenWidth, int screenHeight)
{
    int screen = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &screen);
    // Noted before the early return, as another frame buffer may be bound although the size is the
    // same.
    _screen = unsigned(screen);
    if (screenWidth == _screenWidth && screenHeight == _screenHeight) return;
    // A new size replaces the pictures, while the program and vertex array live on.
    if (_program) Free();
    else
    {
        _program = MakeProgram(kBackdropVertex, kBackdropFragment);
        _reach = glGetUniformLocation(_program, "reach");
        _tint = glGetUniformLocation(_program, "tint");
        glGenVertexArrays(1, &_array);
    }
    _screenWidth = screenWidth;
    _screenHeight = screenHeight;
    for (Picture& p : _pictures)
    {
        // Only the first picture is sized from the whole screen; the two for blurring are sized
        // from half of it.
        const glm::ivec2 size = &p == _pictures ? SizeFor({screenWidth, screenHeight}) : SizeFor({screenWidth / 2, screenHeight / 2});
        p.width = size.x;
        p.height = size.y;
        p.texture = MakeTexture(GL_RGBA8, p.width, p.height);
        glGenFramebuffers(1, &p.frame);
        glBindFramebuffer(GL_FRAMEBUFFER, p.frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, p.texture, 0);
    }
    glGenRenderbuffers(1, &_depth);
    glBindRenderbuffer(GL_RENDERBUFFER, _depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, Width(), Height());
    // Only the first picture gets depth, because only it has a scene drawn into it.
    glBindFramebuffer(GL_FRAMEBUFFER, _pictures[0].frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _depth);
    glBindFramebuffer(GL_FRAMEBUFFER, _screen);
}

void Backdrop::GetReady(int screenWidth, int screenHeight)
{
    constexpr int kSteps = 3; // one at a time, so that the picture over the store keeps moving
    if (_readySteps == kSteps) return;
    // Step 0 fills the pictures, step 1 shows them with blending and step 2 without. Later calls
    // do nothing.
    if (_readySteps == 0) Copy(screenWidth, screenHeight);
    else Show(_readySteps == 1 ? 0.5f : 1); // drivers compile it again for blending
    ++_readySteps;
}

void Backdrop::Begin(int screenWidth, int screenHeight)
{
    Prepare(screenWidth, screenHeight);
    // Stays bound on return, for the caller to draw the scene.
    glBindFramebuffer(GL_FRAMEBUFFER, _pictures[0].frame);
    glViewport(0, 0, Width(), Height());
}

void Backdrop::Copy(int screenWidth, int screenHeight)
{
    Prepare(screenWidth, screenHeight);
    int samples = 0;
    glGetIntegerv(GL_SAMPLES, &samples);
    if (samples > 0) // an anti-aliased screen can't be copied into a smaller picture in one step
    {
        if (!_copy) _copy = MakeTexture(GL_RGB8, screenWidth, screenHeight);
        glBindTexture(GL_TEXTURE_2D, _copy);
        glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, screenWidth, screenHeight);
        BeginBlur();
        // Half a pixel of the smaller picture each way, so the four points lie at the corners of
        // each of its pixels.
        Blur(_copy, _pictures[0].frame, Width(), Height(), 0.5f, 1);
    }
    else
    {
        // Only the drawing side changes; the screen stays bound for reading.
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _pictures[0].frame);
        glBlitFramebuffer(0, 0, screenWidth, screenHeight, 0, 0, Width(), Height(), GL_COLOR_BUFFER_BIT, GL_LINEAR);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, _screen);
}

void Backdrop::BeginBlur()
{
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    glUseProgram(_program);
    glBindVertexArray(_array);
    // The sampler is never set and so reads unit 0, which Blur relies on when it binds a texture.
    glActiveTexture(GL_TEXTURE0);
}

void Backdrop::Blur(unsigned texture, unsigned frame, int width, int height, float reach, float alpha)
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, width, height);
    glBindTexture(GL_TEXTURE_2D, texture);
    // Measured in pixels of the first picture whatever is being read: a reach of 2 at a width of
    // 480 is about .0042.
    glUniform2f(_reach, reach / float(Width()), reach / float(Height()));
    // Tint and alpha apply only on the way to the screen. In between, white keeps repeated passes
    // from darkening the picture each time.
    if (frame == _screen) glUniform4f(_tint, 0.62f, 0.53f, 0.47f, alpha);
    else glUniform4f(_tint, 1, 1, 1, 1);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

void Backdrop::Show(float alpha)
{
    BeginBlur();
    const auto& [store, first, second] = _pictures;
    // The two pictures take turns, as one can't be read while it is drawn into. The result ends in
    // the first of them, where ShowAgain expects it, and the store's picture stays unblurred.
    Blur(store.texture, first.frame, first.width, first.height, 1, 1);
    Blur(first.texture, second.frame, second.width, second.height, 2, 1);
    Blur(second.texture, first.frame, first.width, first.height, 3, 1);
    ShowAgain(alpha);
}

void Backdrop::ShowAgain(float alpha)
{
    BeginBlur();
    // BeginBlur has switched blending off, so a full alpha simply overwrites the screen.
    if (alpha < 1)
    {
        glEnable(GL_BLEND);
        glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    }
    Blur(_pictures[1].texture, _screen, _screenWidth, _screenHeight, 1, alpha);
    glDisable(GL_BLEND);
    glBindVertexArray(0);
}
}
