#pragma once
#include "engine/services/AdBoards.h"
#include "engine/services/AdConsent.h"
#include "engine/services/Analytics.h"
#include "engine/services/CloudFiles.h"
#include "engine/services/Device.h"
#include "engine/services/LocalAds.h"
#include "engine/services/Notifications.h"
#include "engine/services/Offers.h"
#include "engine/services/Offerwall.h"
#include "engine/services/RemoteConfig.h"
#include "engine/services/SignIn.h"
#include "engine/services/StoreReview.h"
#include "engine/services/Whereabouts.h"

namespace Engine
{
/// Everything outside the program, as the game sees it.
///
///     const CloudFiles::Reply reply = co_await Services::Cloud().Download("users/7f3a/prefs.json");
namespace Services
{
CloudFiles& Cloud();
SignIn& Account();
RemoteConfig& Remote();
Notifications& Messages();
StoreReview& Review();
Analytics& Events();
Offers& Tuning();         ///< of the rules, for this player
AdService& DirectAds();   ///< sells its own advertisements
AdService& MediatedAds(); ///< passes on those of many others
AdService& PlayableAds(); ///< small games
AdConsent& Consent();     ///< of the direct network
AdBoards& Boards();
Whereabouts& Place();
Offerwall& Wall();
Device& ThisDevice();
}

/// The stand-ins behind them, which work on one machine. Tests script them: `LocalServices::Current().cloud.script.works = false`.
struct LocalServices
{
    LocalCloudFiles cloud;
    LocalSignIn account;
    LocalRemoteConfig remote;
    LocalNotifications messages;
    LocalStoreReview review;
    LocalAnalytics events;
    LocalOffers tuning{events};
    AdScript ads; ///< of all networks
    LocalAds directAds{ads}, mediatedAds{ads}, playableAds{ads};
    LocalAdConsent consent;
    LocalAdBoards boards;
    LocalWhereabouts place;
    Device device;
    LocalOfferwall wall{device};

    /// For playing: "cloudFolder" (relative to that of the saves), "accountName", "country", and "cloudTrouble" and "signInTrouble", which
    /// may be "slow", "failing" or "silent"; the cloud's also "cut", in the middle of the first whole copy.
    void FollowSettings();

    static LocalServices& Current();
    static void Reset(); ///< before each test
};
}
