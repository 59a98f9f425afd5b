/*
 * Draws the contents of a jar from the manager's figures. Both of its events, and Awake for what
 * was collected before, lead to the same update, so heap and glow follow the shared sum and not
 * single tips.
 */
#include "game/customers/tips/TipJarCurrenciesHolder.h"
#include "engine/particles/Particles.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipRules.h"
#include "game/models/goods/TipJarModel.h"

namespace Marrowby
{
namespace
{
const Engine::ParticleEffect kTipSparkles{
    .pictures = {"✨"}, .count = 3, .loops = true, .life = {1.4f, 1.4f}, .size = {0.035f, 0.055f}, .grow = 0.4f,
    .fade = 0.4f, .from = {0, kTipJarHeight}, .area = {0.2f, 0.1f}, .drift = {0, 0.04f, 0}};
}

void TipJarCurrenciesHolder::Awake()
{
    _currencies = Owner()->Add<Engine::Model>();
    _glowParticle = Owner()->AddChild("Glow");
    _glowParticle->Add<Engine::Particles>(kTipSparkles);
    TipJarManager& jars = TipJarManager::Get();
    jars.TipCollected.Add(this, &TipJarCurrenciesHolder::UpdateTipCollected);
    jars.TipUpdated.Add(this, &TipJarCurrenciesHolder::UpdateTipCollected);
    UpdateTipCollected();
}

void TipJarCurrenciesHolder::UpdateTipCollected()
{
    const TipJarManager& jars = TipJarManager::Get();
    _glowParticle->SetActive(jars.IsTipJarHalfFilled());
    const int coins = CoinsInJar(jars.Fill(), kTipJarCoins);
    // Rebuilt only when the number of coins changes; a tip too small to add one leaves the model
    // as it is.
    if (size_t(coins) != _currencies->Solids().size()) _currencies->SetSolids(TipHeap(coins));
}
}
