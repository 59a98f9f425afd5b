/*
 * Lists a recipe for each kind of box under its key, and registers them as templates. The recipes
 * come from loops over enums and from two tables that give seasons and decorations their wraps. A
 * recipe holds only copies of its arguments and builds the object when it is called, so the keys
 * can be listed without building a box. Registration and the list of keys use the same function,
 * which keeps the two in step.
 */
#include "game/store/boxes/BoxTemplates.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/StorageType.h"
#include "game/models/goods/BoxModel.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"

namespace Marrowby
{
namespace
{
constexpr float kBoxMass = 1; // kilograms, whatever is inside: the player learns just one throw

constexpr BoxWrap kXmasWrap{0x3E9463, 0xD9303B}, kNewYearWrap{0xD23B33, 0xD9961A}, kLoveWrap{0xFBC4D4, 0xE0457B};
constexpr BoxWrap kPassWrap{0x4B55A8, 0xD9961A}, kPlainWrap{kFurnitureCardboard, Palette::kOrange};

// One row ties a season to its film and its arcade machine, so that these and the season's product
// boxes share a wrap.
struct SeasonWrap { SeasonNameType season; FilmType film; ArcadeMachineType machine; BoxWrap wrap; };
constexpr SeasonWrap kSeasonWraps[] = {
    {SeasonNameType::Xmas24, FilmType::RackFilm_Xmas, ArcadeMachineType::SantaFlight, kXmasWrap},
    {SeasonNameType::ChineseNewYear25, FilmType::RackFilm_CNY, ArcadeMachineType::ZodiacSnake, kNewYearWrap},
    {SeasonNameType::Love2025, FilmType::RackFilmLove25, ArcadeMachineType::LovePop, kLoveWrap},
};
// One is subtracted for None, which has no wrap. Only the counts are compared: a season entered
// twice in place of another would pass.
static_assert(std::size(kSeasonWraps) == Engine::kCountOf<SeasonNameType> - 1, "Each season has its wrap");

constexpr glm::vec3 kFlatBox{0.56f, 0.2f, 0.44f}, kCubeBox{0.42f, 0.36f, 0.4f};

constexpr struct { DecorBoxType type; BoxWrap wrap; glm::vec3 size; } kDecorBoxes[] = {
    {DecorBoxType::XmasWallDecorBox, kXmasWrap, kFlatBox},
    {DecorBoxType::XmasGiftBox, kXmasWrap, kCubeBox},
    {DecorBoxType::XmasNorthPoleBox, kXmasWrap, kLargestBox},
    {DecorBoxType::XmasNutCrackerBox, kXmasWrap, kLargestBox},
    {DecorBoxType::XmasSleighBox, kXmasWrap, kLargestBox},
    {DecorBoxType::XmasSnowManBox, kXmasWrap, kLargestBox},
    {DecorBoxType::XmasSnowRabbitBox, kXmasWrap, kCubeBox},
    {DecorBoxType::XmasTreeBox, kXmasWrap, kLargestBox},
    {DecorBoxType::NormalWallDecorBox, kPlainWrap, kFlatBox},
    {DecorBoxType::CNYFireworkBox, kNewYearWrap, kCubeBox},
    {DecorBoxType::CNYGiftsBox, kNewYearWrap, kCubeBox},
    {DecorBoxType::CNYLionBox, kNewYearWrap, kLargestBox},
    {DecorBoxType::CNYTreeBox, kNewYearWrap, kLargestBox},
    {DecorBoxType::CNYVaseBox, kNewYearWrap, kCubeBox},
    {DecorBoxType::CNYLanternHandFanBox, kNewYearWrap, kCubeBox},
    {DecorBoxType::CNYPaperDecorationBox, kNewYearWrap, kFlatBox},
    {DecorBoxType::CNYPosterBox, kNewYearWrap, kFlatBox},
    {DecorBoxType::CNYWallHangingBox, kNewYearWrap, kFlatBox},
    {DecorBoxType::CNYAnimalHangingBox, kNewYearWrap, kFlatBox},
    {DecorBoxType::Love25BalloonsBox, kLoveWrap, kLargestBox},
    {DecorBoxType::Love25PostersBox, kLoveWrap, kFlatBox},
    {DecorBoxType::Love25RB_AH_HBLBox, kLoveWrap, kCubeBox},
    {DecorBoxType::Love25TB_HCBox, kLoveWrap, kLargestBox},
    {DecorBoxType::MSP_WallDecorBox, kPassWrap, kFlatBox},
    {DecorBoxType::MSP_GroundDecorBox, kPassWrap, kLargestBox},
};
// A new kind of decoration without a row here stops the build, as otherwise its key would have no
// recipe.
static_assert(std::size(kDecorBoxes) == Engine::kCountOf<DecorBoxType>, "Each kind of decoration has its box");

template <class Kind, class... A> Engine::Tree BuildLooseBox(std::string name, const A&... arguments)
{
    auto box = std::make_unique<Engine::Object>(std::move(name));
    // The collider starts at the largest size; Box::Dress fits it once the contents are known.
    MakeSolid(*box, Engine::kLayerPlaced, kLargestBox);
    box->Add<Engine::RigidBody>(kBoxMass);
    box->Add<Engine::Outline>();
    // The box's component comes last, because Box::Awake looks for the outline on the same object.
    box->Add<Kind>(arguments...);
    return box;
}

struct BoxRecipes
{
    template <class Kind, class... A> void Add(const std::string& key, A... arguments)
    {
        // The key and the arguments are captured by value, since the recipe outlives this call and
        // the loop that made it.
        all.emplace_back(key, [=] { return BuildLooseBox<Kind>(key, arguments...); });
    }
    std::vector<std::pair<std::string, Engine::Template::Recipe>> all;
};

BoxRecipes AllBoxRecipes()
{
    BoxRecipes recipes;
    for (const StorageType type : Engine::ValuesOf<StorageType>())
    {
        // None is no box, and batteries have a recipe of their own further down.
        if (type == StorageType::None || type == StorageType::B1_1X1X1_Battery) continue;
        recipes.Add<ProductBox>(ProductBoxKey(type), type, kCardboard);
        // Each storage type gets a plain cardboard box and one for each season: with three
        // seasons, that makes four recipes.
        for (const auto& row : kSeasonWraps) recipes.Add<ProductBox>(ProductBoxKey(type, row.season), type, row.wrap.paper);
    }
    for (const auto& row : kSeasonWraps) recipes.Add<FilmBox>(BoxKey(row.film), row.wrap);
    for (const auto machine : Engine::ValuesOf<ArcadeMachineType>())
    {
        // The search compares the machine member of each row. SantaFlight is found and gets the
        // Xmas wrap; a machine that belongs to no season reaches the end and gets the wrap of the
        // pass.
        const auto* season = std::ranges::find(kSeasonWraps, machine, &SeasonWrap::machine);
        recipes.Add<ArcadeMachineBox>(BoxKey(machine), season == std::end(kSeasonWraps) ? kPassWrap : season->wrap);
    }
    for (const auto& row : kDecorBoxes) recipes.Add<DecorBox>(std::string(Engine::NameOf(row.type)), row.wrap, row.size);
    for (const auto type : Engine::ValuesOf<ElectronicEquipmentType>()) recipes.Add<ElectronicEquipmentsBox>(BoxKey(type));
    // Both kinds of counter share a class, so the type is passed on to it as well as being part of
    // the key.
    for (const auto type : {FurnitureType::CashCounter, FurnitureType::SelfCheckout}) recipes.Add<CashCounterBox>(BoxKey(type), type);
    recipes.Add<RackBox>(BoxKey(FurnitureType::Rack));
    recipes.Add<BatteryBox>(kBatteryBoxKey);
    recipes.Add<DeliveryBag>("DeliveryBag");
    return recipes;
}
}

std::string ProductBoxKey(StorageType storageType, SeasonNameType season)
{
    // For Love2025 the key is the plain one followed by "_Love2025". Without the suffix, the
    // seasonal boxes of a storage type would share the key of its plain box.
    return season == SeasonNameType::None ? BoxKey(storageType) : BoxKey(storageType) + "_" + std::string(Engine::NameOf(season));
}

void AddBoxTemplates()
{
    // The loop keeps the returned list alive until it ends, so the recipes can be moved out of it.
    for (auto& [key, recipe] : AllBoxRecipes().all) Engine::Template::Add(key, std::move(recipe));
}

// The recipes are built anew for each call and dropped again; the keys come in the order of
// registration.
std::vector<std::string> BoxTemplateKeys()
{
    std::vector<std::string> keys;
    for (const auto& [key, recipe] : AllBoxRecipes().all) keys.push_back(key);
    return keys;
}
}
