/*
 * Turns named parameters into a playing clip, and the clip into events and poses of child objects.
 * Setting a parameter, asking for a state or changing the overrides only marks a change; the next
 * Update chooses a state, advances its clip, raises the events it passes and then poses the parts.
 * Events don't need a Stage, whereas posing does, and it becomes rarer while the person is out of
 * sight. The controller and its states are pointers into the library passed in, which must outlive
 * the animator and stay unchanged.
 */
#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/visual/Stage.h"

namespace Engine
{
namespace
{
constexpr float kFadeSeconds = 0.18f; // from one clip to the next
// What stood still for much longer would be merged with the scenery, and taking it out again costs more than posing.
constexpr float kUnseenPoseSeconds = 0.4f;
constexpr Bounds kRoomOfPerson{{-0.7f, 0, -0.7f}, {0.7f, 2, 0.7f}};

/// A smooth curve through four points that doesn't swing past any of them.
float Curve(const std::array<float, 4>& time, const std::array<float, 4>& value, float now)
{
    std::array<float, 3> slope;
    // Moments with the same time give a flat slope instead of a division by zero. ShowPose repeats
    // the first or last moment this way at the ends of a clip that doesn't loop.
    for (size_t i = 0; i < 3; ++i) slope[i] = time[i + 1] > time[i] ? (value[i + 1] - value[i]) / (time[i + 1] - time[i]) : 0;
    // The harmonic mean of the slopes on both sides: 1 and 3 give 1.5. Where they differ in sign
    // or one is flat, the curve is level, which keeps it from overshooting a peak.
    const auto through = [&](size_t i) { return slope[i] * slope[i + 1] > 0 ? 2 * slope[i] * slope[i + 1] / (slope[i] + slope[i + 1]) : 0; };
    const float length = time[2] - time[1], t = length > 0 ? (now - time[1]) / length : 0;
    const float a = value[1], b = value[2], rise = (b - a), begin = through(0) * length, end = through(1) * length;
    return a + t * (begin + t * (3 * rise - 2 * begin - end + t * (begin + end - 2 * rise)));
}
}

Animator::Animator(std::string_view controller, const AnimationLibrary& library)
    : _library(library), _controller(library.FindController(controller))
{
    if (!_controller) Log::Error("There is no animation controller \"{}\"", controller);
}

void Animator::Set(std::string_view parameter, float value)
{
    if (float* known = Find(parameter)) *known = value;
    else _parameters.push_back({std::string(parameter), value});
    _changed = true;
}

float* Animator::Find(std::string_view parameter)
{
    const auto found = std::ranges::find(_parameters, parameter, &Parameter::name);
    return found == _parameters.end() ? nullptr : &found->value;
}

float Animator::Get(std::string_view parameter) const
{
    const float* known = const_cast<Animator*>(this)->Find(parameter);
    return known ? *known : 0;
}

void Animator::Play(std::string_view state)
{
    if (!_controller) return;
    const auto found = std::ranges::find(_controller->states, state, &AnimationState::name);
    if (found == _controller->states.end()) return Log::Error("There is no animation state \"{}\"", state);
    _wanted = &*found;
    _changed = true;
}

void Animator::SetOverrides(std::string_view set)
{
    _overrides = _library.FindOverrides(set);
    if (!_overrides && !set.empty()) Log::Error("There are no animation overrides \"{}\"", set);
    _poses.clear();
    _changed = true;
}

void Animator::Listen(std::string_view event, Component* owner, std::function<void(float)> call)
{
    _listeners.push_back({std::string(event), owner, std::move(call)});
}

void Animator::OnDisable()
{
    // Disabling the component alone keeps the state. When the object goes inactive, triggers are
    // cleared so that none fires once it returns, while other parameters keep their values.
    if (Owner()->IsActiveInHierarchy() || !_controller) return;
    for (const AnimationState& state : _controller->states)
    {
        if (float* trigger = state.trigger.empty() ? nullptr : Find(state.trigger)) *trigger = 0;
    }
    _state = _wanted = nullptr;
    _clip = nullptr;
    _changed = true;
}

void Animator::Update()
{
    if (!_controller) return;
    if (std::exchange(_changed, false)) Choose();
    if (!_clip) return;
    Advance(Time::Delta() * _speed);
    const Stage* stage = Stage::Current();
    if (!stage || !_clip) return;
    _unposedFor += Time::Delta();
    const glm::vec3& place = Owner()->Position();
    if (_unposedFor >= kUnseenPoseSeconds || stage->MayShow({place + kRoomOfPerson.low, place + kRoomOfPerson.high})) ShowPose();
}

bool Animator::Fits(const AnimationState& state) const
{
    // A parameter that was never set counts as 0. An empty list of conditions fits at all times,
    // so such a state hides the plain ones after it.
    return std::ranges::all_of(state.when, [&](const auto& wanted) { return Get(wanted.first) == wanted.second; });
}

std::string_view Animator::Overridden(std::string_view clipOrPose) const
{
    if (_overrides) if (const auto other = _overrides->find(clipOrPose); other != _overrides->end()) return other->second;
    return clipOrPose;
}

const Clip* Animator::ClipOf(const AnimationState& state) const
{
    const int last = int(state.clips.size()) - 1;
    const float chosen = !state.byNumber.empty() ? Get(state.byNumber) : !state.byShare.empty() ? Get(state.byShare) * float(last) : 0;
    // With three clips a share of 0.5 becomes 0.5 * 2 = 1, the second clip. Numbers beyond the
    // list are held at its ends.
    return _library.FindClip(Overridden(state.clips[size_t(std::clamp(int(std::lround(chosen)), 0, last))]));
}

void Animator::Choose()
{
    const auto& states = _controller->states;
    const auto plain = std::ranges::find_if(states, [&](const AnimationState& s) { return s.trigger.empty() && Fits(s); });
    const AnimationState* fitting = plain == states.end() ? nullptr : &*plain;

    const AnimationState* begins = std::exchange(_wanted, nullptr);
    for (const AnimationState& s : states)
    {
        // A state asked for by Play goes before triggers. Triggers that aren't used now stay set
        // for a later choice.
        float* trigger = begins || s.trigger.empty() ? nullptr : Find(s.trigger);
        if (!trigger || *trigger == 0 || !Fits(s)) continue;
        *trigger = 0;
        begins = &s;
    }
    if (begins)
    {
        Begin(*begins);
        // Remembers which plain state fitted at the start: a triggered state goes on while that
        // stays the same, and Advance holds the last pose only if _state equals _plain.
        _plain = fitting;
    }
    else if (_state && _state != _plain && fitting == _plain) {} // a triggered one goes on
    else if (fitting && (fitting != _state || ClipOf(*fitting) != _clip))
    {
        Begin(*fitting);
        _plain = fitting;
    }
    // Find, not Get: a speed that was never set must mean 1, and Get would give 0.
    const float* speed = _state && !_state->speed.empty() ? Find(_state->speed) : nullptr;
    _speed = speed ? *speed : 1;
}

void Animator::Begin(const AnimationState& state)
{
    _state = &state;
    _clip = ClipOf(state);
    _time = 0;
    _nextEvent = 0;
    _fade = 0;
    _poses.clear();
    // The fade starts from what is shown now, even in the middle of another fade, so nothing
    // jumps.
    for (Part& part : _parts) part.before = part.shown;
}

void Animator::Advance(float seconds)
{
    const Ref<Animator> self(this); // a listener may destroy it
    _time += seconds;
    // A looping clip of 1 s at 0.9 that advances by 0.3 raises the events up to its end, goes on
    // at 0.2 and raises those up to there. The rounds come to an end because AnimationLibrary::Add
    // refuses clips without a length.
    while (true)
    {
        while (_nextEvent < _clip->events.size() && _clip->events[_nextEvent].at <= _time)
        {
            Raise(_clip->events[_nextEvent++]);
            if (!self || !_clip) return;
        }
        if (_time < _clip->seconds) return;
        if (!_clip->loop) break;
        _time -= _clip->seconds;
        _nextEvent = 0;
    }
    _time = _clip->seconds;
    if (_state == _plain) return; // holds its last pose
    _state = _plain = nullptr;
    _clip = nullptr;
    _changed = true;
}

void Animator::Raise(const ClipMoment& event)
{
    const std::vector<Listener> listeners = _listeners; // one may add others
    for (const Listener& l : listeners)
    {
        if (l.event != event.name || !l.owner) continue;
        Guard("The animation event " + event.name, [&] { l.call(event.value); });
    }
}

void Animator::FindParts(const Object& below, const std::set<std::string, std::less<>>& names)
{
    for (Object* child : below.Children())
    {
        if (names.contains(child->name)) _parts.push_back({child, child->LocalPosition(), child->LocalRotation(), child->LocalScale(), {}, {}});
        FindParts(*child, names);
    }
}

/// What each part does at each moment of the clip.
void Animator::ReadClip()
{
    static const PartPose asBuilt;
    const Posture* over = _library.FindPose(_clip->over);
    const Posture* rest = _library.FindPose(_controller->rest);
    for (const ClipMoment& moment : _clip->poses)
    {
        const Posture* pose = _library.FindPose(Overridden(moment.name));
        std::vector<const PartPose*>& parts = _poses.emplace_back();
        for (const Part& part : _parts)
        {
            const PartPose* found = &asBuilt;
            // Later layers win, part by part and with all seven values. A part whose object is
            // gone still gets an entry, because ShowPose finds poses and parts by the same index.
            for (const Posture* layer : {rest, pose, over})
            {
                if (!layer || !part.object) continue;
                if (const auto own = layer->find(part.object->name); own != layer->end()) found = &own->second;
            }
            parts.push_back(found);
        }
    }
}

void Animator::ShowPose()
{
    const float seconds = std::exchange(_unposedFor, 0.0f);
    if (_clip->poses.empty()) return;
    // Must come before ReadClip, which makes one entry per part. It also takes the present
    // transforms as the built ones, so it has to run before the first pose is applied.
    if (_parts.empty()) FindParts(*Owner(), _library.PartsOf(*_controller));
    if (_poses.empty()) ReadClip();

    // The moments around now: two before and two after. A loop goes on across its seam.
    const std::vector<ClipMoment>& moments = _clip->poses;
    const auto count = int(moments.size());
    const int next = int(std::ranges::upper_bound(moments, _time, {}, &ClipMoment::at) - moments.begin());
    std::array<size_t, 4> index;
    std::array<float, 4> time;
    for (int i = 0; i < 4; ++i)
    {
        const int wanted = next - 2 + i;
        // A loop of 1.2 s with moments at 0, 0.4 and 0.8 has next = 3 at 0.9: the wanted moments
        // 1, 2, 3, 4 become 1, 2, 0, 1 at the times 0.4, 0.8, 1.2 and 1.6.
        const int round = !_clip->loop ? 0 : wanted < 0 ? -1 : wanted / count;
        index[size_t(i)] = size_t(std::clamp(wanted - round * count, 0, count - 1));
        time[size_t(i)] = moments[index[size_t(i)]].at + float(round) * _clip->seconds;
    }

    // Counts all time since the last pose, so a fade keeps pace when poses are skipped out of
    // sight; 0.09 s is half of it.
    _fade = std::min(1.0f, _fade + seconds / kFadeSeconds);
    for (size_t p = 0; p < _parts.size(); ++p)
    {
        Part& part = _parts[p];
        if (!part.object) continue;
        for (size_t v = 0; v < part.shown.values.size(); ++v)
        {
            std::array<float, 4> value;
            for (size_t i = 0; i < 4; ++i) value[i] = _poses[index[i]][p]->values[v];
            part.shown.values[v] = std::lerp(part.before.values[v], Curve(time, value, _time), _fade);
        }
        part.object->SetLocalPosition(part.position + part.shown.Move());
        part.object->SetLocalRotation(part.rotation * FromEuler(part.shown.Turn()));
        part.object->SetLocalScale(part.scale * part.shown.Size());
    }
}
}
