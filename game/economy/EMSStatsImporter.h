#pragma once
#include "game/economy/EMSDataSetFile.h"
#include <span>

/// Reads the staff's tables from spreadsheets with a line for each kind and level; content/staff/README.md tells the columns.
namespace Marrowby::EMSStatsImporter
{
/// Each set from its `csvFile`, in order. Throws std::runtime_error when a file is missing or names an unknown kind.
void ImportEMSData(std::span<EMSDataSetFile> emsDataSets);

/// Gives every kind one place with the levels 0 to 10; what the text leaves out is 0. The set stays as it is when the text is only a
/// header, and when this throws.
void ImportSet(EMSDataSetFile& set, std::string_view csv);
}
