/*
 * Relates a shelf to what the player holds: whether it lights up, where the next unit would go and
 * what the preview shows, and what happens when a film is put on. Placing questions are answered
 * by `CanPlace` on the player's behalf, so the preview agrees with what `PlaceItem` would do. A
 * film is checked, announced to the rack and flown over, and then the whole rack is replaced by a
 * filmed one.
 */
#include "engine/visual/Model.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/store/ArcFlight.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/Box.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
void ProductShelf::BaseInteract(Interactable* interactionPicked)
{
    canHighlight = true;
    StartPreview();
    if (const auto* box = dynamic_cast<ProductBox*>(interactionPicked); box && box->IsOpen())
    {
        // Only the kind of rack counts here, not whether there is space, so a full shelf of the
        // right kind still counts as right.
        const bool belongsHere = ShopDataManager::Get().GetItemRackType(box->GetItemType()) == GetRackType();
        Interact(belongsHere);
        if (belongsHere) Hands::Get().ShowActionHandFor(AlertName::ProductPlace);
    }
    else if (const auto* films = dynamic_cast<FilmBox*>(interactionPicked); films && films->IsOpen())
    {
        const bool fits = films->IsValidRack(GetRackType(), GetRackVariationType(), GetRackDesignTypeType());
        if (fits) GetRack()->ApplyFilm(films->GetFilmType());
        Interact(fits);
    }
    else if (const auto* box = dynamic_cast<Box*>(interactionPicked); box && HaveItems() && box->TakesFromShelf(itemType))
    {
        Interact(true);
    }
    else
    {
        canHighlight = false;
    }
}

std::optional<size_t> ProductShelf::NextPlaceFor(const Interactable& held) const
{
    const auto* box = dynamic_cast<const ProductBox*>(&held);
    if (!box || !box->IsOpen() || !box->ItemsAvailable()) return std::nullopt;
    if (CanPlace(box->GetItemType(), ShelfProdPlacingType::ByPlayer) != PlacementResult::Success) return std::nullopt;
    // Places fill in order, so with 5 units on the shelf the next one goes to index 5.
    return _units.size();
}

// Unlike `NextPlaceFor`, this doesn't ask whether a product box is open or has anything left;
// `Rack::ShelfFor` uses it to prefer one shelf to another.
bool ProductShelf::IsRightFor(const Box& held) const
{
    if (const auto* box = dynamic_cast<const ProductBox*>(&held))
        return CanPlace(box->GetItemType(), ShelfProdPlacingType::ByPlayer) == PlacementResult::Success;
    return HaveItems() && held.TakesFromShelf(itemType);
}

Shelf::Preview ProductShelf::PreviewOf(const Interactable& held, size_t nextPlace) const
{
    // The cast relies on `nextPlace` coming from `NextPlaceFor`, which gives one for product boxes
    // only.
    const Item& item = ShopDataManager::Get().GetItem(static_cast<const ProductBox&>(held).GetItemType());
    const Engine::Tree unit = item.model.Build();
    const std::vector<glm::vec3> places = PlacesFor(item, *unit);
    // All places still free are shown, not just the next: with 12 places and 5 units, the last 7.
    return {{places.begin() + std::ptrdiff_t(nextPlace), places.end()}, unit->Get<Engine::Model>()->Solids()};
}

// Only a rack in its default design qualifies, so one film can't go over another.
bool ProductShelf::IsValidRack(const Film& film, RackType rackType, VariationType rackVariationType, DesignType rackDesignType)
{
    return rackType == film.supportedRackType && std::ranges::count(film.supportedRackVariationsType, rackVariationType) > 0 &&
           rackDesignType == DesignType::Default;
}

FilmingResult ProductShelf::ApplyFilm(int filmIndex, Engine::Object* film)
{
    const Film& record = ShopDataManager::Get().GetRackFilm(filmIndex);
    ProductRack& rack = *ParentRack();
    // The whole rack will be replaced, so shelves on all its sides have to be done growing. The
    // same answer stands for customers, a blocked rack and a running refill.
    if (rack.IsCustomerOnRack() || !rack.isAccessible ||
        std::ranges::any_of(rack.MainTransform()->GetAllInChildren<ProductShelf>(), &ProductShelf::IsRefilling))
        return FilmingResult::CustomersOnRack;
    // Without a filmed rack to replace this one, the film would be lost.
    if (!IsValidRack(record, GetRackType(), GetRackVariationType(), GetRackDesignTypeType()) || rack.IsFilming() ||
        !ShopAssetManager::Get().GetFilmedRackTemplate(GetRackType(), GetRackVariationType(), record.designType))
        return FilmingResult::RackNotSupported;
    // Set before the flight: from now on a save records the new design, and `IsFilming` turns a
    // second film away.
    rack.SetComingDesign(record.designType);
    film->SetParent(Owner());
    StartRoutine(Wrap(film, record.designType));
    return FilmingResult::Success;
}

Engine::Routine ProductShelf::Wrap(Engine::Ref<Engine::Object> film, DesignType design)
{
    co_await MoveObjectOnCurve(film, {});
    SoundManager::Get().PlaySound(SoundType::ItemPlacement, hapticForce::Light);
    if (film) film->Destroy();
    // If the rack was replaced, the routine ends without touching it again. If not, the announced
    // design is withdrawn, so that the rack is saved as it is and can be filmed later.
    if (!ShopAssetManager::Get().ReplaceRack(*GetRack(), GetRackType(), GetRackVariationType(), design))
        ParentRack()->SetComingDesign(std::nullopt);
}
}
