/*
 * Makes a texture that can be drawn into, with depth and stencil on request. The constructor
 * leaves the new frame buffer bound and its texture on unit 0, so callers have to bind their own
 * again.
 */
#include "backend/picture/Target.h"
#include <epoxy/gl.h>

namespace Backend
{
Target::Target(glm::ivec2 size, Depth depth) : _size(size)
{
    glGenFramebuffers(1, &_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glGenTextures(1, &_colour);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _colour);
    // Storage is fixed from here on; another size takes another Target.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _colour, 0);
    // _depth stays 0, which glDeleteRenderbuffers ignores.
    if (depth == Depth::Without) return;
    glGenRenderbuffers(1, &_depth);
    glBindRenderbuffer(GL_RENDERBUFFER, _depth);
    // Stencil comes along with depth because outlines mark their pixels there.
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _depth);
}

Target::~Target()
{
    glDeleteFramebuffers(1, &_frame);
    glDeleteTextures(1, &_colour);
    glDeleteRenderbuffers(1, &_depth);
}

void Target::Bind() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glViewport(0, 0, _size.x, _size.y);
}

void Target::Read(int unit) const
{
    glActiveTexture(GL_TEXTURE0 + unsigned(unit));
    glBindTexture(GL_TEXTURE_2D, _colour);
}
}
