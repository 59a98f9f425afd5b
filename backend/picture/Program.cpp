#include "backend/picture/Program.h"
#include <fmt/format.h>
#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

namespace Backend
{
namespace
{
constexpr const char* kHead = R"(#version 300 es
precision highp float;
precision highp int;
precision highp sampler2D;
precision highp sampler2DArray;
)";

unsigned Compile(unsigned kind, std::string_view name, const std::string& source)
{
    const unsigned shader = glCreateShader(kind);
    const char* texts[] = {kHead, source.c_str()};
    glShaderSource(shader, 2, texts, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;
    char log[2000] = {};
    glGetShaderInfoLog(shader, sizeof(log), nullptr, log);
    throw std::runtime_error(fmt::format("the shader \"{}\" doesn't compile: {}", name, log));
}
}

Program::Program(std::string_view name, const std::string& vertex, const std::string& fragment) : _id(glCreateProgram())
{
    for (const unsigned shader : {Compile(GL_VERTEX_SHADER, name, vertex), Compile(GL_FRAGMENT_SHADER, name, fragment)})
    {
        glAttachShader(_id, shader);
        glDeleteShader(shader); // lives on as long as the program
    }
    glLinkProgram(_id);
    int linked = 0;
    glGetProgramiv(_id, GL_LINK_STATUS, &linked);
    if (linked) return;
    char log[2000] = {};
    glGetProgramInfoLog(_id, sizeof(log), nullptr, log);
    throw std::runtime_error(fmt::format("the shader \"{}\" doesn't link: {}", name, log));
}

Program::~Program() { glDeleteProgram(_id); }

int Program::At(const char* name)
{
    const auto [place, added] = _places.try_emplace(name, 0);
    if (added) place->second = glGetUniformLocation(_id, name);
    return place->second;
}

void Program::Set(const char* name, const glm::mat4& value) { glUniformMatrix4fv(At(name), 1, GL_FALSE, glm::value_ptr(value)); }
void Program::Set(const char* name, const glm::vec4& value) { glUniform4fv(At(name), 1, glm::value_ptr(value)); }
void Program::Set(const char* name, const glm::vec3& value) { glUniform3fv(At(name), 1, glm::value_ptr(value)); }
void Program::Set(const char* name, const glm::vec2& value) { glUniform2fv(At(name), 1, glm::value_ptr(value)); }
void Program::Set(const char* name, float value) { glUniform1f(At(name), value); }
void Program::Set(const char* name, int value) { glUniform1i(At(name), value); }
}
