/*
 * Lets a tester replace the variant of an A/B test by a typed or picked text. Opening the panel
 * builds the cards on first use and fills in their values. Applying a card stores its variant and
 * raises onAbTestFetched, the same event a fetch raises, and that brings control back to
 * OnFetched, which refreshes the cards. ListenIn has to run once the scene has its
 * RemoteServicesManager.
 */
#include "game/scene/dev/testers/ABTestingPanel.h"
#include "engine/core/Strings.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr Colour kVariantColours[] = {0xE8503F, 0x4FBB3A, 0x3F74E8, 0x35C4D6, 0xF2BE22, 0xD85BD0};

/// The others have no variants, no control variant, or belong to features that are now tuned in another way.
bool IsOfferedToTesters(ABTestType test)
{
    // The first comparison relies on the order of the enum: VipCustomer and whatever is declared
    // after it are left out, so a new test has to stand before it to be offered.
    return test < ABTestType::VipCustomer && test != ABTestType::AdsIntroduction && test != ABTestType::ImmersiveAdsWaterfall &&
           test != ABTestType::TimedDoubleProfit;
}

std::vector<std::string> DistinctVariants(ABTestType test)
{
    std::vector<std::string> variants;
    // A variant is moved only after the search has compared it; the first of equal texts stays, in
    // its original place.
    for (std::string& variant : ABTestData::GetABTestVariant(test))
        if (!std::ranges::count(variants, variant)) variants.push_back(std::move(variant));
    return variants;
}

Node VariantButton(int index, Action press)
{
    constexpr float kSize = 60;
    auto button = std::make_unique<Button>(std::move(press));
    button->name = "Variant";
    button->SetCatchesTouches(true);
    button->SetArrangement({.flow = Flow::Overlay, .width = kSize, .height = kSize});
    // Colours repeat while numbers go on: with six colours, index 6 gets the first colour again
    // and the label "7".
    return Filled(std::move(button), Patch{Surface::Knob, kVariantColours[size_t(index) % std::size(kVariantColours)]},
                  Label{.term = std::to_string(index + 1), .role = TextRole::HudSmall, .tint = Tint::White});
}

void ApplyToABIntegration(ABTestType test, const std::string& variant)
{
    if (test == ABTestType::EconomyDataSet) // the economy carries the experience over from the set before
    {
        // This has to happen before SetVariant below, as the value read here is the one still in
        // force; afterwards the new variant would be recorded as the previous one.
        Prefs::SetPreviousEconomyDataSetValue(ABTestData::GetABTestIntValue(test));
        Prefs::SetEconomyDataSetPreviouslyChanged(true);
        Prefs::SetEconomyDataSetFetchedSessionValue(Prefs::SessionCountPrefs());
    }
    ABTestData::SetVariant(test, variant);
    RemoteServicesManager::Get().onAbTestFetched.Raise();
}
}

Node ABTestingPanel::Layout()
{
    // The list starts without cards; ShowValues puts them in.
    return Frame("A/B Tests", ScrollColumn{.gap = 14, .as = &_list},
                 PushButton{.term = "Apply All", .press = {this, &ABTestingPanel::UpdateAllNewValues}, .height = Theme::kTouch});
}

void ABTestingPanel::ListenIn(Object& scene)
{
    auto* manager = scene.GetInChildren<RemoteServicesManager>();
    manager->onStatusChanged.Add(this, &ABTestingPanel::SetStatus);
    manager->onAbTestFetched.Add(this, &ABTestingPanel::OnFetched);
}

Node ABTestingPanel::AddCard(ABTestType test)
{
    // The Apply button carries this index and not a pointer to the card, since _cards moves its
    // elements when it grows.
    const size_t index = _cards.size();
    TestCard& card = _cards.emplace_back(TestCard{.abTestType = test});
    // The entry has to be built before the lambda below, which copies the reference that building
    // it fills in. A variant button then just writes its text into this field; nothing is applied
    // until Apply is pressed.
    Node line = Entry{.hint = "Choose a variant, or type one", .name = "Selected", .as = &card.selectedValue};
    const auto variantButton = [selected = card.selectedValue](const std::string& variant, int number) {
        return VariantButton(number, {selected.Get(), &InputField::SetValue, variant}); };
    return Column{.look = Surface::Well, .gap = 8, .padX = 24, .padY = 16, .align = Align::Stretch}(
        Row{.gap = 20}(
            Column{.width = kFill, .align = Align::Start}(Label{.term = std::string(NameOf(test)), .role = TextRole::Chip},
                                                          InfoLine(&card.values)),
            Row{.gap = 18}(Each(DistinctVariants(test), variantButton))),
        Row{.gap = 14}(std::move(line),
                       PushButton{.term = "Apply", .press = {this, &ABTestingPanel::ApplyNewValue, index}, .height = Theme::kTouch}));
}

void ABTestingPanel::ShowValues()
{
    // Cards are made once and later calls change their texts alone, so a refresh leaves alone what
    // has been typed into the other cards.
    if (_cards.empty())
        for (const ABTestType test : ValuesOf<ABTestType>()) if (IsOfferedToTesters(test)) _list->Put(AddCard(test));
    for (const TestCard& card : _cards)
    {
        card.values->SetText(fmt::format("{}\n{}\nApplied Value: <color=#5F07D7>{}</color>",
                                         Titled("Config. Key", ABTestData::GetRemoteConfigKey(card.abTestType)),
                                         Titled("Def. Value", ABTestData::GetStringDefaultValue(card.abTestType)),
                                         ABTestData::GetVariant(card.abTestType)));
    }
}

void ABTestingPanel::OnFetched()
{
    // An event that comes while the panel is closed can be dropped, because Open calls ShowValues
    // anyway.
    if (IsPanelActive()) ShowValues();
}

void ABTestingPanel::ApplyNewValue(size_t card)
{
    InputField& selected = *_cards[card].selectedValue;
    // The text is copied before the field is cleared. Blanks alone count as nothing selected.
    const std::string variant(Trimmed(selected.Value()));
    selected.SetValue("");
    if (!variant.empty()) ApplyToABIntegration(_cards[card].abTestType, variant);
}

void ABTestingPanel::UpdateAllNewValues()
{
    // Each filled card raises its own event, so three filled cards refresh the panel three times;
    // empty ones are skipped.
    for (size_t card = 0; card < _cards.size(); ++card) ApplyNewValue(card);
}
}
