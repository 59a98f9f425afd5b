/*
 * Gives the game its services as references into one LocalServices object, which is built when
 * first needed. Each accessor goes through Current, so it reaches the present object even after
 * Reset has replaced it. FollowSettings writes the player's settings into that object's members
 * and scripts.
 */
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "engine/storage/Storage.h"

namespace Engine
{
namespace
{
std::unique_ptr<LocalServices> s_services;

constexpr double kSlowAnswer = 6; // seconds
constexpr int kFilesUntilCut = 3;

// Any other word, such as "cut" or an empty one, leaves the service working and answering. A slow
// service also works, only later.
void CauseTrouble(Script& script, std::string_view trouble)
{
    if (trouble == "slow") script.seconds = kSlowAnswer;
    script.works = trouble != "failing";
    script.answers = trouble != "silent";
}
}

void LocalServices::FollowSettings()
{
    // Normalised by text alone, without looking at the disk: "saves/../cloud" becomes "cloud".
    cloud.folder = (Storage::UserFolder() / Settings::Text("cloudFolder")).lexically_normal();
    account.player = Settings::Text("accountName");
    place.country = Settings::Text("country");
    // Off by default for the sake of tests. All three networks follow this one script.
    ads.hasAppOpens = true;
    CauseTrouble(account.script, Settings::Text("signInTrouble"));
    CauseTrouble(cloud.script, Settings::Text("cloudTrouble"));
    // The script itself keeps working here; the break comes from the count of files.
    if (Settings::Text("cloudTrouble") == "cut") cloud.filesUntilCut = kFilesUntilCut;
}

LocalServices& LocalServices::Current()
{
    if (!s_services) Reset();
    return *s_services;
}

// Ends the old object, so references taken from it or from the accessors must not be used
// afterwards; ask for them again.
void LocalServices::Reset() { s_services = std::make_unique<LocalServices>(); }

CloudFiles& Services::Cloud() { return LocalServices::Current().cloud; }
SignIn& Services::Account() { return LocalServices::Current().account; }
RemoteConfig& Services::Remote() { return LocalServices::Current().remote; }
Notifications& Services::Messages() { return LocalServices::Current().messages; }
StoreReview& Services::Review() { return LocalServices::Current().review; }
Analytics& Services::Events() { return LocalServices::Current().events; }
// Writes into the same analytics that Events returns, so its entries turn up there.
Offers& Services::Tuning() { return LocalServices::Current().tuning; }
// The three networks keep separate units, but `ads.opened` counts the openings of all of them
// together.
AdService& Services::DirectAds() { return LocalServices::Current().directAds; }
AdService& Services::MediatedAds() { return LocalServices::Current().mediatedAds; }
AdService& Services::PlayableAds() { return LocalServices::Current().playableAds; }
AdConsent& Services::Consent() { return LocalServices::Current().consent; }
AdBoards& Services::Boards() { return LocalServices::Current().boards; }
Whereabouts& Services::Place() { return LocalServices::Current().place; }
// Looks at the same device as ThisDevice: setting `isNetworkReachable` to false there makes the
// wall's answers fail.
Offerwall& Services::Wall() { return LocalServices::Current().wall; }
Device& Services::ThisDevice() { return LocalServices::Current().device; }
}
