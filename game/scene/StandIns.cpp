#include "game/scene/StandIns.h"
#include "engine/animation/Animator.h"
#include "engine/time/Time.h"
#include "game/customers/models/NearFade.h"
#include "game/customers/models/PersonModel.h"
#include "game/foundation/SceneRef.h"
#include "game/player/FirstPersonController.h"
#include "game/scene/Places.h"
#include "game/staff/models/EmployeeModel.h"
#include "game/store_world/models/BoxModel.h"
#include "game/store_world/models/CounterModel.h"
#include "game/store_world/models/RackModel.h"

namespace Marrowby
{
namespace
{
/// Fills a shelf with one kind of product.
void FillShelf(Engine::Object& place, const ShelfRoom& room, const Item& item, int seed)
{
    const Engine::Tree unit = item.model.Build();
    const Solids& look = unit->Get<Engine::Model>()->Solids();
    const bool loose = item.rackType == RackType::VegetableRack;
    Solids goods;
    const std::vector<glm::vec3> places = UnitPlaces(room, item.storageType);
    for (size_t i = 0; i < places.size(); ++i)
    {
        const int unitSeed = seed + int(i) * 7;
        if (!loose && i + 1 < places.size() && Variation(unitSeed) < 0.06f) continue; // somebody bought one
        Append(goods, look, places[i], (loose ? 360.0f : 9.0f) * (Variation(unitSeed + 1) - 0.5f));
    }
    goods.push_back(PriceTagSolid(room, fmt::format("${:.2f}", item.marketPrice), item.icon));
    place.Attach(Thing("Goods", std::move(goods)));
}

/// Sets up racks, each shelf with another product.
class Stocker
{
public:
    Stocker(Engine::Object& top, const std::vector<Item>& items) : _top(top), _items(items) {}

    void Put(RackType type, VariationType variation, const glm::vec3& at, float yaw)
    {
        Engine::Object* rack = Place(_top, BuildRack(type, variation), at, yaw);
        if (rack->FindChild("Body")) Fill(*rack, type);
        else for (Engine::Object* side : rack->Children()) Fill(*side, type);
    }

private:
    void Fill(Engine::Object& rack, RackType type)
    {
        const std::vector<ShelfRoom> rooms = ShelvesOf(type);
        Engine::Object* body = rack.FindChild("Body");
        for (size_t i = 0; i < rooms.size(); ++i) FillShelf(*body->Child(i), rooms[i], Next(type), _seed += 13);
    }

    const Item& Next(RackType type)
    {
        size_t& last = _last[size_t(type)];
        do last = (last + 1) % _items.size();
        while (_items[last].rackType != type || last < ItemSO::kSeasonItems);
        return _items[last];
    }

    Engine::Object& _top;
    const std::vector<Item>& _items;
    size_t _last[Engine::kCountOf<RackType>] = {};
    int _seed = 1;
};

void AddRacks(Engine::Object& top, const std::vector<Item>& items)
{
    using enum VariationType;
    Stocker stocker(top, items);
    for (int i = 0; i < 6; ++i) stocker.Put(RackType::Fridge, Single, {-3.3f + 1.212f * float(i), 0, 17.66f}, 0);
    for (int i = 0; i < 4; ++i) stocker.Put(RackType::DryRack, Single, {-4.9f, 0, 11.6f + 1.212f * float(i)}, -90);
    for (const float x : {-1.7f, 1.5f, 7.6f})
        for (int i = 0; i < 2; ++i) stocker.Put(RackType::DryRack, Double, {x, 0, 14 + 1.212f * float(i)}, 90);
    for (int i = 0; i < 2; ++i) stocker.Put(RackType::VegetableRack, Single, {5.7f + 1.5f * float(i), 0, 10.7f}, 0);
    stocker.Put(RackType::Freezer, Single, {9.9f, 0, 12.7f}, 90);
    stocker.Put(RackType::Deli, Single, {10, 0, 10.4f}, 90);

    Place(top, BuildRack(RackType::Storage), {9.25f, 0, 16.75f}, 180);
    constexpr Category kCold = CategoryOf(RackType::Fridge), kDry = CategoryOf(RackType::DryRack);
    const BoxLook boxes[] = {{.name = "Milk", .emoji = "🥛", .category = kCold, .size = {0.46f, 0.36f, 0.4f}},
                             {.name = "Cereal", .emoji = "🌽", .category = kDry, .size = {0.5f, 0.4f, 0.42f}},
                             {.name = "Tea", .emoji = "🍵", .category = kDry, .size = {0.4f, 0.3f, 0.4f}}};
    for (int i = 0; i < 5; ++i)
    {
        const glm::vec3 place(8.9f + 0.62f * float(i % 2), 0.2f + 0.62f * float(i / 2), 16.75f);
        Place(top, BuildBox(boxes[i % 3]), place, 180 + 5.0f * float(i % 3));
    }
    for (int i = 0; i < 3; ++i) Place(top, BuildBox(boxes[i]), Places::kDeliveryPoints[size_t(i)], 12.0f * float(i) - 8);
}

/// Walks to and fro, waits for who stands in the way, and lets through who walks on.
class Passer : public Engine::Component
{
public:
    explicit Passer(float way) : _way(way) {}

protected:
    void Awake() override { _animator = Get<Engine::Animator>(); }

    void Update() override
    {
        constexpr float kSpeed = 1.2f, kTurnSpeed = 240, kKeptClear = 1.1f; // metres and degrees a second, metres
        const glm::vec3 ahead = Owner()->Position() + Owner()->Forward() * kKeptClear;
        const bool isFree = !_player || glm::distance(_player->Owner()->Position(), ahead) > kKeptClear;
        _animator->Set("MainState", isFree ? 1 : 0);
        const float seconds = Engine::Time::Delta();
        if (_leftToTurn > 0)
        {
            const float turned = std::min(_leftToTurn, kTurnSpeed * seconds);
            _leftToTurn -= turned;
            Owner()->SetLocalRotation(Owner()->LocalRotation() * Engine::FromEuler({0, turned, 0}));
        }
        else if (isFree && _walked < _way)
        {
            _walked += kSpeed * seconds;
            Owner()->SetPosition(Owner()->Position() + Owner()->Forward() * kSpeed * seconds);
        }
        else if (isFree)
        {
            _walked = 0;
            _leftToTurn = 180;
        }
    }

private:
    const float _way;
    float _walked = 0, _leftToTurn = 0;
    Engine::Animator* _animator = nullptr;
    SceneRef<FirstPersonController> _player;
};

void AddPeople(Engine::Object& top)
{
    constexpr float kLooksAround = 0.5f, kWalksWithBasket = 0.5f, kBasketArm = 50; // the last in degrees
    struct Figure { int look; glm::vec3 at; float yaw, way; bool basket; }; // way 0: stands there
    constexpr Figure kPeople[] = {{0, {-0.1f, 0, 16}, 180, 6.2f, true}, {1, {3.4f, 0, 14.9f}, 110, 0, true},
                                  {2, {0.55f, 0, 11.9f}, 95, 0, false}, {6, {6.4f, 0, 9.7f}, 10, 0, true},
                                  {4, {-16, 0, 3.2f}, 90, 36, false}, {3, {22, 0, 4.3f}, -90, 42, false},
                                  {8, {-18, 0, -11.3f}, 90, 38, false}, {9, {-3.2f, 0, -12}, 160, 0, false}};
    for (const Figure& figure : kPeople)
    {
        Engine::Object* person = Place(top, BuildPerson(SomeLook(figure.look)), figure.at, figure.yaw);
        auto* animator = person->Add<Engine::Animator>("Customer");
        person->Add<NearFade>();
        if (figure.way > 0) person->Add<Passer>(figure.way);
        else
        {
            animator->Set("MainState", 3);
            person->Add<Engine::CapsuleCollider>(0.25f, 1.7f, glm::vec3(0, 0.85f, 0));
        }
        animator->Set("WaitingType", figure.look % 2 == 0 ? kLooksAround : 0);
        if (!figure.basket) continue;
        animator->Set("WalkType", kWalksWithBasket);
        Engine::Object* basket = Place(*person->Get<PersonJoints>()->hands[PersonJoints::kRight], BuildBasket(true), {});
        if (figure.way > 0) basket->SetLocalEuler({kBasketArm, 0, 0});
    }
    const EmployeeLook look{.type = EmployeeType::Cashier, .face = 3};
    Engine::Object* cashier = Place(top, BuildEmployee(look), Places::kTill + glm::vec3(0.85f, 0, -0.3f), -80);
    cashier->Add<Engine::CapsuleCollider>(0.25f, 1.7f, glm::vec3(0, 0.85f, 0));
    cashier->Add<Engine::Animator>("Cashier")->Set("IsWorking", 1);
}
}

Engine::Tree BuildStandIns(const std::vector<Item>& items)
{
    auto top = std::make_unique<Engine::Object>("Stand-ins");
    AddRacks(*top, items);
    Place(*top, BuildCashCounter(CashCounterType::Fixed), Places::kTill);
    AddPeople(*top);
    return top;
}
}
