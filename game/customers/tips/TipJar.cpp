/*
 * Puts a tip jar on a counter, throws a coin into it for a tip and shows the shared sum above it.
 * CollectTip credits the tip through TipJarManager first and only then plays the throw, so an
 * animation cut short costs no money. The manager's two events and OnEnable lead to ShowAmount,
 * which rewrites the sum and restarts or ends the blinking. _inView says whether the player aims
 * at the jar; it keeps Blink off the outline and lets LateUpdate resize the words.
 */
#include "game/customers/tips/TipJar.h"
#include "engine/objects/Template.h"
#include "engine/visual/Camera.h"
#include "engine/visual/WorldText.h"
#include "game/customers/counters/CurvedFlight.h"
#include "game/customers/tips/TipJarCurrenciesHolder.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/TipJarModel.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
constexpr float kJarBlinkSeconds = 0.5f, kJarBubbleSeconds = 0.2f;
constexpr Colour kFilledHighlightColor = 0xFFD04F, kTipPlate = 0x3E9E2B;

constexpr glm::vec3 kJarReach{0.22f, 0.32f, 0.22f}; // wider than the glass: it is small to aim at
constexpr glm::vec3 kCoinStartPoint{-0.36f, 0.05f, 0}, kJarHolePoint{0, kTipJarHeight + 0.05f, 0}, kCoinEndPoint{0, 0.05f, 0};
constexpr glm::vec3 kAboveJar{0, 0.44f, 0};
constexpr float kAmountHeight = 0.11f;

Engine::WorldText* AddWordsAboveJar(Engine::Object& jar, std::string name, float height, Colour ink, Colour plate)
{
    Engine::Object* words = jar.AddChild(std::move(name));
    words->SetActive(false);
    words->SetLocalPosition(kAboveJar);
    words->SetLocalScale(0);
    auto* text = words->Add<Engine::WorldText>("", height, ink);
    text->SetPlate(plate);
    text->SetFacesCamera(true);
    return text;
}
}

Engine::Tree TipJar::Build()
{
    auto object = std::make_unique<Engine::Object>("Tip jar");
    object->SetActive(false);
    MakeSolid(*object, Engine::kLayerDefault, kJarReach);
    TipJar* jar = object->Add<TipJar>();
    Engine::Object* body = object->AddChild("Body");
    jar->_outline = body->Add<Engine::Outline>();
    jar->_meshParent = body->AddChild("Skin");
    body->AddChild("Coins")->Add<TipJarCurrenciesHolder>();
    jar->_coin = object->Attach(BuildTipCoin());
    jar->_coin->SetActive(false);
    jar->_infoPanel = AddWordsAboveJar(*object, "Amount", kAmountHeight, Palette::kInk, Palette::kPaper);
    jar->_tipAnimTxt = AddWordsAboveJar(*object, "Tip", 0.075f, Palette::kWhite, kTipPlate);
    return object;
}

void TipJar::Awake()
{
    TipJarManager& jars = TipJarManager::Get();
    jars.TipCollected.Add(this, &TipJar::ShowAmount);
    jars.TipUpdated.Add(this, &TipJar::ShowAmount);
}

void TipJar::OnDisable()
{
    _inView = false;
    _coin->SetActive(false);
    DisableInfoPanel();
}

void TipJar::UpdateSkin(const TipJarData& skin)
{
    if (_meshParent->ChildCount() > 0) _meshParent->Child(0)->DestroyImmediate();
    Engine::Template::Find(skin.reference).Copy(_meshParent.Get());
}

// A tip

void TipJar::CollectTip(float billAmount, float tipValue, bool isCustomerAssisted)
{
    TipJarManager& jars = TipJarManager::Get();
    // For a bill of 20, a tipValue of 0.1 gives 2. With 0 the manager's share applies: at 0.2 that
    // is 4, and for an assisted customer ten times the bill, 200, which AddTip then cuts to the
    // room left.
    const float tip = billAmount * (tipValue == 0 ? jars.DefaultShare(isCustomerAssisted) : tipValue);
    // The order matters: a locked jar never reaches AddTip, so nothing is credited, while a
    // switched-off one is credited without a coin if jars are unlocked. A full jar gets neither.
    if (!jars.IsUnlocked() || !jars.AddTip(tip) || !IsActiveAndEnabled()) return;
    // There is a single coin, so a new tip takes it over from a throw still in the air; the
    // earlier tip is already in the sum.
    _throwing.Stop();
    _throwing = StartRoutine(ThrowCoin(tip));
}

Engine::Routine TipJar::ThrowCoin(float tip)
{
    Tween::StopAll(_coin.Get());
    _coin->SetActive(true);
    _coin->SetPose(Owner()->ToWorld(kCoinStartPoint), Owner()->Rotation());
    const glm::quat onEdge = Owner()->Rotation() * Engine::FromEuler({90, 0, 0});
    co_await FlyOnCurve(_coin.Get(), Owner()->ToWorld(kJarHolePoint), onEdge, {.speed = 1, .height = 0.3f});
    co_await FlyOnCurve(_coin.Get(), Owner()->ToWorld(kCoinEndPoint), onEdge, {.speed = 2, .height = 0});
    _coin->SetActive(false);
    SoundManager::Get().PlaySound(SoundType::TipCollect, hapticForce::Light);
    Tween::PunchScale(_outline->Owner(), {0.12f, -0.1f, 0.12f}, 0.4f, {.frequency = 5});
    ShowTip(tip);
}

/// The sum rises out of the jar, stays a moment and goes.
void TipJar::ShowTip(float tip)
{
    constexpr float kRiseSeconds = 0.35f, kStaySeconds = 1.2f, kRise = 0.14f;
    Engine::Object* words = _tipAnimTxt->Owner();
    _tipAnimTxt->SetText("+" + MoneyWithCents(tip));
    Tween::StopAll(words);
    words->SetActive(true);
    words->SetLocalScale(0);
    words->SetLocalPosition({0, kTipJarHeight, 0});
    Tween::LocalPosition(words, Engine::Axis::Y, kTipJarHeight + kRise, kRiseSeconds);
    // Pops up in 0.35 s, waits 1.2 s and shrinks in 0.2 s; only then are the words switched off,
    // after 1.75 s in all.
    Tween::Scale(words, 1, kRiseSeconds, {.ease = Engine::Ease::OutBack}).Then([words] {
        Tween::Scale(words, 0, kJarBubbleSeconds, {.delay = kStaySeconds}).Then([words] { words->SetActive(false); }); });
}

// What it holds

void TipJar::ShowAmount()
{
    const TipJarManager& jars = TipJarManager::Get();
    _infoPanel->SetText(MoneyWithCents(jars.CollectedAmount()));
    // Stopping comes first, so two blinkings never run together. The old one may have left the
    // outline lit, hence the next line. A jar that is switched off starts none; OnEnable comes
    // back here.
    _blinking.Stop();
    if (!_inView) _outline->SetEnabled(false);
    if (jars.IsFilled() && IsActiveAndEnabled()) _blinking = StartRoutine(Blink());
}

Engine::Routine TipJar::Blink()
{
    // Runs until it is stopped from outside. While the jar is in view it only keeps time, so the
    // blinking resumes by itself when the aim leaves.
    for (bool isLit = true;; isLit = !isLit)
    {
        if (!_inView) // otherwise the outline shows the aim
        {
            _outline->colour = kFilledHighlightColor;
            _outline->SetEnabled(isLit && !Hands::anyCounterActivatedByUser); // it can't be emptied from behind a till
        }
        co_await Engine::Seconds(kJarBlinkSeconds);
    }
}

/// To somebody who bends over the counter, it would look as large as the jar.
void TipJar::LateUpdate()
{
    constexpr float kFullSizeFrom = 1.6f, kSmallest = 0.4f; // metres; times its size
    const Engine::Camera* eye = _inView ? Engine::Camera::Live() : nullptr;
    if (!eye) return;
    // At 0.8 m the share is 0.5: the letters shrink from 0.11 to 0.055 and the words sink halfway
    // to the jar's top. Nearer than 0.64 m the share stays at 0.4.
    const float share = std::clamp(glm::distance(eye->Owner()->Position(), Owner()->Position()) / kFullSizeFrom, kSmallest, 1.0f);
    _infoPanel->SetHeight(kAmountHeight * share);
    _infoPanel->Owner()->SetLocalPosition({0, glm::mix(kTipJarHeight, kAboveJar.y, share), 0});
}

void TipJar::EnableInfoPanel(bool enable)
{
    Engine::Object* bubble = _infoPanel->Owner();
    if (enable) bubble->SetActive(true);
    Tween::StopAll(bubble);
    // Going off waits for the end of the tween, or the shrinking would not be seen. The StopAll
    // above drops an opposite tween that is still running.
    Tween::Scale(bubble, enable ? 1 : 0, kJarBubbleSeconds).Then([bubble, enable] { bubble->SetActive(enable); });
}

// Skips the shrinking. It leaves _inView alone, so after a call from the manager the words return
// only when the aim has left the jar and come back.
void TipJar::DisableInfoPanel()
{
    Engine::Object* bubble = _infoPanel->Owner();
    Tween::StopAll(bubble);
    bubble->SetLocalScale(0);
    bubble->SetActive(false);
}

// The player

void TipJar::BaseInteract(bool status)
{
    if (!status) return DeInteract();
    if (!TipJarManager::Get().IsUnlocked()) return;
    Interact(true);
    // exchange returns the old value, so repeated calls while the aim rests here don't restart the
    // growing.
    if (!std::exchange(_inView, true)) EnableInfoPanel(true);
}

void TipJar::DeInteract()
{
    Interactable::DeInteract();
    if (std::exchange(_inView, false)) EnableInfoPanel(false);
}

void TipJar::OnPointerDown(const Engine::Pointer&) { Hands::Get().Tapped(*this); }

LocalizationType TipJar::Hint() const { return LocalizationType::ClaimTips; }
}
