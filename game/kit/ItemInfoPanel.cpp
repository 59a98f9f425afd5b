/*
 * Shows two pills, one for an item with its picture and count, one for what a box holds. Both go
 * through the same pair of helpers: text is filled in before PopIn and cleared only once PopOut
 * has finished. Hide closes both, whichever was shown.
 */
#include "game/kit/ItemInfoPanel.h"
#include "engine/tween/Tween.h"
#include "game/kit/HudPlaces.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
void PopIn(Widget& part)
{
    constexpr float kSeconds = 0.2f, kDelay = 0.2f, kVisible = 0.1f;
    Tween::StopAll(&part);
    part.SetActive(true);
    // A pill that is already visible starts again from zero, so a change of item pops in as well.
    // It reaches full size after 0.2 + 0.2 = 0.4 s.
    if (part.LocalScale().z > kVisible) part.SetLocalScale(0);
    Tween::Scale(&part, 1, kSeconds, {.delay = kDelay, .ease = Ease::OutBack});
}

void PopOut(Widget& part, const Ref<Text>& text)
{
    constexpr float kSeconds = 0.1f;
    Tween::StopAll(&part);
    // The ref is copied into the callback because the parameter is gone by the time it runs.
    // Clearing the text earlier would shrink an empty pill.
    Tween::Scale(&part, 0, kSeconds).Then([text, &part] {
        text->SetText("");
        part.SetActive(false); });
}
}

Node ItemInfoPanel::Layout()
{
    Node layout = Overlay{.width = kFill, .height = kFill}(
        AtBottomCentre(BottomMessage::HeldItem, Row{.look = Surface::Pill, .height = 96, .gap = 18, .padX = 28, .as = &_infoPanel}(
            Icon{.icon = "", .size = 70, .as = &_infoImage},
            Column{.align = Align::Start}(
                Label{.term = "", .role = TextRole::Chip, .tint = Tint::White, .as = &_infoName},
                Label{.term = "ItemCount", .role = TextRole::HudSmall, .as = &_infoCount}))),
        At{kMiddle, {0, -130}}(Row{.look = Surface::Pill, .height = 60, .padX = 26, .as = &_content}(
            Label{.term = "", .role = TextRole::HudSmall, .as = &_boxItemText})));
    // The pills start as PopOut leaves them, switched off and at scale 0, so the first PopIn needs
    // no special case.
    for (const auto& part : {_infoPanel, _content})
    {
        part->SetActive(false);
        part->SetLocalScale(0);
        part->SetTakesTouches(false);
    }
    return layout;
}

void ItemInfoPanel::Show(const std::string& name, const std::string& picture, int count)
{
    _infoName->SetTerm(name);
    _infoImage->SetPicture(picture);
    _infoCount->SetParameter("VALUE", std::to_string(count));
    PopIn(*_infoPanel);
}

void ItemInfoPanel::ShowContent(const std::string& text)
{
    _boxItemText->SetTerm(text);
    PopIn(*_content);
}

void ItemInfoPanel::Hide()
{
    PopOut(*_infoPanel, _infoName);
    PopOut(*_content, _boxItemText);
}
}
