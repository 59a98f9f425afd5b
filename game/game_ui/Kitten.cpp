/*
 * Lets the player or a customer pet the kitten. Pet starts the hearts and the leaning head, and a
 * routine ends both after three seconds, when a customer also leaves a tip. One petting runs at a
 * time: _isPetting turns away others until the routine is through.
 */
#include "game/game_ui/Kitten.h"
#include "engine/tween/Tween.h"
#include "engine/visual/WorldText.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
constexpr double kPetting = 3; // seconds
constexpr float kTip = 5;
constexpr int kHearts = 4;
}

Kitten::Kitten(Engine::Object* head) : Interactable(InteractionType::Kitten), _head(head)
{
    // The outline goes onto the head's parent, so the head must already hang on one.
    _outline = head->Parent()->Add<Engine::Outline>();
    _heartParticles = head->AddChild("Hearts");
    for (int i = 0; i < kHearts; ++i) _heartParticles->AddChild()->Add<Engine::WorldText>("❤️", 0.13f)->SetFacesCamera(true);
    _heartParticles->SetActive(false);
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
    if (!isPlayer) CustomerPettingComplete();
    StopParticles();
    _isPetting = false;
}

void Kitten::CustomerPettingComplete()
{
    UIManager::Get().AddCash(kTip, CashSourceType::None);
    _isCustomerPetting = false;
}

/// Hearts rise one after another while the head leans into the hand.
void Kitten::PlayParticles()
{
    constexpr float kRising = 1.2f, kHigh = 0.45f, kLean = 0.5f;
    _heartParticles->SetActive(true);
    for (int i = 0; i < kHearts; ++i)
    {
        Engine::Object* heart = _heartParticles->Child(size_t(i));
        // Odd hearts go right and even ones left, each pair farther out: -0.09, 0.09, -0.27, 0.27.
        const float x = 0.09f * float(i % 2 ? i : -i - 1);
        heart->SetLocalPosition({x / 2, 0.1f, 0});
        heart->SetLocalScale(0);
        // The delays of 0, 0.3, 0.6 and 0.9 s spread the four hearts evenly over one rise of 1.2
        // s.
        const Engine::TweenSettings again{.delay = kRising / kHearts * float(i), .repeat = Engine::TweenSettings::kForever};
        Tween::LocalPosition(heart, {x, kHigh, 0}, kRising, again);
        Tween::Scale(heart, 1, kRising, again);
    }
    Tween::LocalRotation(_head.Get(), {-14, 0, 16}, kLean,
                         {.ease = Engine::Ease::InOutSine, .repeat = Engine::TweenSettings::kForever, .backAndForth = true});
}

void Kitten::StopParticles()
{
    // These tweens repeat forever, so they have to be stopped by hand; the head then returns to
    // rest from whatever angle it has.
    for (Engine::Object* heart : _heartParticles->Children()) Tween::StopAll(heart);
    _heartParticles->SetActive(false);
    Tween::StopAll(_head.Get());
    Tween::LocalRotation(_head.Get(), glm::vec3(0), 0.3f);
}

void Kitten::BaseInteract(bool status)
{
    if (status && !InteractionSystem::Get().interactionPicked) Interact(!_isCustomerPetting);
    else Interactable::BaseInteract(status);
}

void Kitten::OnPointerDown(const Engine::Pointer&) { InteractionSystem::Get().KittenClicked(this, true); }
}
