// Which boxes will fit into storage once all shelvers have put away what they are carrying there.
#pragma once

namespace Marrowby
{
class ProductBox;

// Only boxes that lie where the staff fetch them. None: there is no such box, or no place for it.
ProductBox* OldestBoxToStore();
ProductBox* NewestBoxToStore(); ///< it lies on top

bool HasPlaceInStorage(const ProductBox& box); ///< for one that nobody carries yet
}
