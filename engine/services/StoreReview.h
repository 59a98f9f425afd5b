#pragma once
#include "engine/services/Answer.h"

namespace Engine
{
/// The form in which players review the game, shown by the app store it came from.
class StoreReview
{
public:
    virtual ~StoreReview() = default;
    virtual Task<bool> Request() = 0; ///< false: there is none now
    virtual Task<> Launch() = 0;      ///< until the player is back
};

class LocalStoreReview : public StoreReview
{
public:
    Script script;
    int launched = 0;

    Task<bool> Request() override { return Answer<bool>(script, [works = script.works] { return works; }); }
    Task<> Launch() override
    {
        ++launched;
        co_return;
    }
};
}
