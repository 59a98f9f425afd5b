/*
 * Lets the player pick one product's price by dragging a slider, stepping with buttons or keys, or
 * watching an advertisement, and writes it to the shop data. ShowPriceChangePanel has to run
 * first, since it sets the product, the slider's range and the starting price that the other
 * methods read. Drags and steps both end in Choose, which keeps the price in _salePriceTemp and
 * redraws the figures, while Update lets the knob glide after it. A price picked this way reaches
 * the shop data only on confirmation; an advertisement's price is applied as soon as it has been
 * watched.
 */
#include "game/ordering/PriceChangePanel.h"
#include "engine/core/Numbers.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Panel.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Purse.h"
#include "game/economy/PriceRules.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/Panels.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/Pricing.h"
#include "game/store/racks/PriceTag.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kLowestPrice = 0.1f, kHighestMarkup = 0.3f;
constexpr float kLastEnergyStep = 25;                          // percent above the market price
constexpr float kFirstPriceStep = 0.11f, kPriceStepGrowth = 0.01f; // while the button is held
constexpr int kChangesPerSound = 4;

// Canvas units
constexpr float kPriceCardWidth = 1320, kPriceCardPad = 36, kPriceButtonWidth = 290;
// What the advertisement button leaves of the card's lower row: 1320 - 72 - 290 = 958, less the
// gap. PlaceMarks and the pull of the market price measure with this width too, so they follow
// when the card changes.
constexpr float kScaleWidth = kPriceCardWidth - 2 * kPriceCardPad - kPriceButtonWidth - Theme::kGap;
constexpr float kLowestCardPlace = 20, kAroundTag = 55;
constexpr float kKnobWidth = 66, kMarkWidth = 250;
constexpr float kMarketPull = 14; // this close to the tick, the knob jumps to it
constexpr float kKnobGlide = 18;  // of its remaining way, per second

// A market price of 2.00 gives 2.00 + 2.00 * 0.3 = 2.60. This is both the end of the slider and
// the price an advertisement sets.
float HighestPrice(const Item& item) { return RoundToCents(item.MarketPrice() + item.MarketPrice() * kHighestMarkup); }

/// A plus or minus step that would change the energy stops at the last cent before that: those are the best prices, and easily missed.
float SteppedPrice(float from, float to, float market)
{
    const auto energy = [&](float price) { return Purse::EnergyCalculations(price, market); };
    const float cent = to > from ? 0.01f : -0.01f;
    // Both ends must already be whole cents, as Step passes them; otherwise the walk might step
    // past the end without ever equalling it. If they are the same, the loop is skipped and the
    // price stays.
    for (float price = from; price != to;)
    {
        // Moving comes before looking, so a new press gets away from a price where the last one
        // stopped. Rounding each time keeps float errors from adding up and spoiling the
        // comparisons.
        price = RoundToCents(price + cent);
        // The look is one cent upwards in both directions, so a downward walk also ends on the
        // highest price of a cheaper band. From 1.95 towards 2.06 with a market price of 2.00, it
        // gets no further than 2.00.
        if (price == market || energy(RoundToCents(price + 0.01f)) != energy(price)) return price;
    }
    return to;
}

/// How high up the screen the product's tag appears; of several, the one nearest to the middle.
std::optional<float> HeightOfTag(ItemType itemType)
{
    const Camera* camera = Camera::Live();
    std::optional<float> height;
    // In viewport terms, where the screen is 1 wide and 1 high: a tag further than half of that
    // from the middle doesn't count.
    float least = 0.5f;
    for (const PriceTag* tag : World::Current().FindAll<PriceTag>())
    {
        if (!camera || tag->itemType != itemType) continue;
        const glm::vec3 seen = camera->WorldToViewport(tag->Owner()->Position());
        const float distance = glm::distance(glm::vec2(seen), glm::vec2(0.5f));
        // A point behind the camera can still project near the middle, so its depth is checked as
        // well.
        if (seen.z <= 0 || distance > least) continue;
        least = distance;
        height = seen.y * Screen::Units().y;
    }
    return height;
}

/// A player filling a shelf aims above its tag: then the card goes lower, or else above the tag.
float CardPlace(float cardHeight, std::optional<float> tagHeight)
{
    // Without a tag, or with one that ends below the card's usual lower edge, nothing is covered
    // and the card stays at its usual place.
    if (!tagHeight || *tagHeight + kAroundTag < kAboveBanner.y) return kAboveBanner.y;
    // Heights count from the bottom of the screen. For a card 300 high, a tag at 400 leaves 400 -
    // 55 - 300 = 45, enough to go below it; a tag at 350 leaves -5, so the card goes above it, at
    // 405.
    const float below = *tagHeight - kAroundTag - cardHeight;
    return below >= kLowestCardPlace ? std::min(below, kAboveBanner.y) : *tagHeight + kAroundTag;
}

/// The market price for a new product, so that the green button alone brings a profit.
float OpeningPrice(const Item& item) { return item.salePrice != 0 ? item.salePrice : item.MarketPrice(); }

void TellTutorialOfPrice()
{
    // Either of the two alerts is enough to go on, but the one marked as completed is
    // SliderPriceChange in both cases.
    AlertSystem& tutorial = AlertSystem::Get();
    if (!tutorial.IsActiveAndNotCompleted(AlertName::SliderPriceChange) && !tutorial.IsActiveAndNotCompleted(AlertName::PriceAdjust))
        return;
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::PriceChangeSlider);
    tutorial.MarkCompleted(AlertName::SliderPriceChange);
    tutorial.OnAlertStepCompleted();
}
}

Node PriceChangePanel::Layout()
{
    const auto step = [](const char* sign, const char* name, Action press) {
        return PushButton{.term = sign, .press = std::move(press), .look = Surface::Chip, .role = TextRole::FigureBig, .width = 104,
                          .height = 108, .name = name, .repeats = true}; };
    const Action watchAd{this, &PriceChangePanel::ChangeSalePriceWithRewardedAd};
    Node adButton = Made<ProductAdButton>(watchAd, "TopPriceUses", kPriceButtonWidth);
    // Taken now, because the node itself is moved into the card further down.
    _adButton = adButton->Get<ProductAdButton>();

    Node card = Column{.look = Surface::Card, .width = kPriceCardWidth, .gap = 12, .padX = kPriceCardPad, .padY = 22,
                       .align = Align::Stretch}(
        Row{.gap = 16}(
            Overlay{.as = &_picture},
            Column{.width = kFill, .align = Align::Start}(
                Label{.term = "", .role = TextRole::Heading, .align = Align::Start, .wrap = true, .as = &_nameText},
                Label{.term = "ProfitEach", .align = Align::Start, .as = &_profitText}),
            step("−", "Minus", {this, &PriceChangePanel::PriceChangeMinusClicked}),
            Column{.width = 230}(Label{.term = "", .role = TextRole::FigureBig, .as = &_salePriceText}),
            step("+", "Plus", {this, &PriceChangePanel::PriceChangePlusClicked}),
            Space{0},
            WithKeyAtCorner(Key::Enter, "Enter",
                            PushButton{.term = "SetPrice", .press = {this, &PriceChangePanel::ConfirmSalePriceClicked},
                                       .width = kPriceButtonWidth, .height = 112, .as = &_confirm})),
        Row{.gap = Theme::kGap, .align = Align::Start}(Scale(), std::move(adButton))); // it gives the price at the end of the scale
    MarkForTutorial(*_confirm, AlertSubStepName::PriceChangeSlider);
    // Steps that reach the slider itself go through the same method as the plus and minus buttons,
    // so they get the same growing steps and stops.
    _slider->BindSteps({this, &PriceChangePanel::Step});
    return At{kBottom, kAboveBanner}(Overlay{.as = &_card}(
        std::move(card),
        At{kTopRight, {34, 58}}(PushButton{.term = "", .press = {this, &PriceChangePanel::CloseWithoutConfirming}, .look = Surface::Danger,
                                           .icon = "cross", .width = 88, .height = 94, .name = "Close", .leaves = true})));
}

/// The slider with a tick at the market price; below it, what the store pays and what the market asks.
Node PriceChangePanel::Scale()
{
    const auto mark = [](const char* icon, const char* term, Tint tint, Ref<Widget>* whole, Ref<Text>* text) {
        return At{kLeft}(Row{.width = kMarkWidth, .gap = 6, .as = whole}(
            Icon{.icon = icon, .size = 34}, Label{.term = term, .role = TextRole::Label, .tint = tint, .as = text})); };
    Node scale = Column{.width = kScaleWidth, .gap = 6, .align = Align::Stretch}(
        Overlay{}(SlideBar{.changed = {this, &PriceChangePanel::PriceChangeValueChange}, .width = kScaleWidth,
                           .name = "Price", .as = &_slider},
                  Column{.look = Surface::Knob, .width = 12, .height = 50, .as = &_tick}),
        Overlay{.width = kFill, .height = 38}(mark("📦", "UnitCost", Tint::Default, &_costMark, &_costText),
                                              mark("🏷️", "MarketPrice", Tint::Good, &_marketMark, &_marketPriceText)));
    // The tick lies over the slider. If it caught touches, the knob couldn't be grabbed or dropped
    // around the market price.
    _tick->SetCatchesTouches(false);
    return scale;
}

void PriceChangePanel::ShowPriceChangePanel(ItemType itemType)
{
    const Item& item = ShopDataManager::Get().GetItem(itemType);
    _itemType = itemType;
    // The range comes before the value and before PlaceMarks, which works out positions from the
    // slider's ends.
    _slider->SetRange(kLowestPrice, HighestPrice(item));
    _slider->SetValueQuietly(RoundToCents(OpeningPrice(item)));
    // Read back from the slider, so that knob and chosen price start out equal and Update has
    // nothing to glide.
    _salePriceTemp = _slider->Value();
    _picture->Clear();
    _picture->Put(OnDisc(itemType, 124));
    _nameText->SetTerm(item.name);
    PlaceMarks();
    ShowPrice();
    UpdateRewardedAdButton();

    // Asked before OpenPanel, so that this panel can't be taken for the one underneath. Over
    // another panel the scene is shaded and tags are ignored, because the player isn't looking at
    // a shelf.
    const bool isOverMarket = Panels::IsAnyPanelActive();
    WidgetOf(this)->SetLook(isOverMarket ? Surface::Shade : Surface::None);
    MakeWayForPricing();
    OpenPanel();
    // Comes last because the card's height depends on its texts, and a long product name wraps.
    _card->SetOffset({0, CardPlace(_card->Size().y, isOverMarket ? std::nullopt : HeightOfTag(itemType))});
}

void PriceChangePanel::PlaceMarks()
{
    const Item& item = ShopDataManager::Get().GetItem(_itemType);
    // The knob's centre can't get nearer to either end than half its width, so prices are spread
    // over the rest. With a market price of 2.00 the scale runs from 0.10 to 2.60, and the tick
    // stands (2.00 - 0.10) / 2.50 = 76% along that way.
    const auto placeOf = [&](float price) {
        return (price - _slider->From()) / (_slider->To() - _slider->From()) * (kScaleWidth - kKnobWidth) + kKnobWidth / 2; };
    // The cost's mark keeps a full mark's width to the left of the market's, so their texts don't
    // overlap even when the two prices are close. It then shows the order of the prices rather
    // than the exact place.
    const float market = placeOf(item.MarketPrice()), cost = std::min(placeOf(item.UnitPrice()), market - kMarkWidth);
    _tick->SetOffset({market - kScaleWidth / 2, 0});
    _marketMark->SetOffset({market - kMarkWidth / 2, 0});
    _costMark->SetOffset({std::max(cost - kMarkWidth / 2, 0.0f), 0});
    _costText->SetParameter("VALUE", PriceText(item.UnitPrice()));
    _marketPriceText->SetParameter("VALUE", PriceText(item.MarketPrice()));
}

// Choosing

void PriceChangePanel::Update()
{
    const Input& input = Input::Current();
    const auto isHeld = [&](Key key) { return input.IsHeld(key); };
    // A hold is over only when no pointer is down and none of these keys is held. That resets the
    // growing steps and lets go of the market price.
    if (input.Pointers().empty() && std::ranges::none_of(std::array{Key::Left, Key::Right, Key::Enter, Key::Space}, isHeld))
        OnPriceChangeUp();
    // Covers a share of the remaining way in each frame. The limit of 1 keeps a long frame from
    // overshooting: 18 * 0.1 s would be 1.8. The value is set quietly, since prices passed on the
    // way aren't choices.
    _slider->SetValueQuietly(glm::mix(_slider->Value(), _salePriceTemp, std::min(kKnobGlide * Time::UnscaledDelta(), 1.0f)));
}

void PriceChangePanel::PriceChangeValueChange(float value)
{
    const float market = ShopDataManager::Get().GetItem(_itemType).MarketPrice();
    // Converts the pull from canvas units into money, so it feels equally strong for cheap and
    // expensive goods.
    const float pull = kMarketPull / kScaleWidth * (_slider->To() - _slider->From());
    Choose(RoundToCents(std::abs(value - market) < pull ? market : value));
}

void PriceChangePanel::Step(int direction)
{
    // While the button stays held, further repeats are ignored here, so the player doesn't run
    // past the market price.
    if (_restsAtMarket) return;
    // One hold moves by 0.11, then 0.12, 0.13 and so on, until OnPriceChangeUp starts it over.
    const float way = float(direction) * (kFirstPriceStep + kPriceStepGrowth * float(_heldSteps++));
    // Rounded like the chosen price, because both SteppedPrice and the check below compare for
    // equality.
    const float market = RoundToCents(ShopDataManager::Get().GetItem(_itemType).MarketPrice());
    Choose(SteppedPrice(_salePriceTemp, RoundToCents(std::clamp(_salePriceTemp + way, _slider->From(), _slider->To())), market));
    _restsAtMarket = _salePriceTemp == market;
}

void PriceChangePanel::OnPriceChangeUp()
{
    _heldSteps = 0;
    _restsAtMarket = false;
}

void PriceChangePanel::Choose(float price)
{
    if (price == _salePriceTemp) return;
    // Has to be read before the new price is stored, since EnergyToSet works from _salePriceTemp.
    const int energyBefore = EnergyToSet();
    _salePriceTemp = price;
    if (_valueChangeCount++ % kChangesPerSound == 0) SoundManager::Get().PlaySound(SoundType::PriceSliderAdjustment);
    ShowPrice();
    if (EnergyToSet() == energyBefore) return;
    // A punch that is still running is stopped and its scale undone first; otherwise quick changes
    // would start the next one from a swollen button.
    Tween::StopAll(_confirm.Get());
    _confirm->SetLocalScale(1);
    Tween::PunchScale(_confirm.Get(), glm::vec3(0.08f), 0.25f);
}

void PriceChangePanel::ShowPrice()
{
    const float profit = RoundToCents(_salePriceTemp - ShopDataManager::Get().GetItem(_itemType).UnitPrice());
    _salePriceText->SetText(PriceText(_salePriceTemp));
    _profitText->SetParameter("VALUE", PriceText(profit));
    // Selling at cost counts as bad too, as it earns nothing.
    _profitText->SetTint(profit <= 0 ? Tint::Bad : Tint::Good);
    const int energy = EnergyToSet();
    _confirm->SetLook(energy > 0 ? Surface::Energy : Surface::Primary);
    _confirm->Caption()->SetTerm(energy > 0 ? "SetPriceForEnergy" : "SetPrice");
    _confirm->Caption()->SetParameter("VALUE", std::to_string(energy));
    PriceCheck::Set(*_confirm, {.energy = energy});
}

int PriceChangePanel::EnergyToSet() const
{
    const Item& item = ShopDataManager::Get().GetItem(_itemType);
    return Purse::CalculateEnegy(_salePriceTemp, item.salePrice, item.MarketPrice());
}

// Setting

void PriceChangePanel::ConfirmSalePriceClicked()
{
    if (const int energy = EnergyToSet(); energy > 0)
    {
        // Too little energy leaves the panel open and the price unchanged.
        if (!Purse::HasEnoughEnergy(energy, true)) return;
        Purse::DeductEnergy(energy, EnergySinkType::PremiumPrice);
        CountPricing(DayBasedStatsType::ProductUpgradeCount, LevelBasedStatsType::ProductUpgradeCount);
        const float market = ShopDataManager::Get().GetItem(_itemType).MarketPrice();
        // At a market price of 2.00, a price of 2.60 is 30% above and counts as the maximum, while
        // 2.50 is exactly 25% and doesn't.
        if ((_salePriceTemp - market) / market * 100 > kLastEnergyStep)
            CountPricing(DayBasedStatsType::ProductUpgradeMax, LevelBasedStatsType::ProductUpgradeMax);
    }
    // Stored after the energy is worked out, because that depends on the item's previous price.
    ShopDataManager::Get().ChangeItemPrice(_itemType, _salePriceTemp);
    Leave([] {
        TellTutorialOfPrice();
        AdsCaller::Get().ActionFinished(); });
}

/// The lesson about prices goes on until one is set.
void PriceChangePanel::CloseWithoutConfirming()
{
    // Called whether or not the product already has a price; telling these apart is left to
    // PriceNewProduct.
    if (!AlertSystem::Get().IsActiveAndNotCompleted(AlertName::SliderPriceChange)) ShopDataManager::Get().PriceNewProduct(_itemType);
    Leave({});
}

void PriceChangePanel::Leave(Action onClosed)
{
    // Closing comes first, because ReturnFromPricing gives the controls back only if no panel is
    // active.
    ClosePanel(std::move(onClosed));
    ReturnFromPricing();
}

void PriceChangePanel::UpdateRewardedAdButton()
{
    using enum ProductAdButton::Offer;
    const Item& item = ShopDataManager::Get().GetItem(_itemType);
    const bool isTaught = AlertSystem::Get().IsActiveAndNotCompleted(AlertName::SliderPriceChange);
    // Judged by the price in the shop data, not the one being chosen, so dragging to the end
    // doesn't turn the button to Maxed.
    _adButton->UpdateRewardedAdButton(item.salePrice >= HighestPrice(item) ? Maxed : isTaught ? Barred : Open);
}

void PriceChangePanel::ChangeSalePriceWithRewardedAd()
{
    // The product travels with the callback, since the panel may show another one by the time the
    // advertisement ends.
    AdsManager::Get().PlayRewardedAd(AdCallLocation::ProductLevelUp, {this, &PriceChangePanel::OnAdWatched, _itemType});
}

void PriceChangePanel::OnAdWatched(ItemType itemType, bool watched)
{
    if (!watched) return;
    const float price = HighestPrice(ShopDataManager::Get().GetItem(itemType));
    ShopDataManager::Get().ChangeItemPrice(itemType, price);
    _adButton->CountUse();
    CountPricing(DayBasedStatsType::ProductUpgradeCount, LevelBasedStatsType::ProductUpgradeCount);
    CountPricing(DayBasedStatsType::ProductUpgradeRv, LevelBasedStatsType::ProductUpgradeRv);
    CountPricing(DayBasedStatsType::ProductUpgradeMax, LevelBasedStatsType::ProductUpgradeMax);
    // The reward above went to the product it was watched for; only the display depends on what is
    // shown now.
    if (itemType != _itemType) return;
    _salePriceTemp = price;
    ShowPrice();
    UpdateRewardedAdButton();
}
}
