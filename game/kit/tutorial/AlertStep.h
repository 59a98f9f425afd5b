// The tutorial as content/tutorial.json has it.
#pragma once
#include "engine/core/Fields.h"
#include "engine/storage/Json.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/AlertSubStepName.h"
#include <array>

namespace Marrowby
{
enum class ItemType : int32_t;

/// What a step is about in the store. Where its mark appears depends on what the player does: see Advice.h.
ENGINE_ENUM(GuideTarget,
            None, Crate, Rack, Bin, PriceTag, Gate, Till, Customers, Laptop, Delivery, Licence, Goods, Furniture, RackPlace, Expansion,
            Vip, TipJar, RecycleBin, Spill, Bag, Courier);

/// Steps that join the list when their feature comes into play.
ENGINE_ENUM(SideFlow, Ems, Vip, TipJar, DailyTasks, DailyTasksClaim, Litter, Spillage, OnlineDelivery);

/// What steps may depend on. The second experience is the newer economy, upgrades instead of prices, staff that can be trained, key tasks,
/// and cleaning without a recycling bin.
ENGINE_ENUM(VariantSet, Economy, Pricing, Ems, KeyTasks, Cleaning);
ENGINE_ENUM(FtueExperience, Experience_1, Experience_2);

struct AlertStep
{
    AlertName name = AlertName::Welcome3;
    bool showMsg = true;
    std::string localization; ///< by default "Step" and the name. Keyboard players get the term with "ByKeys" where there is one
    std::string icon;
    float progressTargetValue = 0; ///< above 0, the step counts up to this
    GuideTarget target = GuideTarget::None;
    ItemType product{}; ///< to order or to sell
    int index = 0;      ///< of the licence, the rack or the expansion to buy
    bool spotlight = false;            ///< in a panel, everything is dark except what has to be pressed
    std::vector<AlertSubStepName> subSteps;
    ENGINE_FIELDS(name, showMsg, localization, icon, progressTargetValue, target, product, index, spotlight, subSteps)

    bool IsProgressTask() const { return progressTargetValue > 0; }
};

struct AlertStepGroup
{
    FtueExperience key = FtueExperience::Experience_1;
    std::optional<AlertStep> step; ///< none: as it stands in its list
    ENGINE_FIELDS(key, step)
};

/// The versions of a step. An experience without a group leaves the step out.
struct ABTestAlertStep
{
    AlertName name = AlertName::Welcome3;
    std::vector<AlertStepGroup> groups;
    ENGINE_FIELDS(name, groups)
};

struct TutorialContent
{
    static const TutorialContent& OfGame();
    /// Throws a JsonError that names the entry if something is misspelt, or if a step appears twice or lacks its text or icon.
    static TutorialContent Read(const Engine::Json& json, std::string_view source);

    std::vector<AlertStep> shopAlerts;
    std::array<std::vector<AlertStep>, Engine::kCountOf<SideFlow>> sideFlows;
    std::array<std::vector<ABTestAlertStep>, Engine::kCountOf<VariantSet>> variants;
};
}
