#pragma once
#include "engine/core/Enum.h"
#include "engine/services/Answer.h"

namespace Engine
{
ENGINE_ENUM(ConsentStatus, Unknown, NotRequired, Required, Obtained); ///< obtained: the player has answered, either way
ENGINE_ENUM(DebugGeography, Disabled, Europe, Elsewhere);             ///< where a tester pretends to be

/// Asks players whether a network may choose advertisements by what it knows about them. The network keeps the answer.
class AdConsent
{
public:
    struct Request
    {
        bool isUnderAge = false; ///< such players aren't asked, and nothing is known about them
        DebugGeography geography = DebugGeography::Disabled;
        std::vector<std::string> testDevices;
    };
    struct Reply { ConsentStatus status = ConsentStatus::Unknown; std::string error = {}; };

    virtual ~AdConsent() = default;
    virtual Task<Reply> Update(Request request) = 0;
    virtual Task<Reply> ShowForm() = 0; ///< the application is paused meanwhile
};

class LocalAdConsent : public AdConsent
{
public:
    Script script;
    static std::optional<bool> Allowed(); ///< none before the player has answered

    Task<Reply> Update(Request request) override;
    Task<Reply> ShowForm() override;
};
}
