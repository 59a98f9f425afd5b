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
    /// In every frame; none when there is nothing to say. `target` is that of a step that counts, else 0.
    void Follow(const Advice* advice, bool isUrgent, int target);
    void StepCompleted(); ///< he cheers if he had asked for it
    /// In every frame: he keeps to the right of the reticle, below the offers where any are seen, and clear of these areas of the screen.
    void TakePlace(std::span<const Engine::Rect> taken);

private:
    void FoldWhenRead();
    void Leave();

    std::string _said;   // the terms, and whether on red; empty while he is away
    std::string _folded; // it was read: after a payment or a detour it comes back folded
    int _done = 0;
    double _foldsAt = 0, _cheersUntil = 0, _standsUntil = 0;
    float _aside = 0; // so far below his place
    bool _isFolded = false;
};

/// The term in the words for what the player uses at this moment: fingers, or keys and mouse.
std::string TermForDevice(const std::string& term);
}
