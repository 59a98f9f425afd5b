#pragma once
#include "engine/Application.h"
#include "engine/ui/Tap.h"
#include "engine/walking/WalkingGround.h"
#include "game/Precompiled.h"
#include <gmock/gmock.h>
#include <gtest/gtest.h>

// Lets failed tests name the values of enumerations. Found through the enumeration's namespace.
namespace Engine
{
template <NamedEnum E> void PrintTo(const E& value, std::ostream* out) { *out << fmt::format("{}", value); }
}
namespace Marrowby
{
using Engine::PrintTo;
}
