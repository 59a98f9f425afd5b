#include "backend/picture/PictureArray.h"
#include "backend/picture/Compress.h"
#include "backend/picture/Device.h"
#include "backend/picture/Program.h"
#include "engine/time/Task.h"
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
constexpr int kBlock = 4;  // pixels along each side that are compressed together
constexpr const char* kSamplers[] = {"pictures0", "pictures1", "pictures2", "pictures3",
                                     "pictures4", "pictures5", "pictures6", "pictures7"};
constexpr int kFewestLayers = 256; // every device allows that many; with fewer in a texture there might not be enough samplers
static_assert(std::size(kSamplers) * kFewestLayers >= PictureStore::kMostLayers);

/// Replaces each four pixels by their mean, so that there are half as many rows and columns.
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

bool CanCopyTextures()
{
    constexpr const char* kExtensions[] = {"GL_ARB_copy_image", "GL_EXT_copy_image", "GL_OES_copy_image"};
    return epoxy_gl_version() >= (epoxy_is_desktop_gl() ? 43 : 32) || std::ranges::any_of(kExtensions, epoxy_has_gl_extension);
}
}

PictureArray::PictureArray()
    : _isCompressed(epoxy_has_gl_extension("GL_EXT_texture_compression_s3tc")), _canCopy(CanCopyTextures())
{
    glGetIntegerv(GL_MAX_ARRAY_TEXTURE_LAYERS, &_layersOfTexture);
}

PictureArray::~PictureArray()
{
    for (const Texture& texture : _textures) glDeleteTextures(1, &texture.name);
    glDeleteTextures(1, &_larger.name);
}

const PictureArray::Texture& PictureArray::TextureOf(int layer) const
{
    return *std::ranges::find_if(_textures, [&](const Texture& t) { return layer < t.first + t.layers; });
}

PictureArray::Part PictureArray::MakePart(const PictureSlot& slot, std::span<const uint8_t> pixels, bool isCompressed)
{
    Part part{slot.layer, {}};
    std::vector<uint8_t> level(pixels.begin(), pixels.end());
    int side = PictureSlot::kSide, rows = slot.rows;
    for (int i = 0;; ++i)
    {
        if (rows < side && rows < kBlock) // from so far away, the solid's own colour will do
        {
            rows = side;
            level.assign(size_t(side) * size_t(side) * 4, 0);
        }
        part.levels.push_back({rows < side ? slot.top >> i : 0, rows, isCompressed ? Compress(level, side, rows) : level});
        if (side == 1) return part;
        Halve(level, size_t(side), size_t(rows));
        side /= 2;
        rows = std::max(rows / 2, 1);
    }
}

void PictureArray::Upload(const Part& part)
{
    _isPainted = true;
    const Texture& texture = TextureOf(part.layer);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture.name);
    for (int i = 0; const auto& [top, rows, bytes] : part.levels)
    {
        const int side = PictureSlot::kSide >> i, layer = part.layer - texture.first;
        if (_isCompressed)
            glCompressedTexSubImage3D(GL_TEXTURE_2D_ARRAY, i, 0, top, layer, side, rows, 1, GL_COMPRESSED_RGBA_S3TC_DXT5_EXT,
                                      GLsizei(bytes.size()), bytes.data());
        else glTexSubImage3D(GL_TEXTURE_2D_ARRAY, i, 0, top, layer, side, rows, 1, GL_RGBA, GL_UNSIGNED_BYTE, bytes.data());
        ++i;
    }
}

/// Enough layers for all that is known now and for what a few days bring.
int PictureArray::Plan()
{
    constexpr int kReserve = 32; // more than are added while memory is being prepared
    const int needed = PictureStore::LayerCount();
    if (needed + kReserve > _planned) _planned = needed + needed / 4 + 2 * kReserve;
    return _planned;
}

size_t PictureArray::BytesOf(int layers) const
{
    return size_t(layers) * PictureSlot::kSide * PictureSlot::kSide * (_isCompressed ? 1 : 4) * 27 / 20; // with its mipmaps
}

PictureArray::Texture PictureArray::MakeTexture(int first, int layers) const
{
    Texture texture{.first = first, .layers = layers};
    glGenTextures(1, &texture.name);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture.name);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, kLevels, _isCompressed ? GL_COMPRESSED_RGBA_S3TC_DXT5_EXT : GL_RGBA8, PictureSlot::kSide,
                   PictureSlot::kSide, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    if (DrawsInSoftware()) return texture;
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    if (epoxy_has_gl_extension("GL_EXT_texture_filter_anisotropic")) glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_ANISOTROPY_EXT, 4);
    return texture;
}

void PictureArray::MakeRoom()
{
    if (_canCopy && !_textures.empty()) Enlarge();
    const int needed = PictureStore::LayerCount();
    while (Room() < needed)
    {
        const int first = Room(), wanted = _textures.empty() ? Plan() : needed - first;
        _textures.push_back(MakeTexture(first, std::clamp(wanted, kFewestLayers, _layersOfTexture)));
    }
}

/// Another texture beside it would need other shaders, and compiling them takes much longer than a frame.
void PictureArray::Enlarge()
{
    Texture& last = _textures.back();
    const bool isFull = PictureStore::LayerCount() > Room();
    if (!_larger.name)
    {
        const int layers = std::min(Plan() - last.first, _layersOfTexture);
        if (layers <= last.layers || (DrawsInSoftware() && !_memory.IsReady(BytesOf(layers)) && !isFull)) return;
        _memory.Release();
        _larger = MakeTexture(last.first, layers);
        if (!isFull) return; // the rest in the next frame
    }
    for (int i = 0; i < kLevels; ++i)
        glCopyImageSubData(last.name, GL_TEXTURE_2D_ARRAY, i, 0, 0, 0, _larger.name, GL_TEXTURE_2D_ARRAY, i, 0, 0, 0, PictureSlot::kSide >> i,
                           PictureSlot::kSide >> i, last.layers);
    glDeleteTextures(1, &last.name);
    last = std::exchange(_larger, {});
}

bool PictureArray::GetReady()
{
    _isHidden = true;
    if (_textures.empty())
    {
        if (DrawsInSoftware() && !_memory.IsReady(BytesOf(Plan()))) return false;
        _memory.Release();
    }
    constexpr size_t kAtOnce = 32; // each batch reads the fonts anew
    Begin();
    return PaintAside(kAtOnce);
}

void PictureArray::Begin()
{
    glActiveTexture(GL_TEXTURE0);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    const bool isFirstTime = _textures.empty();
    MakeRoom();
    if (!isFirstTime) return;
    UploadPixels({}, std::vector<uint8_t>(size_t(PictureSlot::kSide) * PictureSlot::kSide * 4, 0));
    PictureStore::PaintAgain(); // another window may have painted some before
}

/// Has another thread paint a few, and takes over those that it has finished. True when nothing is left to do.
bool PictureArray::PaintAside(size_t atOnce)
{
    if (_painting.valid())
    {
        if (_painting.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
        for (const Painted& painted : _painting.get())
            if (PictureStore::Finish(painted.order)) std::ranges::for_each(painted.parts, std::bind_front(&PictureArray::Upload, this));
    }
    std::vector<PictureStore::Order> orders = PictureStore::TakeOrders(atOnce);
    if (orders.empty()) return true;
    const auto work = std::make_shared<std::packaged_task<std::vector<Painted>()>>([orders = std::move(orders), isCompressed = _isCompressed] {
        std::vector<Painted> all;
        for (const PictureStore::Order& order : orders)
        {
            Painted& painted = all.emplace_back(order);
            order.Paint([&](const PictureSlot& slot, std::span<const uint8_t> pixels) {
                painted.parts.push_back(MakePart(slot, pixels, isCompressed)); });
        }
        return all; });
    _painting = work->get_future();
    Engine::Workers::Run([work] { (*work)(); });
    return false;
}

bool PictureArray::Update()
{
    constexpr size_t kAtOnce = 8; // handing them to the device takes about a millisecond
    const auto upload = std::bind_front(&PictureArray::UploadPixels, this);
    // The first frame may take its time: it is part of loading, and nobody wants to see a store without its signs.
    const bool isFirstSeen = std::exchange(_isHidden, false) || _textures.empty();
    Begin();
    if (isFirstSeen) PictureStore::PaintNew(upload);
    else PaintAside(kAtOnce);
    PictureStore::ShowGrounds(upload);
    return std::exchange(_isPainted, false);
}

std::string PictureArray::ShaderFunction() const
{
    std::string samplers, body;
    const size_t count = std::max<size_t>(_textures.size(), 1); // before there are any: usually one will do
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
