#pragma once
#include "engine/time/Deadline.h"

namespace Backend
{
/// All pictures of the scene on the graphics device.
class PictureArray
{
public:
    ~PictureArray();
    void Update();                                ///< takes over what was painted since the last time
    void GetReady(const Engine::Deadline& until); ///< the same beforehand, as far as it goes
    void Read(int unit) const;

private:
    void Grow(int layers);

    unsigned _texture = 0;
    int _layers = 0;
};
}
