/*
 * Draws icons in software, without the graphics device. For a thing, LikenessOf first turns its
 * models into an unlit mesh and collects their pictures; Draw then turns, scales and lights the
 * triangles, and Drawing keeps the nearest ink of each sample and averages the samples into
 * pixels. Colours are multiplied by their opacity all the way, from the paints to the finished
 * pixels. A flat face skips all this and is painted straight into the icon.
 */
#include "engine/visual/ModelIcon.h"
#include "engine/text/Icons.h"
#include "engine/visual/Mesh.h"
#include "engine/visual/Model.h"
#include "engine/visual/PictureStore.h"
#include "engine/visual/Sector.h"
#include <algorithm>
#include <map>

namespace Engine
{
namespace
{
constexpr int kFine = 3; // samples along each side of a pixel

/// What is painted on the solids, by the layers that their triangles name. Painted when it is first looked at.
class Paints
{
public:
    void Add(const Picture& picture)
    {
        const std::span<const PictureSlot> slots = PictureStore::SlotsOf(picture);
        // A picture that is already known by its first slot is not added twice.
        if (slots.empty() || _parts.contains(slots[0])) return;
        const int count = int(slots.size());
        // All parts of a wide picture share one Face, so it is painted once, whichever part is
        // looked at first. Copies of Paints share it too.
        const auto face = std::make_shared<Face>(FacePainter(*picture.Description()));
        for (int i = 0; i < count; ++i) _parts[slots[size_t(i)]] = {i, count, face};
    }
    /// Colours times opacity.
    glm::vec4 At(uint16_t layer, glm::vec2 uv) const
    {
        // Several pictures may lie in one layer, one below the other, so the row decides which
        // slot is meant.
        const float row = glm::fract(uv.y) * PictureSlot::kSide;
        const auto found = std::ranges::find_if(_parts, [&](const auto& part) {
            const PictureSlot& slot = part.first;
            return slot.layer == layer && row >= slot.top && row < slot.top + slot.rows; });
        if (found == _parts.end()) return glm::vec4(0);
        const auto& [part, count, face] = found->second;
        // At is const but fills the shared Face here, on the thread that draws.
        if (face->pixels.empty()) face->pixels = face->painter.Paint(kSide * count, kSide);
        const PictureSlot& slot = found->first;
        // Undoes ToLayer: from a height in the layer back to a share of the picture's own height.
        uv.y = (uv.y - slot.ToLayer(0)) / (slot.ToLayer(1) - slot.ToLayer(0));
        constexpr float kOverlap = float(PictureSlot::kOverlap) / PictureSlot::kSide;
        // Parts of a wide picture have a margin at both sides that overlaps their neighbours; it
        // is taken off, so that 0 to 1 spans just this part.
        if (count > 1) uv.x = (uv.x - kOverlap) / (1 - 2 * kOverlap);
        const glm::ivec2 place = glm::min(glm::fract(uv) * float(kSide), float(kSide - 1)); // a tiny negative share is rounded to 1
        // The parts lie side by side in rows of kSide * count pixels. With 3 parts, part 1 and
        // place (10, 2) it is pixel (2 * 3 + 1) * 128 + 10 = 906, which is column 138 of row 2.
        const uint8_t* p = &face->pixels[size_t((place.y * count + part) * kSide + place.x) * 4];
        return glm::vec4(p[0], p[1], p[2], p[3]) / 255.0f;
    }

private:
    static constexpr int kSide = 128; // fine enough for an icon
    struct Face
    {
        explicit Face(FacePainter painter) : painter(std::move(painter)) {}
        FacePainter painter;
        std::vector<uint8_t> pixels;
    };
    struct Part { int number, count; std::shared_ptr<Face> face; };
    std::map<PictureSlot, Part> _parts;
};

/// A square of samples, each with the nearest of what was added.
class Drawing
{
public:
    struct Corner { glm::vec3 at; glm::vec2 uv; glm::vec3 light; }; ///< x to the right, y down, z towards the viewer

    explicit Drawing(int side) : _side(side), _nearest(size_t(side) * size_t(side), -1e9f), _inks(_nearest.size(), glm::vec4(0)) {}

    /// `inkAt` returns the colour times opacity at a place of the picture.
    template <class F> void AddTriangle(const std::array<Corner, 3>& corners, F&& inkAt)
    {
        const auto& [a, b, c] = corners;
        const auto cross = [](const glm::vec2& u, const glm::vec2& v) { return u.x * v.y - u.y * v.x; };
        const glm::vec2 ab = b.at - a.at, ac = c.at - a.at;
        const float area = cross(ab, ac);
        // A triangle seen edge-on covers nothing, and its area is a divisor below.
        if (std::abs(area) < 1e-9f) return;
        const glm::ivec2 low = glm::max(glm::min(glm::min(a.at, b.at), c.at), 0.0f);
        const glm::ivec2 high = glm::min(glm::max(glm::max(a.at, b.at), c.at), float(_side - 1));
        for (int y = low.y; y <= high.y; ++y)
            for (int x = low.x; x <= high.x; ++x)
            {
                const glm::vec2 place = glm::vec2(x, y) + 0.5f - glm::vec2(a.at);
                // The shares of the three corners at the middle of the sample. Dividing by the
                // signed area makes them positive inside for either winding.
                const float v = cross(place, ac) / area, w = cross(ab, place) / area, u = 1 - v - w;
                // The small tolerance keeps cracks from opening between triangles that share an
                // edge.
                if (std::min({u, v, w}) < -1e-4f) continue;
                const size_t sample = size_t(y) * size_t(_side) + size_t(x);
                const float nearness = u * a.at.z + v * b.at.z + w * c.at.z;
                if (nearness <= _nearest[sample]) continue;
                const glm::vec4 ink = inkAt(u * a.uv + v * b.uv + w * c.uv);
                // Light may exceed 1, but a colour that is multiplied by its opacity mustn't
                // exceed that opacity: 0.4 at opacity 0.5 under a light of 1.3 would be 0.52 and
                // becomes 0.5.
                const glm::vec3 lit = glm::min(glm::vec3(ink) * (u * a.light + v * b.light + w * c.light), ink.a);
                _inks[sample] = _inks[sample] * (1 - ink.a) + glm::vec4(lit, ink.a);
                // Only ink that is practically opaque hides what comes later. Other ink is laid
                // over what is there, so opaque triangles have to be added first.
                if (ink.a > 0.99f) _nearest[sample] = nearness;
            }
    }

    std::vector<uint8_t> Pixels() const
    {
        const int side = _side / kFine;
        std::vector<uint8_t> pixels;
        pixels.reserve(size_t(side) * size_t(side) * 4);
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x)
            {
                glm::vec4 sum(0);
                // Because the inks are multiplied by their opacity, empty samples add nothing and
                // don't darken the outline.
                for (int i = 0; i < kFine * kFine; ++i)
                    sum += _inks[size_t(y * kFine + i / kFine) * size_t(_side) + size_t(x * kFine + i % kFine)];
                for (int i = 0; i < 4; ++i) pixels.push_back(uint8_t(sum[i] * 255 / float(kFine * kFine) + 0.5f));
            }
        return pixels;
    }

private:
    int _side;
    std::vector<float> _nearest;
    std::vector<glm::vec4> _inks; // colours times opacity
};

/// The light of a calm room, with the sun over the left shoulder.
glm::vec3 LightAt(const Vertex& corner, const glm::vec3& normal)
{
    constexpr glm::vec3 kAround(0.74f, 0.70f, 0.70f), kSun(0.40f, 0.38f, 0.33f);
    // What glows ignores the room: a glow of 127 shows its colour unchanged.
    if (corner.glow > 0) return glm::vec3(std::min(float(corner.glow) / kGlowUnit, 1.05f));
    const float lit = std::max(0.0f, glm::dot(normal, glm::normalize(glm::vec3(-0.45f, 0.7f, 0.65f))));
    return kAround + 0.06f * normal.y + kSun * lit + float(corner.gloss) / 255 * 0.6f * std::pow(lit, 16.0f);
}

/// A thing's triangles and paints: all that drawing needs, and nothing that another thread may not touch.
struct Likeness
{
    Mesh mesh;
    Paints paints;
};

Likeness LikenessOf(const Object& thing, int side)
{
    const std::vector<Model*> models = thing.GetAllInChildren<Model>();
    const float samples = float(side * kFine);
    // Never 0, because the density is divided by it.
    float largest = 0.001f;
    for (const Model* model : models)
        for (const Solid& solid : model->Solids()) largest = std::max(largest, PlacedSolid(solid, model->Owner()->WorldPose()).Largest());
    Likeness likeness;
    // For an icon of 64 pixels there are 192 samples; if the largest solid measures 1.5, the
    // density is 2 * 192 / 1.5 = 256.
    Mesher mesher(likeness.mesh, 2 * samples / largest); // twice as fine, because outlines are looked at closely
    for (const Model* model : models)
        for (const Solid& solid : model->Solids())
        {
            likeness.paints.Add(solid.picture);
            mesher.Add(solid, model->Owner()->WorldPose(), model->Tint());
        }
    return likeness;
}

std::vector<uint8_t> Draw(const Mesh& mesh, const Paints& paints, const glm::quat& turn, int side)
{
    const float samples = float(side * kFine);
    glm::vec3 low(1e9f), high(-1e9f); // as it is seen: x is to the left, as for everything that faces the viewer
    for (const Vertex& v : mesh.vertices)
    {
        low = glm::min(low, turn * v.position);
        high = glm::max(high, turn * v.position);
    }
    // The longer side of the outline fills 96 percent of the icon, which leaves a margin of 2
    // percent at each end. The lower limit avoids a division by 0 for an empty mesh, whose icon
    // stays transparent.
    const float scale = 0.96f * samples / std::max({high.x - low.x, high.y - low.y, 0.001f});
    Drawing drawing(side * kFine);
    // Glass comes last, since it is blended with what lies behind it. Triangles of the ground pass
    // aren't drawn.
    for (const Pass pass : {Pass::Plain, Pass::Painted, Pass::Glass})
    {
        const std::vector<uint32_t>& indices = mesh.indices[size_t(pass)];
        for (size_t i = 0; i < indices.size(); i += 3)
        {
            std::array<Drawing::Corner, 3> corners;
            bool facesViewer = false; // else lettering without a ground would show its back
            for (size_t k = 0; k < 3; ++k)
            {
                const Vertex& v = mesh.vertices[indices[i + k]];
                // x and y are mirrored, because the drawing counts to the right and down; z keeps
                // its sign, as nearer is larger in both.
                const glm::vec3 at = (turn * v.position - (low + high) * 0.5f) * glm::vec3(-scale, -scale, scale);
                const glm::vec3 normal = turn * (glm::vec3(v.normal[0], v.normal[1], v.normal[2]) / 127.0f);
                // For the light only x is mirrored: LightAt expects y to point up.
                corners[k] = {at + samples / 2, glm::vec2(v.uv[0], v.uv[1]) / kUvUnit, LightAt(v, {-normal.x, normal.y, normal.z})};
                facesViewer |= normal.z > 0;
            }
            if (!facesViewer) continue;
            const Vertex& first = mesh.vertices[indices[i]];
            // Colour, opacity and layer come from the first corner and hold for the whole
            // triangle; only light and uv are blended between corners.
            const glm::vec4 own = glm::vec4(first.colour[0], first.colour[1], first.colour[2], 255) * (float(first.opacity) / 255 / 255);
            drawing.AddTriangle(corners, [&](const glm::vec2& uv) {
                const glm::vec4 paint = pass == Pass::Plain ? glm::vec4(0) : paints.At(first.layer, uv);
                return own * (1 - paint.a) + paint; });
        }
    }
    return drawing.Pixels();
}
}

void AddModelIcon(std::string name, Template thing, float yaw, float pitch)
{
    // The right factor acts first: the thing turns about its own upright axis and is then tilted
    // towards or away from the viewer.
    const glm::quat turn = glm::angleAxis(glm::radians(pitch), glm::vec3(1, 0, 0)) * glm::angleAxis(glm::radians(yaw), glm::vec3(0, 1, 0));
    Icons::AddSlowPixels(std::move(name), [=](int side) -> Icons::Painter {
        // The thing is built and meshed when the outer function is called. The painter that it
        // returns holds only the likeness, the turn and the size, not the object.
        return [likeness = LikenessOf(*thing.Build(), side), turn, side] { return Draw(likeness.mesh, likeness.paints, turn, side); }; });
}

void AddFaceIcon(std::string name, Picture::Face face)
{
    Icons::AddPixels(std::move(name), [face = std::move(face)](int side) {
        // A face of width 2.25 in an icon of 90 pixels becomes 40 rows high. The limits keep at
        // least one row and no more than the square holds.
        const int height = std::clamp(int(std::lround(float(side) / face.width)), 1, side);
        const std::vector<uint8_t> across = FacePainter(face).Paint(side, height);
        std::vector<uint8_t> pixels(size_t(side) * size_t(side) * 4);
        // Halving before multiplying makes the copy begin at a whole row, here (90 - 40) / 2 = 25.
        // The rows above and below stay transparent.
        std::ranges::copy(across, pixels.begin() + (side - height) / 2 * side * 4);
        return pixels; });
}
}
