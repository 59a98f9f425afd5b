#pragma once
#include <cstdint>

namespace Marrowby
{
enum class Craft : uint8_t { Plane, Sleigh };
enum class DifficultyType : uint8_t { Easy, Medium, Hard };
enum class PipeMotion : uint8_t { None, Move, Squeeze };

PipeMotion MotionFor(DifficultyType difficulty, float draw); ///< by a draw from 0 to 1

/// An obstacle of a flyer game: one half stands, one hangs, and the craft flies between them. In the plane's game both halves may move, in
/// the sleigh's only the upper one. Metres from the middle of the screen.
struct Pipe
{
    Craft craft = Craft::Plane;
    float x = 0, height = 0;
    int variant = 0;      ///< what stands there for the sleigh
    bool hasPoint = true; ///< for whoever gets through
    bool hasCoin = false; ///< one more, for touching it
    PipeMotion motion = PipeMotion::None;
    float secondsInMotion = 0;

    void Start(PipeMotion newMotion); ///< restarts it, perhaps with a coin

    // Of the gap
    float Top() const;
    float Bottom() const;
    float CoinHeight() const;
};
}
