#pragma once
#include <string>
#include <string_view>

namespace Marrowby
{
constexpr int kStoreNameLength = 20; ///< characters; a longer name couldn't be read from the street

/// What was typed or came from a file, as a name that can stand on the sign. Nothing becomes "MARROWBY".
std::string AsStoreName(std::string_view text);
std::string StoreName(); ///< the saved one, checked

/// In energy. The first visit in which the name is changed is free; in a later one only the first change costs.
int PriceOfRenaming(int editCount, bool isEditedInThisVisit);
/// A visit to a screen with the name's editor has ended.
void EndRenamingVisit(bool wasEdited);
}
