/*
 * Builds the card that offers the held furniture for sale and warns when goods or boxes would go
 * with it. UpdateFurnitureSellData fills in the name, price and picture and looks up the held
 * object itself, so it must run after Layout has bound the labels and while the furniture is in
 * the player's hands. The sale is left to InteractionSystem.
 */
#include "game/play/FurnitureSellPanel.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/HudPlaces.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "game/store/racks/StorageShelf.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// The warning about what stands on any side of a rack: the player can't see it while carrying the rack. Empty if nothing does.
std::string_view LossWith(const Interactable* held)
{
    const auto* rack = dynamic_cast<const Rack*>(held);
    // The cast of a null pointer is null too, so empty hands and furniture that isn't a rack both
    // end here.
    if (!rack) return "";
    const Object& whole = *rack->MainTransform();
    const std::vector<ProductShelf*> shelves = whole.GetAllInChildren<ProductShelf>(true);
    // Asked first, so a single auto-refill shelf decides the warning even if it is empty or other
    // shelves hold goods.
    if (std::ranges::any_of(shelves, &ProductShelf::isAutoRefill)) return "RefillsAreLostWithIt"; // its goods can't be packed
    if (std::ranges::any_of(shelves, &ProductShelf::HaveItems)) return "GoodsAreLostWithIt";
    // Asked last: a rack with both goods and boxes warns about the goods only.
    return std::ranges::any_of(whole.GetAllInChildren<StorageShelf>(true), &StorageShelf::HaveItems) ? "BoxesAreLostWithIt" : "";
}
}

Node FurnitureSellPanel::Layout()
{
    return kBelowBalances(Card{.title = "SellFurniture", .icon = "💰", .close = {this, &FurnitureSellPanel::CloseFurnitureSellPanel},
                               .width = 1140, .titleAs = &_furnitureSellHeadingText}(
        Icon{.icon = "", .size = 220, .as = &_furnitureImage},
        Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_furnitureSellPriceText},
        Label{.term = "", .tint = Tint::Bad, .wrap = true, .shown = false, .as = &_goodsWarning},
        PushButton{.term = "Sell", .press = {this, &FurnitureSellPanel::SellTheFurniture}}));
}

void FurnitureSellPanel::UpdateFurnitureSellData(float unitPrice, LocalizationType localizationType, const std::string& furnitureImage)
{
    _furnitureSellHeadingText->SetTerm(NameOf(localizationType));
    _furnitureSellPriceText->SetText(Money(unitPrice));
    _furnitureImage->SetPicture(furnitureImage);
    const std::string_view loss = LossWith(InteractionSystem::Get().interactionPicked.Get());
    // The label is reused, so a warning from an earlier rack has to be hidden when nothing would
    // be lost now.
    _goodsWarning->SetActive(!loss.empty());
    if (!loss.empty()) _goodsWarning->SetTerm(loss);
}

void FurnitureSellPanel::CloseFurnitureSellPanel() { ClosePanel(); }

void FurnitureSellPanel::SellTheFurniture() { InteractionSystem::Get().OnRackInteractionDeleteClicked(); }
}
