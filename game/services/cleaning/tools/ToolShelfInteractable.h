#pragma once
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
enum class ToolType : int32_t;

/// The shelf that shows the tools for cleaning and, while the player looks at it, how many there are. They are taken out where the dirt is.
class ToolShelfInteractable : public Interactable
{
public:
    explicit ToolShelfInteractable(Engine::Object* model); ///< a child, made by BuildToolShelf()

    void BaseInteract(bool status) override;
    using Interactable::BaseInteract;

protected:
    void Start() override;
    LocalizationType Hint() const override;

private:
    /// The section of one tool.
    struct CleaningDisplayShelf
    {
        ToolType toolType;
        Engine::Ref<Engine::Object> copies, displayCountUI;
    };

    void LoadDisplayTool();
    static void DisplayCleaningTool(const CleaningDisplayShelf& section);
    static void DisplayCount(CleaningDisplayShelf& section, bool status);

    std::vector<CleaningDisplayShelf> _sections;
};
}
