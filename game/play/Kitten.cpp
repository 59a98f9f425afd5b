/*
 * Runs a petting session from the call of Pet to the end of its three seconds. Pet starts the
 * hearts, the purr and the swaying head, then a routine that waits, collects a customer's payment
 * and brings the head back to rest. _isPetting ties these together: while it is set, Pet turns
 * further requests away, the verb is None and highlighting is withheld.
 */
#include "game/play/Kitten.h"
#include "engine/audio/AudioSource.h"
#include "engine/particles/Particles.h"
#include "engine/tween/Tween.h"
#include "game/economy/Purse.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
constexpr double kPetting = 3; // seconds
constexpr float kTip = 5;
constexpr float kHeardWithin = 6; // metres
const Engine::ParticleEffect kHearts{
    .pictures = {"❤️"}, .count = 4, .loops = true, .life = {1.2f, 1.2f}, .size = {0.11f, 0.14f}, .grow = 0.4f,
    .fade = 0.15f, .from = {0, 0.1f}, .area = {0.2f, 0}, .fan = 80, .speed = {0.45f, 0.6f}, .drag = 1};
}

Kitten::Kitten(Engine::Object* head) : Interactable(InteractionType::Kitten), _head(head)
{
    // The head must already have a parent here, which gets the outline. The hearts hang from the
    // head itself and move with it.
    _outline = head->Parent()->Add<Engine::Outline>();
    _heartParticles = head->AddChild("Hearts");
    _heartParticles->SetActive(false);
    _heartParticles->Add<Engine::Particles>(kHearts);
    head->Add<Engine::AudioSource>("Kitten_Purr")->SetRange(kHeardWithin);
}

void Kitten::Pet(bool isPlayer)
{
    if (_isPetting) return;
    _isCustomerPetting = !isPlayer;
    PlayParticles();
    StartRoutine(PettingRoutine(isPlayer));
}

Engine::Routine Kitten::PettingRoutine(bool isPlayer)
{
    _isPetting = true;
    co_await Engine::Seconds(kPetting);
    // Only a customer pays, 5 after the full wait; the player's petting earns nothing here.
    if (!isPlayer) CustomerPettingComplete();
    StopParticles();
    _isPetting = false;
}

void Kitten::CustomerPettingComplete()
{
    Purse::AddCash(kTip, CashSourceType::None);
    _isCustomerPetting = false;
}

/// Hearts rise one after another while the head leans into the hand.
void Kitten::PlayParticles()
{
    constexpr float kLean = 0.5f;
    _heartParticles->SetActive(true);
    auto* purr = _head->Get<Engine::AudioSource>();
    purr->SetVolume(Prefs::SoundVolLevel());
    if (SoundManager::Get().CanPlay3DSound()) purr->Play();
    Tween::LocalRotation(_head.Get(), {-14, 0, 16}, kLean,
                         {.ease = Engine::Ease::InOutSine, .repeat = Engine::TweenSettings::kForever, .backAndForth = true});
}

void Kitten::StopParticles()
{
    _heartParticles->SetActive(false);
    // The sway repeats for ever, so it has to be stopped before the head can turn back to rest.
    Tween::StopAll(_head.Get());
    Tween::LocalRotation(_head.Get(), glm::vec3(0), 0.3f);
}

void Kitten::BaseInteract(bool status)
{
    // While the kitten is petted, a request to highlight it is passed on as false.
    canHighlight = !_isPetting;
    Interactable::BaseInteract(status && canHighlight);
}

void Kitten::OnPointerDown(const Engine::Pointer&) { Hands::Get().Tapped(*this); }
}
