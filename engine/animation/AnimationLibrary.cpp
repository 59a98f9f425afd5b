/*
 * Reads poses, clips, controllers and overrides from JSON, checks that they fit together and finds
 * them by name. Load passes each file of the folder to Add, which merges it into a copy of the
 * content and takes that over only when all checks hold. Thanks to these checks, code that plays
 * clips can follow a name from a checked entry without testing for null.
 */
#include "engine/animation/AnimationLibrary.h"
#include "engine/core/Content.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace Engine
{
namespace
{
// Null when the name is missing. The maps compare with std::less<>, so a string_view is looked up
// without making a string.
template <class Map> const typename Map::mapped_type* FindIn(const Map& map, std::string_view name)
{
    const auto found = map.find(name);
    return found == map.end() ? nullptr : &found->second;
}

void Check(bool holds, std::string_view source, std::string_view name, std::string_view text)
{
    if (!holds) throw JsonError(fmt::format("{}: {}: {}", source, name, text));
}

// Stable, so moments of the same time keep their order in the file. Animator relies on sorted
// moments when it searches poses and walks through events.
void Sort(std::vector<ClipMoment>& moments) { std::ranges::stable_sort(moments, {}, &ClipMoment::at); }
}

std::optional<PartPose> PartPose::Parse(std::string_view text)
{
    const std::optional<std::vector<float>> numbers = ParseFloats(text);
    PartPose pose;
    const size_t count = numbers ? numbers->size() : 0;
    // Text that doesn't parse counts as no numbers. "-40 0 8" fills the first three values and
    // leaves the move at 0 and the size at 1; 4 or 5 numbers would cut a move short.
    if (count == 0 || count > pose.values.size() || count == 4 || count == 5) return std::nullopt;
    std::ranges::copy(*numbers, pose.values.begin());
    return pose;
}

std::optional<ClipMoment> ClipMoment::Parse(std::string_view text)
{
    const std::vector<std::string_view> words = Split(Trimmed(text), ' ');
    if (words.size() < 2 || words.size() > 3) return std::nullopt;
    const std::optional<float> at = ParseFloat(words[0]), value = words.size() == 3 ? ParseFloat(words[2]) : 0.0f;
    // The value is tested for being there, not for being zero: "1.2 Name 0" is accepted, and two
    // words alone give 0.
    if (!at || *at < 0 || !value) return std::nullopt;
    return ClipMoment{*at, std::string(words[1]), *value};
}

AnimationLibrary AnimationLibrary::Load()
{
    AnimationLibrary all;
    for (const auto& file : std::filesystem::directory_iterator(ContentPath("animation")))
    {
        const std::string name = "animation/" + file.path().filename().string();
        all.Add(LoadContentJson(name), name);
    }
    return all;
}

AnimationLibrary& AnimationLibrary::Game()
{
    static AnimationLibrary library = Load();
    return library;
}

void AnimationLibrary::Add(const Json& json, std::string_view source)
{
    auto added = FromAuthored<Content>(json, source);
    Content all = _content;
    // merge leaves a name that is already there as it is, so the entry added first wins.
    all.poses.merge(added.poses);
    all.clips.merge(added.clips);
    all.controllers.merge(added.controllers);
    all.overrides.merge(added.overrides);

    // Looks at everything merged so far, so a file may use names from itself and from files added
    // earlier.
    for (auto& [name, clip] : all.clips)
    {
        Check(clip.seconds > 0, source, name, "a clip needs a length");
        Sort(clip.poses);
        Sort(clip.events);
        for (const ClipMoment& p : clip.poses) Check(all.poses.contains(p.name), source, name, fmt::format("there is no pose \"{}\"", p.name));
        Check(clip.over.empty() || all.poses.contains(clip.over), source, name, fmt::format("there is no pose \"{}\"", clip.over));
        for (const ClipMoment& e : clip.events) Check(e.at <= clip.seconds, source, name, fmt::format("{} comes after its end", e.name));
    }
    for (const auto& [name, controller] : all.controllers)
    {
        Check(!controller.states.empty(), source, name, "a controller needs states");
        for (const AnimationState& state : controller.states)
        {
            Check(!state.clips.empty(), source, name, fmt::format("{} has no clip", state.name));
            for (const std::string& clip : state.clips)
                Check(all.clips.contains(clip), source, name, fmt::format("there is no clip \"{}\"", clip));
        }
    }
    for (const auto& [name, set] : all.overrides)
    {
        for (const auto& [own, other] : set)
        {
            Check(all.poses.contains(own) || all.clips.contains(own), source, name, fmt::format("there is no pose or clip \"{}\"", own));
            if (all.poses.contains(own)) Check(all.poses.contains(other), source, name, fmt::format("there is no pose \"{}\"", other));
            if (all.clips.contains(own))
                Check(all.clips.contains(other), source, name, fmt::format("there is no clip \"{}\"", other));
        }
    }
    // Reached only when no check has thrown, so a wrong file changes nothing. The old entries are
    // destroyed here, and with them whatever earlier Find calls point to: add everything before an
    // Animator keeps such pointers.
    _content = std::move(all);
}

const Posture* AnimationLibrary::FindPose(std::string_view name) const { return FindIn(_content.poses, name); }
const Clip* AnimationLibrary::FindClip(std::string_view name) const { return FindIn(_content.clips, name); }
const AnimationController* AnimationLibrary::FindController(std::string_view name) const { return FindIn(_content.controllers, name); }
auto AnimationLibrary::FindOverrides(std::string_view name) const -> const Named<std::string>* { return FindIn(_content.overrides, name); }

// Takes the replacements of every override set along, because an Animator may change its set after
// its parts were found.
std::set<std::string, std::less<>> AnimationLibrary::PartsOf(const AnimationController& controller) const
{
    std::set<std::string, std::less<>> parts;
    const auto addPose = [&](std::string_view name) {
        if (const Posture* pose = FindPose(name)) for (const auto& [part, how] : *pose) parts.insert(part); };
    const auto withOverrides = [&](std::string_view own, const auto& add) {
        add(own);
        for (const auto& [name, set] : _content.overrides) if (const auto other = set.find(own); other != set.end()) add(other->second); };
    const auto addClip = [&](std::string_view name) {
        const Clip* clip = FindClip(name);
        // The poses in over and rest are added without overrides, just as Animator::ReadClip looks
        // them up.
        addPose(clip->over);
        for (const ClipMoment& moment : clip->poses) withOverrides(moment.name, addPose); };
    addPose(controller.rest);
    for (const AnimationState& state : controller.states)
    {
        for (const std::string& clip : state.clips) withOverrides(clip, addClip);
    }
    return parts;
}
}
