#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/Parts.h"

namespace Engine
{
/// The widget that a component sits on.
inline Widget* WidgetOf(const Component* component) { return dynamic_cast<Widget*>(component->Owner()); }

/// Builds a component together with the widgets that its Layout() returns. For a line of a list, a product's card:
///     _list->Put(Made<CartLine>(product));
template <class P, class... A> Node Made(A&&... arguments)
{
    Node root = std::make_unique<Widget>(Arrangement{.align = Align::Stretch});
    P* component = root->template Add<P>(std::forward<A>(arguments)...);
    root->Put(component->Layout());
    return root;
}

/// Adds a panel: a component whose Layout() returns its widgets. It is switched off until it opens, catches all touches and blurs
/// the store behind it.
///
///     class DayEndPanelHandler : public UIPanelBaseHandler
///     {
///     public:
///         Engine::Node Layout();
///         void NoThanksClicked();
///     private:
///         Engine::Ref<Engine::Text> _incomeTxt;
///     };
///     DayEndPanelHandler* dayEnd = Engine::AddPanel<DayEndPanelHandler>(canvas);
template <class P, class... A> P* AddPanel(Widget& parent, A&&... arguments)
{
    auto root = std::make_unique<SafeArea>(Surface::Veil);
    root->SetActive(false);
    P* panel = root->template Add<P>(std::forward<A>(arguments)...);
    root->Put(panel->Layout());
    parent.Attach(std::move(root));
    return panel;
}

/// The same for what is always shown over the store: touches pass by its parts.
template <class P, class... A> P* AddHud(Widget& parent, A&&... arguments)
{
    auto root = std::make_unique<SafeArea>();
    P* hud = root->template Add<P>(std::forward<A>(arguments)...);
    root->Put(hud->Layout());
    parent.Attach(std::move(root));
    return hud;
}
}
