#pragma once
#include "game/kit/tutorial/AlertStep.h"

namespace Marrowby
{
/// This player's steps in their order: the main list in its variants, with the side flows that have come up since the start.
///
/// It is rebuilt from the content at each change, so a step that one variant left out can return with another.
class AlertList
{
public:
    explicit AlertList(const TutorialContent& content);

    const std::vector<AlertStep>& Steps() const { return _steps; }
    const AlertStep* Find(AlertName name) const;
    const AlertStep* After(AlertName name) const; ///< none after the last
    std::vector<AlertStep> StepsOf(SideFlow flow) const;

    void Choose(VariantSet set, bool isSecondExperience);
    void Add(SideFlow flow, std::optional<AlertName> after); ///< none: at the end
    void Remove(SideFlow flow);
    bool Has(SideFlow flow) const;

private:
    struct AddedFlow
    {
        SideFlow flow;
        std::optional<AlertName> after;
    };

    std::vector<AlertStep> InVariants(std::vector<AlertStep> steps) const;
    void Rebuild();

    const TutorialContent& _content;
    std::array<FtueExperience, Engine::kCountOf<VariantSet>> _experiences{};
    std::vector<AddedFlow> _flows;
    std::vector<AlertStep> _steps;
};
}
