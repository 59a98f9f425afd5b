#pragma once
#include "engine/Application.h"
#include "engine/ui/Tap.h"
#include "engine/walking/WalkingGround.h"
#include "game/Precompiled.h"
#include <gmock/gmock.h>
#include <gtest/gtest.h>

// A failed test names the values of enumerations. Found by the namespace of the enumeration.
namespace Engine
{
template <NamedEnum E> void PrintTo(const E& value, std::ostream* out) { *out << fmt::format("{}", value); }
}
namespace Marrowby
{
using Engine::PrintTo;
}
