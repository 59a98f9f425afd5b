#pragma once
#include "engine/text/TextCache.h"
#include "engine/ui/Canvas.h"
#include <functional>
#include <optional>

namespace Engine
{
class InputField;

struct Ray
{
    glm::vec3 from{0}, direction{0, 0, 1};
};

/// From where the 3D world is seen.
struct View
{
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    float fieldOfView = 60; ///< from the lower to the upper edge, degrees

    /// The place on a screen of that size, in canvas units; none behind the camera.
    std::optional<glm::vec2> ToScreen(const glm::vec3& point, const glm::vec2& screen) const;
    Ray ToRay(const glm::vec2& place, const glm::vec2& screen) const;
};

/// All that lies on the screen over the store: which widget a finger meets, what moves, what is drawn.
class Interface
{
public:
    Interface();
    ~Interface();
    Interface(const Interface&) = delete;
    static Interface& Current();

    /// The screen's size in pixels. The canvas is 1080 units high and as wide as the screen's shape allows.
    void SetScreen(int width, int height);
    const glm::vec2& Size() const { return _size; }
    float Unit() const { return _unit; } ///< pixels in a canvas unit
    float Margin() const;                ///< to keep from the left and right edge

    /// Whether any widget that catches touches lies there.
    bool IsOver(const glm::vec2& position) const { return TopAt(position) != nullptr; }
    Widget* TopAt(const glm::vec2& position) const;

    /// The main camera says here from where the store is seen; asked only when needed.
    void SetView(std::function<View()> view) { _view = std::move(view); }
    View GetView() const;

    /// The field that the keyboard writes into.
    void SetFocus(InputField* field);
    InputField* Focus() const;

    /// How much of the store is hidden behind a panel: 0 none, 1 wholly, so that it may be drawn small and blurred.
    float Backdrop() const;
    void Draw(DrawList& list);

    TextCache& Texts() { return _texts; }

    // Called by the application at the beginning of a frame.
    void Frame(float realSeconds, bool paused);

private:
    friend class Widget;
    friend class Canvas;
    struct Finger { int id; Ref<Widget> widget; bool inside; };

    void Route(const Input::PointerEvent& event, bool paused);
    void Down(Pointer pointer, bool paused);
    Widget* TopAt(const glm::vec2& position, bool paused) const;
    Widget* FindLookArea() const;

    std::vector<Ref<Canvas>> _canvases; // shown ones, the lowest first
    std::vector<Finger> _fingers;
    std::vector<Ref<Widget>> _moving;
    Ref<Widget> _focus;
    std::function<View()> _view;
    TextCache _texts;
    glm::vec2 _size{1920, 1080};
    float _unit = 1;
};
}
