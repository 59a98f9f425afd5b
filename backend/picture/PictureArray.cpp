#include "backend/picture/PictureArray.h"
#include "backend/picture/Device.h"
#include "engine/visual/PictureStore.h"
#include <epoxy/gl.h>
#include <utility>

namespace Backend
{
using Engine::PictureSlot;
using Engine::PictureStore;

namespace
{
constexpr int kLevels = 9; // down to one pixel
constexpr int kSpareLayers = 32; // 11 MB

/// Uploads a slot with all its smaller versions: the device would make those of every layer anew.
void Upload(const PictureSlot& slot, std::span<const uint8_t> pixels)
{
    std::vector<uint8_t> level(pixels.begin(), pixels.end());
    int side = PictureSlot::kSide;
    for (int i = 0;; ++i)
    {
        const int rows = std::max(slot.rows >> i, 1); // the very smallest are shared with its neighbours
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, i, 0, slot.top >> i, slot.layer, side, rows, 1, GL_RGBA, GL_UNSIGNED_BYTE, level.data());
        if (side == 1) return;
        const size_t row = rows > 1 ? size_t(side) * 4 : 0, half = size_t(side) / 2;
        for (size_t y = 0; y < size_t(rows + 1) / 2; ++y)
            for (size_t x = 0; x < half; ++x)
                for (size_t channel = 0; channel < 4; ++channel)
                {
                    const uint8_t* from = &level[y * 2 * row + x * 8 + channel];
                    level[(y * half + x) * 4 + channel] = uint8_t((from[0] + from[4] + from[row] + from[row + 4] + 2) / 4);
                }
        side /= 2;
    }
}
}

PictureArray::~PictureArray() { glDeleteTextures(1, &_texture); }

/// Moves all pictures to a larger texture.
void PictureArray::Grow(int layers)
{
    const unsigned old = std::exchange(_texture, 0);
    const int oldLayers = std::exchange(_layers, layers + kSpareLayers);
    glGenTextures(1, &_texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, _texture);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, kLevels, GL_RGBA8, PictureSlot::kSide, PictureSlot::kSide, _layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    if (!DrawsInSoftware())
    {
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
        if (epoxy_has_gl_extension("GL_EXT_texture_filter_anisotropic"))
            glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_ANISOTROPY_EXT, 4);
    }
    if (!old)
    {
        const std::vector<uint8_t> blank(size_t(PictureSlot::kSide) * PictureSlot::kSide * 4, 0);
        Upload({}, blank);
        PictureStore::PaintAgain(); // another window may have painted some before
        return;
    }
    unsigned frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    for (int layer = 0; layer < oldLayers; ++layer)
        for (int level = 0; level < kLevels; ++level)
        {
            const int side = PictureSlot::kSide >> level;
            glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, old, level, layer);
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, 0, 0, side, side);
        }
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &old);
}

void PictureArray::GetReady(const Engine::Deadline& until)
{
    glActiveTexture(GL_TEXTURE0);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    if (PictureStore::LayerCount() > _layers) Grow(PictureStore::LayerCount());
    glBindTexture(GL_TEXTURE_2D_ARRAY, _texture);
    PictureStore::PaintNew(Upload, until);
}

void PictureArray::Update()
{
    GetReady(Engine::Deadline(_texture ? 0.008 : 10)); // the first frame may take its time: it is part of loading
    PictureStore::ShowGrounds(Upload);
}

void PictureArray::Read(int unit) const
{
    glActiveTexture(GL_TEXTURE0 + unsigned(unit));
    glBindTexture(GL_TEXTURE_2D_ARRAY, _texture);
}
}
