/*
 * Keeps meshes in OpenGL buffers under an id and draws parts of them. Keep joins the index lists
 * of all passes into one buffer and notes where each pass begins; Draw, DrawAll and Erase work
 * from those offsets and from the index width chosen there. They look the id up with at(), so Keep
 * has to come first, whereas Drop ignores an unknown id. Everything here, the destructor included,
 * needs a current GL context.
 */
#include "backend/picture/Meshes.h"
#include <epoxy/gl.h>

namespace Backend
{
using Engine::Vertex;

namespace
{
// The vertex array and its vertex buffer must be bound, since the array records both. A row's
// position in the table is its attribute number, so reordering rows renumbers the shader inputs.
void DescribeVertex()
{
    struct Field { int count; unsigned type; bool share; size_t offset; }; // share: 0 to 1, or -1 to 1
    constexpr Field kFields[] = {
        {3, GL_FLOAT, false, offsetof(Vertex, position)},
        {3, GL_BYTE, true, offsetof(Vertex, normal)},
        {1, GL_UNSIGNED_BYTE, true, offsetof(Vertex, open)},
        {4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, colour)}, // with the sun
        {2, GL_SHORT, false, offsetof(Vertex, uv)},
        {4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, gloss)},  // glow, opacity, castsShadow
        {2, GL_UNSIGNED_SHORT, false, offsetof(Vertex, layer)} // with the repeat
    };
    for (unsigned i = 0; i < std::size(kFields); ++i)
    {
        const Field& f = kFields[i];
        glEnableVertexAttribArray(i);
        glVertexAttribPointer(i, f.count, f.type, f.share, sizeof(Vertex), reinterpret_cast<const void*>(f.offset));
    }
}

/// A mesh that changes in each frame gets room to grow, or the device would look for memory each time.
template <class T> void Fill(unsigned target, const std::vector<T>& all, size_t* room)
{
    const size_t bytes = all.size() * sizeof(T);
    if (!room) return glBufferData(target, GLsizeiptr(bytes), all.data(), GL_STATIC_DRAW);
    // Room only grows: 1000 bytes into an empty buffer reserve 1500, and a later 1400 are just
    // written over the old ones.
    if (bytes > *room) glBufferData(target, GLsizeiptr(*room = bytes + bytes / 2), nullptr, GL_STREAM_DRAW);
    glBufferSubData(target, 0, GLsizeiptr(bytes), all.data());
}
}

Meshes::~Meshes() { while (!_kept.empty()) Drop(_kept.begin()->first); }

void Meshes::Keep(uint32_t id, const Engine::Mesh& mesh)
{
    Kept& kept = _kept[id];
    // kClouds is the lowest of the reserved ids, so this covers them all.
    const bool isStream = id >= kClouds;
    if (!kept.array)
    {
        glGenVertexArrays(1, &kept.array);
        glGenBuffers(1, &kept.vertices);
        glGenBuffers(1, &kept.indices);
        glBindVertexArray(kept.array);
        glBindBuffer(GL_ARRAY_BUFFER, kept.vertices);
        // The vertex array remembers this binding, so binding the array alone is enough for
        // drawing and erasing.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, kept.indices);
        DescribeVertex();
    }
    glBindVertexArray(kept.array);
    glBindBuffer(GL_ARRAY_BUFFER, kept.vertices);
    Fill(GL_ARRAY_BUFFER, mesh.vertices, isStream ? &kept.roomForVertices : nullptr);

    const auto join = [&]<class Index>(std::vector<Index>& all) {
        all.clear();
        for (int pass = 0; pass < Engine::kPassCount; ++pass)
        {
            all.insert(all.end(), mesh.indices[size_t(pass)].begin(), mesh.indices[size_t(pass)].end());
            // Passes of 6, 0 and 3 indices give 0, 6, 6, 9: each entry ends one pass and begins
            // the next.
            kept.first[pass + 1] = int(all.size());
        }
        Fill(GL_ELEMENT_ARRAY_BUFFER, all, isStream ? &kept.roomForIndices : nullptr); };
    static std::vector<uint16_t> shorts;
    static std::vector<uint32_t> longs;
    // With 65536 vertices the highest index is 65535, which still fits 16 bits.
    const bool fit = mesh.vertices.size() <= 65536;
    kept.blockEnds = mesh.blockEnds;
    kept.kind = fit ? GL_UNSIGNED_SHORT : GL_UNSIGNED_INT;
    if (fit) join(shorts);
    else join(longs);
}

void Meshes::Drop(uint32_t id)
{
    const auto found = _kept.find(id);
    if (found == _kept.end()) return;
    glDeleteVertexArrays(1, &found->second.array);
    glDeleteBuffers(1, &found->second.vertices);
    glDeleteBuffers(1, &found->second.indices);
    _kept.erase(found);
}

size_t Meshes::Kept::IndexBytes() const { return kind == GL_UNSIGNED_SHORT ? 2 : 4; }

// Overwrites the indices with zeros, which leaves triangles without area and all offsets valid.
// Both ends count from the start of the pass, and none in `to` may be below its `from`. With a
// pass at 600, 30 to 36 clears 12 bytes from byte 1260 if indices are short.
void Meshes::Erase(uint32_t id, const Engine::Mesh::Ends& from, const Engine::Mesh::Ends& to)
{
    const Kept& kept = _kept.at(id);
    glBindVertexArray(kept.array);
    for (size_t pass = 0; pass < from.size(); ++pass)
    {
        const std::vector<uint8_t> zeros((to[pass] - from[pass]) * kept.IndexBytes());
        const size_t first = (size_t(kept.first[pass]) + from[pass]) * kept.IndexBytes();
        if (!zeros.empty()) glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, GLintptr(first), GLsizeiptr(zeros.size()), zeros.data());
    }
}

void Meshes::DrawPart(const Kept& kept, int from, int to) const
{
    if (from == to) return;
    glBindVertexArray(kept.array);
    glDrawElements(GL_TRIANGLES, to - from, kept.kind, reinterpret_cast<const void*>(size_t(from) * kept.IndexBytes()));
}

void Meshes::Draw(uint32_t id, Engine::Pass pass, uint32_t blocks) const
{
    const Kept& kept = _kept.at(id);
    const int first = kept.first[int(pass)], end = kept.first[int(pass) + 1];
    if (first == end) return;
    // With ends 30, 60, 90, 120 and only the third block hidden, this draws 0 to 60, then 90 to
    // 120.
    int from = first, to = first; // neighbouring blocks are drawn together
    for (size_t i = 0; i < kept.blockEnds.size(); ++i)
    {
        const int blockEnd = first + int(kept.blockEnds[i][size_t(pass)]);
        if (!(blocks >> i & 1))
        {
            DrawPart(kept, from, to);
            from = blockEnd;
        }
        to = blockEnd;
    }
    // A mesh without blocks is drawn whole, whatever the mask says.
    DrawPart(kept, from, kept.blockEnds.empty() ? end : to);
}

void Meshes::DrawAll(uint32_t id) const
{
    const Kept& kept = _kept.at(id);
    // The passes lie back to back, so one call covers them.
    DrawPart(kept, 0, kept.first[Engine::kPassCount]);
}
}
