#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Marrowby
{
/// Reads all tables and texts of the folder `content`, down to the last member, and keeps nothing. Each line of the answer names a file, the
/// entry and the field that is wrong. Any mistake must keep the game from starting: what a table no longer names, a saved store would lose.
/// `file` limits the check to what reads that file: "economy/products.json".
std::vector<std::string> MistakesInContent(std::string_view file = {});
}
