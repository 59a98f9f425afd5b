// What the delivery on the HUD and the cards of the queue have in common.
#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
struct OrderItemAsync;

Engine::Node GoodsOfLine(const OrderItemAsync& line, float size);
std::string BoxesOfLine(const OrderItemAsync& line); ///< "×3"

/// The countdown as a truck on its way to the store, towards which the bar empties.
class DeliveryRoad : public Engine::Component
{
public:
    DeliveryRoad(float width, Engine::Surface track) : _width(width), _track(track) {}
    Engine::Node Layout();

protected:
    void LateUpdate() override;

private:
    const float _width;
    const Engine::Surface _track;
    Engine::Ref<Engine::Image> _fill, _truck;
};

/// Delivers one line at once, for an advertisement or for the energy that the button shows.
class SpeedUpButtons : public Engine::Component
{
public:
    SpeedUpButtons(int lineId, float height) : _lineId(lineId), _height(height) {}
    Engine::Node Layout();

protected:
    void OnEnable() override { LateUpdate(); } // otherwise they would show a price of 0 for one frame
    void LateUpdate() override;

private:
    void WatchAdClicked();
    void SpendEnergyClicked();

    const int _lineId;
    const float _height;
    Engine::Ref<Engine::Button> _gemsButton;
};
}
