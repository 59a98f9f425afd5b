/*
 * Tracks how much of the battery is used, from 0 for full to 1 for empty, and shows it on the
 * gauge and on the battery itself. Changes go through `SetBatteryRefill`, which limits the value
 * and redraws both. `StartBattery` switches the drain that `Update` applies, and `DetachBattery`
 * throws the empty one out.
 */
#include "game/store/trolley/BatteryHandler.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/kit/SoundManager.h"
#include "game/models/goods/TrolleyModel.h"
#include "game/store/trolley/BatteryConsumer.h"
#include "game/store/trolley/BatteryUIHandler.h"

using Engine::Tween;

namespace Marrowby
{
namespace
{
constexpr float kRattleSeconds = 0.3f, kLyingSeconds = 5, kShrinkSeconds = 0.8f;
constexpr float kPopUp = 4.2f, kPopBack = 0.55f, kPopAside = 0.15f; // m/s: a somersault before the player's eyes
constexpr float kPopSpin = 6;                                     // radians a second

void RemoveBatteryEffect(Engine::Object& battery)
{
    battery.SetParent(nullptr);
    MakeSolid(battery, Engine::kLayerBattery, TrolleyShape::kBatterySize);
    auto* body = battery.Add<Engine::RigidBody>();
    body->SetBounce(0.3f);
    body->SetVelocity(glm::vec3(0, kPopUp, 0) - battery.Forward() * kPopBack - battery.Right() * kPopAside);
    body->SetAngularVelocity(battery.Forward() * kPopSpin); // it keeps facing the player
    SoundManager::Get().PlaySound(SoundType::BatteryInOut, hapticForce::Light);
    // It lies for 5 seconds and shrinks for 0.8, so it is destroyed about 5.8 seconds after
    // popping out.
    Tween::Scale(&battery, 0, kShrinkSeconds, {.delay = kLyingSeconds, .ease = Engine::Ease::InQuad})
        .Then(&battery, &Engine::Object::Destroy);
}
}

// This already draws the charge, so `slot` and `trolleyUI` must be set before `Awake`.
void BatteryHandler::Awake() { slot->AutoAddItem(); }

void BatteryHandler::Update()
{
    // With 300 seconds in total, 150 seconds of pushing add 0.5. The calls go on at 1, which keeps
    // the empty gauge blinking.
    if (_isConsuming) SetBatteryRefill(_used + Engine::Time::Delta() / batteryTotalTimer);
}

void BatteryHandler::SetBatteryRefill(float used)
{
    _used = used > 0 ? std::min(used, 1.0f) : 0; // also for NaN
    trolleyUI->Show(_used, _isConsuming);
    if (!slot->Inserted()) return;
    BatteryUIHandler* own = slot->Inserted()->Get<BatteryUIHandler>();
    own->Show(_used, false);
    // While the trolley is pushed, its gauge shows the charge and the battery's own cells are
    // hidden.
    own->SetShown(!_isConsuming);
}

void BatteryHandler::Restore(float used)
{
    SetBatteryRefill(used);
    if (!HasBatteryAvailableTimer() && slot->Inserted()) slot->RemoveItem()->Destroy();
}

void BatteryHandler::StartBattery(bool status, bool onStandPlaced)
{
    _isConsuming = status;
    trolleyUI->SetShown(status || onStandPlaced);
    // The charge is unchanged, but the blinking and the battery's cells depend on `_isConsuming`,
    // so they are redrawn.
    SetBatteryRefill(_used);
}

void BatteryHandler::DetachBattery()
{
    // The slot is free at once, though the battery still rattles in it. A second call finds
    // nothing and returns.
    const Engine::Ref<Engine::Object> battery = slot->RemoveItem();
    if (!battery) return;
    battery->Get<Engine::Model>()->SetSolids(BatteryBody("😵"));
    Tween::PunchRotation(battery.Get(), {0, 0, 14}, kRattleSeconds, {.frequency = 14, .fallOff = false})
        .Then([battery] { RemoveBatteryEffect(*battery); });
}
}
