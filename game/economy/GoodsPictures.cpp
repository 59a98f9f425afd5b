#include "game/economy/GoodsPictures.h"
#include "engine/text/Icons.h"
#include "engine/visual/Model.h"
#include "engine/visual/ModelBounds.h"
#include "engine/visual/ModelIcon.h"
#include "game/economy/ShopDataManager.h"
#include "game/models/goods/RackModel.h"
#include "game/models/services/LitterToolModel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kFurnitureYaw = 150, kFurniturePitch = 18; // degrees: its front and a little of a side and the top

std::string FurnitureIcon(std::string name, Template model)
{
    if (!Icons::Find(name)) AddModelIcon(name, std::move(model), kFurnitureYaw, kFurniturePitch);
    return name;
}

/// A label around something round faces the viewer. The flatter a thing lies, the more it is seen from above, unless its label is in front.
void AddUnitIcon(std::string name, const Template& unit)
{
    const Tree thing = unit.Build();
    const std::vector<Solid>& solids = thing->Get<Model>()->Solids();
    const glm::vec3 size = BoundsOf(solids).Size();
    const Solid& body = solids.front();
    const bool hasRoundLabel = body.picture && body.shape != Shape::Box;
    const bool hasFrontLabel = body.picture && body.rotation == glm::quat(1, 0, 0, 0);
    const float pitch = hasFrontLabel ? 14 : glm::mix(54.0f, 14.0f, glm::smoothstep(0.15f, 0.9f, size.y / std::min(size.x, size.z)));
    AddModelIcon(std::move(name), unit, hasRoundLabel ? 0.0f : -24.0f, pitch);
}

std::string RackIcon(const Furniture& rack)
{
    const auto build = [type = rack.rackType, variation = rack.variationType, design = rack.designType] {
        return BuildRack(type, variation, design); };
    return FurnitureIcon(fmt::format("rack {} {} {}", rack.rackType, rack.variationType, rack.designType), {"", build});
}
}

std::string UnitIcon(ItemType type)
{
    const Item& item = ShopDataManager::Get().GetItem(type);
    constexpr size_t kPlainFruit = 2; // solids: a ball with its stem. Such models differ only in colour
    if (item.rackType == RackType::VegetableRack && item.model.Build()->Get<Model>()->Solids().size() <= kPlainFruit) return item.icon;
    std::string name = fmt::format("unit {} {}", int(item.itemType), item.name); // each season uses the same types for other products
    if (!Icons::Find(name)) AddUnitIcon(name, item.model);
    return name;
}

std::string OrderIcon(OrderType type, int index)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    if (type == OrderType::Product) return UnitIcon(ItemType(index));
    if (type == OrderType::Furniture) return RackIcon(economy.GetRack(index));
    if (type != OrderType::CashCounter) return "📦";
    const CashCounterData& counter = economy.GetCashCounter(index);
    return FurnitureIcon(fmt::format("counter {}", counter.cashCounterType), counter.model);
}

void AddServicePictures()
{
    FurnitureIcon("self checkout", {"", [] {
        Tree counter = Template::Named(fmt::format("CashCounter_{}", CashCounterType::Self)).Build();
        counter->FindChild("Lamp")->SetActive(false); // with its pole in the picture, everything else would be tiny
        return counter; }});
    const auto addTool = [](const char* name, LitterTool type, const glm::vec3& turn, float thickness) {
        const auto build = [=] {
            Tree tool = BuildLitterTool(type);
            HideHands(*tool, type);
            if (type == LitterTool::Claw) OpenClaw(*tool, 1);
            tool->FindChild("Tag")->SetActive(false);
            tool->SetLocalEuler(turn);
            tool->SetLocalScale({thickness, thickness, 1});
            return tool; };
        if (!Icons::Find(name)) AddModelIcon(name, {"", build}, 0, 0); };
    addTool("litter claw", LitterTool::Claw, {45, 90, 90}, 1.7f); // from corner to corner, and thicker, or it would hardly be seen
    addTool("litter vacuum", LitterTool::Vacuum, {34, 62, 0}, 1.15f);
}

std::string OrderName(OrderType type, int index)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    if (type == OrderType::Product) return economy.GetItemName(ItemType(index));
    if (type == OrderType::Furniture) return economy.GetRackName(index);
    return type == OrderType::CashCounter ? economy.GetCashCounterName(index) : "OrderedBox";
}

Node OnDisc(const std::string& icon, Colour colour, float size)
{
    return Overlay{.width = size, .height = size}(Patch{.look = Surface::Glow, .colour = colour}, Icon{.icon = icon, .size = size * 0.86f});
}

Node OnDisc(ItemType type, float size)
{
    constexpr Colour kBeige = 0xD9B48C;
    const Colour own = ShopDataManager::Get().GetItem(type).model.Build()->Get<Model>()->Solids().front().colour;
    const bool isWhite = std::min({own.r, own.g, own.b}) > 0.88f; // it would vanish on a white card
    return OnDisc(UnitIcon(type), isWhite ? kBeige : own, size);
}
}
