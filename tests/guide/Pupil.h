#pragma once
#include "game/foundation/types/AlertName.h"
#include "tests/customers/till/Server.h"

namespace Marrowby
{
class Interactable;
class ProductRack;

/// A new player who knows nothing of the steps: he presses what the hand taps on, uses what the pin points at, and serves whoever comes.
class Pupil
{
public:
    Pupil(TestWorld& world, PlaysBy hands) : _world(world), _server(world, hands) {}

    void Act(); ///< one deed, with the time that it takes
    /// Returns false if that step hasn't become the active one within that many seconds. None: until no step is left.
    bool PlayUntil(std::optional<AlertName> step, double longest = 900);

    static bool Says(std::string_view words) { return Said().find(words) != std::string::npos; }
    static std::string Said(); ///< by the assistant; empty while he is away
    static std::optional<glm::vec3> Pin();
    static Engine::Widget* Hand(); ///< what it taps on

    void PressAction(double seconds = 0.1);
    void Sell(const ProductRack& rack); ///< unless somebody stands at it

    std::function<void()> beforeEachDeed = [] {};

private:
    bool GetThroughOpening();
    bool AnswerPanel();
    void Practise(bool walks);
    void Use(Interactable& thing);
    void Fill(const ProductRack& rack);
    void Build();
    void Press(Engine::Widget& control, double seconds = 0.1);

    TestWorld& _world;
    Server _server;
};
}
