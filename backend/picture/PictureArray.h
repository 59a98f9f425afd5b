#pragma once
#include "backend/picture/WarmMemory.h"
#include "engine/time/Deadline.h"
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

/// All pictures of the scene on the graphics device.
///
/// They are compressed where the device can read that. A texture that is outgrown stays as it is, and the next one takes what is new.
/// The first has so much to spare that there are seldom others; but a device may allow as few as 256 layers in each.
class PictureArray
{
public:
    PictureArray();
    ~PictureArray();
    bool Update();                                ///< takes over what was painted since the last time; whether there was any
    bool GetReady(const Engine::Deadline& until); ///< the same beforehand; false when there was no time for all of it

    /// `vec4 Paint(vec3 uv)`, with the layer as z. It is another one when there are more textures, because each of them costs time.
    std::string ShaderFunction() const;
    void Read(int firstUnit, Program& by) const; ///< takes up to eight units; the program is in use

private:
    struct Texture { unsigned name = 0; int first = 0, layers = 0; };

    bool Paint(const Engine::Deadline& until);
    int PlanFirst();
    void MakeRoom();
    int Room() const { return _textures.empty() ? 0 : _textures.back().first + _textures.back().layers; } ///< layers
    const Texture& TextureOf(int layer) const;
    void Upload(const Engine::PictureSlot& slot, std::span<const uint8_t> pixels);
    void UploadLevel(int level, int layer, int top, int rows, std::span<const uint8_t> pixels);

    bool _isCompressed;
    int _layersOfTexture = 0; // at most
    int _planned = 0;         // layers of the first texture: exactly what its memory is warmed for
    std::vector<Texture> _textures;
    WarmMemory _memory; // for the first one
    Engine::FrameShare _share{0.004, 0.1};
    bool _isHidden = false;            // the scene was, until now
    bool _isPainted = false;           // any, since the last Update
};
}
