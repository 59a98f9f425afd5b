#pragma once
#include "engine/core/Bounds.h"
#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "engine/objects/Object.h"
#include "engine/visual/LightVolume.h"
#include "engine/visual/LooseMesh.h"
#include "engine/visual/Occlusion.h"
#include "engine/visual/Sector.h"
#include <map>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace Engine
{
class Model;
class Outline;
class WorldText;

/// What a window shows of the scene: which triangles the graphics device has to keep, and which of them are in view.
///
/// Solids that stand still are merged by the place where they stand, lit and handed to the device once, so that they cost next to
/// nothing afterwards; when a few of them come or go, the mesh in view is amended. What moves keeps its own triangles, is placed
/// and lit for each frame, and merged when it has come to rest. Without a window there is no stage, and models only keep their solids.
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
        /// The triangles between these indices of a kept mesh aren't seen any more.
        virtual void Erase(uint32_t id, const Mesh::Ends& from, const Mesh::Ends& to) = 0;
    };

    struct View
    {
        glm::vec3 eye{0};
        glm::mat4 projection{1}; ///< from the scene to the screen
        float density = 600;     ///< pixels that a metre takes, one metre away
        bool operator==(const View&) const = default;
    };

    struct Highlight
    {
        Mesh mesh;
        Colour colour;
        float width = 0;
        bool operator==(const Highlight&) const = default;
    };

    struct Frame
    {
        struct Seen
        {
            uint32_t mesh, blocks;
            bool operator==(const Seen&) const = default;
        };
        std::vector<Seen> still;               ///< kept meshes in view, near ones first, with a bit for each block that may be seen
        Mesh moving, held, words;              ///< held things are seen in front of all others
        Mesh faded;                            ///< moving things that one looks through; all of it is glass
        Mesh movingCasters;                    ///< whatever casts the shadows of moving things, simplified
        std::vector<GroundArea> movingAreas;   ///< where those shadows fall
        std::vector<GroundArea> changedGround; ///< below still things whose shadows have to be drawn again
        std::vector<Highlight> highlights;     ///< one for all that has the same line
        bool showsSky = true;
        bool operator==(const Frame&) const = default;
    };
    const Frame& Prepare(const View& view, Device& device);
    bool HasChanged() const { return _hasChanged; } ///< the last frame differs from the one before
    /// False when it was out of view or hidden in the last frame.
    bool MayShow(const Bounds& bounds) const { return _frameNumber == 1 || !_occlusion.HidesSmall(bounds.low, bounds.high); }
    /// Does slow work of the next Prepare in advance. False when there was no time for all of it.
    bool GetReady(const Deadline& until);
    bool BuildSeen(const View& view, Device& device, const Deadline& until) { return AddStill(view, device, &until); }
    void BuildMoving(const View& view); ///< call it once BuildSeen has nothing left to do
    std::vector<GroundArea> TakeChangedGround() { return std::exchange(_changedGround, {}); } ///< what the next frame would name
    /// The scene is still being loaded: what takes long and would have to be done again can wait.
    static inline bool isFilling = false;
    bool isReady = false; ///< nothing is left to do in advance: what covers the scene may go

    /// Still things whose shadows may fall into an area, simplified; all of them are kept by the device afterwards.
    std::vector<uint32_t> Casters(const GroundArea& area, Device& device);
    const GroundArea& Extent() const { return _extent; } ///< of what casts shadows, except the largest things: hills and houses
    void SetTowardsSun(const glm::vec3& direction);
    void Relight(const GroundArea& area); ///< lamps shine there, or no longer do
    void RelightGround(const GroundArea& area) { NoteArea(_changedGround, area); }

    // Called by the components.
    void Enter(Model& model);
    void Leave(Model& model);
    void Change(Model& model, std::vector<Solid> before = {});
    void Stir(Model& model); ///< as if it had moved
    void Enter(Outline& outline) { _outlines.push_back(&outline); }
    void Leave(Outline& outline) { std::erase(_outlines, &outline); }
    void Enter(WorldText& text) { _texts.push_back(&text); }
    void Leave(WorldText& text) { std::erase(_texts, &text); }

private:
    enum class State : uint8_t { New, Still, Moving };
    struct Place;
    struct Filled
    {
        glm::vec3 low, high;
        float share;
        bool shadow;
        bool operator==(const Filled&) const = default;
    };
    /// What a model needs while it moves or is outlined.
    struct Loose
    {
        LooseMesh look{LooseMesh::Use::Look}, shadow{LooseMesh::Use::Shadow}, outline{LooseMesh::Use::Outline};
        Bounds bounds; // in its own space
        double usedAt = 0;
    };
    struct Entry
    {
        Model* model;
        State state = State::New;
        double movedAt = 0;
        std::optional<Pose> settled; // where it last stood still
        std::vector<Place*> places;  // of a still one
        std::vector<Filled> filled;  // in the light volume
        std::unique_ptr<Loose> loose;
    };
    struct KeptMesh
    {
        uint32_t id = 0; // 0: not built
        double usedAt = 0;
        std::vector<Sector::Span> spans;
    };
    /// Still looks as before, because its new pictures aren't painted yet: a price that changes would be blank for a moment.
    struct Repainted
    {
        Model* model;
        std::vector<Solid> before; // keeps the old pictures
    };
    static constexpr int kLevels = 10;
    static constexpr float kEnough = 0.75f;  // share of the wanted density that will do
    static constexpr float kTurnReach = 20;  // metres within which each place has a mesh, also while it isn't seen
    static constexpr float kOverhead = 2.1f; // lamps and signs are seen above what hides the rest
    struct Place
    {
        Sector sector;
        int level = -1;       // last shown, or built ahead
        uint64_t shownIn = 0; // that frame
        double changedAt = 0; // when solids last came or went
        bool isStale = false; // its meshes will do until there is time for better ones
        KeptMesh levels[kLevels];
        KeptMesh amends;      // go with the level last shown, which is the only one then
        Mesh amended;         // their triangles
        uint32_t casters = 0;
    };

    Entry& EntryOf(const Model& model);
    void FollowPainted();
    bool FollowMoved(const Deadline& until = {});
    void Settle(Entry& entry);
    void Unsettle(Entry& entry);
    void Refill(Entry& entry, std::vector<Filled> filled);
    void ForgetUnused(const View& view, Device& device);

    // StageStill.cpp
    bool AddStill(const View& view, Device& device, const Deadline* readyUntil = nullptr);
    void Update(Place& place, Device* amending = nullptr);
    void Amend(Place& place, Device& device);
    bool Build(Place& place, int level, Device& device);
    void Show(Place& place, int level, uint32_t blocks, Device& device);
    void Forget(KeptMesh& mesh);
    void Forget(Place& place);

    // StageMoving.cpp
    Loose& LooseOf(const Model& model);
    void AddMoving(const View& view);
    void AddShadow(const Model& model, const glm::vec3& low, const glm::vec3& high, bool isSeen);
    void AddWords(const View& view);
    void AddHighlights(const View& view);
    GroundArea ShadowOf(const glm::vec3& low, const glm::vec3& high) const;

    std::vector<Entry> _entries;
    std::vector<Model*> _lively; // those that don't stand still, and new ones
    std::vector<Repainted> _repainted;
    std::vector<Outline*> _outlines;
    std::vector<WorldText*> _texts;
    std::map<std::tuple<bool, int, int, int>, Place> _places; // whether it is for large solids, storey, place
    LightVolume _light;
    Occlusion _occlusion;
    Frame _frame, _before;
    View _view;
    bool _hasChanged = true, _isAmended = false;
    Mesh _built;
    GroundArea _extent;
    std::vector<GroundArea> _changedGround, _changedLight;
    std::vector<uint32_t> _dropped;
    uint32_t _lastId = 0;
    uint64_t _frameNumber = 1;
    double _nextForgetting = 0;
};
}
