#pragma once
#include "engine/core/Event.h"
#include "engine/services/AdService.h"
#include "engine/visual/Model.h"

namespace Engine
{
/// A network that puts its advertisements on boards in the scene, and pays for those that the player has had in view.
class AdBoards
{
public:
    virtual ~AdBoards() = default;
    /// The model's first solid is the poster, and looks along the object's forward direction.
    virtual void Serve(Model& board, std::string placement) = 0;
    virtual void SetShown(bool shown) = 0; ///< false while something covers the scene
    virtual void SetPlayerOutside(bool isOutside) = 0;

    Event<const std::string&, const AdRevenue&> onImpression; ///< the placement; on the main thread
};

/// Invents the posters. One that was seen makes way for the next after a minute, as soon as the player looks elsewhere.
class LocalAdBoards : public AdBoards
{
public:
    void Serve(Model& board, std::string placement) override;
    void SetShown(bool shown) override { _isShown = shown; }
    void SetPlayerOutside(bool isOutside) override { _isShown = _isPlayerOutside = isOutside; }

private:
    class Board;
    bool _isShown = true, _isPlayerOutside = true;
};
}
