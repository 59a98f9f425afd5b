#pragma once
#include <string_view>

namespace Backend
{
/// An OpenGL ES 3.0 program from the bodies of its two shaders. A mistake in one fails an assertion with the driver's words.
unsigned MakeProgram(std::string_view vertex, std::string_view fragment);
}
