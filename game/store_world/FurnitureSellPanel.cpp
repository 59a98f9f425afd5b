/*
 * Shows a piece of furniture with its price and a button that sells it. Layout sets the pointers
 * to heading, price and picture, so it has to run before UpdateFurnitureSellData fills them. The
 * sale itself is left to the InteractionSystem.
 */
#include "game/store_world/FurnitureSellPanel.h"
#include "engine/core/Numbers.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
using namespace Engine;

Node FurnitureSellPanel::Layout()
{
    return Card{.title = "SellFurniture", .icon = "💰", .close = {this, &FurnitureSellPanel::CloseFurnitureSellPanel}, .width = 980,
                .titleAs = &_furnitureSellHeadingText}(
        Icon{.icon = "", .size = 220, .as = &_furnitureImage},
        Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_furnitureSellPriceText},
        PushButton{.term = "Sell", .press = {this, &FurnitureSellPanel::SellTheFurniture}});
}

void FurnitureSellPanel::UpdateFurnitureSellData(float unitPrice, LocalizationType localizationType, const std::string& furnitureImage)
{
    // The heading is set as a term, by the name of the enum value, while the price below is
    // finished text.
    _furnitureSellHeadingText->SetTerm(NameOf(localizationType));
    _furnitureSellPriceText->SetText("$" + NumberText::Grouped(unitPrice));
    _furnitureImage->SetPicture(furnitureImage);
}

void FurnitureSellPanel::CloseFurnitureSellPanel()
{
    ClosePanel();
    UIManager::Get().PlayTapSound();
}

void FurnitureSellPanel::SellTheFurniture() { InteractionSystem::Get().OnRackInteractionDeleteClicked(); }
}
