#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/AdCallLocation.h"
#include "game/kit/OfferParts.h"
#include "game/rewards/presents/PresentRules.h"

namespace Marrowby
{
/// What an offer is called, what it looks like, and under which name its advertisement is counted.
struct PresentLook
{
    const char* title;
    Gift gift;
    AdCallLocation placement;
};
const PresentLook& LookOf(RVsOfferType type);

std::string AmountText(RVsOfferType type, float amount); ///< "+$50", "+10", or a booster's "01:30"
std::string Countdown(float seconds);                    ///< "01:15" for 75.9

// The two ways to say yes
Answer ForEnergy(int price, Engine::Action press);
Answer ForAd(Engine::Action press);

/// Above a thing in the store while the player aims at it: what it gives, for what price, and perhaps for how long.
class ThingTag : public Engine::Component
{
public:
    static ThingTag* AddTo(Engine::Widget& hud, Engine::Object* thing, float height);
    ThingTag(Engine::Object* thing, float height) : _thing(thing), _height(height) {}
    Engine::Node Layout();

    void Describe(const std::string& icon, std::string_view nameTerm, std::string amount, int energyPrice); ///< 0: only for an advertisement
    void SetTime(std::string text);
    void Pop(bool isIn, float seconds);

private:
    const Engine::Ref<Engine::Object> _thing;
    const float _height; // metres
    Engine::Ref<Engine::Widget> _card, _timeRow;
    Engine::Ref<Engine::Image> _icon;
    Engine::Ref<Engine::Text> _name, _amount, _energy, _time;
};
}
