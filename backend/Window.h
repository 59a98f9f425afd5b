#pragma once
#include <glm/glm.hpp>
#include <optional>
#include <string>

struct SDL_Window;

namespace Backend
{
/// The window and the graphics device that draws into it. Throws with a clear text when the machine has none.
class Window
{
public:
    explicit Window(glm::ivec2 size);
    ~Window();
    Window(const Window&) = delete;

    glm::ivec2 Pixels() const; ///< more than its size on high-density screens
    void Show();               ///< what was drawn
    void SetFullScreen(bool isFull); ///< false: in a window again
    bool CoversDisplay() const;
    void SetTurnsPerFrame(int turns); ///< Show waits until the screen has refreshed that often since the last one; 0: it doesn't wait
    /// What was drawn since the last Show, as a PNG file; false when it can't be written.
    bool SavePicture(const std::string& path) const;

    static void Browse(const std::string& url); ///< shows a page in the player's browser

private:
    struct Area { glm::ivec2 corner, size; };
    Area Place() const;
    void SetPlace(const Area& area);
    Area Display() const;

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    std::optional<Area> _unframed; // its place before it covered the display
};
}
