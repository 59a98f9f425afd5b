#pragma once
#include "game/kit/tutorial/AssistantView.h"
#include <span>

namespace Marrowby
{
struct Advice;

/// Decides when Zadoz comes, speaks, folds his bubble and goes, and where he stands.
class Assistant : public AssistantView
{
public:
    /// Call it in every frame, with none when there is nothing to say. `target` belongs to a step that counts something; otherwise it is 0.
    void Follow(const Advice* advice, bool isUrgent, int target);
    void StepCompleted(); ///< he cheers if he asked for it
    bool HasBeenRead() const { return _isFolded && !_said.empty(); } ///< what he asks for takes long, and his words have made way
    /// Call it in every frame: he keeps to the right of the reticle, below any offers on the screen, and clear of these areas.
    void TakePlace(std::span<const Engine::Rect> taken);

private:
    void FoldWhenRead();
    void Leave();

    std::string _said;   // the terms, and whether on red; empty while he is away
    std::string _folded; // already read: after a payment or a detour it comes back folded
    int _done = 0;
    double _foldsAt = 0, _cheersUntil = 0, _standsUntil = 0;
    float _aside = 0; // how far below his usual place
    bool _isFolded = false;
};

/// The variant of the term for what the player is using: touch, or keys and mouse.
std::string TermForDevice(const std::string& term);
}
