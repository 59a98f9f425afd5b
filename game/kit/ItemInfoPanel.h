#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Names what the player holds or looks at, and what a box holds.
class ItemInfoPanel : public Engine::Component
{
public:
    Engine::Node Layout();

    void Show(const std::string& name, const std::string& picture, int count);
    void ShowContent(const std::string& text); ///< of a box
    void Hide();

private:
    Engine::Ref<Engine::Widget> _infoPanel, _content;
    Engine::Ref<Engine::Image> _infoImage;
    Engine::Ref<Engine::Text> _infoName, _infoCount, _boxItemText;
};
}
