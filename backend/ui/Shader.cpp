/*
 * Builds an OpenGL program: each body is compiled behind a common head, both are linked, and the
 * driver's log goes into the assertion if a step fails.
 */
#include "backend/ui/Shader.h"
#include "engine/core/Assert.h"
#include <epoxy/gl.h>

namespace Backend
{
namespace
{
unsigned Compile(unsigned type, std::string_view body)
{
    // The version must be the first line of a shader, so the bodies mustn't bring their own.
    constexpr std::string_view kHead = "#version 300 es\nprecision highp float;\nprecision highp sampler2DArray;\n";
    const unsigned shader = glCreateShader(type);
    const char* texts[] = {kHead.data(), body.data()};
    // A string_view needn't end with a zero, so the lengths are passed along.
    const int lengths[] = {int(kHead.size()), int(body.size())};
    glShaderSource(shader, 2, texts, lengths);
    glCompileShader(shader);
    int isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    char words[1000] = "";
    if (!isCompiled) glGetShaderInfoLog(shader, sizeof words, nullptr, words);
    ENGINE_ASSERT(isCompiled, "a shader has a mistake: {}", words);
    return shader;
}
}

unsigned MakeProgram(std::string_view vertex, std::string_view fragment)
{
    const unsigned program = glCreateProgram();
    for (const unsigned shader : {Compile(GL_VERTEX_SHADER, vertex), Compile(GL_FRAGMENT_SHADER, fragment)})
    {
        glAttachShader(program, shader);
        // An attached shader is only marked here, and goes when the program is deleted.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    int isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    char words[1000] = "";
    if (!isLinked) glGetProgramInfoLog(program, sizeof words, nullptr, words);
    ENGINE_ASSERT(isLinked, "two shaders don't fit together: {}", words);
    return program;
}
}
