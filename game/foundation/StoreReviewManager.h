#pragma once
#include "engine/services/Services.h"

namespace Marrowby::StoreReviewManager
{
/// Shows the review form of the app store that the game came from. If it has none to show, the player isn't told.
inline Engine::Task<> PopUpReview()
{
    if (co_await Engine::Services::Review().Request()) co_await Engine::Services::Review().Launch();
}
}
