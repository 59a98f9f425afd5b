/*
 * Keeps the copies on the shelf in step with the stock and shows a card with the count above each
 * section. The stock is read at Start() and again when BaseInteract(true) comes, not in between.
 * Each section remembers its card, so that looking away can remove it.
 */
#include "game/services/cleaning/tools/ToolShelfInteractable.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "game/models/services/MopModel.h"
#include "game/models/services/ToolShelfModel.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"

namespace Marrowby
{
ToolShelfInteractable::ToolShelfInteractable(Engine::Object* model)
    : Interactable(InteractionType::CleaningToolShelf),
      _sections{{ToolType::TrashBag, model->FindChild("Bags"), {}}, {ToolType::Mop, model->FindChild("Mop"), {}}}
{
    _outline = model->Add<Engine::Outline>();
}

void ToolShelfInteractable::Start() { LoadDisplayTool(); }

void ToolShelfInteractable::LoadDisplayTool()
{
    for (const CleaningDisplayShelf& section : _sections) DisplayCleaningTool(section);
}

void ToolShelfInteractable::BaseInteract(bool status)
{
    Interactable::BaseInteract(status);
    if (status) LoadDisplayTool();
    for (CleaningDisplayShelf& section : _sections) DisplayCount(section, status);
}

void ToolShelfInteractable::DisplayCleaningTool(const CleaningDisplayShelf& section)
{
    constexpr float kApart = 0.18f, kMopSize = 0.82f, kSeconds = 0.1f;
    const CleaningToolSO& catalogue = CleaningToolManager::Get().cleaningToolSO;
    const int shown = catalogue.GetTool(section.toolType).CopiesOnShelf(catalogue.GetToolCountAvailable(section.toolType));
    // Only the difference is added or taken away, so copies that stay don't grow again. The loop
    // below counts the children anew at each turn, so a copy has to be gone at once. It goes from
    // the back, because a copy's index decides its place.
    Engine::Object& copies = *section.copies;
    while (int(copies.ChildCount()) > shown) copies.Children().back()->DestroyImmediate();
    for (int i = int(copies.ChildCount()); i < shown; ++i)
    {
        const bool isMop = section.toolType == ToolType::Mop;
        // Copies 0 to 4 stand at 0, 0.18, -0.18, 0.36 and -0.36.
        const float x = kApart * float(i % 2 ? (i + 1) / 2 : -i / 2); // from the middle outwards
        Engine::Object* copy = Place(copies, isMop ? BuildMop(0) : BuildBagRoll(), {x, 0, 0});
        copy->SetLocalScale(0);
        Engine::Tween::Scale(copy, isMop ? kMopSize : 1, kSeconds);
    }
}

void ToolShelfInteractable::DisplayCount(CleaningDisplayShelf& section, bool status)
{
    constexpr float kHeight = 1.34f, kAhead = 0.24f, kSeconds = 0.2f;
    // The old card goes in either case, so a repeated true doesn't leave two.
    if (Engine::Object* card = std::exchange(section.displayCountUI, nullptr).Get()) card->Destroy();
    if (!status) return;
    const CleaningToolSO& catalogue = CleaningToolManager::Get().cleaningToolSO;
    const CleaningTool& tool = catalogue.GetTool(section.toolType);
    const std::string count =
        fmt::format("{} {}/{}", Engine::LiveTerm("ToolCount"), catalogue.GetToolCountAvailable(section.toolType), tool.maxOrderLimit);
    // The card hangs beside the copies, not among them, because DisplayCleaningTool() takes each
    // child of copies for a tool.
    Engine::Object* card = Place(*section.copies->Parent(), BuildStockCard(tool.icon, Engine::LiveTerm(tool.name), count),
                                 {section.copies->LocalPosition().x, kHeight, kAhead});
    card->SetLocalScale(0);
    Engine::Tween::Scale(card, 1, kSeconds, {.ease = Engine::Ease::OutBack});
    section.displayCountUI = card;
}

LocalizationType ToolShelfInteractable::Hint() const { return AboutTools(); }
}
