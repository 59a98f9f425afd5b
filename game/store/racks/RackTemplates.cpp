/*
 * Turns the furniture catalogue into templates, each registered under a text key made of rack
 * type, variation and design. `RackTemplateEntries` makes the keys and `AddRackTemplates`
 * registers a builder under each. The builder takes the bare model, puts a rack component on each
 * side and hangs a shelf below it for every room in the plan; shelves of products get a price tag
 * as well. Films are registered beside the racks under keys of their own.
 */
#include "game/store/racks/RackTemplates.h"
#include "game/economy/ShopData.h"
#include "game/models/goods/RackModel.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"

namespace Marrowby
{
namespace
{
// Storage racks put the variation last and the others put it first: "PFB_Storage-Rack-" plus the
// variation, but "PFB_", the variation and "-Fruit-Rack" for a vegetable rack. The default design
// adds nothing, not even a hyphen.
std::string RackKey(const Furniture& rack)
{
    const std::string design = rack.designType == DesignType::Default ? "" : fmt::format("-{}", rack.designType);
    if (rack.rackType == RackType::Storage) return fmt::format("PFB_Storage-Rack-{}{}", rack.variationType, design);
    const std::string_view goods = rack.rackType == RackType::VegetableRack ? "Fruit"
                                   : rack.rackType == RackType::DryRack     ? "Dry"
                                                                            : Engine::NameOf(rack.rackType);
    return fmt::format("PFB_{}-{}-Rack{}", rack.variationType, goods, design);
}

// The shelf keeps a reference to `room`, so the plan it comes from must outlive the shelf.
template <class S> S* AddShelfTo(Rack& rack, const ShelfRoom& room)
{
    Engine::Object* shelf = rack.Owner()->AddChild("Shelf");
    shelf->SetLayer(Engine::kLayerShelf);
    shelf->SetLocalPosition(OnSide(room.position));
    shelf->SetLocalEuler({room.lean, 180, 0});
    // The trigger only catches the aim and blocks nothing. Where the plan gives the shelf a body,
    // a second, solid collider does that.
    shelf->Add<Engine::BoxCollider>(room.aim.Size(), room.aim.Centre())->SetTrigger(true);
    if (room.body) shelf->Add<Engine::BoxCollider>(room.body->Size(), room.body->Centre());
    return shelf->Add<S>(&rack, &room);
}

void AddTagTo(ProductShelf& shelf)
{
    constexpr glm::vec3 kBeyondPaper{0.06f, 0.04f, 0.02f}; // easier to hit
    Engine::Object* tag = shelf.Owner()->AddChild("Price tag");
    tag->SetActive(false);
    tag->SetLayer(Engine::kLayerInteraction);
    const ShelfRoom& room = shelf.Room();
    const bool looksUp = room.lean > 0; // a low one tilts towards the eye; its upper edge then needs room
    tag->SetLocalPosition(room.edge + glm::vec3(0, -0.01f, looksUp ? 0.036f : kTagOut));
    // The tag hangs on the leaning shelf, so its turn first takes back the lean and then goes 10
    // degrees further: a lean of 15 gives -25.
    if (looksUp) tag->SetLocalEuler({-room.lean - 10, 0, 0});
    tag->Add<Engine::Model>();
    tag->Add<Engine::Outline>();
    tag->Add<Engine::BoxCollider>(kTagSize + kBeyondPaper)->SetTrigger(true);
    tag->Add<PriceTag>(&shelf);
}

Engine::Tree BuildRackOf(const RacksData& kind)
{
    const bool isStorage = kind.rackType == RackType::Storage;
    Engine::Tree whole = BuildRack(kind.rackType, kind.variationType, kind.designType);
    whole->name = kind.reference;
    whole->tag = "Rack";
    whole->Add<Engine::Outline>();
    // A model with children has one side per child, and each gets its own rack. A model without
    // children is its own single side.
    for (Engine::Object* side : whole->ChildCount() > 0 ? whole->Children() : std::vector{whole.get()})
    {
        Rack* rack = nullptr;
        if (isStorage) rack = side->Add<StorageRack>(kind.rackType, kind.variationType, kind.designType);
        else rack = side->Add<ProductRack>(kind.rackType, kind.variationType, kind.designType);
        // All sides point to the same main transform, so a press on either side of a double rack
        // picks the whole piece.
        rack->SetMainTransform(whole.get());
        side->tag = whole->tag;
        for (const ShelfRoom& room : PlanOf(kind.rackType, kind.variationType).shelves)
        {
            if (isStorage) AddShelfTo<StorageShelf>(*rack, room);
            else AddTagTo(*AddShelfTo<ProductShelf>(*rack, room));
        }
    }
    AssetInteractArea::AddTo(*whole, isStorage ? AssetInteractAreaTypes::Storage : AssetInteractAreaTypes::Shop);
    return whole;
}
}

std::vector<RacksData> RackTemplateEntries(const std::vector<Furniture>& catalogue)
{
    std::vector<RacksData> entries;
    for (const Furniture& rack : catalogue) entries.push_back({rack.rackType, rack.variationType, rack.designType, RackKey(rack)});
    return entries;
}

void AddRackTemplates(const std::vector<Furniture>& catalogue)
{
    // `kind` is captured by value because the list of entries is gone once the loop ends.
    for (const RacksData& kind : RackTemplateEntries(catalogue))
        Engine::Template::Add(kind.reference, [kind] { return BuildRackOf(kind); });
    for (const DesignType design : {DesignType::Xmas, DesignType::CNY, DesignType::Love25})
        Engine::Template::Add(fmt::format("RackFilm_{}", design), [design] { return Thing("Film", FilmSolids(design)); });
}
}
