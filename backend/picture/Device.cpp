/*
 * Recognizes Mesa's software renderers by name; it needs a current context, and a missing name
 * counts as hardware.
 */
#include "backend/picture/Device.h"
#include <epoxy/gl.h>
#include <string_view>

namespace Backend
{
bool DrawsInSoftware()
{
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view renderer = name ? name : "";
    return renderer.starts_with("llvmpipe") || renderer.starts_with("softpipe");
}
}
