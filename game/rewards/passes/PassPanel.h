#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"
#include "game/rewards/passes/PrizeCard.h"

namespace Marrowby
{
class Feast;
class PanelBalances;

struct PassColours
{
    Engine::Surface card = Engine::Surface::Card, ribbon = Engine::Surface::Ribbon;
    const char* spark = "⭐";
};

/// Base of the panels on which prizes are taken: a card over nearly the whole screen with both balances, and the celebration of a prize.
class PassPanel : public UIPanelBaseHandler
{
public:
    virtual void CloseButtonClicked();

protected:
    /// For `Layout()`. The note is a line that hangs below the ribbon.
    Engine::Node Frame(const std::string& icon, const std::string& title, Engine::Node content, const PassColours& colours = {});
    void SetNote(const std::string& icon, const std::string& text);

    /// The card at `place` already shows the prize as taken. Balances fly into their counters, a thing is shown large.
    void Celebrate(const PrizeLook& prize, Engine::Widget& place);
    void Unveil(const PrizeLook& prize);

    void OnEnable() override;

private:
    Engine::Node UnveilingLayout(Engine::Surface ribbon);

    Engine::Ref<Engine::Widget> _heading, _note, _unveiling;
    Engine::Ref<Engine::Image> _noteIcon, _thing;
    Engine::Ref<Engine::Text> _noteText, _thingName;
    Engine::Ref<PanelBalances> _balances;
    Engine::Ref<Feast> _feast;
};
}
