/*
 * Finds shown widgets by name, presses them as a player would and collects the texts on the
 * screen. Tap() waits while the press guard would ignore the press, asks WhyNotTap() for an
 * obstacle, which may scroll lists on the way, and only then hands the widget to the interface.
 * Widgets are looked up anew at each stage, because frames that run in between may replace them.
 */
#include "engine/ui/Tap.h"
#include "engine/Application.h"
#include "engine/objects/World.h"
#include "engine/text/Texts.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Panel.h"
#include <stdexcept>

namespace Engine
{
namespace
{
/// The canvases of the scene, or the one widget.
std::vector<Widget*> TopsOf(const Widget* within)
{
    if (within) return {const_cast<Widget*>(within)};
    std::vector<Widget*> canvases;
    for (const Ref<Canvas>& c : Interface::Current().Canvases()) if (c) canvases.push_back(c.Get());
    return canvases;
}

/// A name may contain an amount, which the screen shows as the player's language writes it.
bool IsCalled(const std::string& name, std::string_view term)
{
    // The plain comparison comes first, so a name with a live term can be given either as it is
    // written or as it is shown.
    return name == term || (HasLiveTerm(name) && Worded(name) == term);
}

Widget* Find(const Widget* within, std::string_view term, int nth)
{
    Widget* found = nullptr;
    for (Widget* top : TopsOf(within))
    {
        if (!top->IsActiveInHierarchy()) continue;
        // `nth` goes down only on a match, and the count runs on from one canvas to the next. With
        // 2, two matches pass and the third is taken; after that it is negative and nothing else
        // matches.
        top->VisitShown([&](Widget& w) { if (IsCalled(w.name, term) && w.CatchesTouches() && nth-- == 0) found = &w; });
    }
    return found;
}

/// As people read it: a non-breaking space is a space.
std::string ReadAloud(std::string text)
{
    constexpr std::string_view kUnbreakable = "\u00A0";
    for (size_t at = 0; (at = text.find(kUnbreakable, at)) != std::string::npos;) text.replace(at, kUnbreakable.size(), " ");
    return text;
}

void ScrollTo(const Widget& widget)
{
    // From the inside out, so that with lists inside lists each one that may scroll brings the
    // widget itself into its view.
    for (Widget* w = widget.ParentWidget(); w; w = w->ParentWidget())
        if (auto* view = dynamic_cast<ScrollView*>(w); view && view->IsScrolling()) view->Show(&widget);
}
}

std::string_view WhyNotTap(const Widget* within, std::string_view term, int nth)
{
    const Widget* widget = Find(within, term, nth);
    if (!widget) return "not shown";
    // Scrolling is tried only when the widget can't be reached as it is; the second question tells
    // whether that helped.
    if (!Interface::Current().IsOnTop(*widget)) ScrollTo(*widget);
    if (!Interface::Current().IsOnTop(*widget)) return "covered";
    if (!widget->IsInteractableInHierarchy()) return "switched off";
    return {};
}

std::function<void()> onTapWaits = [] { Application::Current().Frame(1 / 60.0); };

void Tap(const Widget* within, std::string_view term, int nth)
{
    // The frames that pass while waiting may destroy the panel. Then the waiting ends without
    // touching it, and the error says "gone".
    const Ref<const Widget> panel(within);
    const auto isTooSoon = [&] {
        const Widget* widget = Find(within, term, nth);
        // A widget that isn't found is not too soon: the loop ends and WhyNotTap() gives the
        // reason.
        return widget && !Interface::Current().pressGuard.Takes({.at = widget->Centre()}, widget); };
    while ((!within || panel) && isTooSoon()) onTapWaits();
    const std::string_view problem = within && !panel ? "gone" : WhyNotTap(within, term, nth);
    if (!problem.empty()) throw std::runtime_error(fmt::format("\"{}\" can't be tapped: it is {}", term, problem));
    Interface::Current().Tap(*Find(within, term, nth));
}

void Tap(const Component* panel, std::string_view term, int nth) { Tap(WidgetOf(panel), term, nth); }
void Tap(std::string_view term, int nth) { Tap(static_cast<const Widget*>(nullptr), term, nth); }
std::string_view WhyNotTap(const Component* panel, std::string_view term, int nth) { return WhyNotTap(WidgetOf(panel), term, nth); }

std::vector<std::string> ShownTexts(const Widget* within)
{
    std::vector<std::string> texts;
    for (Widget* top : TopsOf(within))
    {
        if (!top->IsActiveInHierarchy()) continue;
        top->VisitShown([&](Widget& w) {
            if (const auto* text = dynamic_cast<const Text*>(&w); text && !text->Shown().empty()) texts.push_back(ReadAloud(text->Shown())); });
    }
    return texts;
}

std::vector<std::string> ShownTexts(const Component* panel) { return ShownTexts(WidgetOf(panel)); }
}
