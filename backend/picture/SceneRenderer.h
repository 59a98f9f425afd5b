#pragma once
#include "backend/picture/GroundLight.h"
#include "backend/picture/PictureArray.h"
#include <optional>
#include <string>

namespace Backend
{
/// Draws what the live camera sees, with OpenGL ES 3.0.
class SceneRenderer
{
public:
    SceneRenderer();

    /// Finds out what there is to see in a picture of that size. False when it is the same as last time.
    /// It may have the detail of a larger one, which can then follow without waiting for other triangles.
    bool Prepare(glm::ivec2 size, int detailedAs);
    void Draw(); ///< what was prepared, into the bound frame buffer
    void Draw(glm::ivec2 size)
    {
        Prepare(size, size.y);
        Draw();
    }
    /// Does part of the slow work of the next Prepare, while something hides the scene.
    void GetReady(glm::ivec2 size, double seconds);

private:
    struct Light
    {
        glm::vec3 towardsSun, sun, above, below, horizon, lamps, shine;
        float cloudTurn = 0; ///< in degrees
        bool shadows = true; ///< of moving things
        bool operator==(const Light&) const = default;
    };
    Light FindLight() const;
    bool HaveCloudsMoved(const Light& light) const;
    Engine::Stage::View FindView(int height) const; ///< of the live camera, in a picture of that height

    void FollowPictures();
    bool Rehearse(unsigned screen, const Engine::Deadline& until);
    bool Tidy(const Engine::Deadline& until);
    void KeepMoving(const Engine::Stage::Frame& frame);
    void DrawScene();
    void DrawSky();
    void DrawHighlights();

    const float _detail; // share of what a picture can show: a third less isn't noticed, and spares software drawing a lot
    Engine::Stage _stage;
    Meshes _meshes;
    PictureArray _pictures;
    GroundLight _ground;
    std::string _paint; // how the next three read pictures
    std::optional<Program> _painted, _groundSurface, _glass;
    Program _plain, _sky, _clouds, _outline, _enlarge;
    std::unique_ptr<Target> _small; // for lower resolutions
    const Engine::Stage::Frame* _frame = nullptr; // to draw; the next three go with it
    Engine::Stage::View _view;
    Light _light;
    glm::ivec2 _size{0}, _wanted{0}; // as drawn, and then enlarged
    int _rehearsed = 0;             // ways of drawing
    size_t _tidied = 0;             // steps
    unsigned _nothing = 0;          // a vertex array without attributes
};
}
