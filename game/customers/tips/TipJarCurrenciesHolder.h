#pragma once
#include "engine/objects/Component.h"

namespace Engine
{
class Model;
}

namespace Marrowby
{
/// The coins in a jar. The heap grows with the tips and sparkles from half the cap on.
class TipJarCurrenciesHolder : public Engine::Component
{
protected:
    void Awake() override;

private:
    void UpdateTipCollected();

    Engine::Ref<Engine::Model> _currencies;
    Engine::Ref<Engine::Object> _glowParticle;
};
}
