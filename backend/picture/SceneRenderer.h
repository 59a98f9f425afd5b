#pragma once
#include "backend/picture/GroundLight.h"
#include "backend/picture/PictureArray.h"

namespace Backend
{
/// Draws what the live camera sees, with OpenGL ES 3.0.
class SceneRenderer
{
public:
    SceneRenderer();

    /// Draws the scene into the window, which is that large.
    void Draw(glm::ivec2 window);

    /// llvmpipe and its like: no anti-aliasing, no finer textures.
    static bool IsSoftware();
    size_t TrianglesDrawn() const { return _triangles; }

private:
    struct Light { glm::vec3 towardsSun, sun, above, below, horizon; };
    Light FindLight() const;

    void DrawScene(const Engine::Stage::Frame& frame, const glm::mat4& projection, const glm::vec3& eye, const Light& light);
    void DrawSky(const glm::mat4& projection, const glm::vec3& eye, const Light& light);
    void DrawHighlights(const Engine::Stage::Frame& frame, const glm::mat4& projection);
    void DrawVeiled(glm::ivec2 window);

    Engine::Stage _stage;
    Meshes _meshes;
    PictureArray _pictures;
    GroundLight _ground;
    Program _plain, _painted, _groundSurface, _glass, _sky, _clouds, _outline, _copy;
    std::unique_ptr<Target> _small;     // for lower resolutions
    std::unique_ptr<Target> _blurred[2];
    unsigned _nothing = 0;              // a vertex array without attributes
    size_t _triangles = 0;
};
}
