/*
 * Collects a rating from a row of star buttons and sends the player to a form. A press stores the
 * count and recolours the row, and SubmitRating acts on the last count. The saved mark then blocks
 * the prompt for good.
 */
#include "game/rewards/offers/RateUsPanel.h"
#include "engine/services/Settings.h"
#include "game/foundation/StoreReviewManager.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/kit/OfferParts.h"

namespace Marrowby
{
using namespace Engine;

Node RateUsPanel::Layout()
{
    constexpr float kStarSize = 124;
    Node stars = Row{.look = Surface::Well, .width = kFill, .height = 190, .gap = 10, .padX = 30};
    for (int i = 0; i < kStars; ++i)
    {
        // Buttons count from 0 and ratings from 1, so the third button gives 3.
        stars->Put(PushButton{.term = "", .press = {this, &RateUsPanel::RateUs, i + 1}, .look = Surface::Quiet, .icon = "⭐",
                              .width = kFill, .height = 150, .name = "Star", .as = &_stars[i]});
        _stars[i]->Icon()->SetSize(glm::vec2(kStarSize));
    }
    return Ask{.title = "RatePromptTitle", .icon = "⭐", .no = {"NoThanks", {this, &RateUsPanel::CloseButtonClicked}},
               .yes = {{.term = "SendRating", .press = {this, &RateUsPanel::SubmitRating}, .as = &_mainActionButton}}}(std::move(stars));
}

bool RateUsPanel::IsOfferBlocked() const { return Prefs::UserRatedUs(); }

void RateUsPanel::RateUs(int stars) { ShowStars(stars); }

void RateUsPanel::ShowStars(int stars)
{
    _starCount = stars;
    // For 3 stars, indexes 0 to 2 keep their colour while 3 and 4 turn grey. A count of 0 greys
    // the whole row, as at each opening.
    for (int i = 0; i < kStars; ++i) _stars[i]->Icon()->SetGrey(i >= stars);
}

void RateUsPanel::SubmitRating()
{
    ClosePanel();
    // A repeated submit stops here, because the mark is set before either form opens.
    if (IsOfferBlocked()) return;
    Prefs::SetUserRatedUs(true);
    if (_starCount == kStars) StoreReviewManager::PopUpReview();
    else Services::ThisDevice().OpenUrl(Settings::Text("linkSupport"));
}
}
