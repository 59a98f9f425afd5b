/*
 * Every pane is painted twice when it is added, once for day and once for evening, so lighting a
 * house only swaps which picture each solid carries. EveningLights reads the live sky on each
 * update and, when its lit state flips, hands the new state to the WindowPanes below its owner.
 * Panes and solids are paired by index, so the model beside a WindowPanes must hold its panes and
 * nothing else, in the order they were added.
 */
#include "game/models/street/Windows.h"
#include "engine/visual/LampLight.h"
#include "engine/visual/Sky.h"

namespace Marrowby
{
namespace
{
Picture PaintPane(WindowPanes::Behind behind, Colour frame, float width, bool evening)
{
    Picture::Face face{.ground = evening ? 0xFFE08F : 0x8CCBF0, .below = evening ? 0xFFB765 : 0xDDF1F7, .width = width, .marks = {}};
    const Colour cloth = evening ? 0xFFF1CC : 0xFFF4DE;
    switch (behind)
    {
    case WindowPanes::Behind::Curtains:
        for (const float x : {0.16f, 0.84f})
            face.marks.push_back(Picture::Box{.at = {x, 0.45f}, .size = {0.22f, 0.9f}, .colour = cloth, .rounding = 0.06f});
        break;
    case WindowPanes::Behind::Blind:
        face.marks.push_back(Picture::Box{.at = {0.5f, 0.2f}, .size = {1, 0.4f}, .colour = evening ? 0xFFF0C2 : 0xFFE3A6});
        break;
    case WindowPanes::Behind::Lamp:
        face.marks.push_back(Picture::Disc{.at = {0.68f, 0.62f}, .radius = 0.13f, .colour = evening ? 0xFFFFFF : 0xFFE9A8});
        face.marks.push_back(Picture::Box{.at = {0.3f, 0.84f}, .size = {0.3f, 0.3f}, .colour = evening ? 0xA9A04E : 0x7FBF6A,
                                          .rounding = 0.08f});
        break;
    case WindowPanes::Behind::Sky: // seen from inside
        // The other kinds already got their evening colours above; only the view out of a room
        // needs a dusk sky instead of a warm, lit interior.
        if (evening) face.ground = 0x6B5B9E, face.below = 0xF59A78;
        break;
    }
    face.marks.push_back(Picture::Box{.at = {0.5f, 0.5f}, .size = {0.07f, 1}, .colour = frame});
    face.marks.push_back(Picture::Box{.at = {0.5f, 0.4f}, .size = {1, 0.045f}, .colour = frame});
    return Picture(std::move(face));
}
}

void WindowPanes::Add(const glm::vec3& position, const glm::vec2& size, Behind behind, Colour frame)
{
    // The picture measures width in pane heights: a pane of 1.2 by 1.5 gets a face 0.8 wide.
    const float width = size.x / size.y;
    _panes.push_back({PaintPane(behind, frame, width, false), PaintPane(behind, frame, width, true)});
    Get<Engine::Model>()->Add({.position = position, .size = {size.x, size.y, 0.06f}, .rounding = 0, .colour = 0xFFFFFF, .gloss = 0.5f,
                               .picture = _panes.back().day});
}

void WindowPanes::SetLit(bool lit)
{
    auto* model = Get<Engine::Model>();
    Solids solids = model->Solids();
    for (size_t i = 0; i < solids.size(); ++i)
    {
        // SetLit sets both picture and glow for either state, so calling it twice with the same
        // value changes nothing.
        solids[i].picture = lit ? _panes[i].evening : _panes[i].day;
        solids[i].glow = lit ? 1.05f : 0.0f;
    }
    model->SetSolids(std::move(solids));
}

Solids WindowFrame(const glm::vec2& pane, Colour colour)
{
    constexpr float kBar = 0.1f, kOut = 0.12f;
    Solids frame;
    for (const float side : {-1.0f, 1.0f})
    {
        // With a pane 1 wide and bars of 0.1 the uprights sit at ±0.55, just touching the glass.
        // The horizontal bars are two bar widths longer than the pane, which fills the corners.
        frame.push_back(Block({side * (pane.x + kBar) / 2, 0, kOut / 2}, {kBar, pane.y, kOut}, 0, colour));
        frame.push_back(Block({0, side * (pane.y + kBar) / 2, kOut / 2}, {pane.x + 2 * kBar, kBar, kOut}, 0, colour));
    }
    return frame;
}

void EveningLights::Update()
{
    const Engine::Sky* sky = Engine::Sky::Live();
    if (sky) Engine::LampLight::SetSun(1 - sky->sunsetShare);
    const bool lit = sky && sky->sunsetShare > 0.45f;
    // The new state is stored before the comparison, so the search through the children runs only
    // on a change. Panes start with their day picture, which matches the initial false; panes
    // added while the lights are on stay dark until the next change.
    if (std::exchange(_lit, lit) == lit) return;
    for (WindowPanes* panes : Owner()->GetAllInChildren<WindowPanes>(true)) panes->SetLit(lit);
}
}
