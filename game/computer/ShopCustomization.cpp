/*
 * Connects the events of the customization panel to the store's sign and painted surfaces. While
 * the component is enabled, a change of name or look goes straight from its event to one handler.
 * The subscriptions are kept in _changes, which OnDisable empties, so enabling again doesn't pile
 * up a second set.
 */
#include "game/computer/ShopCustomization.h"
#include "game/computer/CustomizationApplyPanel.h"
#include "game/models/street/Paintable.h"
#include "game/models/street/StoreParts.h"
#include "game/models/street/StoreSign.h"

namespace Marrowby
{
void ShopCustomization::OnEnable()
{
    using Panel = CustomizationApplyPanel;
    // Looked up once and copied into the handlers, so StoreParts must hold its sign before this
    // component is enabled.
    const Engine::Ref<StoreSign> sign = Get<StoreParts>()->sign;
    _changes.push_back(Panel::OnShopNameChangedEvent.Add([sign](const std::string& name) { sign->SetName(name); }));
    _changes.push_back(Panel::OnShopLogoTextColorChangedEvent.Add([sign](bool isWhite) { sign->SetWhiteLetters(isWhite); }));
    _changes.push_back(Panel::OnShopLogoChangedEvent.Add([sign](const std::string& logo) { sign->SetLogo(logo); }));
    _changes.push_back(Panel::OnShopBannerChangedEvent.Add([sign](Colour banner) { sign->SetBanner(banner); }));

    const auto paints = [this](StoreSurface surface) {
        return [this, surface](const Material& material) { PaintAll(*Owner(), surface, material); }; };
    _changes.push_back(Panel::OnShopExteriorTopChangedEvent.Add(paints(StoreSurface::ExteriorTop)));
    _changes.push_back(Panel::OnShopExteriorWallChangedEvent.Add(paints(StoreSurface::ExteriorWall)));
    _changes.push_back(Panel::OnShopInteriorFloorChangedEvent.Add(paints(StoreSurface::Floor)));
    _changes.push_back(Panel::OnShopInteriorWallChangedEvent.Add(paints(StoreSurface::InteriorWall)));
}
}
