#pragma once
#include "game/economy/EMSDataSetFile.h"
#include <span>

/// Reads the staff's tables from spreadsheets with a line for each kind and level; content/staff/README.md describes the columns.
namespace Marrowby::EMSStatsImporter
{
/// Each set from its `csvFile`, in order. Throws std::runtime_error if a file is missing or names an unknown kind.
void ImportEMSData(std::span<EMSDataSetFile> emsDataSets);

/// Gives every kind one place with the levels 0 to 10; anything missing from the text is 0. The set stays as it is if the text is only a
/// header, or if this throws.
void ImportSet(EMSDataSetFile& set, std::string_view csv);
}
