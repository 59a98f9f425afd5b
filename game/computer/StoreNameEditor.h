#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The page on which the store is named: the sign as it would look, the field, the lettering and the price of saving.
class StoreNameEditor : public Engine::Component
{
public:
    /// Whether the name was changed in this visit. The screen keeps that, because it knows when a visit ends.
    struct Visit
    {
        std::function<bool()> isNameEdited;
        Engine::Action nameEdited;
    };
    explicit StoreNameEditor(Visit visit) : _visit(std::move(visit)) {}

    Engine::Node Layout();
    void InitializeShopName(); ///< shows what is saved
    void ClickSaveNameButton();
    void ChangeShopNameTextColor(bool isWhite);

private:
    Engine::Node Sign();
    Engine::Node Lettering(const char* term, const char* icon, bool isWhite, Engine::Ref<Engine::Toggle>* as);
    std::string TypedName() const;
    bool IsNewName() const;
    int Price() const;
    void ShowTypedName();
    void TypingEnded();

    const Visit _visit;
    Engine::Ref<Engine::InputField> _shopNameInputField;
    Engine::Ref<Engine::Widget> _sign;
    Engine::Ref<Engine::Image> _logo, _banner;
    Engine::Ref<Engine::Text> _shopNameText, _priceNote;
    Engine::Ref<Engine::Toggle> _white, _black;
    Engine::Ref<Engine::Button> _save;
};
}
