#pragma once
#include "engine/core/Single.h"
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

namespace Engine
{
class Tracked;
struct TweenRun;

/// Steps all tweens once a frame, in the order of their creation.
class TweenRunner : public Single<TweenRunner>
{
public:
    TweenRunner();
    ~TweenRunner();

    void Frame();

    // For the tweens
    TweenRun& Begin(Tracked* target);
    TweenRun* FirstOf(const Tracked* target) const;
    void Stop(TweenRun& run);

private:
    void Step(TweenRun& run);
    void End(TweenRun& run);
    void Recycle(TweenRun& run);

    std::vector<TweenRun*> _active;   // none where one has ended
    std::vector<TweenRun*> _ofTarget; // the last begun of each target, by its slot
    std::vector<std::unique_ptr<TweenRun>> _all;
    std::vector<TweenRun*> _free;
    TweenRun* _stepping = nullptr;
    bool _gaps = false;
};
}
