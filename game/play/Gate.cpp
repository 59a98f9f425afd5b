#include "game/play/Gate.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
/// The shutter rolls up and the sign comes down, or the other way round.
void Slide(Engine::Object& part, bool intoSight)
{
    constexpr float kUp = 0.95f, kDownSeconds = 0.5f, kUpSeconds = 0.3f;
    if (part.IsActive() == intoSight) return;
    Tween::StopAll(&part);
    if (intoSight)
    {
        part.SetActive(true);
        part.SetLocalPosition({0, kUp, 0});
        Tween::LocalPosition(&part, glm::vec3(0), kDownSeconds, {.ease = Engine::Ease::OutBounce});
    }
    else Tween::LocalPosition(&part, {0, kUp, 0}, kUpSeconds, {.ease = Engine::Ease::InQuad}).Then([&part] { part.SetActive(false); });
}
}

Gate::Gate(Engine::Object* openMesh, Engine::Object* closeMesh)
    : Interactable(InteractionType::ShopGate), _openMesh(openMesh), _closeMesh(closeMesh),
      _openOutline(openMesh->Add<Engine::Outline>()), _closeOutline(closeMesh->Add<Engine::Outline>())
{
}

/// A player who aims into the open doorway means what is behind it, so only the sign above closes the store. The closed one can also be
/// opened without looking up, but whoever looks down through it means the pavement or a crate.
void Gate::Awake()
{
    constexpr float kChest = 1.25f, kThin = 0.02f; // nobody can stand in it: a ray doesn't hit what it starts in
    const auto* sign = Get<Engine::BoxCollider>();
    const glm::vec3 size = sign->Size(), middle = sign->Centre();
    const float signFoot = middle.y - size.y / 2;
    _closedDoorway = Owner()->Add<Engine::BoxCollider>(glm::vec3(size.x, signFoot - kChest, kThin),
                                                       glm::vec3(middle.x, (signFoot + kChest) / 2, middle.z));
    _closedDoorway->SetTrigger(true);
}

void Gate::Start()
{
    StoreDay::onNewDayStart.Add(this, &Gate::OnNewDay);
    ShopOpenClose(Prefs::ShopIsOpened(), true);
}

/// A player who has been aiming at it since last night sees that it can be opened again.
void Gate::OnNewDay()
{
    if (_outline && _outline->IsEnabled()) Interact(true);
}

void Gate::ShopOpenClose(bool open, bool disableOutline)
{
    UIManager& hub = UIManager::Get();
    if (open && !StoreDay::hasShopOpened && !StoreDay::dayEnded) hub.StartDayTimer();
    if (StoreDay::hasShopOpened || !open)
    {
        _isOpen = open;
        Prefs::SetShopIsOpened(open);
        StoreDay::shopOpen = open;
        SoundManager::Get().PlaySound(SoundType::ShopOpenClosed, hapticForce::Light);
        Show();
    }
    if (!disableOutline) Interact(!_isOpen);
}

void Gate::Show()
{
    for (const auto& outline : {_openOutline, _closeOutline}) outline->SetEnabled(false);
    Slide(*_openMesh, _isOpen);
    Slide(*_closeMesh, !_isOpen);
    _closedDoorway->SetEnabled(!_isOpen);
}

void Gate::ShopOpenCloseClicked()
{
    ShopOpenClose(!_isOpen, false);
    AdsCaller::Get().ActionFinished();
}

bool Gate::CanBeAimedAt(float) const { return AlertSystem::Get().CanUseGate(); }

void Gate::BaseInteract(bool status)
{
    const Hands& hands = Hands::Get();
    if (!status || hands.interactionPicked) return Interactable::BaseInteract(status);
    Interact(true);
    hands.ShowActionHandFor(AlertName::StoreOpen);
}

void Gate::Interact(bool)
{
    _outline = _isOpen ? _openOutline : _closeOutline;
    Interactable::Interact(!_isOpen && !StoreDay::dayEnded);
}

ActionVerb Gate::Verb() const
{
    if (!AlertSystem::Get().CanUseGate()) return ActionVerb::None; // free hands wouldn't help
    if (_isOpen) return ActionVerb::Close;
    return StoreDay::dayEnded ? ActionVerb::None : ActionVerb::Open;
}

LocalizationType Gate::Hint() const
{
    if (!AlertSystem::Get().CanUseGate()) return LocalizationType::None; // a held box lets the player aim at it anyway
    if (StoreDay::dayEnded) return LocalizationType::Onboarding31; // it can't be opened at night
    return _isOpen ? LocalizationType::CloseStore : LocalizationType::OpenStore;
}

void Gate::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) Hands::Get().Tapped(*this);
}
}
