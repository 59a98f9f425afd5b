/*
 * Holds what racks have in common: how they answer the player's look and hands, being carried, the
 * preview of a film, and which shelf is meant by a point. A compound rack is several of these
 * under one main transform, so questions about the whole search from there, while type, design and
 * access belong to each side. Two free functions at the end serve the player's walking and the
 * saves.
 */
#include "game/store/racks/Rack.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/goods/RackPlan.h"
#include "game/models/street/Solids.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/Box.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/Shelf.h"

namespace Marrowby
{
namespace
{
constexpr Colour kFilmPreviewTint{0xD8F4FF, 0.22f};
constexpr float kViewingDistance = 1.0f; // metres from a rack's front; the box in the hands ends about there
// 0.8 is an angle of about 37 degrees.
constexpr float kFacing = 0.8f;          // cosine of the angle up to which the player counts as facing a rack

// Gives back `without` for no film and for one that isn't a rack film.
DesignType DesignOf(FilmType filmType, DesignType without)
{
    switch (filmType)
    {
    case FilmType::RackFilm_Xmas: return DesignType::Xmas;
    case FilmType::RackFilm_CNY: return DesignType::CNY;
    case FilmType::RackFilmLove25: return DesignType::Love25;
    case FilmType::None: break;
    }
    return without;
}
}

Rack::Rack(RackType rackType, VariationType variationType, DesignType design)
    : FurnitureAsset(InteractionType::Rack), _rackType(rackType), _variationType(variationType), _design(design)
{
}

void Rack::Awake()
{
    FurnitureAsset::Awake();
    _outline = MainTransform()->Get<Engine::Outline>();
}

bool Rack::IsCustomerOnRack() const
{
    return std::ranges::any_of(MainTransform()->GetAllInChildren<Rack>(), [](const Rack* side) { return side->customersOnRack > 0; });
}

bool Rack::IsShelverPlacing() const { return std::ranges::any_of(MainTransform()->GetAllInChildren<Rack>(), &Rack::isShelverPlacing); }

// The front is towards negative z. For a rack 2 m wide and 0.6 m deep, 0.25 across and 0.5 ahead
// give x = 0.5 and z = -0.8.
StandPoint Rack::PointBefore(float across, float ahead) const
{
    const glm::vec3 size = PlanOf(_rackType, _variationType).size;
    return {Owner(), {across * size.x, 0, -size.z / 2 - ahead}};
}

void Rack::BaseInteract(bool status)
{
    const Hands& hands = Hands::Get();
    canHighlight = hands.IsTrolleyInHold() || hands.IsBoxInHold();
    // The end of a look is passed on whatever the hands hold. With empty hands a look gives hints
    // instead of a highlight.
    if (!status || canHighlight) return FurnitureAsset::BaseInteract(status);
    if (!AlertSystem::Get().CanStartMoveRacks()) return;
    if (!isAccessible) Toasts::ShowHint(LocalizationType::FridgeBlock);
    else if (!IsPlayedWithKeys()) Toasts::ShowHint(LocalizationType::MoveFurniture); // with keys, the same stands beside the reticle
}

void Rack::Interact(bool isRightInteraction)
{
    FurnitureAsset::Interact(isRightInteraction);
    const Interactable* held = Hands::Get().interactionPicked.Get();
    const ShopDataManager& economy = ShopDataManager::Get();
    // The message names the rack that the held goods belong to, which may differ from the one
    // looked at. A storage rack keeps its own name for product boxes.
    RackType meant = _rackType;
    if (const auto* box = dynamic_cast<const ProductBox*>(held); box && _rackType != RackType::Storage)
        meant = economy.GetItemRackType(box->GetItemType());
    else if (const auto* films = dynamic_cast<const FilmBox*>(held))
        meant = economy.GetRackFilm(films->GetFilmIndex()).supportedRackType;
    Toasts::SetToastParameter("RACK", RackTerm(meant));
}

LocalizationType Rack::Hint() const
{
    const Interactable* held = Hands::Get().interactionPicked.Get();
    const auto* products = dynamic_cast<const ProductBox*>(held);
    const auto* films = dynamic_cast<const FilmBox*>(held);
    if (products && products->ItemsAvailable()) return LocalizationType::PlaceProductRack;
    if (films && films->ItemsAvailable()) return LocalizationType::FilmRack;
    // Here the box is empty, as one with contents was answered above.
    if (products || films)
    {
        const bool isBeingTaught = !AlertSystem::Get().IsAllStepCompleted_FTUE(); // the guide says it when it matters
        return isBeingTaught ? LocalizationType::None : LocalizationType::ThrowBoxTrash;
    }
    const auto* box = dynamic_cast<const Box*>(held);
    return box ? box->HintAtRack() : LocalizationType::None;
}

ActionVerb Rack::Verb() const
{
    return isAccessible && AlertSystem::Get().CanStartMoveRacks() ? ActionVerb::Move : ActionVerb::None;
}

void Rack::PickAsset()
{
    FurnitureAsset::PickAsset();
    // Does nothing for a plain rack; `ProductRack` overrides it.
    ToggleItems(false);
}

void Rack::PlaceAsset()
{
    FurnitureAsset::PlaceAsset();
    ToggleItems(true);
}

Box* Rack::CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot)
{
    // A rack that already stood in the shop is left to the base class; a new one is packed into a
    // box that takes its place in the hands.
    if (!isNewAsset) return FurnitureAsset::CancelAsset(isNewAsset, startPos, startRot);
    return TakePlaceBy(BoxDataManager::Get().CreateAndReturnImmediateBox(*this, startPos, startRot));
}

void Rack::ApplyHoldingLayer(int layer)
{
    FurnitureAsset::ApplyHoldingLayer(layer);
    // Shelves know two layers only: held, or their own. Given `kLayerPlaced`, they go back to
    // `kLayerShelf` and so stay apart from the rack's body, which `KeptOffShelves` looks for.
    for (const Shelf* shelf : Owner()->GetAllInChildren<Shelf>())
        shelf->Owner()->SetLayer(layer == Engine::kLayerHeld ? Engine::kLayerHeld : Engine::kLayerShelf);
}

void Rack::AddData() { ShopAssetManager::Get().AddRackData(MainTransform()); }

Shelf* Rack::ShelfFor(const Interactable& held, const glm::vec3& point) const
{
    const auto* box = dynamic_cast<const Box*>(&held);
    // False sorts before true, so a suitable shelf 0.9 m away wins over an unsuitable one at 0.2
    // m, and distance decides among equals. If what is held isn't a box, the nearest wins. The
    // rack needs at least one shelf, since `std::ranges::min` has no result for an empty range.
    const auto rank = [&](const Shelf* shelf) {
        return std::pair(!box || !shelf->IsRightFor(*box), glm::distance(point, shelf->Owner()->ToWorld(shelf->Room().aim.Centre()))); };
    return std::ranges::min(MainTransform()->GetAllInChildren<Shelf>(), {}, rank);
}

void Rack::ApplyFilm(FilmType filmType)
{
    const Engine::Template filmed = ShopAssetManager::Get().GetFilmedRackTemplate(_rackType, _variationType, DesignOf(filmType, _design));
    if (!filmed) return;
    auto* model = MainTransform()->Get<Engine::Model>();
    // Kept only the first time: with a second film shown over the first, the model no longer has
    // the rack's own look.
    if (_mainMesh.empty()) _mainMesh = model->Solids();
    model->SetSolids(filmed.Build()->Get<Engine::Model>()->Solids());
    model->SetTint(filmType == FilmType::None ? Engine::kNoTint : kFilmPreviewTint);
}

void Rack::ResetFilm()
{
    if (_mainMesh.empty()) return;
    auto* model = MainTransform()->Get<Engine::Model>();
    // Leaves `_mainMesh` empty, which marks that no film is shown and lets the next `ApplyFilm`
    // keep the look again.
    model->SetSolids(std::exchange(_mainMesh, {}));
    model->SetTint(Engine::kNoTint);
}

std::string RackTerm(RackType type) { return fmt::format("RackName{}", type); }

glm::vec3 KeptOffShelves(const Engine::Object& player, const glm::vec3& step)
{
    constexpr glm::vec3 kKnee{0, 0.4f, 0}; // the lowest rack is higher
    const Engine::Hit hit = Engine::Physics::Raycast(player.Position() + kKnee, player.Forward(), 2 * kViewingDistance,
                                                     Engine::Bit(Engine::kLayerPlaced), Engine::Triggers::Ignore);
    const Rack* rack = hit ? hit.collider->Get<Rack>() : nullptr;
    if (!rack) return step;
    const bool isOpenAllRound = rack->GetRackType() == RackType::Storage;
    // A storage rack is approached from any side, so the face that was hit gives the direction;
    // other racks have shelves at the front only.
    const glm::vec3 inwards = isOpenAllRound ? -hit.normal : rack->Owner()->Forward();
    const float facing = glm::dot(player.Forward(), inwards);
    // The second test drops hits on an end or the back of a rack, whose face doesn't look against
    // `inwards`.
    if (facing < kFacing || glm::dot(hit.normal, inwards) > -kFacing) return step;
    // Turns the distance along the view into one straight towards the rack: 1.5 m at a facing of
    // 0.9 is 1.35 m, which leaves 0.35 m to go. Closer than the viewing distance it is 0, so he is
    // stopped but not pushed back.
    const float room = std::max(hit.distance * facing - kViewingDistance, 0.0f);
    // Only the part of the step beyond that room is cut: of 0.5 m inwards with 0.35 m left, 0.15 m
    // goes. Sideways movement stays whole, and a step backwards has nothing to cut.
    return step - inwards * std::max(glm::dot(step, inwards) - room, 0.0f);
}

ObjectData::Side SavedSideOf(const Rack& rack)
{
    if (rack.MainTransform() == rack.Owner()) return &ObjectData::leftShelves;
    constexpr std::pair<std::string_view, ObjectData::Side> kSides[] = {
        {"Left", &ObjectData::leftShelves}, {"Right", &ObjectData::rightShelves},
        {"Front", &ObjectData::frontShelves}, {"Back", &ObjectData::backShelves}};
    // The first word found in the order above decides. A side whose name has none of them gets
    // null, which the caller has to expect.
    for (const auto& [word, side] : kSides) if (rack.Owner()->name.find(word) != std::string::npos) return side;
    return nullptr;
}
}
