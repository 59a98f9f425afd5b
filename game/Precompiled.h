// What most of the game's sources need and what seldom changes; precompiled. Sources still include what they use.
#pragma once
#include "engine/Precompiled.h"
#include "engine/core/Assert.h"
#include "engine/core/Colour.h"
#include "engine/core/Enum.h"
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"
#include "engine/time/Task.h"
#include "engine/time/Time.h"
