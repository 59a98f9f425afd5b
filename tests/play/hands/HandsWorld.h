#pragma once
#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/physics/Physics.h"
#include "engine/text/Texts.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "tests/store/Stock.h"
#include <gmock/gmock.h>

namespace Marrowby
{
/// A player with boxes, and what that player sees and hears.
class HandsWorld : public StockTest
{
protected:
    static constexpr glm::vec3 kOpenPlace{-8, 0, 1}; // on the pavement, with nothing around

    /// A box appears in front of the player, who takes it.
    ProductBox* Hold(ItemType type, int units = 99)
    {
        ProductBox* box = Boxes().SpawnProductBox(type);
        box->SetBox(type, units, false);
        Hold(*box);
        return box;
    }
    void Hold(Box& box)
    {
        Offer(box);
        Press();
        world.Advance(0.6);
    }
    /// It lies in front of the player, who aims at it.
    void Offer(Box& box)
    {
        box.Owner()->SetPose(world.Player()->ToWorld({0, 0.01f, 1.5f}), {1, 0, 0, 0});
        AimAt(*box.Owner());
    }
    void AimAt(const Engine::Object& thing)
    {
        world.LookAt(thing.GetInChildren<Engine::Collider>()->WorldBounds().Centre());
        world.Advance(0.1);
    }
    /// Without the walk there.
    void StandBefore(const Shelf& shelf)
    {
        world.Player()->SetPosition(shelf.Owner()->ToWorld({0, 0, 1.5f}) * glm::vec3(1, 0, 1));
        world.Advance(0.1);
        AimAt(*shelf.Owner());
    }
    /// As the end of a season does, wherever the box is.
    static void Clear(Box& box)
    {
        Boxes().RemoveBox(&box);
        box.Owner()->Destroy();
    }
    void Press() { world.Strike(Engine::Key::E, 0.05); }
    void PressForKey(Engine::Key key)
    {
        world.Strike(key, 0.05);
        world.Advance(0.6);
    }

    static ProductShelf& ShelfOf(RackType type, size_t index = 1) { return *RackOf(type)->GetShelves()[index]; }
    PlayerInteractionController& Controller() const { return *world.Player()->Get<PlayerInteractionController>(); }

    std::vector<std::string> heard;

private:
    Engine::Subscription _listening =
        Engine::Audio::Current().onPlayed.Add([this](const Engine::Sound& sound, float) { heard.push_back(sound.name); });
};
}
