/*
 * Wraps one linked shader program and sets its uniforms by name. At remembers where each name was
 * found, so the driver is asked only once for it.
 */
#include "backend/picture/Program.h"
#include "backend/ui/Shader.h"
#include <epoxy/gl.h>
#include <glm/gtc/type_ptr.hpp>

namespace Backend
{
Program::Program(std::string_view vertex, std::string_view fragment) : _id(MakeProgram(vertex, fragment)) {}
Program::~Program() { glDeleteProgram(_id); }
void Program::Use() const { glUseProgram(_id); }

int Program::At(const char* name)
{
    // The map keeps only a view of the name, hence the need for literals. A name the program lacks
    // is remembered as -1, which glUniform calls ignore.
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
