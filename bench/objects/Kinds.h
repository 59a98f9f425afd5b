#pragma once
#include "engine/objects/Component.h"

// Four classes with one Update each, compiled in a source of their own so that nothing is inlined into the loop that calls them.
#define KIND(Name) \
    struct Name : Engine::Component \
    { \
        float time = 0; \
        void Update() override; \
    };
KIND(Clock)
KIND(Lamp)
KIND(Door)
KIND(Walker)
#undef KIND

struct Quiet : Engine::Component
{
};
