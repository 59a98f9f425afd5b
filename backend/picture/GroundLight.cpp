/*
 * Keeps a map of the ground, seen from above, that says how much sun, surrounding light and
 * lamplight reaches each spot. Follow fits the map to the scene and notes which areas are due;
 * DrawDue redraws those strip by strip through DrawStill, and DrawMoving lays the shadows of
 * moving things over the result. Raw shadows go into _scratch, the softened light of still things
 * into _still, and _whole is what the renderer reads. Update does all this for a frame, while
 * GetReady does the still part ahead. Follow has to run first, since it creates the targets.
 */
#include "backend/picture/GroundLight.h"
#include "backend/picture/Device.h"
#include "engine/visual/LampLight.h"
#include <algorithm>
#include <epoxy/gl.h>

namespace Backend
{
namespace
{
constexpr float kTexel = 0.055f;   // metres
constexpr int kLargestSide = 2048; // texels; a larger scene gets coarser ones
constexpr int kTile = 16;          // texels
// Both in metres: how far the scene must stay inside the map's edge, and how far around a changed
// area the ground is redrawn because shadows and their soft rims reach beyond it.
constexpr float kMargin = 1.5f, kShadowReach = 1.6f;

// Red is the shadow of what is near the ground, green of what is higher up, which is softer; blue tells how close something is above it.
constexpr const char* kShadowVertex = R"(
layout(location=0) in vec3 position;
layout(location=5) in vec4 surface;
uniform vec4 map;        // from metres to the map
uniform vec3 towardsSun;
uniform float upright;   // 1: looks down, 0: looks along the light
out vec3 shade;
void main()
{
    float y = max(position.y, 0.);
    vec2 place = position.xz - towardsSun.xz * (y / towardsSun.y) * (1. - upright);
    float blocks = surface.w * smoothstep(.02, .10, position.y), high = smoothstep(.3, 2.0, y);
    shade = mix(vec3(blocks * (1. - high), blocks * high, 0.), vec3(0., 0., surface.w * (1. - smoothstep(.1, .9, y))), upright);
    gl_Position = vec4(place * map.xy + map.zw, 0., 1.);
})";
constexpr const char* kShadowFragment = R"(
in vec3 shade; out vec4 result;
void main() { result = vec4(shade, 1.); })";

// Shared by the three programs that fill tiles. Texel 128 of 256 becomes uv 0.5 and clip position
// 0.
constexpr const char* kTileVertex = R"(
layout(location=0) in vec2 place; // in texels
uniform vec2 size;
out vec2 uv;
void main() { uv = place / size; gl_Position = vec4(uv * 2. - 1., 0., 1.); })";

// Red of the result is how much of the sun arrives, green how much of the surroundings, blue how much of the lamps' light. Full sun in
// the open is one half: where it falls through a window it looks stronger, because the eye is used to the room.
constexpr const char* kSoftenFragment = R"(
in vec2 uv; out vec4 result;
uniform sampler2D shadows, lamps; uniform vec2 texel; uniform vec4 lampMap;
uniform int count; // as a constant it would be unrolled, which took drivers most of a second to compile
void main()
{
    vec3 sum = texture(shadows, uv).rgb;
    vec2 side = vec2(1., 0.);
    for (int i = 0; i < count; i++) // evenly over a disc
    {
        side = mat2(-.73737, .67549, -.67549, -.73737) * side;
        vec2 way = side * sqrt((float(i) + .5) / float(count)) * texel;
        sum.r += texture(shadows, uv + way * 1.5).r;
        sum.g += texture(shadows, uv + way * 3.5).g;
        sum.b += texture(shadows, uv + way * 5.).b;
    }
    sum /= float(count + 1);
    vec2 rim = min(uv, 1. - uv); // the rim goes on for ever, so it has to be in the open
    vec3 lit = texture(lamps, uv * lampMap.xy + lampMap.zw).rgb; // light, height, sun
    float inside = smoothstep(.002, .015, min(rim.x, rim.y));
    float indoors = smoothstep(.25, .27, lit.g), sun = mix(.5 - .11 * indoors, 1., lit.b);
    result = mix(vec4(.5, 1., 0., 1.), vec4((1. - min(sum.r + sum.g, 1.)) * sun, 1. - sum.b * .62, lit.r, 1.), inside);
})";

// The near samples weigh 2 + 4 = 6, hence the division by 6. Blue adds four wider ones, 10 in all,
// so the surroundings lose at most 10 x 0.085 = 85 percent without sun shadows and 68 percent with
// them. Lamplight in blue passes through unchanged.
constexpr const char* kMergeFragment = R"(
in vec2 uv; out vec4 result;
uniform sampler2D shadows, still; uniform vec2 texel; uniform float sunShadows;
void main()
{
    vec4 light = texture(still, uv);
    vec3 sum = texture(shadows, uv).rgb * 2.;
    sum += texture(shadows, uv + texel * vec2(1.5, .5)).rgb + texture(shadows, uv + texel * vec2(-.5, 1.5)).rgb;
    sum += texture(shadows, uv + texel * vec2(-1.5, -.5)).rgb + texture(shadows, uv + texel * vec2(.5, -1.5)).rgb;
    vec2 wide = texel * mix(4.5, 3., sunShadows);
    float round = texture(shadows, uv + wide).b + texture(shadows, uv - wide).b;
    round += texture(shadows, uv + wide * vec2(1., -1.)).b + texture(shadows, uv + wide * vec2(-1., 1.)).b;
    light.r *= 1. - min((sum.r + sum.g) / 6., 1.) * sunShadows;
    light.g *= 1. - (sum.b + round) * mix(.085, .068, sunShadows);
    result = light;
})";

// Clears by drawing, because glClear is bound to a single scissor rectangle and the tiles lie
// scattered.
constexpr const char* kClearFragment = R"(
out vec4 result;
void main() { result = vec4(0., 0., 0., 1.); })";
}

GroundLight::GroundLight()
    : _shadow(kShadowVertex, kShadowFragment), _soften(kTileVertex, kSoftenFragment),
      _merge(kTileVertex, kMergeFragment), _clear(kTileVertex, kClearFragment)
{
    _soften.Use();
    // With the one in the centre that makes 21 samples, which is what the shader divides by. The
    // program keeps the value, so setting it once is enough.
    _soften.Set("count", 20);
    glGenVertexArrays(1, &_tileArray);
    glGenBuffers(1, &_tileBuffer);
    glBindVertexArray(_tileArray);
    glBindBuffer(GL_ARRAY_BUFFER, _tileBuffer);
    glEnableVertexAttribArray(0);
    // The vertex array remembers this buffer and layout; later draws only refill the buffer.
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, 0, nullptr);
}

GroundLight::~GroundLight()
{
    // If no lamps were ever kept the name is 0, which OpenGL ignores.
    glDeleteTextures(1, &_lamps);
    glDeleteVertexArrays(1, &_tileArray);
    glDeleteBuffers(1, &_tileBuffer);
}

glm::vec2 GroundLight::ToMap(const glm::vec2& place) const
{
    // From metres to texels: on a map of 22 m and 400 texels that starts at -11, place 0 is texel
    // 200. Places outside the map give values outside its size, so the callers clamp them.
    return (place - _extent.low) / (_extent.high - _extent.low) * glm::vec2(_whole->Size());
}

/// Makes the map large enough, with some room to grow.
void GroundLight::Reach(const Engine::GroundArea& extent)
{
    constexpr float kRoom = 6;
    _extent = {extent.low - kRoom, extent.high + kRoom};
    const glm::vec2 metres = _extent.high - _extent.low;
    const float texel = std::max(kTexel, std::max(metres.x, metres.y) / kLargestSide);
    // Whole tiles, always one more than fit. A side of 20 m grows to 32 m with its room; at 0.055
    // m that is 581 texels, which become 37 tiles or 592 texels. For the same reason the longest
    // side can pass kLargestSide by a tile, up to 2064.
    const glm::ivec2 size = (glm::ivec2(metres / texel) / kTile + 1) * kTile;
    // The far edge moves out to the rounded size, here 32.56 m, so that texels stay square.
    _extent.high = _extent.low + glm::vec2(size) * texel;
    for (auto* target : {&_scratch, &_still, &_whole}) *target = std::make_unique<Target>(size, Target::Depth::Without);
    for (const Target* target : {_still.get(), _whole.get()})
    {
        target->Bind();
        // Open ground: full sun is one half, all of the surroundings, no lamp. The softening
        // shader writes the same at the rim.
        glClearColor(0.5f, 1, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    // These tile numbers were counted with the old width and would now point elsewhere.
    _touched.clear();
}

/// True when the whole map has to be drawn again.
bool GroundLight::Follow(const Engine::Stage& stage, const glm::vec3& towardsSun, const std::vector<Engine::GroundArea>& changed)
{
    Engine::GroundArea extent = stage.Extent();
    // An empty scene still gets 10 x 10 m, so no later division meets a size of zero.
    if (extent.IsEmpty()) extent = {glm::vec2(-5), glm::vec2(5)};
    // Reach leaves 6 m of room and 1.5 m must remain, so the scene can grow by at least 4.5 m
    // before the map is made anew.
    const bool outside = !_whole || glm::any(glm::lessThan(extent.low - kMargin, _extent.low)) ||
                         glm::any(glm::greaterThan(extent.high + kMargin, _extent.high));
    if (outside) Reach(extent);
    // Only uploads the texture; the new lamplight enters the map where areas are drawn again.
    if (std::exchange(_lampVersion, Engine::LampLight::Version()) != Engine::LampLight::Version()) KeepLamps();
    const bool isAllNew = outside || glm::distance(towardsSun, _towardsSun) > 0.002f;
    _towardsSun = towardsSun;
    // The whole map includes whatever was due before, so the old list can be dropped.
    if (isAllNew) _due = {_extent};
    else for (const Engine::GroundArea& area : changed) NoteArea(_due, area);
    // What follows is flat and drawn in layers, so depth must not reject any of it.
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    return isAllNew;
}

// Call it again until it returns true: then the maps exist and no still area is due. Moving things
// are left to Update.
bool GroundLight::GetReady(Engine::Stage& stage, Meshes& meshes, const glm::vec3& towardsSun, const Engine::Deadline& until)
{
    constexpr size_t kBytesOfMaps = 24 << 20; // about
    if (!_whole && DrawsInSoftware() && !_memory.IsReady(kBytesOfMaps)) return false;
    _memory.Release();
    Follow(stage, towardsSun, stage.TakeChangedGround());
    DrawDue(stage, meshes, until);
    return _due.empty();
}

void GroundLight::DrawDue(Engine::Stage& stage, Meshes& meshes, const Engine::Deadline& until)
{
    constexpr float kStrip = 5; // metres that are drawn at once
    while (!_due.empty() && !until.IsOver())
    {
        // The strip is a copy because pop_back ends the life of the area it was cut from. An area
        // 12 m wide gives strips of 5, 5 and 2 m. Time is checked between strips only, so the last
        // one may run over; what remains waits in _due for the next call.
        Engine::GroundArea &area = _due.back(), strip = area;
        strip.high.x = std::min(area.high.x, area.low.x + kStrip);
        area.low.x = strip.high.x;
        if (area.low.x >= area.high.x) _due.pop_back();
        DrawStill(stage, strip, meshes);
    }
}

void GroundLight::Update(Engine::Stage& stage, const Engine::Stage::Frame& frame, Meshes& meshes, const glm::vec3& towardsSun,
                         bool movingShadows)
{
    constexpr double kSecondsOfFrame = 0.004;
    const bool isAllNew = Follow(stage, towardsSun, frame.changedGround); // if so, all at once: without any shadow the ground would flash
    _movingShadows = movingShadows;
    // Has to come before DrawMoving: DrawStill copies plain still light into _whole and wipes the
    // moving shadows there, which DrawMoving then puts back.
    DrawDue(stage, meshes, isAllNew ? Engine::Deadline() : Engine::Deadline(kSecondsOfFrame));
    // One more round is needed after everything has stopped, to remove the last shadows from the
    // touched tiles.
    if (!frame.movingAreas.empty() || !_touched.empty()) DrawMoving(frame, meshes);
}

void GroundLight::KeepLamps()
{
    const Engine::LampLight::Map& map = Engine::LampLight::All();
    if (!_lamps) glGenTextures(1, &_lamps);
    glBindTexture(GL_TEXTURE_2D, _lamps);
    // Cells have three bytes and their rows no padding: 5 cells take 15 bytes, where the usual
    // alignment would expect 16.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGB8, map.size.x, map.size.y, 0, GL_RGB, GL_UNSIGNED_BYTE, map.cells.data());
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    // OpenGL's default for shrinking expects mipmaps, and without them the texture would count as
    // incomplete.
    for (const unsigned way : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, way, GL_LINEAR);
    for (const unsigned way : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, way, GL_CLAMP_TO_EDGE);
}

void GroundLight::DrawShadows(const Meshes& meshes, const std::vector<uint32_t>& casters, bool bySun)
{
    _shadow.Use();
    const glm::vec2 scale = 2.0f / (_extent.high - _extent.low);
    // Takes the map's low edge to -1 and its high edge to 1: with 22 m from -11, the place 11
    // times 2/22 gives 1.
    _shadow.Set("map", glm::vec4(scale, -_extent.low * scale - 1.0f));
    _shadow.Set("towardsSun", _towardsSun);
    glEnable(GL_BLEND);
    // The larger value stays in each channel, so overlapping casters don't darken the ground
    // twice, and the second pass adds blue without losing the red and green of the first.
    glBlendEquation(GL_MAX);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);
    for (const bool upright : {false, true})
    {
        // Without shadows from the sun, the closeness to the ground is still drawn.
        if (!upright && !bySun) continue;
        glCullFace(upright ? GL_FRONT : GL_BACK); // what counts is the underside, or what the sun shines on
        _shadow.Set("upright", upright ? 1.0f : 0.0f);
        for (uint32_t id : casters) meshes.DrawAll(id);
    }
    glCullFace(GL_BACK);
    glDisable(GL_CULL_FACE);
    glBlendEquation(GL_FUNC_ADD);
    glDisable(GL_BLEND);
}

void GroundLight::DrawStill(Engine::Stage& stage, const Engine::GroundArea& area, Meshes& meshes)
{
    // A thing that changed also alters the ground around it, so the redrawn part is larger than
    // the area, but cut off at the map's edge.
    const glm::vec2 low = glm::max(ToMap(area.low - kShadowReach), glm::vec2(0)),
                    high = glm::min(ToMap(area.high + kShadowReach), glm::vec2(_whole->Size()));
    // Rounds outwards: 10.3 to 20.2 becomes 10 to 21, or 11 texels.
    const glm::ivec2 from(low), size = glm::ivec2(glm::ceil(high)) - from;
    if (size.x <= 0 || size.y <= 0) return;

    _scratch->Bind();
    glEnable(GL_SCISSOR_TEST);
    constexpr int kSoftness = 6; // texels around the area that are read as well
    // The softening shader samples up to 5 texels away, and filtering reads a little further.
    // Without this border, old contents of _scratch would bleed into the edges.
    glScissor(from.x - kSoftness, from.y - kSoftness, size.x + 2 * kSoftness, size.y + 2 * kSoftness);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    const float texel = (_extent.high.x - _extent.low.x) / float(_whole->Size().x);
    // Casters are searched for as far as the cleared border reaches and a texel more: at the
    // finest resolution 1.6 + 7 x 0.055 = 1.985 m around the area.
    DrawShadows(meshes, stage.Casters(area.Grown(kShadowReach + (kSoftness + 1) * texel), meshes), true);

    _still->Bind();
    glScissor(from.x, from.y, size.x, size.y);
    _soften.Use();
    _soften.Set("size", glm::vec2(_whole->Size()));
    _soften.Set("texel", 1.0f / glm::vec2(_whole->Size()));
    _soften.Set("shadows", 0);
    const Engine::LampLight::Map& map = Engine::LampLight::All();
    const glm::vec2 lampSize = glm::vec2(map.size) * map.kCell;
    // Turns a position in this map, 0 to 1, into one in the lamps' map, which has its own corner
    // and size.
    _soften.Set("lampMap", glm::vec4((_extent.high - _extent.low) / lampSize, (_extent.low - map.corner) / lampSize));
    _soften.Set("lamps", 1);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, _lamps);
    glActiveTexture(GL_TEXTURE0);
    _scratch->Read(0);
    const glm::vec2 end = _whole->Size();
    // One triangle with sides twice as long as the map covers all of it; the scissor keeps the
    // drawing to the area.
    const glm::vec2 all[] = {{0, 0}, {end.x * 2, 0}, {0, end.y * 2}};
    glBindVertexArray(_tileArray);
    glBindBuffer(GL_ARRAY_BUFFER, _tileBuffer);
    glBufferData(GL_ARRAY_BUFFER, sizeof(all), all, GL_STREAM_DRAW);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glDisable(GL_SCISSOR_TEST);

    // _still stays free of moving shadows, so DrawMoving can always go back to it. The copy brings
    // the new light into _whole as well.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _still->Frame());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _whole->Frame());
    const glm::ivec2 to = from + size;
    glBlitFramebuffer(from.x, from.y, to.x, to.y, from.x, from.y, to.x, to.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void GroundLight::DrawMoving(const Engine::Stage::Frame& frame, Meshes& meshes)
{
    const int across = _whole->Size().x / kTile, down = _whole->Size().y / kTile;
    std::vector<int> tiles;
    for (const Engine::GroundArea& area : frame.movingAreas)
    {
        // Each tile that the area touches: texels 30 to 50 lie in tiles 1 to 3.
        const glm::ivec2 low(glm::floor(ToMap(area.low) / float(kTile))), high(glm::floor(ToMap(area.high) / float(kTile)));
        for (int y = std::max(low.y, 0); y <= std::min(high.y, down - 1); ++y)
            for (int x = std::max(low.x, 0); x <= std::min(high.x, across - 1); ++x) tiles.push_back(y * across + x);
    }
    // DrawTiles joins neighbours only if the numbers rise without repeats. With 37 tiles across,
    // the sixth tile of the third row is 2 x 37 + 5 = 79.
    std::ranges::sort(tiles);
    tiles.erase(std::ranges::unique(tiles).begin(), tiles.end());

    // Tiles of the last frame are included, as their old shadows must be replaced by still light
    // even if nothing is there now.
    std::vector<int> all = tiles; // and those where nothing moves any more
    all.insert(all.end(), _touched.begin(), _touched.end());
    std::ranges::sort(all);
    all.erase(std::ranges::unique(all).begin(), all.end());

    constexpr int kBlur = 6; // texels around a tile that are read as well
    _scratch->Bind();
    _clear.Use();
    _clear.Set("size", glm::vec2(_whole->Size()));
    // _scratch also serves DrawStill and holds whatever was drawn last. The margin is cleared too
    // because the merging shader reads up to 4.5 texels beyond a tile.
    DrawTiles(all, kBlur);
    if (!tiles.empty()) DrawShadows(meshes, {Meshes::kMovingCasters}, _movingShadows);

    _whole->Bind();
    _merge.Use();
    _merge.Set("size", glm::vec2(_whole->Size()));
    _merge.Set("texel", 1.0f / glm::vec2(_whole->Size()));
    _merge.Set("sunShadows", _movingShadows ? 1.0f : 0.0f);
    _merge.Set("shadows", 0);
    _merge.Set("still", 1);
    _scratch->Read(0);
    _still->Read(1);
    // No margin this time: the border only had to be readable, and just the tiles themselves
    // change.
    DrawTiles(all);
    // Remembers where shadows lie now, so the next frame can remove them. Once nothing moves, the
    // list becomes empty and the work ends.
    _touched = std::move(tiles);
}

void GroundLight::DrawTiles(const std::vector<int>& tiles, int margin)
{
    const int across = _whole->Size().x / kTile;
    std::vector<glm::vec2> corners;
    for (size_t i = 0, end; i < tiles.size(); i = end) // neighbours in a row at once
    {
        // A run stops at the end of its row: with 37 tiles across, 35, 36 and 37 become one
        // rectangle for 35 and 36 and another for 37, which starts the next row.
        for (end = i + 1; end < tiles.size() && tiles[end] == tiles[end - 1] + 1 && tiles[end] % across != 0;) ++end;
        const glm::vec2 corner = glm::vec2(tiles[i] % across, tiles[i] / across) * float(kTile), low = corner - float(margin),
                        high = corner + glm::vec2(end - i, 1) * float(kTile) + float(margin);
        // Two triangles for each run. With a margin, rectangles may overlap, which does no harm as
        // they are all cleared to the same black.
        corners.insert(corners.end(), {low, {high.x, low.y}, high, low, high, {low.x, high.y}});
    }
    glBindVertexArray(_tileArray);
    glBindBuffer(GL_ARRAY_BUFFER, _tileBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(glm::vec2)), corners.data(), GL_STREAM_DRAW);
    glDrawArrays(GL_TRIANGLES, 0, int(corners.size()));
}

// Lends the finished map to another program, together with the way from metres to texture
// coordinates: with 22 m from -11, place 0 becomes 0.5. The map has to exist, so Update must have
// run before.
void GroundLight::Read(int unit, Program& by) const
{
    _whole->Read(unit);
    const glm::vec2 scale = 1.0f / (_extent.high - _extent.low);
    by.Set("groundMap", glm::vec4(scale, -_extent.low * scale));
    by.Set("ground", unit);
}
}
