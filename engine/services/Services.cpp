#include "engine/services/Services.h"

namespace Engine
{
namespace
{
std::unique_ptr<LocalServices> s_services;
}

LocalServices& LocalServices::Current()
{
    if (!s_services) Reset();
    return *s_services;
}

void LocalServices::Reset() { s_services = std::make_unique<LocalServices>(); }

CloudFiles& Services::Cloud() { return LocalServices::Current().cloud; }
SignIn& Services::Account() { return LocalServices::Current().account; }
RemoteConfig& Services::Remote() { return LocalServices::Current().remote; }
Notifications& Services::Messages() { return LocalServices::Current().messages; }
StoreReview& Services::Review() { return LocalServices::Current().review; }
Analytics& Services::Events() { return LocalServices::Current().events; }
Offers& Services::Tuning() { return LocalServices::Current().tuning; }
AdService& Services::DirectAds() { return LocalServices::Current().directAds; }
AdService& Services::MediatedAds() { return LocalServices::Current().mediatedAds; }
Device& Services::ThisDevice() { return LocalServices::Current().device; }
}
