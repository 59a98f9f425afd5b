/*
 * Builds a caption with the number of boxes carried and refills it from a list of products and
 * their counts. Layout has to run first, because it binds the three widget references that
 * UpdateStackDisplayer writes to.
 */
#include "game/store/boxes/StackDisplay.h"
#include "game/economy/GoodsPictures.h"
#include "game/kit/FollowsControls.h"

namespace Marrowby
{
using namespace Engine;

Node StackDisplay::Layout()
{
    constexpr glm::vec2 kBesideIcons{210, -570}; // also those with a countdown; and below what the assistant says
    Node layout = At{kTopLeft, kBesideIcons}(
        Column{.look = Surface::Speech, .gap = 12, .padX = 22, .padY = 16, .align = Align::Start, .shown = false, .as = &_stackCountHolder}(
            Row{.gap = 12}(Icon{.icon = "📦", .size = 48}, Label{.term = "BoxCount", .role = TextRole::Heading, .as = &_stackCountText}),
            Row{.gap = 14, .shown = false, .as = &_stackItems}));
    layout->SetTakesTouches(false);
    layout->SetPivot(kTopLeft);
    layout->Add<SmallForKeys>();
    return layout;
}

// Needs the complete list each time, as the icon row is emptied and built anew. Counts of 2 and 1
// show a total of 3 with both icons; one product with a count of 3 shows the total alone; a single
// box or an empty list hides the whole caption.
void StackDisplay::UpdateStackDisplayer(const std::vector<StackItemDisplay>& stackItemDisplays)
{
    constexpr float kPicture = 92;
    int boxes = 0;
    _stackItems->Clear();
    for (const StackItemDisplay& kind : stackItemDisplays)
    {
        boxes += kind.count;
        _stackItems->Put(Column{.gap = 2}(
            OnDisc(kind.type, kPicture), Label{.term = "BoxesOfKind", .role = TextRole::Chip, .value = std::to_string(kind.count)}));
    }
    _stackItems->SetActive(stackItemDisplays.size() > 1);
    _stackCountText->SetParameter("VALUE", std::to_string(boxes));
    _stackCountHolder->SetActive(boxes > 1);
}
}
