/*
 * Builds the card that explains a new feature, and handles its closing. The panel type picks a row
 * of pictures from a table and also forms the names of the texts, so one layout serves all types.
 * Closing goes through the panel manager, and for the tip jar it also completes the matching
 * tutorial step.
 */
#include "game/guide/TutorialPanel.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/foundation/types/AlertName.h"
#include "game/guide/Assistant.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/Panels.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/staff/EMS.h"
#include "game/staff/EmployeeUIManager.h"
#include "game/staff/StaffParts.h"
#include <variant>

namespace Marrowby
{
using namespace Engine;

namespace
{
// The picture is an emoji, a staff portrait or a tip jar. The type held by the variant decides
// which CardPicture overload draws it.
struct Look { TutorialPanelType type; std::variant<const char*, EmployeeType, TipJarSkinType> picture; const char* tips[3]; };
constexpr Look kLooks[] = {
    {TutorialPanelType::RackCustomization, "🌈", {"🎨", "💻", "📐"}},
    {TutorialPanelType::CheckoutCounterUpgrades, "🧑‍🤝‍🧑", {"🧍", "💻", "😊"}},
    {TutorialPanelType::StorageUnlocked, "🚪", {"📦", "🗄️", "🚚"}},
    {TutorialPanelType::TipJarUnlocked, TipJarSkinType::TipJar_Default, {"😊", "👆", "⭐"}},
    {TutorialPanelType::CashierUnlocked, EmployeeType::Cashier, {"🧾", "👋", "💵"}},
    {TutorialPanelType::ShelverUnlocked, EmployeeType::ShopShelver, {"📦", "👋", "💵"}},
    {TutorialPanelType::StoreCustomizationUnlocked, "🎨", {"🖌️", "🏷️", "✏️"}},
    {TutorialPanelType::EMS, EmployeeType::Cashier, {"💻", "💪", "💵"}},
    {TutorialPanelType::EMSIntro, EmployeeType::Cashier, {"💻", "⬆️", "💵"}},
    {TutorialPanelType::StorageShelverUnlocked, EmployeeType::StorageShelver, {"🗄️", "👋", "💵"}},
    {TutorialPanelType::EMSIntro_Slider, EmployeeType::Cashier, {"💻", "🎚️", "😊"}},
    {TutorialPanelType::Cleaning, "🧹", {"🗑️", "♻️", "😊"}},
    {TutorialPanelType::CleaningSimple, "🧹", {"🗑️", "🧽", "😊"}},
    {TutorialPanelType::CleanerUnlocked, EmployeeType::Cleaner, {"🧹", "👋", "💵"}},
};
// Layout dereferences the row it finds, so each type needs one. The count catches a forgotten row,
// though not one entered twice.
static_assert(std::size(kLooks) == kCountOf<TutorialPanelType>);

Node CardPicture(const char* emoji) { return Icon{.icon = emoji, .size = 220}; }
Node CardPicture(TipJarSkinType jar) { return Icon{.icon = TipJarPicture(jar, 0.6f), .size = 280}; }
Node CardPicture(EmployeeType type)
{
    // The face comes from the staff screen's data, so the card shows the same person as that
    // screen.
    return Icon{.icon = PortraitOf({.type = type, .face = EMS::Get().uiManager->GetEmployeeUIData(type).face}), .size = 290};
}
}

Node TutorialPanel::Layout()
{
    if (Panels::IsAnyPanelActive()) WidgetOf(this)->SetLook(Surface::Shade); // otherwise it blends into the computer's page
    const Look& look = *std::ranges::find(kLooks, _tutorialPanelType, &Look::type);
    // The type's name becomes part of the term, so renaming an enumerator also means renaming its
    // texts.
    const std::string term = fmt::format("Tutorial_{}", _tutorialPanelType);
    // Made before the card because the shortcut has to be added to the finished button, which is
    // then moved in as the last child.
    Node close = PushButton{.term = "GotIt", .press = {this, &TutorialPanel::ClosePanelClicked}, .width = 380, .leaves = true};
    close->Add<KeyShortcut>(Key::Enter, "Enter");
    return Card{.title = term, .width = 1340, .gap = 36}(
        Row{.gap = 36}(
            Column{.look = Surface::Offer, .width = 310, .height = 372}(std::visit([](auto of) { return CardPicture(of); }, look.picture)),
            Column{.width = kFill, .gap = 24, .align = Align::Stretch}(Each(look.tips, [&](const char* icon, int index) {
                // The index starts at 0 and the terms at 1: the first tip of Cleaning is
                // Tutorial_Cleaning_1.
                const std::string tip = TermForDevice(fmt::format("{}_{}", term, index + 1));
                return Row{.look = Surface::Well, .height = 108, .gap = 24, .padX = 28}(
                    Icon{.icon = icon, .size = 64},
                    Column{.width = kFill, .align = Align::Stretch}(
                        Label{.term = tip, .align = Align::Start, .wrap = true})); }))),
        std::move(close));
}

void TutorialPanel::ClosePanelClicked()
{
    TutorialPanelManager::Get().CloseTutorialPanel();

    AlertSystem& tutorial = AlertSystem::Get();
    if (_tutorialPanelType != TutorialPanelType::TipJarUnlocked) return;
    // Recorded even if the step is not running at the moment, so the tutorial knows that the
    // player has seen the jar explained.
    tutorial.MarkCompleted(AlertName::InteractTipJar);
    // Only the active step may be reported as completed; otherwise the call would concern
    // whichever other step is running.
    if (tutorial.IsActive(AlertName::InteractTipJar)) tutorial.OnAlertStepCompleted();
}
}
