/*
 * Builds the card of an upgrade: its title and XP, a picture of what it brings, and the price or
 * the reason why it can't be bought. The picture depends on the kind: a licence shows its goods, a
 * floor or storage step a drawn plan with the area gained, a capacity step some customers and a
 * newcomer. The offer and the purchase come from the upgrade rules, and the card changes its text
 * only after a purchase succeeds. ShowUpgrades fills a list with such cards in the order given.
 */
#include "game/computer/UpgradeCard.h"
#include "engine/core/Numbers.h"
#include "engine/text/Icons.h"
#include "engine/visual/ModelIcon.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/Places.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kGoodsHeight = 112, kPlanHeight = 146; // both let a third row of cards peep into the page

/// A room from above as it is before a step, with what the step adds at its right or left in orange. Drawn to scale, that part would be as
/// thin as a hair.
std::string PlanIcon(bool isStorage, int step, bool isLeft)
{
    // The drawing is registered under this name, so a later card for the same step reuses it. The
    // side isn't part of the name because a step takes it from its own strip.
    std::string name = fmt::format("{} plan {}", isStorage ? "storage" : "store", step);
    if (Icons::Find(name)) return name;

    constexpr float kUpper = 0.1f, kHigh = 0.8f, kNew = 0.2f;
    // Positions and sizes are fractions of the picture, with room and addition centred together.
    // For store step 0 the width is 0.64, which leaves a margin of 0.08: an addition at the right
    // gives left = 0.08 and added = 0.72, one at the left gives left = 0.28 and added = 0.08. The
    // width may not exceed 0.8 or the plan runs over the edge, which storage reaches at step 5.
    const float width = isStorage ? 0.5f + 0.06f * float(step) : 0.64f + 0.014f * float(step);
    const float left = (1 - width - kNew) / 2 + (isLeft ? kNew : 0), added = isLeft ? left - kNew : left + width;
    Picture::Face plan{.ground = {0xFFFFFF, 0.0f}, .marks = {}};
    const auto add = [&](const glm::vec2& corner, const glm::vec2& size, Colour colour) {
        // Corners are capped at half the shorter side, so a bar 0.03 thick gets 0.015 instead of
        // 0.035.
        const float rounding = std::min({0.035f, size.x / 2, size.y / 2});
        plan.marks.push_back(Picture::Box{.at = corner + size / 2.0f, .size = size, .colour = colour, .rounding = rounding}); };
    // The lighter box covers all but a rim of 0.02 of the darker one, which remains as the wall,
    // so the order of the two matters.
    add({left, kUpper}, {width, kHigh}, isStorage ? 0x8D99A6 : 0xC98F55);
    add({left + 0.02f, kUpper + 0.02f}, {width - 0.04f, kHigh - 0.04f}, isStorage ? 0xE4E8EC : 0xFFF3E0);
    // The upper bound keeps the last column inside the wall. In store step 0 with the addition at
    // the right, racks stand at 0.16, 0.29, 0.42 and 0.55, and the last ends at 0.605, before the
    // floor does at 0.70.
    for (float x = left + 0.08f; x < left + width - 0.1f; x += 0.13f)
    {
        if (!isStorage) add({x, kUpper + 0.09f}, {0.055f, 0.48f}, 0xE0A66B);                                   // a rack
        else for (const float y : {0.08f, 0.21f, 0.34f, 0.47f}) add({x - 0.02f, kUpper + y}, {0.09f, 0.09f}, 0xD9A566); // boxes
    }
    add({added + 0.005f, kUpper}, {kNew - 0.01f, kHigh}, 0xF5712C);
    // Both bars are centred on (added + 0.1, 0.5), the middle of the orange part.
    add({added + 0.05f, 0.485f}, {0.1f, 0.03f}, 0xFFFFFF); // a plus
    add({added + 0.085f, 0.45f}, {0.03f, 0.1f}, 0xFFFFFF);
    AddFaceIcon(name, std::move(plan));
    return name;
}

Node GainFigure(std::string amountTerm, int amount, std::string what)
{
    return Column{.align = Align::Start}(Label{.term = std::move(amountTerm), .role = TextRole::Heading, .value = std::to_string(amount)},
                                         Label{.term = std::move(what), .role = TextRole::Small});
}

Node FloorGain(bool isStorage, int step)
{
    // The lookup checks its index, so shop data with more steps than there are strips fails here
    // instead of reading past the table.
    const Places::Strip& strip = isStorage ? Places::kStorageStrips.at(size_t(step)) : Places::kShopStrips.at(size_t(step));
    const float area = strip.Width() * (isStorage ? Places::kStorageRoom : Places::kSalesFloor).Depth();
    return Row{.gap = 22}(Icon{.icon = PlanIcon(isStorage, step, strip.IsLeft()), .size = kPlanHeight},
                          GainFigure("GainArea", int(std::lround(area)), isStorage ? "GainForBoxes" : "GainForRacks"));
}

/// Some customers, and the one who joins them.
Node CustomersGain(int step)
{
    constexpr const char* kCustomers[] = {"👩", "👨‍🦰", "👵", "🧔", "👧", "👱", "👴"};
    // The index wraps around: step 5 shows entries 5, 6 and 0. The newcomer of one step stands
    // among the customers of the next.
    const auto customer = [&](int place) { return kCustomers[size_t(step + place) % std::size(kCustomers)]; };
    // If the current world has no such object, the card shows a gain of 1.
    const NewCashCounterExperience* tills = World::Current().Find<NewCashCounterExperience>();
    return Row{.gap = 16}(Row{}(Icon{.icon = customer(0), .size = 56}, Icon{.icon = customer(1), .size = 56}),
                          OnDisc(customer(2), 0xF5712C, 104),
                          GainFigure("GainCount", tills ? tills->GetCustomerUpgradeValue() : 1, "GainInStore"));
}

Node LicenseGoods(int licence)
{
    const std::vector<ItemType> goods = ShopDataManager::Get().GetAllItemsFromLicense(licence);
    constexpr float kRoom = UpgradeCard::kLeastWidth - 40, kGap = 4;
    // Goods shrink to share one row of 400: five get 400 / 5 - 4 = 76 each, while three would get
    // 129 and are held to 104. Counting at least one avoids a division by zero for a licence
    // without goods.
    const float size = std::min(kGoodsHeight - 8, kRoom / float(std::max<size_t>(goods.size(), 1)) - kGap);
    return Row{.gap = kGap}(Each(goods, [&](ItemType type) { return OnDisc(type, size); }));
}

const char* StepTerm(UpgradeKind kind)
{
    switch (kind)
    {
    case UpgradeKind::License: return "License";
    case UpgradeKind::Expansion: return "StoreStep";
    case UpgradeKind::StorageExpansion: return "StorageStep";
    case UpgradeKind::CashCounter: return "CapacityStep";
    }
    return "";
}
}

UpgradeCard::UpgradeCard(Upgrade sold, ShopExperienceManager& computer, bool byTier)
    : upgrade(sold), _computer(&computer), _byTier(byTier)
{
}

Node UpgradeCard::Layout()
{
    const int xp = XpOf(upgrade);
    // The name given to the price part counts steps from 1, as their titles do, so store step 0
    // becomes "StoreStep 1". A licence keeps its index, since the lists of licences begin at 1.
    return Column{.look = Surface::Well, .gap = 6, .padX = 20, .padY = 12, .align = Align::Stretch, .as = &_card}(
        Row{.gap = 8, .align = Align::Start}(
            Title(), Label{.term = "GainXp", .role = TextRole::Label, .value = NumberText::Grouped(float(xp)), .shown = xp > 0}),
        Row{.height = upgrade.kind == UpgradeKind::License ? kGoodsHeight : kPlanHeight, .as = &_picture}(Gain()),
        PriceOrReason(fmt::format("{} {}", StepTerm(upgrade.kind), upgrade.index + (upgrade.kind != UpgradeKind::License)), kFill));
}

Node UpgradeCard::Title() const
{
    constexpr Column kTitle{.width = kFill, .align = Align::Start};
    if (upgrade.kind != UpgradeKind::License)
        return kTitle(Label{.term = StepTerm(upgrade.kind), .value = std::to_string(upgrade.index + 1)});

    constexpr const char* kMedals[] = {"🥉", "🥈", "🥇"};
    const ProductLicense& licence = ShopDataManager::Get().GetProductLicense(upgrade.index);
    // Keeps the medal's index within the table: a tier of 0 counts as 1, and one of 5 as 3. The
    // number shown by tier is the clamped one too.
    const int tier = std::clamp<int>(licence.licenseTier, 1, std::size(kMedals));
    return Row{.width = kFill, .gap = 8}(
        Icon{.icon = kMedals[tier - 1], .shown = _byTier},
        kTitle(Label{.term = licence.name, .align = Align::Start},
               Label{.term = StepTerm(upgrade.kind), .role = TextRole::Small, .value = std::to_string(_byTier ? tier : upgrade.index)}));
}

Node UpgradeCard::Gain() const
{
    switch (upgrade.kind)
    {
    case UpgradeKind::License: return LicenseGoods(upgrade.index);
    case UpgradeKind::Expansion: return FloorGain(false, upgrade.index);
    case UpgradeKind::StorageExpansion: return FloorGain(true, upgrade.index);
    case UpgradeKind::CashCounter: return CustomersGain(upgrade.index);
    }
    return {};
}

bool UpgradeCard::Buy()
{
    // A refused purchase leaves the text as it was.
    if (!PurchaseUpgrade(upgrade, *_computer)) return false;
    _ownedText->SetTerm(upgrade.kind == UpgradeKind::License ? "PurchaseInMarket" : "PurchaseBuiltOnLeaving");
    return true;
}

std::vector<std::string> UpgradeCard::BurstPictures() const
{
    if (upgrade.kind != UpgradeKind::License) return {"🧱", "🔨", "✨", "⭐"};
    const ShopDataManager& economy = ShopDataManager::Get();
    // Begins with one picture, so that a licence without goods still has something to burst with.
    std::vector<std::string> pictures{"✨"};
    for (const ItemType type : economy.GetAllItemsFromLicense(upgrade.index)) pictures.push_back(economy.GetItemIcon(type));
    return pictures;
}

void ShowUpgrades(PurchaseCards& list, const std::vector<Upgrade>& upgrades, ShopExperienceManager& computer, bool byTier)
{
    // Each card holds its own copy of the upgrade, so callers can pass a temporary list.
    list.Clear();
    for (const Upgrade& upgrade : upgrades) list.Add<UpgradeCard>(upgrade, computer, byTier);
}
}
