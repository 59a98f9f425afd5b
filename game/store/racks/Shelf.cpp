/*
 * Passes aim and clicks on a shelf to its rack, and shows where the next thing will go. A derived
 * shelf calls `StartPreview`; the routine then asks `NextPlaceFor` each frame and calls
 * `PreviewOf` when the answer has changed. `DeInteract` ends the routine and clears what it drew.
 */
#include "game/store/racks/Shelf.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/BuildPreview.h"
#include "game/store/racks/Rack.h"

namespace Marrowby
{
Shelf::Shelf(Rack* rack, const ShelfRoom* room) : Interactable(InteractionType::Shelf), _interactableRack(rack), _room(*room) {}

Rack* Shelf::GetRack() const { return _interactableRack.Get(); }
RackType Shelf::GetRackType() const { return _interactableRack->GetRackType(); }
VariationType Shelf::GetRackVariationType() const { return _interactableRack->GetVariationType(); }
DesignType Shelf::GetRackDesignTypeType() const { return _interactableRack->GetDesignType(); }

void Shelf::Interact(bool isRightInteraction) { _interactableRack->Interact(isRightInteraction); }

void Shelf::DeInteract()
{
    // The routine stops first, so that it can't draw a new preview after the old one is removed.
    _previewing.Stop();
    RemovePreview();
    _interactableRack->BaseInteract(false);
    _interactableRack->ResetFilm();
}

void Shelf::StartPreview()
{
    // Calling this again while the routine runs changes nothing.
    if (!_previewing) _previewing = StartRoutine(KeepPreview());
}

Engine::Routine Shelf::KeepPreview()
{
    Engine::Ref<Interactable> shownFor;
    std::optional<size_t> shownAt;
    for (;; co_await Engine::NextFrame())
    {
        const Engine::Ref<Interactable> held = Hands::Get().interactionPicked;
        const std::optional<size_t> place = held ? NextPlaceFor(*held) : std::nullopt;
        // Models are rebuilt only when the held thing or its place changes, such as from place 2
        // to 3 after a box went in.
        if (held == shownFor && place == shownAt) continue;
        shownFor = held;
        shownAt = place;
        RemovePreview();
        if (!place) continue;
        Preview preview = PreviewOf(*held, *place);
        _preview = Owner()->Attach(Thing("Free places", FreePlaces(_room, preview.freePlaces)));
        // `freePlaces` must not be empty here: whoever gives a place in `NextPlaceFor` must return
        // at least that one.
        Engine::Object* next = _preview->Attach(Thing("Next", NextUnit(std::move(preview.next), preview.freePlaces[0])));
        next->Add<Engine::Outline>(Engine::Theme::kGuide, 5.0f)->SetEnabled(true);
    }
}

void Shelf::RemovePreview()
{
    if (_preview) _preview->DestroyImmediate();
}

void Shelf::OnPointerDown(const Engine::Pointer&)
{
    if (Hands::Get().CanInteract()) Hands::Get().RackMouseDown(_interactableRack->MainTransform());
}

void Shelf::OnPointerUp(const Engine::Pointer&) { Hands::Get().RackMouseUp(); }
}
