/*
 * Checks each frame whether a wall is in front of a loaded trolley, and tells the hands and the
 * outline when that changes. The trolley is looked up through the parent each time, and without
 * one nothing counts as blocked.
 */
#include "game/store/trolley/BoxInteract.h"
#include "engine/physics/Physics.h"
#include "game/kit/hands/Hands.h"
#include "game/store/trolley/Trolley.h"

namespace Marrowby
{
void BoxInteract::Update()
{
    constexpr glm::vec3 kHalfSize{0.2f, 0.3f, 0.3f};
    const auto* trolley = Owner()->Parent()->GetInChildren<Trolley>();
    SetBlocked(trolley && trolley->HasBoxes() &&
               !Engine::Physics::OverlapBox(Owner()->Position(), kHalfSize, Owner()->Rotation(), Engine::Bit(Engine::kLayerWall)).empty());
}

void BoxInteract::SetBlocked(bool isBlocked)
{
    // Acting only on a change leaves the outline to others in between.
    if (std::exchange(_isBlocked, isBlocked) == isBlocked) return;
    Hands* hands = Hands::Instance(); // none while the scene is taken down
    const auto* trolley = Owner()->Parent()->GetInChildren<Trolley>();
    if (!hands || !trolley) return;
    hands->isBoxCollidingWall = isBlocked;
    auto* outline = trolley->Get<Engine::Outline>();
    outline->colour = hands->wrongInteractionColor;
    outline->SetEnabled(isBlocked);
}
}
