#pragma once
#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "engine/visual/LightVolume.h"
#include "engine/visual/Mesh.h"
#include "engine/visual/Occlusion.h"
#include "engine/visual/Sector.h"
#include <map>
#include <vector>

namespace Engine
{
class Model;
class Object;
class Outline;
class WorldText;

/// What a window shows of the scene: which triangles the graphics device has to keep, and which of them are in view.
///
/// Solids that stand still are merged by the place where they stand, lit and handed to the device once, so that they cost next to
/// nothing afterwards. What moves is built anew for each frame and merged when it has come to rest. Without a window there is no
/// stage, and models only keep their solids.
class Stage
{
public:
    Stage(); ///< takes over the models that exist already
    ~Stage();
    Stage(const Stage&) = delete;
    static Stage* Current();

    /// Keeps merged triangles where they are drawn from.
    class Device
    {
    public:
        virtual ~Device() = default;
        virtual void Keep(uint32_t id, const Mesh& mesh) = 0; ///< in place of what it kept under that number
        virtual void Drop(uint32_t id) = 0;
    };

    struct View
    {
        glm::vec3 eye{0};
        glm::mat4 projection{1}; ///< from the scene to the screen
        float density = 600;     ///< pixels that a metre takes, one metre away
    };

    struct Area { glm::vec2 low{1e9f}, high{-1e9f}; bool IsEmpty() const { return low.x > high.x; } }; // x and z
    struct Highlight { Mesh mesh; Colour colour; float width = 0; };

    struct Frame
    {
        struct Seen { uint32_t mesh, blocks; };
        std::vector<Seen> still;           ///< kept meshes in view, near ones first, with a bit for each block that may be seen
        Mesh moving, held, words;          ///< held things are seen in front of all others
        Mesh faded;                        ///< moving things that one looks through; all of it is glass
        Mesh movingCasters;                ///< whatever casts the shadows of moving things, simplified
        std::vector<Highlight> highlights; ///< one for all that has the same line
        std::vector<Area> movingAreas;     ///< below moving things
        bool showsSky = true;
        Area changedGround;                ///< where shadows of still things have to be drawn again
        Area changedLight;                 ///< where others than these look different, too
    };
    const Frame& Prepare(const View& view, Device& device);
    /// Does beforehand what would take the next Prepare long. False when there was no time for all of it.
    bool GetReady(const Deadline& until);

    /// Still things whose shadows may fall into an area, simplified; all of them are kept by the device afterwards.
    std::vector<uint32_t> Casters(const Area& area, Device& device);
    const Area& Extent() const { return _extent; } ///< of what casts shadows, but for the largest: hills and houses
    void SetTowardsSun(const glm::vec3& direction);
    void Relight(const Area& area); ///< lamps shine there, or no longer do

    // Called by the components.
    void Enter(Model& model);
    void Leave(Model& model);
    void Change(Model& model);
    void Enter(Outline& outline) { _outlines.push_back(&outline); }
    void Leave(Outline& outline) { std::erase(_outlines, &outline); }
    void Enter(WorldText& text) { _texts.push_back(&text); }
    void Leave(WorldText& text) { std::erase(_texts, &text); }

private:
    enum class State : uint8_t { New, Still, Moving };
    struct Place;
    struct Filled { glm::vec3 low, high; float share; bool shadow; };
    struct Entry
    {
        Model* model;
        State state = State::New;
        double movedAt = 0;
        std::vector<Place*> places; // of a still one
        std::vector<Filled> filled;   // in the light volume
    };
    struct KeptMesh { uint32_t id = 0; double usedAt = 0; }; // id 0: not built
    static constexpr int kLevels = 8, kCasterLevel = kLevels;
    struct Place
    {
        Sector sector;
        int level = -1; // last shown
        KeptMesh meshes[kLevels + 1];
    };

    Entry& EntryOf(const Model& model);
    bool FollowMoved(const Deadline& until = {});
    void Settle(Entry& entry);
    void Unsettle(Entry& entry);
    void NoteChange(const Filled& filled);
    void Update(Place& place);
    void Forget(Place& place);
    uint32_t MeshOf(Place& place, int level, float density, Device& device);
    void AddMoving(const View& view);
    void AddWords(const View& view);
    void AddHighlights(const View& view);
    void ForgetUnused(Device& device);

    std::vector<Entry> _entries;
    std::vector<Model*> _lively; // those that don't stand still, and new ones
    std::vector<Outline*> _outlines;
    std::vector<WorldText*> _texts;
    std::map<std::tuple<bool, bool, int, int>, Place> _places; // for large solids or not, overhead or not, place
    LightVolume _light;
    Occlusion _occlusion;
    Frame _frame;
    Mesh _built;
    Area _extent, _changedGround, _changedLight;
    std::vector<uint32_t> _dropped;
    uint32_t _lastId = 0;
    double _nextForgetting = 0;
};
}
