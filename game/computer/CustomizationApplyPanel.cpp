/*
 * Lets the player see a look on the store itself before choosing or buying it. ShowPanel checks
 * the option and starts a fade, ApplyCustomization swaps the screen and the camera behind it, and
 * Leave undoes both behind a second fade. `_state` goes from Closed through Opening, Open and
 * Closing back to Closed, and the guards on it make presses during a fade harmless. While it is
 * open, the look is only put on by events; Leave puts on whichever look is then selected.
 */
#include "game/computer/CustomizationApplyPanel.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Screen.h"
#include "game/computer/BalancePill.h"
#include "game/computer/LookPages.h"
#include "game/economy/LookPictures.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/StoreName.h"
#include "game/kit/Confetti.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/IShopExperience.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/ScreenFade.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/Interactable.h"
#include "game/models/street/FieldOfView.h"
#include "game/rewards/season/SeasonPassManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kAdmireSeconds = 1.4f; // a new purchase stays in view

/// The camera glides from one place to the other and keeps the target in the middle.
struct LookOutView { glm::vec3 from, to, target; float fieldOfView; };

// In the order of CustomizationType. Inside they stay within the floor of a new store and above its racks.
constexpr LookOutView kLookOutViews[] = {
    {.from = {-4.6f, 2.2f, -0.6f}, .to = {-3.2f, 2.5f, 0.2f}, .target = {-1.1f, 2.95f, 5.7f}, .fieldOfView = 46},
    {.from = {2.4f, 2.0f, -2.2f}, .to = {0.9f, 2.3f, -1.4f}, .target = {-0.2f, 2.85f, 5.7f}, .fieldOfView = 46},
    {.from = {-0.6f, 4.2f, -2.4f}, .to = {-2.4f, 4.6f, -2.0f}, .target = {1, 4.3f, 6}, .fieldOfView = 52},
    {.from = {4.6f, 3.2f, -5.4f}, .to = {3.0f, 3.6f, -5.0f}, .target = {-0.4f, 4.0f, 6}, .fieldOfView = 50},
    {.from = {-2.4f, 2.7f, 8.4f}, .to = {-1.2f, 2.7f, 8.6f}, .target = {2.4f, 0, 14}, .fieldOfView = 56},
    {.from = {3.6f, 2.3f, 9.6f}, .to = {2.8f, 2.3f, 10.6f}, .target = {-3, 1.2f, 17}, .fieldOfView = 52},
};

void BeginLookOut(CustomizationType type)
{
    constexpr float kGlideSeconds = 3.5f, kNarrowestScreen = 1.6f;
    const LookOutView& view = kLookOutViews[size_t(type)];
    CameraManager& cameras = CameraManager::Get();
    Object* place = cameras.lookOutCam->Owner();
    // The view is held by reference, which is fine because the table outlives the tween. Halfway
    // along the first view the camera is at (-3.9, 2.35, -0.2), still turned to the target.
    const auto glide = [place, &view](float part) {
        const glm::vec3 at = glm::mix(view.from, view.to, part);
        place->SetPose(at, glm::quatLookAtLH(glm::normalize(view.target - at), glm::vec3(0, 1, 0))); };
    // Puts the camera at the start of its path before it is enabled below, so the first picture
    // isn't of the last place it visited.
    glide(0);
    Tween::StopAll(place);
    Tween::Value(place, 0, 1, kGlideSeconds, glide);
    cameras.lookOutCam->SetFieldOfView(FieldOnScreen(view.fieldOfView, kNarrowestScreen, Screen::Aspect()));
    cameras.EnableLookOutCam(true);
}

/// The highlighted thing and the rows of icons are hidden while the view is elsewhere.
void SetPlayerPresent(bool present)
{
    // There may be nothing in view, and then just the rows are moved.
    if (Interactable* inView = Hands::Get().interactionInView.Get()) inView->BaseInteract(present);
    if (Hands::anyCounterActivatedByUser) return; // the counter has already hidden the rows
    auto* rows = World::Current().Find<HUDButtonHolder>();
    rows->MoveHorizontalHolderInsideCanvas(present);
    rows->MoveVerticalHolderInsideCanvas(present);
}
}

Node CustomizationApplyPanel::Layout()
{
    constexpr float kButtonWidth = 500;
    // Apply and Buy share the Enter key, which works because ShowOffer leaves just one of them
    // active.
    const auto byEnter = [](Node button) { // the arrow keys select nothing while the middle of the screen is free
        button->Add<KeyShortcut>(Key::Enter, "Enter");
        return button; };
    auto confetti = std::make_unique<Confetti>();
    // The pointer is taken while the confetti is still at hand: below, it moves into the layout,
    // which owns it from then on.
    _confetti = confetti.get();
    return Overlay{.width = kFill, .height = kFill}(
        At{kTopRight}(Row{.gap = 16}(Made<BalancePill>(BalancePill::Of::Cash), Made<BalancePill>(BalancePill::Of::Energy))),
        At{kBottom}(Row{.look = Surface::Card, .width = 1340, .gap = 22, .padX = 36, .padY = 22, .as = &_bar}(
            Icon{.icon = "", .size = 132, .as = &_sample},
            Column{.width = kFill, .align = Align::Start}(
                Label{.term = "", .role = TextRole::Label, .align = Align::Start, .as = &_customizationTitle},
                Label{.term = "", .role = TextRole::Heading, .align = Align::Start, .as = &_optionName}),
            PushButton{.term = "LookBack", .press = {this, &CustomizationApplyPanel::CloseUI}, .look = Surface::Plain,
                       .role = TextRole::Chip, .leaves = true, .as = &_backButton},
            byEnter(PushButton{.term = "LookApply", .press = {this, &CustomizationApplyPanel::SelectCustomization}, .icon = "tick",
                               .width = kButtonWidth, .as = &_applyButton}),
            byEnter(PushButton{.term = "LookBuy", .press = {this, &CustomizationApplyPanel::PurchaseCustomization}, .width = kButtonWidth,
                               .as = &_buyButton}),
            Row{.width = kButtonWidth, .gap = 14, .as = &_bought}(
                Icon{.icon = "🎉"}, Label{.term = "LookBought", .role = TextRole::Heading, .tint = Tint::Good}))),
        Node(std::move(confetti)));
}

void CustomizationApplyPanel::DataLoaded()
{
    OnShopNameChangedEvent.Raise(StoreName());
    OnShopLogoTextColorChangedEvent.Raise(Prefs::NameTextIsWhite());
    // Dresses the whole store again from the stored choices. A look that is being tried on stays
    // on, or else the player would see the old one under an offer for the new.
    for (int kind = 0; kind < kCountOf<CustomizationType>; ++kind)
    {
        const auto type = CustomizationType(kind);
        const bool isTriedOn = _state == State::Open && type == _option.type;
        PutOnStore(type, isTriedOn ? _option.index : SelectedLook(type));
    }
}

void CustomizationApplyPanel::PutOnStore(CustomizationType type, int index)
{
    // Tells the listeners what to show and doesn't record a choice; that is left to SelectLook.
    const ShopDataManager& economy = ShopDataManager::Get();
    switch (type)
    {
    case CustomizationType::Logo: return OnShopLogoChangedEvent.Raise(economy.GetCustomizationLogo(index).icon);
    case CustomizationType::Banner: return OnShopBannerChangedEvent.Raise(economy.GetCustomizationBanner(index).bannerColor);
    case CustomizationType::ExteriorTop: return OnShopExteriorTopChangedEvent.Raise(CoveringOf(type, index));
    case CustomizationType::ExteriorWall: return OnShopExteriorWallChangedEvent.Raise(CoveringOf(type, index));
    case CustomizationType::InteriorFloor: return OnShopInteriorFloorChangedEvent.Raise(CoveringOf(type, index));
    case CustomizationType::InteriorWall: return OnShopInteriorWallChangedEvent.Raise(CoveringOf(type, index));
    }
}

void CustomizationApplyPanel::ShowPanel(int index, CustomizationType customizationType, bool fromShop)
{
    ShowPanel(index, customizationType,
              Origin{.leave = [=] { if (fromShop) IShopExperience::Instance()->CloseShopPanel(false); },
                     .comeBack = [] { IShopExperience::Instance()->OpenShopPanel(ShopPanelType::Customize, nullptr, true); }});
}

void CustomizationApplyPanel::ShowPanel(int index, CustomizationType customizationType, Origin origin)
{
    // A second tap during the fade, or while a look is already on show, is ignored.
    if (_state != State::Closed) return;
    const LookOption option = LookOptions(customizationType).at(size_t(index));
    // Looks of the season pass aren't offered here. With an active season the player is taken to
    // the look there, with the same way back, and this panel stays Closed; without one, nothing
    // happens.
    if (option.AwaitsSeasonPass())
    {
        if (!Prefs::SeasonPassActive()) return;
        SeasonPassManager::Get().ShowLookInSeasonPass(option.type, option.index, origin.comeBack);
        return origin.leave();
    }
    // A look that is already owned can be tried on whatever the balance.
    if (!option.purchased && !Purse::HasEnoughDynamicCurrency(option.cost, option.purchaseType)) return;
    // The state, the option and the origin are all set before the fade begins, since
    // ApplyCustomization relies on them when the fade calls it.
    _state = State::Opening;
    _option = option;
    _origin = std::move(origin);
    SceneRef<ScreenFade>()->FadePanelIn(Action(this, &CustomizationApplyPanel::ApplyCustomization));
}

void CustomizationApplyPanel::ApplyCustomization()
{
    _state = State::Open;
    OpenPanel(); // before the other screen closes, so that the HUD doesn't flash up in between
    _origin.leave();
    SetPlayerPresent(false);
    BeginLookOut(_option.type);
    // Shown whether or not it is owned; the stored choice is still the old one, and that is what
    // Leave falls back on.
    PutOnStore(_option.type, _option.index);
    ShowOffer();
    SceneRef<ScreenFade>()->FadePanelOut();
}

void CustomizationApplyPanel::ShowOffer()
{
    _sample->SetPicture(LookIcon(_option));
    _customizationTitle->SetTerm(TitleTermOf(_option.type));
    _optionName->SetTerm(_option.NameTerm());
    _backButton->SetActive(true);
    // Exactly one of the two buttons is shown, depending on whether the look is owned.
    _applyButton->SetActive(_option.purchased);
    _buyButton->SetActive(!_option.purchased);
    _buyButton->SetLook(BuyButtonLookOf(_option));
    PriceCheck::Set(*_buyButton, _option.cost, _option.purchaseType);
    _buyButton->Caption()->SetParameter("VALUE", PriceTextOf(_option));
    _bought->SetActive(false);
}

void CustomizationApplyPanel::SelectCustomization()
{
    if (_state != State::Open || !_option.purchased) return;
    // Must come before CloseUI, because Leave dresses the store in whatever is selected by then.
    SelectLook(_option);
    CloseUI();
}

void CustomizationApplyPanel::PurchaseCustomization()
{
    // BuyLook stands last, so it is tried only for an unowned look on an open panel. If it fails,
    // the panel stays open as it was.
    if (_state != State::Open || _option.purchased || !BuyLook(_option)) return;
    // From here on the back button and the Enter key do nothing, so the purchase can be admired
    // for its 1.4 seconds without a second departure being started.
    _state = State::Closing;
    _backButton->SetActive(false);
    _buyButton->SetActive(false);
    _bought->SetActive(true);
    _confetti->Play();
    Tween::PunchScale(_bar.Get(), glm::vec3(0.05f), 0.45f, {.frequency = 4});
    SoundManager::Get().PlaySound(SoundType::Product_Upgrade, hapticForce::Medium);
    // Calls FadeAndLeave directly, as CloseUI would turn back at a state that is no longer Open.
    Delay("FadeAndLeave", kAdmireSeconds, [this] { FadeAndLeave(); });
}

void CustomizationApplyPanel::CloseUI()
{
    if (_state != State::Open) return;
    _state = State::Closing;
    FadeAndLeave();
}

void CustomizationApplyPanel::FadeAndLeave()
{
    SceneRef<ScreenFade>()->FadePanelIn(Action(this, &CustomizationApplyPanel::Leave));
}

void CustomizationApplyPanel::Leave()
{
    _state = State::Closed;
    // After a mere look round this brings the old look back; after SelectCustomization it is the
    // one just chosen.
    PutOnStore(_option.type, SelectedLook(_option.type));
    CameraManager::Get().EnableLookOutCam(false);
    SetPlayerPresent(true);
    // The other screen opens before this panel closes, the mirror image of the order in
    // ApplyCustomization.
    _origin.comeBack();
    ClosePanel({}, true, true);
    SceneRef<ScreenFade>()->FadePanelOut();
}
}
