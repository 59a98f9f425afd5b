#pragma once

namespace Backend
{
/// Whether the processor does the graphics device's work. If so, anti-aliasing and finer textures cost more than they are worth.
bool DrawsInSoftware();
}
