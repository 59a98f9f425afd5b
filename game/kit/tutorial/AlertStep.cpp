/*
 * Turns tutorial.json into a TutorialContent and refuses content that doesn't hold together. Read
 * goes through the main list first, then the side flows, then the variants. All lists put their
 * names into one shared set, which catches a step that stands twice and against which the variants
 * are checked at the end. The checks here throw a JsonError that starts with the place of the
 * entry. OfGame reads the content at its first call and keeps it.
 */
#include "game/kit/tutorial/AlertStep.h"
#include "engine/text/Texts.h"
#include "game/foundation/Static.h"
#include "game/foundation/types/ItemType.h"
#include <set>

namespace Marrowby
{
using Engine::Json;
using Engine::JsonError;

namespace
{
const Json& MemberOf(const Json& record, std::string_view name, std::string_view source)
{
    const auto found = record.find(std::string(name));
    if (found == record.end()) throw JsonError(fmt::format("{}: {} is missing", source, name));
    return *found;
}

AlertStep ReadStep(const Json& json, const std::string& source)
{
    // Called only for its throw: AlertStep has Welcome3 as its default name, so an entry without a
    // name could pass for that step.
    MemberOf(json, "name", source);
    AlertStep step = Engine::FromAuthored<AlertStep>(json, source);
    // Has to come before the check for the text, which looks up the term that is really used:
    // StepStoreOpen for a StoreOpen without one of its own.
    if (step.localization.empty()) step.localization = fmt::format("Step{}", step.name);
    if (step.showMsg && !Engine::Texts::Has(step.localization))
        throw JsonError(fmt::format("{}: there is no text {}", source, step.localization));
    if (step.showMsg && step.icon.empty()) throw JsonError(fmt::format("{}: icon is missing", source));
    return step;
}

std::vector<AlertStep> ReadSteps(const Json& list, const std::string& source, std::set<AlertName>& known)
{
    std::vector<AlertStep> steps;
    for (const Json& entry : list)
    {
        // The size before the entry is added is its index, so the third one is reported as
        // shopAlerts[2].
        const std::string place = fmt::format("{}[{}]", source, steps.size());
        const AlertName name = steps.emplace_back(ReadStep(entry, place)).name;
        if (!known.insert(name).second) throw JsonError(fmt::format("{}: {} stands twice", place, name));
    }
    return steps;
}

std::vector<ABTestAlertStep> ReadVariants(const Json& list, const std::string& source, const std::set<AlertName>& known)
{
    auto variants = Engine::FromAuthored<std::vector<ABTestAlertStep>>(list, source);
    for (size_t i = 0; i < variants.size(); ++i)
    {
        const std::string place = fmt::format("{}[{}]", source, i);
        if (!known.contains(variants[i].name)) throw JsonError(fmt::format("{}: {} stands in no list", place, variants[i].name));
        // FromAuthored has filled the step in already, but without the default term and the checks
        // of ReadStep, so it is read again. A group without a step stays empty.
        for (size_t g = 0; g < variants[i].groups.size(); ++g)
            if (auto& step = variants[i].groups[g].step) step = ReadStep(list[i]["groups"][g]["step"], place);
    }
    return variants;
}

Static<std::optional<TutorialContent>> s_ofGame;
}

TutorialContent TutorialContent::Read(const Json& json, std::string_view source)
{
    const auto placeOf = [source](auto name) { return fmt::format("{}: {}", source, name); };
    TutorialContent content;
    std::set<AlertName> known;
    content.shopAlerts = ReadSteps(MemberOf(json, "shopAlerts", source), placeOf("shopAlerts"), known);
    const Json &flows = MemberOf(json, "sideFlows", source), &sets = MemberOf(json, "variants", source);
    for (const SideFlow flow : Engine::ValuesOf<SideFlow>())
        content.sideFlows[size_t(flow)] = ReadSteps(MemberOf(flows, Engine::NameOf(flow), source), placeOf(flow), known);
    for (const VariantSet set : Engine::ValuesOf<VariantSet>())
        content.variants[size_t(set)] = ReadVariants(MemberOf(sets, Engine::NameOf(set), source), placeOf(set), known);
    return content;
}

const TutorialContent& TutorialContent::OfGame()
{
    constexpr std::string_view kFile = "tutorial.json";
    if (!*s_ofGame) s_ofGame = Read(Engine::LoadContentJson(kFile), kFile);
    return **s_ofGame;
}
}
