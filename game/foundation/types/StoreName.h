#pragma once
#include <string>
#include <string_view>

namespace Marrowby
{
constexpr int kStoreNameLength = 20; ///< characters; a longer name couldn't be read from the street

/// Turns typed text, or text from a file, into a name that can stand on the sign. An empty one becomes "MARROWBY".
std::string AsStoreName(std::string_view text);
std::string StoreName(); ///< the saved one, checked

/// In energy. The first visit in which the name is changed is free; in later ones only the first change costs anything.
int PriceOfRenaming(int editCount, bool isEditedInThisVisit);
/// A visit to a screen with the name's editor has ended.
void EndRenamingVisit(bool wasEdited);
}
