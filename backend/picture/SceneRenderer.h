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

    /// Draws into the bound frame buffer, which is that large.
    void Draw(glm::ivec2 size);
    /// Does a part of what the next Draw would take long for, while something hides the scene.
    void GetReady(glm::ivec2 size, double seconds);

private:
    struct Light { glm::vec3 towardsSun, sun, above, below, horizon, lamps, shine; };
    Light FindLight() const;
    static Engine::Stage::View FindView(glm::ivec2 size); ///< of the live camera, on a picture of that size

    void FollowPictures();
    void DrawScene(const Engine::Stage::Frame& frame, const glm::mat4& projection, const glm::vec3& eye, const Light& light);
    void DrawSky(const glm::mat4& projection, const glm::vec3& eye, const Light& light);
    void DrawHighlights(const Engine::Stage::Frame& frame, const glm::mat4& projection);

    Engine::Stage _stage;
    Meshes _meshes;
    PictureArray _pictures;
    GroundLight _ground;
    std::string _paint; // how the next three read pictures
    std::optional<Program> _painted, _groundSurface, _glass;
    Program _plain, _sky, _clouds, _outline, _enlarge;
    std::unique_ptr<Target> _small; // for lower resolutions
    unsigned _nothing = 0;          // a vertex array without attributes
};
}
