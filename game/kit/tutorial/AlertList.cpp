/*
 * Builds the ordered list of alert steps from the shop's own steps, the chosen variants and the
 * added side flows. Each change updates the choices and then rebuilds the whole list from the
 * content, so nothing has to be undone. Pointers from Find and After are therefore good only until
 * the next change.
 */
#include "game/kit/tutorial/AlertList.h"

namespace Marrowby
{
AlertList::AlertList(const TutorialContent& content) : _content(content) { Rebuild(); }

const AlertStep* AlertList::Find(AlertName name) const
{
    const auto found = std::ranges::find(_steps, name, &AlertStep::name);
    return found == _steps.end() ? nullptr : &*found;
}

const AlertStep* AlertList::After(AlertName name) const
{
    const AlertStep* step = Find(name);
    // Null for an unknown name as well as for the last step.
    return step && step != &_steps.back() ? step + 1 : nullptr;
}

std::vector<AlertStep> AlertList::StepsOf(SideFlow flow) const { return InVariants(_content.sideFlows[size_t(flow)]); }

void AlertList::Choose(VariantSet set, bool isSecondExperience)
{
    _experiences[size_t(set)] = isSecondExperience ? FtueExperience::Experience_2 : FtueExperience::Experience_1;
    Rebuild();
}

void AlertList::Add(SideFlow flow, std::optional<AlertName> after)
{
    _flows.push_back({flow, after});
    Rebuild();
}

void AlertList::Remove(SideFlow flow)
{
    std::erase_if(_flows, [flow](const AddedFlow& added) { return added.flow == flow; });
    Rebuild();
}

bool AlertList::Has(SideFlow flow) const { return std::ranges::count(_flows, flow, &AddedFlow::flow) > 0; }

std::vector<AlertStep> AlertList::InVariants(std::vector<AlertStep> steps) const
{
    for (size_t set = 0; set < _experiences.size(); ++set)
        for (const ABTestAlertStep& variant : _content.variants[set])
        {
            const auto step = std::ranges::find(steps, variant.name, &AlertStep::name);
            if (step == steps.end()) continue;
            const auto group = std::ranges::find(variant.groups, _experiences[set], &AlertStepGroup::key);
            // No group for the chosen experience removes the step, a group with a step replaces
            // it, and a group without one leaves it as it is.
            if (group == variant.groups.end()) steps.erase(step);
            else if (group->step) *step = *group->step;
        }
    return steps;
}

void AlertList::Rebuild()
{
    _steps = InVariants(_content.shopAlerts);
    for (const AddedFlow& added : _flows)
    {
        const auto before = added.after ? std::ranges::find(_steps, *added.after, &AlertStep::name) : _steps.end();
        const std::vector<AlertStep> steps = StepsOf(added.flow);
        // With A, B, C and a flow X, Y after B, the list becomes A, B, X, Y, C. A second flow
        // after B lands between B and X. Without a step to follow, or if it isn't in the list, the
        // flow goes to the end.
        _steps.insert(before == _steps.end() ? before : before + 1, steps.begin(), steps.end());
    }
}
}
