/*
 * Adds the present features to a scene and connects them with each other and with the HUD and
 * panel canvases. AddPresents runs one helper for the offers, one for the goods stand and one for
 * the carrying booster, then gives the shop its two shortage panels. The scene must already
 * contain the RVManager, FreeGoodsManager and ShopManager, because they are looked up and used
 * directly.
 */
#include "game/rewards/presents/presents_scene.h"
#include "game/foundation/types/Places.h"
#include "game/kit/GameCanvases.h"
#include "game/models/presents/GoodsStandModel.h"
#include "game/rewards/presents/CarryMoreBoxesHandler.h"
#include "game/rewards/presents/CarryMoreBoxesPanel.h"
#include "game/rewards/presents/FreeGoodsManager.h"
#include "game/rewards/presents/FreeGoodsRewardHandler.h"
#include "game/rewards/presents/FreeGoodsUiHandler.h"
#include "game/rewards/presents/LocationedRewardPropBase.h"
#include "game/rewards/presents/OutOffResourceHandler.h"
#include "game/rewards/presents/PresentParts.h"
#include "game/rewards/presents/RVHUDIcon.h"
#include "game/rewards/presents/RVManager.h"
#include "game/rewards/presents/RVPanel.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
namespace
{
void AddOffers(RVManager& manager, const GameCanvases& canvases)
{
    constexpr float kTagHeight = 0.82f; // metres
    // Until rvPanel is set, the manager finds no running test and lets no offer out.
    manager.rvPanel = Engine::AddPanel<RVPanel>(*canvases.panels);
    // Each RVsOfferDatum keeps a reference to its offer, not a copy, so this list must outlive the
    // manager and must not be rebuilt or resized afterwards.
    for (const RVsOffer& offer : PresentRules::Get().offers)
    {
        const PresentLook& look = LookOf(offer.rVsOffer);
        Engine::Object* present = manager.Owner()->Attach(BuildPresent(look.gift));
        present->SetActive(false);
        auto* prop = present->Add<LocationedRewardPropBase>(ThingTag::AddTo(*canvases.hud, present, kTagHeight));
        // Captures the type and looks the offer up at the press, since its datum doesn't exist
        // until AddOffer has run below. A press while the offer isn't active opens nothing.
        const auto open = [type = offer.rVsOffer] { RVManager::Get().rvPanel->OpenRVPanel(RVManager::Get().GetOfferDatum(type)); };
        manager.AddOffer(offer, prop, RVHUDIcon::AddTo(*canvases.hud, {look.title, look.gift, Engine::Key::H, "H", open}));
    }
}

void AddGoodsStand(FreeGoodsManager& manager, const GameCanvases& canvases)
{
    constexpr float kTagHeight = 1.16f; // between the posts
    Engine::Object* stand = Place(*manager.Owner(), BuildGoodsStand(), Places::kGoodsStand, Places::kGoodsStandYaw);
    // Hidden from the start; the handler attached next is handed to the manager along with the
    // panel.
    stand->SetActive(false);
    manager.freeGoodsRewardHandler = stand->Add<FreeGoodsRewardHandler>(ThingTag::AddTo(*canvases.hud, stand, kTagHeight));
    manager.freeGoodsUiHandler = Engine::AddPanel<FreeGoodsUiHandler>(*canvases.panels);
}

void AddCarryMoreBoxes(Engine::Object& scene, const GameCanvases& canvases)
{
    auto* handler = scene.AddChild("Carry more boxes")->Add<CarryMoreBoxesHandler>();
    auto* panel = Engine::AddPanel<CarryMoreBoxesPanel>(*canvases.panels, handler);
    // The panel needs the handler when it is built and the handler needs the panel, so this half
    // of the link can only be set afterwards.
    handler->carryMoreBoxesBasePanel = panel;
    // This icon stands outside the offers' queue: RVManager doesn't know it, and it stays hidden
    // until it is activated through the handler's pointer or another one.
    handler->openPanelButton =
        RVHUDIcon::AddTo(*canvases.hud, {"CarryMoreBoxes", Gift::Carry, Engine::Key::Y, "Y", {panel, &CarryMoreBoxesPanel::Open}});
}
}

void AddPresents(Engine::Object& scene, const GameCanvases& canvases)
{
    // Comes before the HUD icons are made, because their layout asks for gift pictures.
    AddGiftIcons();
    AddOffers(*scene.GetInChildren<RVManager>(), canvases);
    AddGoodsStand(*scene.GetInChildren<FreeGoodsManager>(), canvases);
    AddCarryMoreBoxes(scene, canvases);
    ShopManager& shop = *scene.GetInChildren<ShopManager>();
    // One class serves both shortages; the flag is true for cash and false for energy.
    shop.outOfCashPanel = Engine::AddPanel<OutOffResourceHandler>(*canvases.panels, true);
    shop.outOfEnergyPanel = Engine::AddPanel<OutOffResourceHandler>(*canvases.panels, false);
    Purse::onEnergyMissing.Add(shop.outOfEnergyPanel.Get(), &OutOffResourceHandler::ShowMissingEnergy);
}
}
