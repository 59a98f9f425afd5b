/*
 * Draws a product and a number of boxes, shows one box of it and counts down until it draws anew.
 * Initialize sets goods, price and time together and passes them to both the tag over the stand
 * and the panel, so that the two agree. The panel does the claiming: it calls SpawnProductBoxes,
 * which hands out what was drawn last.
 */
#include "game/rewards/presents/FreeGoodsRewardHandler.h"
#include "engine/core/Random.h"
#include "engine/time/Time.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/models/presents/GoodsStandModel.h"
#include "game/rewards/presents/FreeGoodsManager.h"
#include "game/rewards/presents/FreeGoodsUiHandler.h"
#include "game/rewards/presents/PresentParts.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"

namespace Marrowby
{
namespace
{
constexpr float kStandTagSeconds = 0.3f, kLastSeconds = 10;

/// It looks like a delivered one, but nobody can take or push it.
Engine::Object* BoxForShow(ItemType type)
{
    ProductBox* box = BoxDataManager::Get().SpawnSingleProductBoxForFreeGoods(type);
    box->SetEnabled(false);
    box->Collider()->SetEnabled(false);
    box->Rigidbody()->SetKinematic(true);
    return box->Owner();
}

/// At random, but only what the store has a rack for: anything else would lie around for many levels.
Item DrawGoods()
{
    constexpr int kMostDraws = 1000; // a store without racks gets anything
    Item item = ShopDataManager::Get().GetRandomItemFromAllLicenses();
    // The first draw is made above, so this repeats at most 999 times; after that the last item
    // stands, rack or not.
    for (int draws = 1; draws < kMostDraws && !ShopAssetManager::Get().GetRack(item.rackType); ++draws)
        item = ShopDataManager::Get().GetRandomItemFromAllLicenses();
    return item;
}
}

FreeGoodsRewardHandler::FreeGoodsRewardHandler(ThingTag* popup) : Interactable(InteractionType::FreeGoods), _productTimerInfoPopup(popup) {}

void FreeGoodsRewardHandler::Awake() { _outline = Owner()->Add<Engine::Outline>(); }

void FreeGoodsRewardHandler::Initialize()
{
    const FreeGoodsAbTest& test = FreeGoodsManager::Test();
    const Item item = DrawGoods();
    // Leaves the former goods in place. When Update calls this at 0 seconds and it ends here, the
    // time stays at 0 and Update does nothing more until the next successful call.
    if (test.experienceType != FreeGoodsExpType::active || item.itemType == ItemType::None) return;
    _selectedItem = item.itemType;
    _boxCount = Engine::Random::Int(1, test.boxCount + 1);
    _currentTime = float(test.refreshTimer);

    // Three boxes of 12 units are shown as ×36.
    const int units = _boxCount * item.unitCount;
    ShowGoods(*Owner(), *BoxForShow(_selectedItem), item.model);
    // EnergyPrice reads _selectedItem and _boxCount, so both have to be set before this.
    _productTimerInfoPopup->Describe(UnitIcon(_selectedItem), item.name, fmt::format("×{}", units), EnergyPrice());
    FreeGoodsManager::Get().freeGoodsUiHandler->Describe(item, units, EnergyPrice());
    UpdateTimerText();
}

void FreeGoodsRewardHandler::Update()
{
    if (_currentTime <= 0) return;
    // Stops at exactly 0, which the comparison below needs to notice the end.
    _currentTime = std::max(_currentTime - Engine::Time::Delta(), 0.0f);
    UpdateTimerText();
    if (_currentTime == 0) Initialize();
}

void FreeGoodsRewardHandler::UpdateTimerText() const
{
    std::string text = Countdown(_currentTime);
    if (_currentTime <= kLastSeconds) text = fmt::format("<color=#EE1E1E>{}</color>", text);
    _productTimerInfoPopup->SetTime(text);
    FreeGoodsManager::Get().freeGoodsUiHandler->SetTime(text);
}

void FreeGoodsRewardHandler::SpawnProductBoxes() const { BoxDataManager::Get().SpawnProductBoxForFreeGoods(_selectedItem, _boxCount); }

// Weighs the claim's price against what all the drawn boxes are worth. At 0 the tag leaves out the
// energy and the panel hides its energy button, so only the advertisement is left.
int FreeGoodsRewardHandler::EnergyPrice() const
{
    const int price = FreeGoodsManager::Test().claimEnergy;
    const float worth = float(_boxCount) * ShopDataManager::Get().GetItemPrice(_selectedItem);
    return Purse::IsWorthEnergy(worth, price) ? price : 0;
}

void FreeGoodsRewardHandler::BaseInteract(bool status)
{
    Interactable::BaseInteract(status);
    // Only the tag depends on free hands; the base class is told in either case.
    if (status && !Hands::Get().IsBoxInHold()) _productTimerInfoPopup->Pop(true, kStandTagSeconds);
}

void FreeGoodsRewardHandler::DeInteract()
{
    Interactable::DeInteract();
    _productTimerInfoPopup->Pop(false, kStandTagSeconds);
}

void FreeGoodsRewardHandler::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer) && IsAimedAt()) Hands::Get().Tapped(*this);
}

LocalizationType FreeGoodsRewardHandler::Hint() const { return LocalizationType::FreeGoodsToast; }
}
