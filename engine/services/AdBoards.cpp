/*
 * Hangs posters on boards in the scene and reports an impression when one has been in view for
 * long enough. Serve adds a Board component to the model's object, and its Start sets off a
 * routine that draws a poster, waits until it was seen, raises onImpression and keeps the poster
 * for a while before the next. The boards read the two flags of the network that made them, so
 * hiding the scene stops the count on all of them.
 */
#include "engine/services/AdBoards.h"
#include "engine/objects/World.h"
#include "engine/services/AdProducts.h"
#include "engine/text/Texts.h"
#include "engine/visual/Camera.h"

namespace Engine
{
namespace
{
constexpr float kReadableWithin = 16;              // metres
constexpr double kSeenAfter = 2, kPosterStays = 60; // seconds
constexpr double kForOneSight = 0.0004;            // dollars

Picture PosterOf(const AdProduct& product, float width)
{
    return Picture({.ground = product.colour, .width = width, .sharpness = 2,
                    .marks = {Picture::Disc{.at = {0.2f, 0.5f}, .radius = 0.33f, .colour = {0xFFFFFF, 0.55f}},
                              Picture::Text{.text = product.icon, .at = {0.2f, 0.5f}, .size = {0.3f, 0.54f}},
                              Picture::Text{.text = LiveTerm(product.name), .at = {0.68f, 0.4f}, .size = {0.56f, 0.26f},
                                            .colour = 0xFFFFFF},
                              Picture::Text{.text = LiveTerm(product.promise), .at = {0.68f, 0.66f}, .size = {0.56f, 0.13f},
                                            .colour = 0x4A2C1A}}});
}
}

class LocalAdBoards::Board : public Component
{
public:
    Board(LocalAdBoards& network, std::string placement) : _network(network), _placement(std::move(placement)) {}

protected:
    void Start() override { StartRoutine(ShowPosters()); }

private:
    // Tests only the middle of the board: the eye must be on the side that its forward direction
    // points to, and the middle must lie inside the viewport, in front of the eye and near enough
    // to read.
    bool IsInView() const
    {
        const Camera* eye = Camera::Live();
        if (!eye || !_network._isShown || !_network._isPlayerOutside) return false;
        const glm::vec3 middle = Owner()->Position(), seen = eye->WorldToViewport(middle);
        const bool facesEye = glm::dot(Owner()->Forward(), eye->Owner()->Position() - middle) > 0;
        return facesEye && seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1 && seen.z > 0 && seen.z < kReadableWithin;
    }

    Routine ShowPosters()
    {
        constexpr double kLook = 0.5; // seconds
        while (true)
        {
            Model& model = *Get<Model>();
            const glm::vec3 size = model.Solids().front().size;
            // Drawn in the proportions of the solid: a face 3 wide and 2 high gives a width of
            // 1.5.
            model.SetPicture(0, PosterOf(NextAdProduct(), size.x / size.y));
            // The look has to be unbroken. Four checks in a row bring the count from 0 to 2
            // seconds; a single one out of view sets it back to 0.
            for (double seen = 0; seen < kSeenAfter; seen = IsInView() ? seen + kLook : 0) co_await Seconds(kLook);
            _network.onImpression.Raise(_placement, {.amount = kForOneSight, .currency = "USD"});
            co_await Seconds(kPosterStays);
            while (IsInView()) co_await Seconds(kLook);
        }
    }

    // A plain reference, so the network has to outlive its boards.
    LocalAdBoards& _network;
    const std::string _placement;
};

void LocalAdBoards::Serve(Model& board, std::string placement) { board.Owner()->Add<Board>(*this, std::move(placement)); }
}
