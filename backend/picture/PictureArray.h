#pragma once
#include "engine/time/Deadline.h"
#include <chrono>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace Engine
{
struct PictureSlot;
}

namespace Backend
{
class Program;

/// All pictures of the scene on the graphics device. That may allow as few as 256 layers in a texture, which a store soon outgrows:
/// then they are spread over several.
class PictureArray
{
public:
    PictureArray();
    ~PictureArray();
    void Update();                                ///< takes over what was painted since the last time
    void GetReady(const Engine::Deadline& until); ///< the same beforehand, as far as it goes

    std::string ShaderFunction() const;          ///< `vec4 Paint(vec3 uv)`, with the layer as z
    void Read(int firstUnit, Program& by) const; ///< takes up to eight units; the program is in use

private:
    struct Texture { unsigned name = 0; int layers = 0; };

    void Grow(Texture& texture, int layers) const;
    void Upload(const Engine::PictureSlot& slot, std::span<const uint8_t> pixels) const;

    int _layersOfTexture = 0; // at most
    std::vector<Texture> _textures;
    std::chrono::steady_clock::time_point _updatedAt;
};
}
