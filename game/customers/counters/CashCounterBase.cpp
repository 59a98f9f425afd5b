#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/CustomerAIManager.h"
#include "game/foundation/Prefs.h"
#include "game/player/InteractionSystem.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/ShopAssetManager.h"

namespace Marrowby
{
CashCounterBase::CashCounterBase(CashCounterType cashCounterType)
    : FurnitureAsset(InteractionType::CashCounter,
                     cashCounterType == CashCounterType::Self ? FurnitureType::SelfCheckout : FurnitureType::CashCounter),
      cashCounterType(cashCounterType)
{
}

void CashCounterBase::Awake()
{
    if (cashCounterType != CashCounterType::Fixed) return;
    isPickable = Prefs::SecondCashCounterTestRun();
    if (isPickable) MainTransform()->SetPose(Prefs::DefaultCashCounterPosition(), Engine::FromEuler(Prefs::DefaultCashCounterRotation()));
}

bool CashCounterBase::CanPick() const
{
    return isPickable && !Prefs::ShopIsOpened() && !(_customerManager && _customerManager->HaveCustomersInShop());
}

void CashCounterBase::BaseInteract(bool status)
{
    const InteractionSystem& hub = InteractionSystem::Get();
    FurnitureAsset::BaseInteract(status);
    if (status && !hub.interactionPicked) hub.ShowActionHandFor(AlertName::StartCheckOut);
}

Box* CashCounterBase::CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot)
{
    if (!isNewAsset) return nullptr;
    return TakePlaceBy(BoxDataManager::Get().CreateAndReturnImmediateBox(cashCounterType, startPos, startRot));
}

void CashCounterBase::OnBuildAssetDropped()
{
    FurnitureAsset::OnBuildAssetDropped();
    if (cashCounterType != CashCounterType::Fixed) return;
    isPickable = true;
    Prefs::SetSecondCashCounterTestRun(true);
    Prefs::SetDefaultCashCounterPosition(MainTransform()->Position());
    Prefs::SetDefaultCashCounterRotation(MainTransform()->Euler());
}

void CashCounterBase::AddData() { ShopAssetManager::Get().AddCashCounterData(this, true); }

void CashCounterBase::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) InteractionSystem::Get().CashCounterClicked(this, true);
}
}
