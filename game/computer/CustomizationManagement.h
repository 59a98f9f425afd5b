#pragma once
#include "game/computer/LookPages.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// The store's name and looks on a screen of their own, without the computer. It has the pages of the computer's tab and tries looks on in
/// the same view, which returns here. Only the developers' panel opens it.
class CustomizationManagement : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void StartCustomization();
    void ShopCloseClicked();

private:
    void Select(int index, CustomizationType type);
    void ShowPage(int number, bool shown);

    LookPages _pages;
    Engine::Ref<Engine::Widget> _pageHolder;
    bool _isNameEdited = false; // during this visit
};
}
