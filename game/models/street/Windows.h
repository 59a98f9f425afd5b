#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The panes of a house's windows, with what can be seen in them by day and in the evening.
class WindowPanes : public Engine::Component
{
public:
    enum class Behind : uint8_t { Curtains, Blind, Lamp, Sky };

    /// Where the pane's middle is, looking towards +z.
    void Add(const glm::vec3& position, const glm::vec2& size, Behind behind, Colour frame);
    void SetLit(bool lit);

private:
    struct Pane { Picture day, evening; };
    std::vector<Pane> _panes;
};

/// Bars around a pane of that size, on a wall at z 0.
Solids WindowFrame(const glm::vec2& pane, Colour colour);

/// Lights the windows below its object when the sun goes down.
class EveningLights : public Engine::Component
{
protected:
    void Update() override;

private:
    bool _lit = false;
};
}
