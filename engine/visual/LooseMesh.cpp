#include "engine/visual/LooseMesh.h"
#include "engine/objects/Object.h"
#include "engine/visual/Model.h"
#include <bit>
#include <string_view>

namespace Engine
{
namespace
{
constexpr float kDensityTolerance = 0.15f; // share by which the wanted density may differ
constexpr float kOutlineRounding = 3;      // pixels of rounding for which a box gets its bevel
constexpr uint32_t kNoCorner = ~0u;

/// Returns its normal.
glm::vec3 MoveCorner(Vertex& corner, const glm::mat3& turn, const glm::vec3& position)
{
    const glm::vec3 normal = turn * glm::vec3(corner.normal[0], corner.normal[1], corner.normal[2]);
    corner.position = position + turn * corner.position;
    for (int i = 0; i < 3; ++i) corner.normal[i] = int8_t(normal[i]);
    return normal * (1.0f / 127);
}

/// Gives all corners of a sharp solid that meet in one place the same normal, which points out over the edges there.
void LeanOverEdges(std::span<Vertex> corners)
{
    const std::vector<Vertex> flat(corners.begin(), corners.end());
    for (Vertex& corner : corners)
    {
        glm::vec3 out(0);
        for (const Vertex& other : flat)
            if (other.position == corner.position) out += glm::vec3(other.normal[0], other.normal[1], other.normal[2]);
        out = glm::normalize(out) * 127.0f;
        for (int i = 0; i < 3; ++i) corner.normal[i] = int8_t(out[i]);
    }
}
}

void LooseMesh::Fit(const Model& model, float density)
{
    const glm::vec3& scale = model.Owner()->Scale();
    if (scale == _scale && std::abs(density - _density) < kDensityTolerance * density) return;
    _scale = scale;
    _density = density;
    static Mesh room; // all are built in this one, so that the copies that are kept take no more memory than they need
    std::swap(_mesh, room);
    Build(model);
    JoinCorners();
    FindPlanes();
    room = std::exchange(_mesh, Mesh(_mesh));
}

void LooseMesh::Build(const Model& model)
{
    _mesh.Clear();
    for (const Solid& solid : model.Solids())
    {
        if (_use == Use::Shadow && !Mesher::ShadesGround(solid, solid.size * _scale)) continue;
        // An outline grows along the normals, so thin boxes like notes and cards need their round edges even from afar.
        const bool needsEdges = _use == Use::Outline && solid.shape == Shape::Box && solid.rounding > 0;
        const size_t first = _mesh.vertices.size();
        Mesher(_mesh, needsEdges ? std::max(_density, kOutlineRounding / solid.rounding) : _density)
            .Add(solid, {.scale = _scale}, model.Tint());
        // A roof has no round edges. Between a side in view and a hidden one, there would be no line.
        if (_use == Use::Outline && solid.shape == Shape::Roof) LeanOverEdges(std::span(_mesh.vertices).subspan(first));
    }
}

/// Keeps only one of several identical corners: where a box has a flat side, a pill has the same corner four times.
void LooseMesh::JoinCorners()
{
    std::vector<Vertex>& corners = _mesh.vertices;
    const auto bytes = [&](uint32_t i) { return std::string_view(reinterpret_cast<const char*>(&corners[i]), sizeof(Vertex)); };
    std::vector<uint32_t> table(std::bit_ceil(2 * corners.size()), kNoCorner), joined(corners.size());
    uint32_t count = 0;
    for (uint32_t i = 0; i < corners.size(); ++i)
    {
        size_t place = std::hash<std::string_view>()(bytes(i)) & (table.size() - 1);
        while (table[place] != kNoCorner && bytes(table[place]) != bytes(i)) place = (place + 1) & (table.size() - 1);
        if (table[place] == kNoCorner) corners[table[place] = count++] = corners[i];
        joined[i] = table[place];
    }
    corners.resize(count);
    for (std::vector<uint32_t>& indices : _mesh.indices)
        for (uint32_t& index : indices) index = joined[index];
}

/// Also leaves out triangles without an area.
void LooseMesh::FindPlanes()
{
    for (size_t pass = 0; pass < kPassCount; ++pass)
    {
        std::vector<uint32_t>& indices = _mesh.indices[pass];
        std::vector<glm::vec4>& planes = _planes[pass];
        planes.clear();
        planes.reserve(indices.size() / 3);
        for (size_t i = 0; i < indices.size(); i += 3)
        {
            const auto at = [&](size_t corner) { return _mesh.vertices[indices[i + corner]].position; };
            const glm::vec3 out = glm::cross(at(1) - at(0), at(2) - at(0));
            if (out == glm::vec3(0)) continue;
            const glm::vec4 plane(out, -glm::dot(out, at(0)));
            for (size_t corner = 0; corner < 3; ++corner) indices[planes.size() * 3 + corner] = indices[i + corner];
            planes.push_back(plane);
        }
        indices.resize(planes.size() * 3);
    }
}

void LooseMesh::AddSeen(Mesh& to, const Pose& pose, const glm::vec3& eye, const Surroundings& light, float opacity) const
{
    const glm::mat3 turn = glm::mat3_cast(pose.rotation);
    const glm::vec4 from((eye - pose.position) * turn, 1);
    static std::vector<uint32_t> added; // where each corner is in `to`
    added.assign(_mesh.vertices.size(), kNoCorner);
    for (size_t pass = 0; pass < kPassCount; ++pass)
    {
        std::vector<uint32_t>& indices = to.indices[opacity < 1 ? size_t(Pass::Glass) : pass];
        for (size_t triangle = 0; triangle < _planes[pass].size(); ++triangle)
        {
            if (glm::dot(_planes[pass][triangle], from) <= 0) continue;
            for (const uint32_t index : std::span(_mesh.indices[pass]).subspan(triangle * 3, 3))
            {
                if (added[index] == kNoCorner)
                {
                    added[index] = uint32_t(to.vertices.size());
                    Vertex& corner = to.vertices.emplace_back(_mesh.vertices[index]);
                    light.Light(corner, MoveCorner(corner, turn, pose.position));
                    corner.opacity = uint8_t(float(corner.opacity) * opacity);
                    if (opacity < 1) corner.castsShadow = uint8_t(255 * (1 - opacity));
                }
                indices.push_back(added[index]);
            }
        }
    }
}

void LooseMesh::AddAll(Mesh& to, const Pose& pose) const
{
    const glm::mat3 turn = glm::mat3_cast(pose.rotation);
    const auto first = uint32_t(to.vertices.size());
    for (const Vertex& corner : _mesh.vertices) MoveCorner(to.vertices.emplace_back(corner), turn, pose.position);
    for (size_t pass = 0; pass < kPassCount; ++pass)
        for (const uint32_t index : _mesh.indices[pass]) to.indices[pass].push_back(first + index);
}
}
