/*
 * Builds the pages for choosing looks and fills them with a card for each option that the screen's
 * rule doesn't hide. Layout runs once and keeps references to an empty holder for each type and to
 * the name editor; Initialize may then run again and again to refill them. The rule sees an option
 * and the selected index, and its answer, together with the option's own purchase data, decides
 * whether the card gets a note or a button. A press reports the option's index and type to the
 * screen.
 */
#include "game/computer/LookPages.h"
#include "engine/core/Numbers.h"
#include "game/economy/LookPictures.h"
#include "game/foundation/Amounts.h"
#include "game/kit/PriceCheck.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kLookOfferHeight = 80;
constexpr int kMostLookColumns = 6; // fit on the narrowest screen

Node LookOffer(const LookOption& option, CustomizationSetupType setup, Action press)
{
    const auto button = [&](std::string term, Surface look, TextRole role) {
        Ref<Button> made;
        Node node = PushButton{.term = std::move(term), .press = press, .look = look, .role = role, .width = kFill,
                               .height = kLookOfferHeight, .name = option.NameTerm(), .as = &made};
        made->Caption()->SetWrapped(look == Surface::SeasonRibbon);
        return node; };
    const auto note = [](const char* icon, const char* term) {
        return Row{.width = kFill, .height = kLookOfferHeight, .gap = 10}(Icon{.icon = icon, .size = 38}, Label{.term = term}); };
    // The order of these checks matters. The screen's verdict comes before ownership, so a
    // selected look gets a note although it is purchased; ownership comes before the way of
    // purchase, so an owned season look can be selected and isn't sent to the season pass.
    if (setup == CustomizationSetupType::Selected) return note("✅", "LookInUse");
    if (setup == CustomizationSetupType::Locked) return note("🔒", "LookVipOnly");
    if (option.purchased) return button("LookSelect", Surface::Plain, TextRole::Chip);
    if (option.purchaseType == PurchaseType::SeasonPass) return button("LookInSeasonPass", Surface::SeasonRibbon, TextRole::HudSmall);
    Node offer = button(PriceTextOf(option), BuyButtonLookOf(option), TextRole::HudSmall);
    // Only this offer has a price to check; the owned and season looks have returned above.
    PriceCheck::Set(*offer, option.cost, option.purchaseType);
    return offer;
}

Node LookCard(const LookOption& option, CustomizationSetupType setup, Action press)
{
    const Surface look = setup == CustomizationSetupType::Selected ? Surface::Offer : Surface::Well;
    return Column{.look = look, .gap = 4, .padX = 12, .padY = 14}(
        Row{.width = kFill}(Label{.term = option.NameTerm(), .role = TextRole::Small, .tint = Tint::Ink}),
        Icon{.icon = LookIcon(option), .size = 140},
        LookOffer(option, setup, std::move(press)));
}
}

std::string PriceTextOf(const LookOption& option)
{
    if (option.purchaseType == PurchaseType::Energy) return "<sprite index=\"0\"> " + NumberText::Short(option.cost);
    return Money(option.cost); // on a narrow screen six digits leave no room for an icon
}

Surface BuyButtonLookOf(const LookOption& option)
{
    return option.purchaseType == PurchaseType::Energy ? Surface::Energy : Surface::Primary;
}

std::vector<Node> LookPages::Layout(StoreNameEditor::Visit visit)
{
    using enum CustomizationType;
    std::vector<Node> pages;
    // These three pairs match the first three headings in order, and the name page added after
    // them matches the fourth.
    for (const auto& [upper, lower] : {std::pair{Logo, Banner}, {ExteriorTop, ExteriorWall}, {InteriorFloor, InteriorWall}})
        pages.push_back(ScrollColumn{.gap = 14}(Section(upper), Section(lower)));
    pages.push_back(Made<StoreNameEditor>(std::move(visit)));
    pages.back()->SetSize({kFill, kFill});
    // Taken while the node is still at hand, since the caller moves the pages into its own layout.
    _nameEditor = pages.back()->Get<StoreNameEditor>();
    return pages;
}

Node LookPages::Section(CustomizationType type)
{
    return Column{.gap = 6, .align = Align::Start}(
        Row{.padX = 12}(Label{.term = TitleTermOf(type)}),
        Column{.width = kFill, .as = &_sections[size_t(type)]});
}

void LookPages::Initialize(const SetupRule& setupOf, const Chosen& chosen)
{
    for (size_t kind = 0; kind < _sections.size(); ++kind)
    {
        const auto type = CustomizationType(kind);
        const int selected = SelectedLook(type);
        std::vector<Node> cards;
        for (const LookOption& option : LookOptions(type))
        {
            // The rule gets the selected index as well because an option doesn't itself say that
            // it is in use.
            const CustomizationSetupType setup = setupOf(option, selected);
            if (setup == CustomizationSetupType::Hide) continue;
            // Both are captured by copy: the card outlives this loop and the caller's `chosen`.
            cards.push_back(LookCard(option, setup, [chosen, option] { chosen(option.index, option.type); }));
        }
        // Few cards get just as many columns: 4 cards make one row of 4, while 9 make a row of 6
        // and a row of 3.
        const int columns = std::min(int(cards.size()), kMostLookColumns);
        _sections[kind]->Clear();
        _sections[kind]->Put(Grid{.columns = columns, .gap = 14}(std::move(cards)));
    }
    _nameEditor->InitializeShopName();
}
}
