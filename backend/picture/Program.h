#pragma once
#include <glm/glm.hpp>
#include <string_view>
#include <unordered_map>

namespace Backend
{
/// A program of the graphics device whose settings are found by name.
class Program
{
public:
    Program(std::string_view vertex, std::string_view fragment);
    ~Program();
    Program(const Program&) = delete;

    void Use() const;
    // The program must be in use, the name a literal.
    void Set(const char* name, const glm::mat4& value);
    void Set(const char* name, const glm::vec4& value);
    void Set(const char* name, const glm::vec3& value);
    void Set(const char* name, const glm::vec2& value);
    void Set(const char* name, float value);
    void Set(const char* name, int value);

private:
    int At(const char* name);

    unsigned _id;
    std::unordered_map<std::string_view, int> _places;
};
}
