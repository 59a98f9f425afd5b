#include "game/scene/StandIns.h"
#include "game/customers/models/PersonModel.h"
#include "game/scene/Places.h"
#include "game/store_world/models/BoxModel.h"
#include "game/store_world/models/CounterModel.h"
#include "game/store_world/models/RackModel.h"

namespace Marrowby
{
namespace
{
using Form = ProductForm;

struct Stock { ProductLook look; const char* price; };

const std::vector<Stock>& DryGoods()
{
    static const std::vector<Stock> goods{
        {{"Cereal", "🌽", Form::Box, {0.2f, 0.3f, 0.1f}, 0xF7B32B, 0xE8562A}, "$3.75"}, {{"Tomato", "🍅", Form::Can, {0.15f, 0.2f, 0.15f}, 0xD93A2B, 0xFFF1D8}, "$1.20"},
        {{"Cocoa", "🍫", Form::Box, {0.18f, 0.25f, 0.1f}, 0x7A4428, 0xF6D9A8}, "$2.85"}, {{"Tea", "🍵", Form::Box, {0.2f, 0.15f, 0.14f}, 0x5DAF57, 0xFFF6DF}, "$2.10"},
        {{"Cookies", "🍪", Form::Bag, {0.2f, 0.26f, 0.1f}, 0x2F9BB8, 0xFFE7B5}, "$2.49"}, {{"Oil", "🌻", Form::Bottle, {0.13f, 0.34f, 0.13f}, 0xE9C32F, 0x54873A}, "$5.60"},
        {{"Coffee", "☕", Form::Can, {0.16f, 0.23f, 0.16f}, 0x5B3A2B, 0xE8B565}, "$6.20"}, {{"Pasta", "🍝", Form::Bag, {0.18f, 0.31f, 0.1f}, 0x3657A7, 0xFFD75E}, "$0.99"},
        {{"Beans", "🥫", Form::Can, {0.14f, 0.18f, 0.14f}, 0x2E8B6F, 0xFFF0C9}, "$1.05"}, {{"Cat food", "🐱", Form::Box, {0.2f, 0.29f, 0.12f}, 0x8A5BC7, 0xFFE08A}, "$4.10"},
        {{"Honey", "🍯", Form::Can, {0.14f, 0.19f, 0.14f}, 0xF2A51E, 0x6B3B12}, "$4.80"}, {{"Chips", "🥔", Form::Bag, {0.21f, 0.3f, 0.12f}, 0xE8443A, 0xFFD24D}, "$1.99"},
        {{"Soap", "🧼", Form::Bottle, {0.13f, 0.27f, 0.13f}, 0x77B9E8, 0xFFFFFF}, "$2.30"}, {{"Rice", "🍚", Form::Bag, {0.2f, 0.28f, 0.13f}, 0xFDFDFB, 0x4FA35C}, "$3.15"}};
    return goods;
}

const std::vector<Stock>& ColdGoods()
{
    static const std::vector<Stock> goods{
        {{"Milk", "🥛", Form::Carton, {0.14f, 0.33f, 0.14f}, 0xFDFDFB, 0x3F8FE0}, "$1.49"}, {{"Juice", "🍊", Form::Bottle, {0.13f, 0.32f, 0.13f}, 0xFF9C2A, 0x3E9E2B}, "$2.60"},
        {{"Yoghurt", "🍓", Form::Tub, {0.15f, 0.17f, 0.15f}, 0xFFE3EA, 0xE8668B}, "$0.89"}, {{"Cheese", "🧀", Form::Box, {0.2f, 0.14f, 0.15f}, 0xF7C531, 0xE8562A}, "$3.90"},
        {{"Soda", "🍒", Form::Can, {0.13f, 0.22f, 0.13f}, 0xC62F5B, 0xFFE3EA}, "$1.10"}, {{"Butter", "🧈", Form::Box, {0.19f, 0.1f, 0.13f}, 0xFFE9A8, 0x3F8FE0}, "$2.20"},
        {{"Water", "💧", Form::Bottle, {0.13f, 0.33f, 0.13f}, 0x8FD3F5, 0xFFFFFF}, "$0.79"}, {{"Eggs", "🥚", Form::Box, {0.24f, 0.12f, 0.16f}, 0xD9B98C, 0xF4E3C6}, "$2.75"},
        {{"Salmon", "🐟", Form::Tray, {0.24f, 0.1f, 0.2f}, 0xF58A6B, 0xFFFDF6}, "$7.40"}, {{"Lemonade", "🍋", Form::Bottle, {0.13f, 0.32f, 0.13f}, 0xF5E04A, 0x3E9E2B}, "$1.35"}};
    return goods;
}

const std::vector<Stock>& FreshGoods()
{
    static const std::vector<Stock> goods{
        {{"Apple", "🍎", Form::Fruit, {0.148f, 0.14f, 0.148f}, 0xE0352B, 0x5E7A2A}, "$1.20"}, {{"Orange", "🍊", Form::Fruit, {0.148f, 0.14f, 0.148f}, 0xFF9A1F, 0xC56A10}, "$1.40"},
        {{"Green apple", "🍏", Form::Fruit, {0.148f, 0.14f, 0.148f}, 0x8CC63E, 0x5E7A2A}, "$1.25"}, {{"Lemon", "🍋", Form::Fruit, {0.12f, 0.115f, 0.15f}, 0xFFD93B, 0xD8AE1A}, "$0.90"},
        {{"Plum", "🫐", Form::Fruit, {0.115f, 0.11f, 0.115f}, 0x8E4AB8, 0x5E3A7A}, "$1.80"}, {{"Tomato", "🍅", Form::Fruit, {0.148f, 0.12f, 0.148f}, 0xE8492F, 0x3E8E2B}, "$1.10"}};
    return goods;
}

const std::vector<Stock>& FrozenGoods()
{
    static const std::vector<Stock> goods{
        {{"Pizza", "🍕", Form::Box, {0.28f, 0.05f, 0.28f}, 0xD93A2B, 0xFFE7B5}, "$4.50"}, {{"Ice cream", "🍨", Form::Tub, {0.17f, 0.15f, 0.17f}, 0xFFD9E4, 0x7A4428}, "$3.60"}, {{"Peas", "🫛", Form::Bag, {0.2f, 0.24f, 0.09f}, 0x5DAF57, 0xFFF6DF}, "$1.70"}};
    return goods;
}

const std::vector<Stock>& BakedGoods()
{
    static const std::vector<Stock> goods{
        {{"Bread", "🍞", Form::Loaf, {0.2f, 0.15f, 0.3f}, 0xD9964E, 0xFFF3DC}, "$1.80"}, {{"Cake", "🎂", Form::Cake, {0.22f, 0.2f, 0.22f}, 0xF6D9A8, 0xFF9FB8}, "$6.90"}};
    return goods;
}

const std::vector<Stock>& GoodsFor(RackType type)
{
    switch (type)
    {
    case RackType::VegetableRack: return FreshGoods();
    case RackType::Fridge: return ColdGoods();
    case RackType::Freezer: return FrozenGoods();
    case RackType::Deli: return BakedGoods();
    case RackType::DryRack:
    case RackType::Storage: break;
    }
    return DryGoods();
}

/// As many units as fit, in rows from the front.
void FillShelf(Engine::Object& place, const ShelfRoom& room, const Stock& stock, int seed)
{
    const glm::vec3 size = stock.look.size;
    const bool loose = stock.look.form == Form::Fruit;
    const float gap = loose ? 0.002f : 0.016f;
    const int columns = std::min(loose ? 9 : 6, int(room.width / (size.x + gap))), rows = std::min(loose ? 4 : 3, int(room.depth / (size.z + gap))), layers = loose ? 2 : 1;
    Solids goods;
    for (int layer = 0; layer < layers; ++layer)
        for (int row = 0; row < rows - layer; ++row)
            for (int column = 0; column < columns - layer; ++column)
            {
                if (!loose && row == 0 && Variation(seed + column * 7) < 0.12f) continue; // somebody bought one
                const float across = room.width / float(columns);
                const glm::vec3 at((float(column) - float(columns - 1 - layer) / 2) * across, float(layer) * size.y * 0.72f,
                                   room.depth / 2 - (float(row) + 0.5f + 0.5f * float(layer)) * (loose ? room.depth / float(rows) : size.z + gap));
                Append(goods, ProductSolids(stock.look), at, loose ? 360 * Variation(seed + column + row * 9) : 8 * Variation(seed + column * 3 + row) - 4);
            }
    if (!loose || seed % 2 == 0) goods.push_back(PriceTagSolid(room, stock.price, seed % 5 == 0 ? Colour(0xE8443A) : Colour(0x3E9E2B)));
    place.Attach(Thing("Goods", std::move(goods)));
}

void Stocked(Engine::Object& parent, RackType type, VariationType variation, const glm::vec3& at, float yaw, int seed)
{
    Engine::Object* rack = Place(parent, BuildRack(type, variation), at, yaw);
    const std::vector<ShelfRoom> rooms = ShelvesOf(type);
    const std::vector<Stock>& goods = GoodsFor(type);
    const auto fill = [&](Engine::Object& one) {
        const Engine::Object* body = one.FindChild("Body");
        for (size_t i = 0; i < rooms.size(); ++i) FillShelf(*body->Child(i), rooms[i], goods[size_t(seed + int(i) * 3) % goods.size()], seed + int(i) * 5); };
    if (rack->FindChild("Body")) fill(*rack);
    else for (Engine::Object* side : rack->Children()) fill(*side);
}

void AddRacks(Engine::Object& top)
{
    using enum VariationType;
    int seed = 1;
    for (int i = 0; i < 6; ++i) Stocked(top, RackType::Fridge, Single, {-3.3f + 1.21f * float(i), 0, 17.66f}, 0, seed += 3);
    for (int i = 0; i < 4; ++i) Stocked(top, RackType::DryRack, Single, {-4.9f, 0, 11.6f + 1.21f * float(i)}, -90, seed += 5);
    for (const float x : {-1.7f, 1.5f, 7.6f})
        for (int i = 0; i < 2; ++i) Stocked(top, RackType::DryRack, Double, {x, 0, 14 + 1.21f * float(i)}, 90, seed += 7);
    for (int i = 0; i < 2; ++i) Stocked(top, RackType::VegetableRack, Single, {5.7f + 1.5f * float(i), 0, 10.7f}, 0, seed += 2);
    Stocked(top, RackType::Freezer, Single, {9.9f, 0, 12.7f}, 90, seed);
    Stocked(top, RackType::Deli, Single, {10, 0, 10.4f}, 90, seed);

    Place(top, BuildRack(RackType::Storage), {9.25f, 0, 16.75f}, 180);
    const BoxLook boxes[] = {{.name = "Milk", .emoji = "🥛", .size = {0.46f, 0.36f, 0.4f}, .label = 0x3F8FE0}, {.name = "Cereal", .emoji = "🌽", .size = {0.5f, 0.4f, 0.42f}}, {.name = "Tea", .emoji = "🍵", .size = {0.4f, 0.3f, 0.4f}, .label = 0x4FA35C}};
    for (int i = 0; i < 5; ++i) Place(top, BuildBox(boxes[i % 3]), {8.9f + 0.62f * float(i % 2), 0.2f + 0.62f * float(i / 2), 16.75f}, 180 + 5.0f * float(i % 3));
    for (int i = 0; i < 3; ++i) Place(top, BuildBox(boxes[i]), Places::kDeliveryPoints[size_t(i)], 12.0f * float(i) - 8);
}

void AddPeople(Engine::Object& top)
{
    struct Figure { int look; glm::vec3 at; float yaw, phase; bool walks, basket; };
    constexpr Figure kPeople[] = {{0, {0.2f, 0, 10.9f}, 160, 1.1f, true, true}, {1, {3.2f, 0, 15}, 200, 2.4f, true, true}, {2, {0.55f, 0, 11.9f}, 95, 0, false, false}, {6, {6.4f, 0, 9.7f}, 10, 0, false, true},
                                  {4, {-7.5f, 0, 3.2f}, 90, 0.9f, true, false}, {3, {9.5f, 0, 1.6f}, -90, 2.2f, true, false}, {8, {-8.4f, 0, -11.3f}, 80, 1.4f, true, false}, {9, {-3.2f, 0, -12}, 160, 0, false, false}};
    for (const Figure& figure : kPeople)
    {
        Engine::Object* person = Place(top, BuildPerson(SomeLook(figure.look)), figure.at, figure.yaw);
        auto* joints = person->Get<PersonJoints>();
        if (figure.walks) joints->Walk(figure.phase);
        if (!figure.basket) continue;
        joints->shoulders[PersonJoints::kRight]->SetLocalEuler({0, 0, 14});
        joints->elbows[PersonJoints::kRight]->SetLocalEuler({-62, 0, -14});
        Engine::Object* basket = Place(*joints->hands[PersonJoints::kRight], BuildBasket(true), {});
        basket->SetLocalEuler({62, 0, 0});
    }
    PersonLook cashier = SomeLook(14);
    cashier.apron = 0xF5712C;
    Place(top, BuildPerson(cashier), Places::kTill + glm::vec3(0.85f, 0, -0.3f), -80);
}
}

Engine::Tree BuildStandIns()
{
    auto top = std::make_unique<Engine::Object>("Stand-ins");
    AddRacks(*top);
    Place(*top, BuildCashCounter(CashCounterType::Fixed), Places::kTill);
    AddPeople(*top);
    return top;
}
}
