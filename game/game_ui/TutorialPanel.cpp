/*
 * Shows a card that explains a newly unlocked feature with one large icon and three tips, and
 * moves the tutorial on when the player dismisses it. The panel's type selects everything: its row
 * in the table of looks, the terms of its texts and what closing it completes. Layout builds the
 * card and wires its button to ClosePanelClicked, which closes through TutorialPanelManager before
 * it reports to AlertSystem.
 */
#include "game/game_ui/TutorialPanel.h"
#include "game/game_ui/TutorialPanelManager.h"
#include "game/game_ui/UIManager.h"
#include "game/staff/EMS.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
struct Look { TutorialPanelType type; const char* icon; const char* tips[3]; };
// Rows are found by type, so their order is free, but each type needs exactly one row with three
// tips.
constexpr Look kLooks[] = {
    {TutorialPanelType::RackCustomization, "🌈", {"🎨", "💻", "📐"}},
    {TutorialPanelType::CheckoutCounterUpgrades, "🧑‍🤝‍🧑", {"🧍", "💻", "😊"}},
    {TutorialPanelType::StorageUnlocked, "🚪", {"📦", "🗄️", "🚚"}},
    {TutorialPanelType::TipJarUnlocked, "🫙", {"😊", "👆", "⭐"}},
    {TutorialPanelType::CashierUnlocked, "🧑‍💼", {"🧾", "👋", "💵"}},
    {TutorialPanelType::ShelverUnlocked, "🥫", {"📦", "👋", "💵"}},
    {TutorialPanelType::StoreCustomizationUnlocked, "🎨", {"🖌️", "🏷️", "✏️"}},
    {TutorialPanelType::EMS, "🧑‍💼", {"💻", "💪", "💵"}},
    {TutorialPanelType::EMSIntro, "🧑‍💼", {"💻", "⬆️", "💵"}},
    {TutorialPanelType::StorageShelverUnlocked, "📦", {"🗄️", "👋", "💵"}},
    {TutorialPanelType::EMSIntro_Slider, "🧑‍💼", {"💻", "🎚️", "😊"}},
    {TutorialPanelType::Cleaning, "🧹", {"🗑️", "♻️", "😊"}},
    {TutorialPanelType::CleaningSimple, "🧹", {"🗑️", "🧽", "😊"}},
    {TutorialPanelType::CleanerUnlocked, "🧑‍🔧", {"🧹", "👋", "💵"}},
};
// Stops the build when a type is added without a row. It compares the counts alone, so keeping the
// types distinct is up to whoever edits the table.
static_assert(std::size(kLooks) == kCountOf<TutorialPanelType>);
}

Node TutorialPanel::Layout()
{
    // The result is dereferenced at once, which relies on the table having a row for this type.
    const Look& look = *std::ranges::find(kLooks, _tutorialPanelType, &Look::type);
    // Stem of all the card's texts. A type that formats as Cleaning has the title
    // Tutorial_Cleaning and the tips Tutorial_Cleaning_1 to Tutorial_Cleaning_3, so a new type
    // needs four terms.
    const std::string term = fmt::format("Tutorial_{}", _tutorialPanelType);
    return Card{.title = term, .width = 1340, .gap = 36}(
        Row{.gap = 36}(
            Column{.look = Surface::Offer, .width = 310, .height = 372}(Icon{.icon = look.icon, .size = 220}),
            Column{.width = kFill, .gap = 24, .align = Align::Stretch}(Each(look.tips, [&](const char* icon, int index) {
                return Row{.look = Surface::Well, .height = 108, .gap = 24, .padX = 28}(
                    Icon{.icon = icon, .size = 64},
                    Column{.width = kFill, .align = Align::Stretch}(
                        Label{.term = fmt::format("{}_{}", term, index + 1), .align = Align::Start, .wrap = true})); }))),
        PushButton{.term = "GotIt", .press = {this, &TutorialPanel::ClosePanelClicked}, .width = 380, .leaves = true});
}

void TutorialPanel::ClosePanelClicked()
{
    UIManager::Get().PlayTapSound();
    // The type is still read below, so this panel has to outlive its own closing.
    TutorialPanelManager::Get().CloseTutorialPanel();

    AlertSystem& tutorial = AlertSystem::Get();
    // Closing the introduction counts as a tutorial step only in the variant with central
    // upgrades, and only while the hiring tutorial is still running.
    const bool endsHiring = _tutorialPanelType == TutorialPanelType::EMSIntro &&
                            EMS::Get().experienceType == EMSExperienceType::CentralWithUpgrades &&
                            tutorial.IsActiveAndNotCompleted(AlertName::EmsTutorialHire);
    if (endsHiring) tutorial.OnAlertStepCompleted();
    if (_tutorialPanelType != TutorialPanelType::TipJarUnlocked) return;
    // Marked even if that tutorial isn't running; the step itself is advanced only when it is
    // active.
    tutorial.MarkCompleted(AlertName::InteractTipJar);
    if (tutorial.IsActive(AlertName::InteractTipJar)) tutorial.OnAlertStepCompleted();
}
}
