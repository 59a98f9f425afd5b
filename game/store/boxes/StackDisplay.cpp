#include "game/store/boxes/StackDisplay.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/FollowsControls.h"

namespace Marrowby
{
using namespace Engine;

Node StackDisplay::Layout()
{
    constexpr glm::vec2 kBesideIcons{160, -570}; // and below what the assistant says
    Node layout = At{kTopLeft, kBesideIcons}(Column{.gap = 14, .align = Align::Start}(
        Row{.look = Surface::Pill, .height = 64, .gap = 10, .padX = 22, .shown = false, .as = &_stackCountHolder}(
            Icon{.icon = "📦", .size = 40}, Label{.term = "BoxCount", .role = TextRole::HudSmall, .as = &_stackCountText}),
        Column{.look = Surface::Pill, .padX = 22, .align = Align::Start, .shown = false, .as = &_stackItems}));
    layout->SetTakesTouches(false);
    layout->SetPivot(kTopLeft);
    layout->Add<SmallForKeys>();
    return layout;
}

void StackDisplay::UpdateStackDisplayer(const std::vector<StackItemDisplay>& stackItemDisplays)
{
    constexpr float kRowHeight = 64;
    int boxes = 0;
    _stackItems->Clear();
    for (const StackItemDisplay& kind : stackItemDisplays)
    {
        boxes += kind.count;
        _stackItems->Put(Row{.height = kRowHeight, .gap = 14}(
            Icon{.icon = ShopDataManager::Get().GetItemIcon(kind.type), .size = 48},
            Label{.term = "BoxesOfKind", .role = TextRole::HudSmall, .value = std::to_string(kind.count)}));
    }
    _stackItems->SetActive(stackItemDisplays.size() > 1);
    _stackCountText->SetParameter("VALUE", std::to_string(boxes));
    _stackCountHolder->SetActive(boxes > 1);
}
}
