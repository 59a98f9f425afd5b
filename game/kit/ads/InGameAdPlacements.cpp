/*
 * Builds the advertising boards along the street and hands their posters to the network that fills
 * them. OnAwake puts up one board for each entry of Places::kAdBoards and serves its poster under
 * a name of its own, unless the device is of the low tier. Revenue comes back through the
 * impression subscription and goes on to AdRevenueReport. The two static setters pass the state of
 * the view and the player straight to the network.
 */
#include "game/kit/ads/InGameAdPlacements.h"
#include "engine/services/Services.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/types/Places.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/kit/ads/AdRevenueReport.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
namespace
{
constexpr glm::vec3 kPosterSize{2.6f, 1.3f, 0.02f};
constexpr float kPosterHeight = 1.9f; // of its middle

/// Returns its poster.
Engine::Model& AddBoard(Engine::Object& street, const glm::vec3& place)
{
    constexpr Colour kFrame = 0x3F5B58;
    // The frame is 0.18 larger than the poster both ways, which leaves a border of 0.09 on each
    // side.
    Solids stand{Block({0, kPosterHeight, -0.06f}, {kPosterSize.x + 0.18f, kPosterSize.y + 0.18f, 0.12f}, 0.05f, kFrame)};
    // The legs end at 1.3, inside the frame, whose lower edge lies at 1.16, so no gap shows.
    for (const float side : {-0.9f, 0.9f}) stand.push_back(Pill({side, 0, -0.06f}, {side, kPosterHeight - 0.6f, -0.06f}, 0.05f, kFrame));
    // The middle of the back plate lies on the frame's rear face: the frame is 0.12 deep around
    // -0.06 and so reaches -0.12.
    const glm::vec3 back(0, kPosterHeight, -0.12f);
    stand.push_back(Block(back, kPosterSize, 0, Palette::kTeal));
    for (const auto& [x, emoji] : {std::pair{-0.82f, "🥕"}, {0.0f, "🍞"}, {0.82f, "🍎"}})
        stand.push_back(Sticker(back + glm::vec3(x, 0, -0.02f), glm::vec2(0.72f), Engine::Emblem(emoji)));
    Engine::Object* board = Place(street, Thing("Board", std::move(stand)), place);
    // The height comes to 2.55, the poster's top edge.
    MakeSolid(*board, Engine::kLayerObstacle, {kPosterSize.x, kPosterHeight + kPosterSize.y / 2, 0.2f});
    // The poster is a thing apart from the stand, so that the network receives a model of its own
    // to fill.
    const Solid poster{.size = kPosterSize, .rounding = 0, .colour = Palette::kPaper, .glow = 1};
    return *Place(*board, Thing("Poster", {poster}), {0, kPosterHeight, 0})->Get<Engine::Model>();
}
}

void InGameAdPlacements::OnAwake()
{
    if (Prefs::DeviceTier() == DeviceTier::Low) return;
    Engine::AdBoards& network = Engine::Services::Boards();
    // Subscribed before the first board is served, so that no early impression is missed.
    _impressions = network.onImpression.Add([](const std::string& placement, const Engine::AdRevenue& revenue) {
        AdRevenueReport::TellOfBoard(placement, revenue.amount, revenue.currency); });
    // The names count from 1 and follow the order of kAdBoards, so reordering the places would
    // move the names to other boards.
    for (size_t i = 0; i < Places::kAdBoards.size(); ++i)
        network.Serve(AddBoard(*Owner(), Places::kAdBoards[i]), fmt::format("street-{}", i + 1));
}

void InGameAdPlacements::SetShown(bool shown) { Engine::Services::Boards().SetShown(shown); }
void InGameAdPlacements::SetPlayerOutside(bool isOutside) { Engine::Services::Boards().SetPlayerOutside(isOutside); }
}
