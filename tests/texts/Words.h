#pragma once
#include "engine/text/Texts.h"
#include <set>
#include <stdexcept>

namespace Marrowby
{
/// What the player reads under that term, which writers may reword: EXPECT_EQ(Toast(), "NotEnoughEnergy"_text).
inline const char* operator""_text(const char* term, size_t)
{
    if (!Engine::Texts::Has(term)) throw std::runtime_error(fmt::format("no text is named {}", term));
    static std::set<std::string> s_asked;
    return s_asked.insert(Engine::Texts::Get(term)).first->c_str();
}
}
