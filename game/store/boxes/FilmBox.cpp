/*
 * Fills a box with units of one catalogue film and decides how the open box deals with what the
 * player looks at. Of its contents the box itself stores just the film's index: name, icon, model
 * and rack rules are looked up again through FilmIn. SetBox therefore comes before all that
 * depends on the film, and Restore ends in it once the saved index has been checked.
 */
#include "game/store/boxes/FilmBox.h"
#include "engine/text/Texts.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/BoxModel.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
namespace
{
constexpr int kFilmsInBox = 2;

const Film& FilmIn(const FilmBox& box) { return ShopDataManager::Get().GetRackFilm(box.GetFilmIndex()); }
}

FilmType FilmTypeOf(DesignType designType)
{
    if (designType == DesignType::Xmas) return FilmType::RackFilm_Xmas;
    if (designType == DesignType::CNY) return FilmType::RackFilm_CNY;
    return designType == DesignType::Love25 ? FilmType::RackFilmLove25 : FilmType::None;
}

FilmBox::FilmBox(const BoxWrap& wrap) : UnitBox(OrderType::Film, kFilmsInBox), _wrap(wrap) {}

void FilmBox::SetBox(int filmIndex, int quantity, bool isOpen)
{
    // Stored first, because FilmIn reads it in the next line.
    _filmIndex = filmIndex;
    const Film& film = FilmIn(*this);
    Fill({.name = Engine::LiveTerm(film.name), .emoji = film.icon, .category = _wrap.AsCategory(), .colour = _wrap.paper}, film.model,
         quantity, isOpen);
}

FilmType FilmBox::GetFilmType() const { return FilmTypeOf(FilmIn(*this).designType); }

bool FilmBox::IsValidRack(RackType rackType, VariationType rackVariationType, DesignType rackDesignType) const
{
    // Only racks still in the default design qualify: one that already wears DesignType::Xmas is
    // refused, even by the same film.
    const Film& film = FilmIn(*this);
    return rackType == film.supportedRackType && std::ranges::count(film.supportedRackVariationsType, rackVariationType) > 0 &&
           rackDesignType == DesignType::Default;
}

LocalizationType FilmBox::ReasonToKeep() const { return ItemsAvailable() ? LocalizationType::FilmsLeftInBox : LocalizationType::None; }

void FilmBox::ShowContents() const { Toasts::ShowFilmInBoxText(FilmIn(*this), ItemsCount()); }

void FilmBox::OnBoxOpenClose(Interactable* interactionInView)
{
    // The pointer must not be null: the cast would let that through, but the branch after it reads
    // the type.
    if (auto* shelf = dynamic_cast<ProductShelf*>(interactionInView))
    {
        ShowShelfInView(*shelf, IsValidRack(shelf->GetRackType(), shelf->GetRackVariationType(), shelf->GetRackDesignTypeType()));
    }
    else if (interactionInView->interactionType == InteractionType::TrashBin)
    {
        interactionInView->Interact(false);
        Hands::Get().TriggerInteractionInView(interactionInView);
    }
}

void FilmBox::Describe(BoxData& record) const
{
    UnitBox::Describe(record);
    record.itemIndex = _filmIndex;
    // Restore doesn't read this, since the type follows from the index.
    record.subCategoryIndex = int32_t(GetFilmType());
}

bool FilmBox::Restore(const BoxData& record)
{
    // With 5 films, 0 to 4 pass. On -1 or 5 the box keeps what it had.
    if (record.itemIndex < 0 || record.itemIndex >= ShopDataManager::Get().GetRackFilmCount()) return false;
    SetBox(record.itemIndex, record.quantity, record.isOpen);
    return true;
}
}
