#pragma once
#include <glm/glm.hpp>

namespace Backend
{
/// A picture that is drawn into and read from later.
class Target
{
public:
    enum class Depth : bool { Without, With };

    Target(glm::ivec2 size, Depth depth);
    ~Target();
    Target(const Target&) = delete;

    const glm::ivec2& Size() const { return _size; }
    void Bind() const; ///< to draw into
    void Read(int unit) const;
    unsigned Frame() const { return _frame; }

private:
    glm::ivec2 _size;
    unsigned _frame = 0, _colour = 0, _depth = 0;
};
}
