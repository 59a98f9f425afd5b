// Which boxes can go into storage, when all shelvers have put down what they carry there.
#pragma once

namespace Marrowby
{
class ProductBox;

// Of those that lie where the staff fetch boxes. None: there is no such box, or no place for it.
ProductBox* OldestBoxToStore();
ProductBox* NewestBoxToStore(); ///< it lies on top

bool HasPlaceInStorage(const ProductBox& box); ///< for one that nobody carries yet
}
