#include "backend/picture/PictureArray.h"
#include "backend/picture/Compress.h"
#include "backend/picture/Device.h"
#include "backend/picture/Program.h"
#include "engine/visual/PictureStore.h"
#include <algorithm>
#include <cstring>
#include <epoxy/gl.h>
#include <fmt/format.h>
#include <functional>
#include <utility>

namespace Backend
{
using Engine::PictureSlot;
using Engine::PictureStore;

namespace
{
constexpr int kLevels = 9; // down to one pixel
constexpr int kBlock = 4;  // pixels to each side that are compressed together
constexpr const char* kSamplers[] = {"pictures0", "pictures1", "pictures2", "pictures3",
                                     "pictures4", "pictures5", "pictures6", "pictures7"};
constexpr int kFewestLayers = 256; // that every device allows: with fewer in a texture there might not be enough samplers
static_assert(std::size(kSamplers) * kFewestLayers >= PictureStore::kMostLayers);

/// Puts the mean of each four pixels in their place; rows and columns are then half as many.
void Halve(std::vector<uint8_t>& pixels, size_t side, size_t rows)
{
    const auto at = [&](size_t i) {
        uint32_t pixel;
        std::memcpy(&pixel, &pixels[i * 4], 4);
        return pixel; };
    constexpr uint32_t kEven = 0x00FF00FF, kRound = 0x00020002; // two channels at once
    const size_t below = rows > 1 ? side : 0;
    for (size_t y = 0, to = 0; y < rows; y += 2)
        for (size_t x = 0; x < side; x += 2, ++to)
        {
            const size_t i = y * side + x;
            const uint32_t four[] = {at(i), at(i + 1), at(i + below), at(i + below + 1)};
            uint32_t even = kRound, odd = kRound;
            for (const uint32_t pixel : four)
            {
                even += pixel & kEven;
                odd += pixel >> 8 & kEven;
            }
            const uint32_t mean = (even >> 2 & kEven) | (odd >> 2 & kEven) << 8;
            std::memcpy(&pixels[to * 4], &mean, 4);
        }
}
}

PictureArray::PictureArray() : _isCompressed(epoxy_has_gl_extension("GL_EXT_texture_compression_s3tc"))
{
    glGetIntegerv(GL_MAX_ARRAY_TEXTURE_LAYERS, &_layersOfTexture);
}

PictureArray::~PictureArray()
{
    for (const Texture& texture : _textures) glDeleteTextures(1, &texture.name);
}

const PictureArray::Texture& PictureArray::TextureOf(int layer) const
{
    return *std::ranges::find_if(_textures, [&](const Texture& t) { return layer < t.first + t.layers; });
}

/// Uploads a slot with all its smaller versions: the device would make those of every layer anew.
void PictureArray::Upload(const PictureSlot& slot, std::span<const uint8_t> pixels)
{
    _isPainted = true;
    std::vector<uint8_t> level(pixels.begin(), pixels.end());
    int side = PictureSlot::kSide, rows = slot.rows;
    for (int i = 0;; ++i)
    {
        const bool isShared = rows < side;
        if (isShared && rows < kBlock) // from so far away, the solid's own colour will do
        {
            rows = side;
            level.assign(size_t(side) * size_t(side) * 4, 0);
        }
        UploadLevel(i, slot.layer, isShared ? slot.top >> i : 0, rows, level);
        if (side == 1) return;
        Halve(level, size_t(side), size_t(rows));
        side /= 2;
        rows = std::max(rows / 2, 1);
    }
}

void PictureArray::UploadLevel(int level, int layer, int top, int rows, std::span<const uint8_t> pixels)
{
    const int side = PictureSlot::kSide >> level;
    const Texture& texture = TextureOf(layer);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture.name);
    if (_isCompressed)
    {
        const std::vector<uint8_t> blocks = Compress(pixels, side, rows);
        glCompressedTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, top, layer - texture.first, side, rows, 1,
                                  GL_COMPRESSED_RGBA_S3TC_DXT5_EXT, GLsizei(blocks.size()), blocks.data());
    }
    else glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, top, layer - texture.first, side, rows, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
}

/// Layers for all that is known now, and for what a long day brings: to make another texture, and the shaders that read it, takes longer
/// than a frame.
int PictureArray::PlanFirst()
{
    const int needed = PictureStore::LayerCount();
    if (needed > _planned) _planned = needed + needed / 4 + 128;
    return _planned;
}

void PictureArray::MakeRoom()
{
    const int needed = PictureStore::LayerCount();
    while (Room() < needed)
    {
        const int first = Room(), wanted = _textures.empty() ? PlanFirst() : needed - first;
        Texture& texture = _textures.emplace_back(Texture{.first = first, .layers = std::clamp(wanted, kFewestLayers, _layersOfTexture)});
        glGenTextures(1, &texture.name);
        glBindTexture(GL_TEXTURE_2D_ARRAY, texture.name);
        glTexStorage3D(GL_TEXTURE_2D_ARRAY, kLevels, _isCompressed ? GL_COMPRESSED_RGBA_S3TC_DXT5_EXT : GL_RGBA8, PictureSlot::kSide,
                       PictureSlot::kSide, texture.layers);
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
        if (DrawsInSoftware()) continue;
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
        if (epoxy_has_gl_extension("GL_EXT_texture_filter_anisotropic"))
            glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_ANISOTROPY_EXT, 4);
    }
}

bool PictureArray::GetReady(const Engine::Deadline& until)
{
    _isHidden = true;
    if (_textures.empty())
    {
        const size_t layerBytes = PictureSlot::kSide * PictureSlot::kSide * (_isCompressed ? 1 : 4) * 27 / 20; // with its smaller versions
        if (DrawsInSoftware() && !_memory.IsReady(size_t(PlanFirst()) * layerBytes)) return false;
        _memory.Release();
    }
    return Paint(until);
}

/// Whether all of them are painted.
bool PictureArray::Paint(const Engine::Deadline& until)
{
    glActiveTexture(GL_TEXTURE0);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    const bool isFirstTime = _textures.empty();
    MakeRoom();
    if (isFirstTime)
    {
        Upload({}, std::vector<uint8_t>(size_t(PictureSlot::kSide) * PictureSlot::kSide * 4, 0));
        PictureStore::PaintAgain(); // another window may have painted some before
    }
    return PictureStore::PaintNew(std::bind_front(&PictureArray::Upload, this), until);
}

bool PictureArray::Update()
{
    const double seconds = _share.Next();
    // The first frame may take its time: it is part of loading, and nobody wants to see a store without its signs.
    const bool isFirstSeen = std::exchange(_isHidden, false) || _textures.empty();
    Paint(Engine::Deadline(isFirstSeen ? 10 : seconds));
    PictureStore::ShowGrounds(std::bind_front(&PictureArray::Upload, this));
    return std::exchange(_isPainted, false);
}

std::string PictureArray::ShaderFunction() const
{
    std::string samplers, body;
    const size_t count = std::max<size_t>(_textures.size(), 1); // before there is any, mostly one will do
    for (size_t i = 0; i < count; ++i)
    {
        samplers += fmt::format("uniform sampler2DArray {};\n", kSamplers[i]);
        if (i + 1 < count) body += fmt::format("if (uv.z < {}.5) ", _textures[i + 1].first - 1);
        body += fmt::format("return texture({}, uv - vec3(0, 0, {}));\n", kSamplers[i], i > 0 ? _textures[i].first : 0);
    }
    return samplers + "vec4 Paint(vec3 uv)\n{\n" + body + "}";
}

void PictureArray::Read(int firstUnit, Program& by) const
{
    for (size_t i = 0; i < _textures.size(); ++i)
    {
        const int unit = firstUnit + int(i);
        glActiveTexture(GL_TEXTURE0 + unsigned(unit));
        glBindTexture(GL_TEXTURE_2D_ARRAY, _textures[i].name);
        by.Set(kSamplers[i], unit);
    }
}
}
