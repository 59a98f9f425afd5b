#pragma once
#include "engine/ui/Widget.h"
#include <vector>

namespace Marrowby
{
/// What pops in and out together. Any part may be missing.
struct UIPanel
{
    using Element = Engine::Ref<Engine::Widget>;
    Element fade;                                    ///< lies behind the rest
    Element panel;
    std::vector<std::vector<Element>> panelObjects;  ///< groups that come one after the other
    std::vector<Element> delayed;                    ///< these come two seconds later
};

/// Pops parts of the interface in and out, one such motion at a time: while one runs, calls for another are ignored and return false.
namespace UIAnimation
{
constexpr float maxTime = 0.2f; ///< seconds of each step and each pause

bool Show(UIPanel panel);
bool Hide(UIPanel panel, float delay = 0);
bool HideNShow(UIPanel hide, UIPanel next);
void Close(); ///< leaves everything as it is; another may begin
}
}
