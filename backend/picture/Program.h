#pragma once
#include <epoxy/gl.h>
#include <glm/glm.hpp>
#include <string>
#include <string_view>
#include <unordered_map>

namespace Backend
{
/// A program of the graphics device. One that doesn't compile throws, with the device's own words.
class Program
{
public:
    Program(std::string_view name, const std::string& vertex, const std::string& fragment);
    ~Program();
    Program(const Program&) = delete;

    void Use() const { glUseProgram(_id); }
    // The program must be in use.
    void Set(const char* name, const glm::mat4& value);
    void Set(const char* name, const glm::vec4& value);
    void Set(const char* name, const glm::vec3& value);
    void Set(const char* name, const glm::vec2& value);
    void Set(const char* name, float value);
    void Set(const char* name, int value);

private:
    int At(const char* name);

    unsigned _id;
    std::unordered_map<std::string_view, int> _places; // names are literals
};
}
