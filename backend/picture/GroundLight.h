#pragma once
#include "backend/picture/Meshes.h"
#include "backend/picture/Program.h"
#include "backend/picture/Target.h"
#include "backend/picture/WarmMemory.h"
#include <memory>
#include <vector>

namespace Backend
{
/// A map of the ground that says how much light reaches each place of it, so that soft shadows cost a single look-up.
///
/// Shadows of still things are drawn and softened when something changes. In each frame, those of moving things are laid over them, but
/// only where something moves.
class GroundLight
{
public:
    GroundLight();
    ~GroundLight();

    void Update(Engine::Stage& stage, const Engine::Stage::Frame& frame, Meshes& meshes, const glm::vec3& towardsSun,
                bool movingShadows);
    /// Draws the shadows of still things in advance. False when there was no time for all of them.
    bool GetReady(Engine::Stage& stage, Meshes& meshes, const glm::vec3& towardsSun, const Engine::Deadline& until);
    bool IsBehind() const { return !_due.empty(); } ///< some shadows of still things have yet to be drawn, in the next frames
    void Read(int unit, Program& by) const;

private:
    bool Follow(const Engine::Stage& stage, const glm::vec3& towardsSun, const std::vector<Engine::GroundArea>& changed);
    void DrawDue(Engine::Stage& stage, Meshes& meshes, const Engine::Deadline& until);
    void Reach(const Engine::GroundArea& extent);
    void DrawStill(Engine::Stage& stage, const Engine::GroundArea& area, Meshes& meshes);
    void DrawMoving(const Engine::Stage::Frame& frame, Meshes& meshes);
    void DrawShadows(const Meshes& meshes, const std::vector<uint32_t>& casters, bool bySun);
    glm::vec2 ToMap(const glm::vec2& place) const; ///< in texels
    void DrawTiles(const std::vector<int>& tiles, int margin = 0); ///< each larger by this many texels
    void KeepLamps();

    Program _shadow, _soften, _merge, _clear;
    std::unique_ptr<Target> _scratch, _still, _whole;
    WarmMemory _memory;         // for them
    Engine::GroundArea _extent; // of the map
    std::vector<Engine::GroundArea> _due; // where the shadows of still things have to be drawn again
    glm::vec3 _towardsSun{0};
    bool _movingShadows = true;
    std::vector<int> _touched; // tiles with shadows of moving things
    unsigned _tileArray = 0, _tileBuffer = 0, _lamps = 0;
    uint32_t _lampVersion = ~0u;
};
}
