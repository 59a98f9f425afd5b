#pragma once
#include "game/foundation/types/SeasonNameType.h"
#include <string>
#include <vector>

namespace Marrowby
{
enum class ItemType : int32_t;
enum class StorageType : int32_t;

/// Registers the templates of all boxes.
void AddBoxTemplates();
std::vector<std::string> BoxTemplateKeys(); ///< of all of them

// The key of a decoration's box is the name of its `DecorBoxType`, that of the courier's bag is in the catalogue.
std::string ProductBoxKey(StorageType storageType, SeasonNameType season = SeasonNameType::None);
constexpr const char* kBatteryBoxKey = "BatteryBox";
/// By `FurnitureType`, `ElectronicEquipmentType`, `ArcadeMachineType` or `FilmType`.
template <Engine::NamedEnum Kind> std::string BoxKey(Kind kind) { return "Box_" + std::string(Engine::NameOf(kind)); }
}
