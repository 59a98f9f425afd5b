#pragma once
#include "engine/objects/Component.h"
#include <cstdint>
#include <glm/glm.hpp>
#include <vector>

namespace Engine
{
/// Light that stands still: of lamps above a floor, or out of a window. It shows in the evening. By day, the sun falls through windows
/// onto the floor behind them.
///
/// All of them are added up in one coarse map, seen from above, which is read when meshes are built: it costs nothing in a frame.
class LampLight : public Component
{
public:
    /// A soft rectangle on the ground, around the object's own place; it isn't turned.
    struct Pool
    {
        glm::vec2 at{0}, half{1}; ///< x and z, in metres
        float soft = 1;           ///< metres over which its rim fades
        float strength = 0.5f;    ///< below 0 it takes light away: for what stands in front of a window
        float height = 2.9f;      ///< up to which it shines: low for what falls out of a window
        bool isSun = false;       ///< only on the ground, and only by day
        float slant = 0;          ///< metres to the right for each one ahead: the sun doesn't shine straight into the window
    };
    explicit LampLight(std::vector<Pool> pools) : _pools(std::move(pools)) {}

    /// How much of the sun falls through windows, 1 by day. It changes in steps, and with each step the ground there is drawn again.
    static void SetSun(float share);
    static float At(const glm::vec3& point); ///< 0 is dark, 1 right below a lamp

    struct Map
    {
        static constexpr float kCell = 0.1f; ///< metres
        struct Cell { uint8_t light = 0, height = 0, sun = 0; }; ///< 255 is 1; for the height, steps of 5 cm
        glm::vec2 corner{0};
        glm::ivec2 size{1};
        std::vector<Cell> cells{1}; ///< rows along x; those at the rim are dark
    };
    static const Map& All();
    static uint32_t Version(); ///< rises when a lamp comes or goes

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static void Draw(Map& map);
    enum class Part : uint8_t { All, Sun };
    void NoteChange(Part part = Part::All) const;

    std::vector<Pool> _pools;
};
}
