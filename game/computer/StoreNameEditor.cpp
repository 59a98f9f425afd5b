/*
 * Lets the player type a store name, see it on a preview of the sign, pick white or black
 * lettering and save. Layout builds the widgets and fills the references that the other methods
 * use, so it has to run before InitializeShopName, which loads the saved logo, banner, name and
 * colour. Edits go through ShowTypedName, which refreshes the preview, the button and the price.
 * Saving pays, stores the name, tells listeners and loads the saved state again, while the
 * lettering is stored as soon as it is picked.
 */
#include "game/computer/StoreNameEditor.h"
#include "engine/input/Input.h"
#include "engine/text/TypedText.h"
#include "engine/tween/Tween.h"
#include "game/computer/CustomizationApplyPanel.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/StoreName.h"
#include "game/foundation/types/StoreNameText.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/SoundManager.h"
#include "game/models/street/StoreSign.h"

namespace Marrowby
{
using namespace Engine;

Node StoreNameEditor::Layout()
{
    constexpr float kWidth = 1020;
    return Column{.width = kFill, .height = kFill, .gap = Theme::kGap}(
        Column{.look = Surface::Inset, .width = kFill, .height = kFill}(Sign()),
        Column{.look = Surface::Well, .width = kFill, .padY = 32}(Column{.width = kWidth, .gap = 22, .align = Align::Start}(
            Row{.width = kFill, .gap = 20}(
                Entry{.hint = "StoreNameHint", .changed = [this](const std::string&) { ShowTypedName(); },
                      .ended = [this](const std::string&) { TypingEnded(); }, .limit = kStoreNameLength, .name = "StoreName",
                      .as = &_shopNameInputField},
                PushButton{.term = "SaveName", .press = {this, &StoreNameEditor::ClickSaveNameButton}, .width = 320, .height = 96,
                           .as = &_save}),
            Label{.term = "", .role = TextRole::Label, .align = Align::Start, .as = &_priceNote},
            Divider{},
            Row{.gap = 24}(
                Label{.term = "Lettering"},
                Tabs{}(Lettering("LettersWhite", "⚪", true, &_white), Lettering("LettersBlack", "⚫", false, &_black))))));
}

Node StoreNameEditor::Sign()
{
    constexpr float kHeight = 160;
    // The banner and the name are made ahead of the tree so that references to them can be kept.
    // The moves below hand both over to the overlay, so the local variables must not be used after
    // that.
    Node banner = Patch{.look = Surface::Well, .colour = {}};
    _banner = static_cast<Image*>(banner.get());
    auto name = std::make_unique<StoreNameText>(TextRole::FigureBig);
    _shopNameText = name.get();
    return Row{.look = Surface::Offer, .width = 1040, .gap = 14, .padX = 14, .padY = 14, .as = &_sign}(
        Overlay{.look = Surface::Well, .width = kHeight, .height = kHeight}(Icon{.icon = "", .size = 116, .as = &_logo}),
        Overlay{.width = kFill, .height = kHeight}(std::move(banner), Row{.width = kFill, .padX = 28}(std::move(name))));
}

Node StoreNameEditor::Lettering(const char* term, const char* icon, bool isWhite, Ref<Toggle>* as)
{
    // Reacts only to being switched on, so that the tab being left doesn't store its own colour.
    const auto chosen = [this, isWhite](bool on) { if (on) ChangeShopNameTextColor(isWhite); };
    return Tab{.term = term, .changed = chosen, .icon = icon, .as = as};
}

void StoreNameEditor::InitializeShopName()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    _logo->SetPicture(economy.GetCustomizationLogo(SelectedLook(CustomizationType::Logo)).icon);
    _banner->SetColour(economy.GetCustomizationBanner(SelectedLook(CustomizationType::Banner)).bannerColor);
    _shopNameInputField->SetValue(StoreName());
    ChangeShopNameTextColor(Prefs::NameTextIsWhite());
    // Comes last, because the preview, the button and the price are worked out from the field's
    // value set above.
    ShowTypedName();
}

void StoreNameEditor::ChangeShopNameTextColor(bool isWhite)
{
    Prefs::SetNameTextIsWhite(isWhite);
    // The tabs' own handler calls this method, so they are set quietly to keep it from being
    // entered again.
    _white->SetOnQuietly(isWhite);
    _black->SetOnQuietly(!isWhite);
    _shopNameText->SetColour(StoreSign::Ink(isWhite));
    CustomizationApplyPanel::OnShopLogoTextColorChangedEvent.Raise(isWhite);
}

std::string StoreNameEditor::TypedName() const { return AsStoreName(_shopNameInputField->Value()); }

/// Only restored progress can have a count other than 0 or 1; such a store keeps its name.
bool StoreNameEditor::IsNewName() const
{
    const int count = Prefs::ShopNameEditCount();
    // Case is ignored, so a store called "Corner" can't be renamed to "CORNER".
    return (count == 0 || count == 1) && !ReadsTheSameIgnoringCase(TypedName(), StoreName());
}

// Worked out anew on each call, since a save marks the visit as edited and that can change the
// result.
int StoreNameEditor::Price() const { return PriceOfRenaming(Prefs::ShopNameEditCount(), _visit.isNameEdited()); }

void StoreNameEditor::ShowTypedName()
{
    const bool costs = Price() > 0;
    _shopNameText->SetText(TypedName());
    _save->SetInteractable(IsNewName());
    _save->SetLook(costs ? Surface::Energy : Surface::Primary);
    PriceCheck::Set(*_save, {.energy = Price()});
    _save->Caption()->SetTerm(costs ? "SaveNameFor" : "SaveName");
    _priceNote->SetTerm(costs ? "RenamingCosts" : "RenamingIsFree");
    // The figure is the price after one earlier edit with none in this visit, not the current
    // price, so the note can name it even while renaming is free.
    for (Text* text : {_save->Caption(), _priceNote.Get()}) text->SetParameter("VALUE", std::to_string(PriceOfRenaming(1, false)));
}

/// Enter saves the name as well, but never spends energy.
void StoreNameEditor::TypingEnded()
{
    if (Input::Current().IsHeld(Key::Enter) && Price() == 0) ClickSaveNameButton();
}

void StoreNameEditor::ClickSaveNameButton()
{
    // TypingEnded calls this directly, past the disabled state of the button, so the name has to
    // be checked here too.
    if (!IsNewName()) return;
    if (const int price = Price(); price > 0)
    {
        // Leaves before anything is deducted or stored, and the typed name stays in the field.
        if (!Purse::HasEnoughEnergy(price, true)) return;
        Purse::DeductEnergy(price, EnergySinkType::Customization);
    }
    // Must follow the payment, because Price depends on whether the visit is marked as edited.
    _visit.nameEdited();
    Prefs::SetShopName(TypedName());
    CustomizationApplyPanel::OnShopNameChangedEvent.Raise(StoreName());
    // Puts the stored name back into the field, so that IsNewName turns false and the button is
    // disabled until the next edit. It also raises the lettering event once more.
    InitializeShopName();
    SoundManager::Get().PlaySound(SoundType::Alert_Completed, hapticForce::Light);
    Tween::PunchScale(_sign.Get(), glm::vec3(0.06f), 0.45f, {.frequency = 4});
}
}
