#pragma once
#include "engine/visual/Stage.h"
#include <unordered_map>

namespace Backend
{
/// The triangles that the graphics device keeps.
class Meshes : public Engine::Stage::Device
{
public:
    Meshes() = default;
    ~Meshes() override;
    Meshes(const Meshes&) = delete;

    void Keep(uint32_t id, const Engine::Mesh& mesh) override;
    void Drop(uint32_t id) override;
    void Erase(uint32_t id, const Engine::Mesh::Ends& from, const Engine::Mesh::Ends& to) override;
    void Draw(uint32_t id, Engine::Pass pass, uint32_t blocks = ~0u) const; ///< a bit for each block
    void DrawAll(uint32_t id) const;

    // Ids of what is drawn once; the stage counts up from 1.
    static constexpr uint32_t kMoving = ~0u, kMovingCasters = ~1u, kFaded = ~2u, kHeld = ~3u, kWords = ~4u, kHighlight = ~5u, kClouds = ~6u;

private:
    struct Kept
    {
        unsigned array = 0, vertices = 0, indices = 0;
        size_t roomForVertices = 0, roomForIndices = 0; // bytes, for what changes in each frame
        unsigned kind = 0;                        // of the indices: short where they fit
        int first[Engine::kPassCount + 1] = {};   // index at which each pass begins
        std::vector<Engine::Mesh::Ends> blockEnds; // counted from there

        size_t IndexBytes() const;
    };
    void DrawPart(const Kept& kept, int from, int to) const;

    std::unordered_map<uint32_t, Kept> _kept;
};
}
