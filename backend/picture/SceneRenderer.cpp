/*
 * Turns the live camera, sun and sky into a picture, in two halves. Prepare gathers the light, the
 * view, the triangles and the light on the ground, tells whether anything differs from the last
 * picture, and leaves the results in _frame, _view, _light and the two sizes. Draw works from
 * those, so it must come after. Solid things are drawn first, then sky, outlines and glass, and
 * each step has to leave depth, masks and blending as the next expects them. GetReady does slow
 * parts ahead, in slices that resume where time ran out.
 */
#include "backend/picture/SceneRenderer.h"
#include "backend/Memory.h"
#include "backend/picture/Device.h"
#include "engine/objects/Object.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "engine/visual/Sky.h"
#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

namespace Backend
{
using Engine::Pass;

namespace
{
// Light is stored as its square root, so that picture times light is right without a root for each pixel.
const std::string kSolid = R"(
layout(location=0) in vec3 position;
layout(location=1) in vec3 normal;
layout(location=2) in float open;
layout(location=3) in vec4 tint;    // the last is the sun
layout(location=4) in vec2 face;
layout(location=5) in vec4 surface; // gloss, glow, opacity, how far its pictures have faded
layout(location=6) in vec2 picture; // layer, repeat
uniform mat4 camera;
uniform vec3 eye, towardsSun, sun, above, below, horizon, lamps, shine;
vec3 Root(vec3 light) { return sqrt(light / (.80 + light * .20)); }
// The light that reaches this corner, and what the surface adds: its shine and the haze of distance.
void FindLight(out vec3 light, out vec3 added)
{
    vec3 towardsEye = eye - position;
    float away = length(towardsEye);
    towardsEye /= away;
    // Nooks are a warm brown, not grey. What glows faintly, such as a ceiling, has the lamps' colour in the evening; bulbs keep theirs.
    vec3 closed = open * (open * vec3(.5, .8, 1.) + vec3(.5, .2, 0.));
    light = surface.y > 0. ? surface.y * (255. / 127.) * (surface.y > .58 ? vec3(1.) : shine)
                           : mix(below, above, normal.y * .5 + .5) * closed + sun * tint.a + lamps * (picture.y * .001 * open);
    light = Root(light);
    float mirrored = max(dot(normal, normalize(towardsSun + towardsEye)), 0.), edge = 1. - max(dot(normal, towardsEye), 0.);
    mirrored *= mirrored; mirrored *= mirrored; mirrored *= mirrored; mirrored *= mirrored;
    added = (mirrored * .4 * (.3 + tint.a) + edge * edge * .22 * open) * surface.x * vec3(1., .95, .88);
    float haze = clamp((away - 28.) / 190., 0., .7);
    light *= 1. - haze;
    added = added * (1. - haze) + horizon * haze;
})";

// Light is worked out at the corners only. The output must stay named colour, because kCloudVertex
// is linked with the same fragment shader.
const std::string kPlainVertex = kSolid + R"(
out vec3 colour;
void main()
{
    vec3 light, added;
    FindLight(light, added);
    colour = tint.rgb * light + added;
    gl_Position = camera * vec4(position, 1.);
})";
constexpr const char* kPlainFragment = R"(
in vec3 colour; out vec4 result;
void main() { result = vec4(colour, 1.); })";

const std::string kPaintedVertex = kSolid + R"(
out vec3 uv, colour, light, added;
void main()
{
    FindLight(light, added);
    colour = tint.rgb * light;
    uv = vec3(face / 1024., picture.x);
    gl_Position = camera * vec4(position, 1.);
})";
// The formula takes paint.rgb as already multiplied by its alpha: with paint.a at .25, three
// quarters of the lit surface colour remain and paint.rgb is added whole.
constexpr const char* kPaintedFragment = R"(
in vec3 uv, colour, light, added; out vec4 result;
void main()
{
    vec4 paint = Paint(uv);
    result = vec4(colour * (1. - paint.a) + paint.rgb * light + added, 1.);
})";

// Here a picture.y above 0 is a repeat: 50 makes uv grow by 1 every half unit of position, across
// neighbouring faces too. FindLight reads the same number as lamp light, but its light is dropped
// here and only what it adds is passed on.
const std::string kGroundVertex = kSolid + R"(
uniform vec4 groundMap;
out vec3 uv, colour, added; out vec2 place;
void main()
{
    vec3 light;
    FindLight(light, added);
    colour = tint.rgb;
    uv = vec3(picture.y > 0. ? position.xz * (100. / picture.y) : face / 1024., picture.x);
    place = position.xz * groundMap.xy + groundMap.zw;
    gl_Position = camera * vec4(position, 1.);
})";
// The map holds sun in red, openness in green and lamps in blue. Green at 1 makes the last factor
// white; at 0 it leaves (.14, .05, 0), the brown of nooks.
constexpr const char* kGroundFragment = R"(
uniform sampler2D ground; uniform vec3 shaded, sunlit, lamplit;
in vec3 uv, colour, added; in vec2 place; out vec4 result;
void main()
{
    vec4 paint = Paint(uv);
    vec3 light = texture(ground, place).rgb;
    vec3 arrives = (shaded + sunlit * light.r + lamplit * light.b) * (light.g * vec3(.86, .95, 1.) + vec3(.14, .05, 0.));
    result = vec4((colour * (1. - paint.a) + paint.rgb) * arrives + added, 1.);
})";

const std::string kGlassVertex = kSolid + R"(
out vec3 uv, colour, light, added; out float opacity, ink;
void main()
{
    FindLight(light, added);
    opacity = surface.z;
    ink = 1. - surface.w;
    colour = tint.rgb * light * opacity;
    uv = vec3(face / 1024., picture.x);
    gl_Position = camera * vec4(position, 1.);
})";
// The result is already multiplied by its alpha, as the blending in DrawScene requires. With
// opacity .25, ink .5 and a fully covering picture, alpha is .25 * 0 + 1 * .5 = .5: the picture
// fades on its own, apart from the glass.
constexpr const char* kGlassFragment = R"(
in vec3 uv, colour, light, added; in float opacity, ink; out vec4 result;
void main()
{
    vec4 paint = Paint(uv);
    result = vec4(colour * (1. - paint.a) + paint.rgb * light * ink + added * opacity, opacity * (1. - paint.a) + paint.a * ink);
})";

// Corners 0, 1 and 2 land at (-1, -1), (3, -1) and (-1, 3), so one triangle covers the screen
// without any vertex data. Its depth is 1, the cleared value, so it passes only with GL_LEQUAL and
// only where nothing was drawn.
constexpr const char* kSkyVertex = R"(
uniform mat4 towards; // from the screen to directions
out vec3 direction;
void main()
{
    vec2 place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4. - 1.;
    direction = (towards * vec4(place, 1., 1.)).xyz;
    gl_Position = vec4(place, 1., 1.);
})";
// Four squarings raise near to the 16th power and near * near to the 32nd, a wide glow. The disc
// itself is full within about 1.4 degrees of the sun's direction and gone at about 2.1.
constexpr const char* kSkyFragment = R"(
uniform vec3 top, middle, horizon, towardsSun, sunColour;
in vec3 direction; out vec4 result;
void main()
{
    vec3 d = normalize(direction);
    vec3 colour = mix(horizon, middle, smoothstep(-.02, .22, d.y));
    colour = mix(colour, top, smoothstep(.12, .75, d.y));
    float near = max(dot(d, towardsSun), 0.);
    near *= near; near *= near; near *= near; near *= near;
    result = vec4(colour + sunColour * (near * near * .35 + smoothstep(.9993, .9997, dot(d, towardsSun))), 1.);
})";

// Turn is a cosine and a sine, so the ring rotates without new triangles. Adding eye makes it
// travel with the camera, so no one can walk up to a cloud. Replacing z also keeps the far plane
// from cutting it off.
constexpr const char* kCloudVertex = R"(
layout(location=0) in vec3 position;
layout(location=1) in vec3 normal;
uniform mat4 camera; uniform vec3 eye, bright, dark; uniform vec2 turn;
out vec3 colour;
void main()
{
    vec3 place = vec3(position.x * turn.x + position.z * turn.y, position.y, position.z * turn.x - position.x * turn.y);
    colour = mix(dark, bright, smoothstep(-.7, .5, normal.y));
    gl_Position = camera * vec4(place + eye, 1.);
    gl_Position.z = gl_Position.w * .99999; // behind everything but the sky
})";

// place.w grows with distance, which cancels the later division by it: a width of .01 pushes a
// corner out by .05 at distance 5, and both look equally thick. Width 0 gives the thing's exact
// shape.
constexpr const char* kOutlineVertex = R"(
layout(location=0) in vec3 position;
layout(location=1) in vec3 normal;
uniform mat4 camera; uniform float width; // metres, one metre away
void main()
{
    vec4 place = camera * vec4(position, 1.);
    gl_Position = camera * vec4(position + normal * (width * place.w), 1.);
})";
constexpr const char* kOutlineFragment = R"(
uniform vec4 colour; out vec4 result;
void main() { result = colour; })";

constexpr const char* kEnlargeVertex = R"(
out vec2 uv;
void main() { uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.; gl_Position = vec4(uv * 2. - 1., 0., 1.); })";
constexpr const char* kEnlargeFragment = R"(
uniform sampler2D source; in vec2 uv; out vec4 result;
void main() { result = vec4(texture(source, uv).rgb, 1.); })";

constexpr glm::vec3 kSunLight = glm::vec3(0.62f);
// Amounts of light before Root is taken. A face turned up gets all of the first, one turned down
// all of the second, an upright one half of each.
constexpr glm::vec3 kAbove(0.70f, 0.68f, 0.70f), kBelow(0.76f, 0.65f, 0.56f);
constexpr glm::vec3 kDuskAbove(0.13f, 0.14f, 0.26f), kDuskBelow(0.12f, 0.10f, 0.17f);
constexpr glm::vec3 kLampsByDay(0.10f, 0.04f, 0.0f), kLampsAtDusk(1.02f, 0.79f, 0.40f);
constexpr glm::vec3 kShineAtDusk(1.0f, 0.86f, 0.68f); // of what glows faintly

// Must stay the same formula as Root in kSolid, or the ground would differ in brightness from what
// stands on it. 1 stays 1, while 2 becomes about 1.29 instead of 1.41, so strong light is held
// back.
glm::vec3 Root(const glm::vec3& light) { return glm::sqrt(light / (0.80f + light * 0.20f)); }

/// A ring of clouds around the scene, each of a few flat balls.
Engine::Mesh MakeClouds()
{
    Engine::Mesh mesh;
    Engine::Mesher mesher(mesh, 1.6f);
    struct Cloud { float turn, height, size; };
    constexpr Cloud kClouds[] = {{10, 42, 1}, {48, 62, 0.7f}, {83, 38, 1.2f}, {125, 55, 0.9f}, {160, 34, 0.8f},
                                 {201, 60, 1.1f}, {243, 40, 1}, {281, 66, 0.8f}, {322, 45, 1.25f}};
    // Offset from the cloud's middle, then the size of the ball.
    constexpr glm::vec4 kPuffs[] = {{0, 0, 0, 22}, {-15, -2, 3, 15}, {15, -1.5f, -2, 17}, {-27, -4, 0, 9}, {28, -4, 2, 10}, {5, 5, 4, 14}};
    for (const Cloud& cloud : kClouds)
    {
        // The same angle places the cloud on the circle and turns it, so each shows the same side
        // to the centre.
        const Engine::Pose pose{.position = glm::angleAxis(glm::radians(cloud.turn), glm::vec3(0, 1, 0)) * glm::vec3(0, cloud.height, 165),
                                .rotation = glm::angleAxis(glm::radians(cloud.turn), glm::vec3(0, 1, 0)), .scale = glm::vec3(cloud.size)};
        // A puff of 22 becomes 27.5 wide, 13.64 high and 22 deep.
        for (const glm::vec4& puff : kPuffs)
            mesher.Add({.shape = Engine::Shape::Ball,
                        .position = glm::vec3(puff),
                        .size = glm::vec3(puff.w * 1.25f, puff.w * 0.62f, puff.w),
                        .glow = 1},
                       pose);
    }
    return mesh;
}
}

SceneRenderer::SceneRenderer()
    : _detail(DrawsInSoftware() ? 0.65f : 1), _plain(kPlainVertex, kPlainFragment), _sky(kSkyVertex, kSkyFragment),
      _clouds(kCloudVertex, kPlainFragment), _outline(kOutlineVertex, kOutlineFragment), _enlarge(kEnlargeVertex, kEnlargeFragment)
{
    // Has to come before any drawing: DrawScene uses the three optional programs without asking
    // whether they exist.
    FollowPictures();
    // Drawing needs a vertex array bound even when the shader makes its corners from gl_VertexID
    // alone.
    glGenVertexArrays(1, &_nothing);
    _meshes.Keep(Meshes::kClouds, MakeClouds());
}

/// Shaders that read pictures are compiled for the present number of textures.
void SceneRenderer::FollowPictures()
{
    std::string paint = _pictures.ShaderFunction();
    // Compiling is slow, so it happens only when the function's text differs. New programs start
    // with no uniforms set, which is why DrawScene sets them all every time.
    if (paint == _paint) return;
    _paint = std::move(paint);
    // The function goes in front, because the fragment shaders call Paint.
    _painted.emplace(kPaintedVertex, _paint + kPaintedFragment);
    _groundSurface.emplace(kGroundVertex, _paint + kGroundFragment);
    _glass.emplace(kGlassVertex, _paint + kGlassFragment);
}

SceneRenderer::Light SceneRenderer::FindLight() const
{
    const Engine::Sun* sun = Engine::Sun::Live();
    const Engine::Sky* sky = Engine::Sky::Live();
    static const Engine::Sky kPlainSky;
    if (!sky) sky = &kPlainSky;
    const float intensity = sun ? sun->intensity : 1, evening = sky->sunsetShare;
    Light light;
    light.towardsSun = sun ? -sun->Owner()->Forward() : glm::normalize(glm::vec3(0.42f, 1, -0.5f));
    // Height is raised to at least .25 before the length is made 1 again, so a setting sun still
    // shines from above. A level (.6, 0, .8) becomes about (.58, .24, .78).
    light.towardsSun = glm::normalize(glm::vec3(light.towardsSun.x, std::max(light.towardsSun.y, 0.25f), light.towardsSun.z));
    light.sun = (sun ? sun->colour.Rgb() : glm::vec3(1, 0.88f, 0.72f)) * kSunLight * intensity;
    // Outside, it dims to a cool blue; the store keeps its own warm light.
    light.above = glm::mix(kAbove, kDuskAbove, evening);
    light.below = glm::mix(kBelow, kDuskBelow, evening);
    light.lamps = glm::mix(kLampsByDay, kLampsAtDusk, evening);
    light.shine = glm::mix(glm::vec3(1), kShineAtDusk, evening);
    light.horizon = Engine::Mix(sky->day.horizon, sky->sunset.horizon, evening).Rgb();
    light.cloudTurn = sky->rotation;
    // Without a sun in the scene the default one casts shadows too.
    light.shadows = !sun || sun->shadows;
    return light;
}

// Density is how many pixels one metre covers at one metre's distance. At 60 degrees and a height
// of 1080 that is 1080 / 1.155, about 935, or about 608 with a detail of 0.65. Without a camera
// there is still a usable view, though Draw then shows no scene.
Engine::Stage::View SceneRenderer::FindView(int height) const
{
    const Engine::Camera* camera = Engine::Camera::Live();
    const float fieldOfView = camera ? camera->FieldOfView() : 60;
    return {.eye = camera ? camera->Owner()->Position() : glm::vec3(0, 1.6f, 0),
            .projection = camera ? camera->Projection() * camera->View() : glm::mat4(1),
            .density = _detail * float(height) / (2 * std::tan(glm::radians(fieldOfView) / 2))};
}

void SceneRenderer::GetReady(glm::ivec2 size, double seconds)
{
    int target = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
    const Engine::Deadline until(seconds);
    const glm::vec3 towardsSun = FindLight().towardsSun;
    _stage.SetTowardsSun(towardsSun);
    // The stage is asked first, so that it gets its share of the time even while isFilling is set.
    const bool isSettled = _stage.GetReady(until) && !Engine::Stage::isFilling;
    // The order matters: each step starts only once those before it report that they are done, so
    // an unfinished one ends the chain and the next call takes it up again.
    _stage.isReady = isSettled && _pictures.GetReady() && Tidy(until) && _stage.BuildSeen(FindView(size.y), _meshes, until) &&
                     _ground.GetReady(_stage, _meshes, towardsSun, until) && Rehearse(unsigned(target), until);
    // Only with time left over, since readiness doesn't depend on it.
    if (_stage.isReady && !until.IsOver()) _stage.BuildMoving(FindView(size.y));
    FollowPictures();
    glBindVertexArray(0);
    // The steps above bind targets of their own, so the caller's is put back.
    glBindFramebuffer(GL_FRAMEBUFFER, unsigned(target));
    glViewport(0, 0, size.x, size.y);
}

/// Draws an empty triangle in every way there is, on the screen and elsewhere: drivers compile a shader again for each kind of blending
/// and of target.
bool SceneRenderer::Rehearse(unsigned screen, const Engine::Deadline& until)
{
    // The passes come first, then four special ways. _rehearsed counts each way twice, even for
    // the screen and odd for a Target: 5 is way 2 in a Target.
    constexpr int kFaded = Engine::kPassCount, kHighlit = kFaded + 1, kSky = kHighlit + 1, kShadows = kSky + 1, kWays = kShadows + 1;
    for (; _rehearsed < 2 * kWays; ++_rehearsed)
    {
        // The count is a member, so the next call goes on with this same way.
        if (until.IsOver()) return false;
        const int way = _rehearsed / 2;
        Engine::Mesh mesh;
        mesh.vertices.emplace_back();
        // Three times the same corner makes a triangle without area: the driver has to set
        // everything up, yet no pixel changes.
        mesh.indices[way < Engine::kPassCount ? size_t(way) : size_t(way == kFaded ? Pass::Glass : Pass::Plain)] = {0, 0, 0};
        Engine::Stage::Frame frame;
        frame.showsSky = way == kSky;
        if (way == kFaded) frame.faded = mesh;
        else if (way == kHighlit) frame.highlights.push_back({.mesh = mesh});
        else if (way == kShadows) frame.movingCasters = mesh;
        else if (way != kSky) frame.moving = mesh;
        KeepMoving(frame);
        if (way == kShadows)
        {
            frame.movingAreas = {Engine::GroundArea{glm::vec2(0), glm::vec2(1)}};
            _ground.Update(_stage, frame, _meshes, FindLight().towardsSun, true);
        }
        // Chosen only after the ground's update, as Prepare too binds its frame buffer again after
        // that call.
        std::optional<Target> other;
        if (_rehearsed % 2) other.emplace(glm::ivec2(1), Target::Depth::With);
        else glBindFramebuffer(GL_FRAMEBUFFER, screen);
        glViewport(0, 0, 1, 1);
        // Points at a local frame, so it must be cleared before the loop's body ends.
        _frame = &frame;
        if (Engine::Camera::Live()) DrawScene();
        _frame = nullptr;
    }
    return true;
}

/// Gives back memory that was only needed to paint nearly everything and to compile shaders. What follows takes part of it again: better
/// now than in the first frame.
bool SceneRenderer::Tidy(const Engine::Deadline& until)
{
    // Each runs once in the renderer's life, because _tidied is never set back.
    constexpr void (*kSteps[])() = {[] { glReleaseShaderCompiler(); }, GiveBackUnusedMemory};
    for (; _tidied < std::size(kSteps); ++_tidied)
    {
        if (until.IsOver()) return false;
        kSteps[_tidied]();
    }
    return true;
}

/// A pixel at a time: smaller steps can't be told from standing still.
bool SceneRenderer::HaveCloudsMoved(const Light& light) const
{
    // Radians times density gives pixels at the centre of the view: with a density of 935 the
    // clouds must turn by about .06 degrees. Without a visible sky they never count as moved.
    return _frame->showsSky && glm::radians(std::abs(light.cloudTurn - _light.cloudTurn)) * _view.density >= 1;
}

bool SceneRenderer::Prepare(glm::ivec2 wanted, int detailedAs)
{
    int target = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
    const float scale = Engine::Screen::ResolutionScale();
    // Rounded to whole pixels, but at least one each way, since a target can't have a side of 0.
    // 1280 by 720 at a scale of .75 gives 960 by 540.
    const glm::ivec2 size = glm::max(glm::ivec2(glm::vec2(wanted) * scale + 0.5f), glm::ivec2(1));
    Light light = FindLight();
    _stage.SetTowardsSun(light.towardsSun);
    // Detail follows the height asked for in detailedAs, while the size drawn follows wanted.
    _view = FindView(int(float(detailedAs) * scale));
    _frame = &_stage.Prepare(_view, _meshes);
    // Update is called here and not within the condition below, where an earlier change would skip
    // it.
    const bool hasNewPictures = _pictures.Update(), isOtherSize = size != _size || wanted != _wanted;
    // Takes back the turn that was last drawn, so that the lights can compare equal. Small turns
    // aren't lost: the next call measures from the drawn one again, until they add up to a pixel.
    if (!HaveCloudsMoved(light)) light.cloudTurn = _light.cloudTurn;
    // On false, _size, _wanted and _light still describe the last picture. The first call can't
    // end here, as _size starts at 0 and size is at least 1.
    if (!_stage.HasChanged() && !hasNewPictures && !isOtherSize && light == _light && !_ground.IsBehind()) return false;
    _size = size;
    _wanted = wanted;
    _light = light;

    FollowPictures();
    // Before the ground's update, which is handed these meshes to find moving shadows.
    KeepMoving(*_frame);
    _ground.Update(_stage, *_frame, _meshes, light.towardsSun, light.shadows);
    glBindVertexArray(0);
    glBindFramebuffer(GL_FRAMEBUFFER, unsigned(target));
    return true;
}

void SceneRenderer::KeepMoving(const Engine::Stage::Frame& frame)
{
    _meshes.Keep(Meshes::kMoving, frame.moving);
    _meshes.Keep(Meshes::kMovingCasters, frame.movingCasters);
    _meshes.Keep(Meshes::kFaded, frame.faded);
    _meshes.Keep(Meshes::kHeld, frame.held);
    _meshes.Keep(Meshes::kWords, frame.words);
}

void SceneRenderer::Draw()
{
    int target = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
    // At full resolution the scene goes straight into the caller's frame buffer, without a second
    // target.
    const bool direct = _size == _wanted;
    if (!direct && (!_small || _small->Size() != _size)) _small = std::make_unique<Target>(_size, Target::Depth::With);
    if (direct) glViewport(0, 0, _size.x, _size.y);
    else _small->Bind();
    glClearColor(_light.horizon.r, _light.horizon.g, _light.horizon.b, 1);
    // Clearing obeys the depth and colour masks, so DrawScene has to leave both switched on.
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    // Without a camera the picture is just the horizon's colour. DrawHighlights relies on this
    // check.
    if (Engine::Camera::Live()) DrawScene();
    if (!direct) // drawn, not copied: the window may be anti-aliased
    {
        glBindFramebuffer(GL_FRAMEBUFFER, unsigned(target));
        glViewport(0, 0, _wanted.x, _wanted.y);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        _enlarge.Use();
        _enlarge.Set("source", 0);
        _small->Read(0);
        glBindVertexArray(_nothing);
        glDrawArrays(GL_TRIANGLES, 0, 3);
    }
    glBindVertexArray(0);
}

void SceneRenderer::DrawScene()
{
    const Engine::Stage::Frame& frame = *_frame;
    const Light& light = _light;
    glEnable(GL_DEPTH_TEST);
    // Equal depth has to pass, for the sky at depth 1 and for faded things, which are drawn twice
    // at the same depth.
    glDepthFunc(GL_LEQUAL);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW); // the space is left-handed
    glDisable(GL_BLEND);
    // All four vertex shaders begin with kSolid and so share these uniforms. Pictures start at
    // unit 1, because unit 0 holds the ground map.
    for (Program* program : {&_plain, &*_painted, &*_groundSurface, &*_glass})
    {
        program->Use();
        program->Set("camera", _view.projection);
        program->Set("eye", _view.eye);
        program->Set("towardsSun", light.towardsSun);
        program->Set("sun", light.sun);
        program->Set("above", light.above);
        program->Set("below", light.below);
        program->Set("horizon", light.horizon);
        program->Set("lamps", light.lamps);
        program->Set("shine", light.shine);
        _pictures.Read(1, *program);
    }
    _groundSurface->Use();
    _groundSurface->Set("shaded", Root(light.above));
    // The ground faces up, so the sun's height is its share of the light, full from about .91. The
    // default sun stands at about .84 and gives .92.
    const glm::vec3 sunny = Root(light.above + light.sun * std::min(light.towardsSun.y * 1.1f, 1.0f));
    // Differences from the shade, so that the shader can simply add them: .5 in the map times this
    // factor of 2 leads exactly to sunny.
    _groundSurface->Set("sunlit", 2.0f * (sunny - Root(light.above))); // full sun is one half in the map
    _groundSurface->Set("lamplit", Root(light.above + light.lamps) - Root(light.above));
    _ground.Read(0, *_groundSurface);

    const auto draw = [&](Program& program, Pass pass) {
        program.Use();
        // Held glass has to wait until the end, where it can blend over all the rest.
        if (pass != Pass::Glass)
        {
            glDepthRangef(0, 0.05f); // in front of everything else
            _meshes.Draw(Meshes::kHeld, pass);
            glDepthRangef(0.05f, 1);
        }
        _meshes.Draw(Meshes::kMoving, pass);
        for (const auto& [mesh, blocks] : frame.still) _meshes.Draw(mesh, pass, blocks); };
    draw(_plain, Pass::Plain);
    draw(*_painted, Pass::Painted);
    draw(*_groundSurface, Pass::Ground);
    // After the solid things, so that covered pixels cost nothing, and before the glass, which
    // must have the sky behind it.
    if (frame.showsSky) DrawSky();
    if (!frame.highlights.empty()) DrawHighlights();

    _glass->Use();
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // Glass is hidden by solid things but doesn't hide other glass.
    glDepthMask(GL_FALSE);
    // In reverse of the order used for solid passes, since the result of blending depends on
    // order. Testing before counting down keeps the unsigned index from wrapping below 0.
    for (size_t i = frame.still.size(); i-- > 0;) _meshes.Draw(frame.still[i].mesh, Pass::Glass, frame.still[i].blocks);
    if (!frame.faded.IsEmpty()) // depth first, so that its inside doesn't show through
    {
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
        glDepthMask(GL_TRUE);
        _meshes.Draw(Meshes::kFaded, Pass::Glass);
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        glDepthMask(GL_FALSE);
        // Now only the nearest surface has the stored depth and gets its colour.
        _meshes.Draw(Meshes::kFaded, Pass::Glass);
    }
    for (uint32_t id : {Meshes::kMoving, Meshes::kWords}) _meshes.Draw(id, Pass::Glass);
    glDepthRangef(0, 0.05f); // like the rest of what is held
    _meshes.Draw(Meshes::kHeld, Pass::Glass);
    // Without this the next glClear would leave the old depths in place.
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
    glDepthRangef(0, 1);
}

void SceneRenderer::DrawSky()
{
    static const Engine::Sky kPlainSky;
    const Engine::Sky& sky = Engine::Sky::Live() ? *Engine::Sky::Live() : kPlainSky;
    const auto hue = [&](Engine::Colour Engine::Sky::Hues::*part) {
        return Engine::Mix(sky.day.*part, sky.sunset.*part, sky.sunsetShare).Rgb(); };
    const float turn = glm::radians(_light.cloudTurn);
    // Clouds go first because they are a little nearer; the sky then fills only the gaps.
    _clouds.Use();
    _clouds.Set("camera", _view.projection);
    _clouds.Set("eye", _view.eye);
    _clouds.Set("turn", glm::vec2(std::cos(turn), std::sin(turn)));
    _clouds.Set("bright", hue(&Engine::Sky::Hues::cloud));
    // Shaded undersides are 55 percent of the way from the cloud's hue to the sky's.
    _clouds.Set("dark", glm::mix(hue(&Engine::Sky::Hues::cloud), hue(&Engine::Sky::Hues::middle), 0.55f));
    _meshes.DrawAll(Meshes::kClouds);

    _sky.Use();
    // Moving by the eye cancels the camera's own place, so the inverse turns screen points into
    // directions seen from it.
    _sky.Set("towards", glm::inverse(_view.projection * glm::translate(glm::mat4(1), _view.eye)));
    _sky.Set("top", hue(&Engine::Sky::Hues::top));
    _sky.Set("middle", hue(&Engine::Sky::Hues::middle));
    _sky.Set("horizon", hue(&Engine::Sky::Hues::horizon));
    _sky.Set("towardsSun", _light.towardsSun);
    _sky.Set("sunColour", _light.sun);
    // The triangle runs anticlockwise, which counts as a back face here and would be dropped.
    glDisable(GL_CULL_FACE);
    glBindVertexArray(_nothing);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_CULL_FACE);
}

/// Marks the pixels of the highlighted things, then draws them again, a little larger, around those.
void SceneRenderer::DrawHighlights()
{
    // Width is given in units of the screen and the shader wants metres at one metre: with 800
    // units per metre, a width of 4 becomes .005.
    const float metresPerUnit = 1 / Engine::Camera::Live()->UnitsPerMetre(1);
    glEnable(GL_STENCIL_TEST);
    _outline.Use();
    _outline.Set("camera", _view.projection);
    for (const Engine::Stage::Highlight& highlight : _frame->highlights)
    {
        // All highlights share one slot, so each must be drawn completely before the next replaces
        // it.
        _meshes.Keep(Meshes::kHighlight, highlight.mesh);
        // Otherwise the mark of an earlier thing would cut into this one's outline.
        glClear(GL_STENCIL_BUFFER_BIT);
        glStencilFunc(GL_ALWAYS, 1, 1);
        glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
        glDepthMask(GL_FALSE);
        _outline.Set("width", 0.0f);
        glDisable(GL_DEPTH_TEST); // the scene drew the same things with other corners, which would leave holes in the mark
        _meshes.DrawAll(Meshes::kHighlight);
        glEnable(GL_DEPTH_TEST);
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        // Only unmarked pixels are coloured, which leaves the rim alone. The depth test is on
        // again, so nearer things still cover it.
        glStencilFunc(GL_EQUAL, 0, 1);
        glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
        _outline.Set("width", highlight.width * metresPerUnit);
        _outline.Set("colour", highlight.colour.Rgba());
        _meshes.DrawAll(Meshes::kHighlight);
        glDepthMask(GL_TRUE);
    }
    glDisable(GL_STENCIL_TEST);
}
}
