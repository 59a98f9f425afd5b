#pragma once
#include "backend/picture/WarmMemory.h"
#include "engine/visual/PictureStore.h"
#include <future>
#include <string>
#include <vector>

namespace Backend
{
class Program;

/// All pictures of the scene on the graphics device.
///
/// They are compressed if the device can read that. Before a texture is full, a larger one takes its place. If the device can't copy it, or
/// allows no more layers in one, it stays as it is and new pictures go into another. While the scene is visible, slow pictures are painted
/// by another thread and appear a frame or two later.
class PictureArray
{
public:
    PictureArray();
    ~PictureArray();
    bool Update();   ///< takes over what was painted since the last time; whether there was any
    bool GetReady(); ///< the same in advance, bit by bit; true when nothing is left

    /// `vec4 Paint(vec3 uv)`, with the layer as z. It changes with the number of textures, because each of them costs time.
    std::string ShaderFunction() const;
    void Read(int firstUnit, Program& by) const; ///< takes up to eight units; the program must be in use

private:
    struct Texture { unsigned name = 0; int first = 0, layers = 0; };
    /// As the device takes it, with its own mipmaps: the device would make those of every layer anew.
    struct Part
    {
        struct Level { int top, rows; std::vector<uint8_t> bytes; };
        int layer;
        std::vector<Level> levels;
    };
    struct Painted
    {
        Engine::PictureStore::Order order;
        std::vector<Part> parts;
    };

    void Begin();
    bool PaintAside(size_t atOnce);
    int Plan();
    Texture MakeTexture(int first, int layers) const;
    void MakeRoom();
    void Enlarge();
    size_t BytesOf(int layers) const;
    int Room() const { return _textures.empty() ? 0 : _textures.back().first + _textures.back().layers; } ///< layers
    const Texture& TextureOf(int layer) const;
    static Part MakePart(const Engine::PictureSlot& slot, std::span<const uint8_t> pixels, bool isCompressed);
    void Upload(const Part& part);
    void UploadPixels(const Engine::PictureSlot& slot, std::span<const uint8_t> pixels) { Upload(MakePart(slot, pixels, _isCompressed)); }

    bool _isCompressed, _canCopy;
    int _layersOfTexture = 0; // at most
    int _planned = 0;         // layers: exactly what memory is being prepared for
    std::vector<Texture> _textures;
    Texture _larger;    // takes the place of the last one in the next frame
    WarmMemory _memory; // for it, or for the first one
    std::future<std::vector<Painted>> _painting;
    bool _isHidden = false;  // the scene was hidden until now
    bool _isPainted = false; // something was, since the last Update
};
}
