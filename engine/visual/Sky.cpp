/*
 * Keeps enabled skies and suns in two lists, the last entry of each being live.
 */
#include "engine/visual/Sky.h"
#include <algorithm>

namespace Engine
{
namespace
{
std::vector<Sky*> s_skies;
std::vector<Sun*> s_suns;
}

Sky* Sky::Live() { return s_skies.empty() ? nullptr : s_skies.back(); }
void Sky::OnEnable() { s_skies.push_back(this); }
// With A, then B enabled, disabling B makes A live again.
void Sky::OnDisable() { std::erase(s_skies, this); }

Sun* Sun::Live() { return s_suns.empty() ? nullptr : s_suns.back(); }
void Sun::OnEnable() { s_suns.push_back(this); }
void Sun::OnDisable() { std::erase(s_suns, this); }
}
