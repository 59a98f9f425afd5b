/*
 * Gives a control two faces and shows the one that suits the control scheme. AddTo builds both,
 * SetCaption writes the same term into both, and ArrangeFor chooses between them and fits the
 * control's surface and size.
 */
#include "game/kit/DeedFace.h"
#include "game/kit/KeyShortcut.h"

namespace Marrowby
{
using namespace Engine;

DeedFace* DeedFace::AddTo(Widget& control, const Setup& setup, const std::string& captionTerm)
{
    auto* face = control.Add<DeedFace>(setup.size);
    control.Put(At{kMiddle, {0, 10}}(Column{.width = setup.captionWidth, .gap = -4, .as = &face->_round}(
        Icon{.icon = setup.icon, .size = setup.iconSize}, Label{.term = "", .role = setup.captionRole, .as = &face->_roundCaption})));
    control.Put(Row{.height = kLineHeight, .gap = 12, .padX = 14, .as = &face->_line}(
        Label{.term = "", .role = TextRole::HudSmall, .as = &face->_lineCaption}));
    face->_keyCap = face->_line->Put(KeyCap(setup.key, setup.keyName));
    // The caption is the line's first child, so index 1 puts the key after it and 0 before it.
    face->_keyCap->SetSiblingIndex(setup.isKeyLast ? 1 : 0);
    face->SetCaption(captionTerm);
    return face;
}

void DeedFace::SetCaption(const std::string& term, bool hasKey)
{
    const bool hasCaption = !term.empty();
    _roundCaption->SetTerm(term);
    _roundCaption->SetActive(hasCaption);
    _lineCaption->SetTerm(term);
    _keyCap->SetActive(hasKey);
    // Only gaining or losing the caption changes the arrangement; a different text leaves it
    // alone.
    if (std::exchange(_hasCaption, hasCaption) != hasCaption) ArrangeFor(Scheme());
}

void DeedFace::ArrangeFor(ControlScheme scheme)
{
    const bool isLine = scheme == ControlScheme::KeyboardMouse;
    Widget* control = WidgetOf(this);
    _round->SetActive(!isLine);
    _line->SetActive(isLine && _hasCaption);
    // On a keyboard a control without a caption loses its surface too, so no empty pill remains.
    // For fingers the round button stays, even without a caption.
    control->SetLook(!isLine ? Surface::Round : _hasCaption ? Surface::Pill : Surface::None);
    // The line takes its size from its content. The round button is higher than wide by the lip of
    // its surface.
    control->SetSize(isLine ? glm::vec2(kFit) : glm::vec2(_size, _size + Theme::Of(Surface::Round).lipHeight));
}
}
