/*
 * Fills the store and the street with figures from a fixed table, and puts a cashier at the till.
 * Each figure from the table consists of two objects: a place, which has the position and does the
 * walking, and below it the person with the model and the animation. Those with a way get a
 * `Passer`, which moves the place every frame; the others stand still and get a collider.
 */
#include "game/scene/StandIns.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "game/customers/models/NearFade.h"
#include "game/customers/models/PersonModel.h"
#include "game/foundation/SceneRef.h"
#include "game/player/FirstPersonController.h"
#include "game/scene/MakesWay.h"
#include "game/scene/Places.h"
#include "game/scene/Solids.h"
#include "game/staff/models/EmployeeModel.h"

namespace Marrowby
{
namespace
{
/// Walks to and fro, waits for the player and turns back before what he has built or left lying.
class Passer : public Engine::Component
{
public:
    explicit Passer(float way) : _way(way) {}

protected:
    // The animator belongs to the person below the place, so the person must be attached before
    // this wakes.
    void Awake() override { _animator = Owner()->GetInChildren<Engine::Animator>(true); }

    void Update() override
    {
        constexpr float kSpeed = 1.2f, kTurnSpeed = 240, kKeptClear = 1.1f; // metres and degrees a second, metres
        const glm::vec3 ahead = Owner()->Position() + Owner()->Forward() * kKeptClear;
        // Measured from a point 1.1 m ahead, so a player 2 m in front is 0.9 m from it and stops
        // the walk, while one 0.5 m behind is 1.6 m away and doesn't. Without a player the way is
        // free.
        const bool isFree = !_player || glm::distance(_player->Owner()->Position(), ahead) > kKeptClear;
        _animator->Set("MainState", isFree ? 1 : 0);
        const float seconds = Engine::Time::Delta();
        if (_leftToTurn > 0)
        {
            // A turn of 180 degrees takes 0.75 seconds. The minimum cuts the last step, so that
            // the turns add up to exactly 180 and the line of the walk doesn't drift.
            const float turned = std::min(_leftToTurn, kTurnSpeed * seconds);
            _leftToTurn -= turned;
            Owner()->SetLocalRotation(Owner()->LocalRotation() * Engine::FromEuler({0, turned, 0}));
        }
        else if (isFree && _walked < _way && !IsBlocked())
        {
            _walked += kSpeed * seconds;
            Owner()->SetPosition(Owner()->Position() + Owner()->Forward() * kSpeed * seconds);
        }
        else if (isFree)
        {
            // Stopped after 10 of 36 metres, he has 26 counted as walked and goes 10 back. After
            // the whole way the count starts near 0 again.
            _walked = _way - _walked; // so that the way back ends where the whole way does
            _leftToTurn = 180;
        }
    }

private:
    bool IsBlocked() const
    {
        // With the radius below, the sphere reaches 0.95 m ahead.
        constexpr glm::vec3 kNextStep{0, 0.6f, 0.3f};
        constexpr float kElbowRoom = 0.65f;
        constexpr uint32_t kInTheWay = Engine::LayerMask(Engine::kLayerPlaced, Engine::kLayerProductBox, Engine::kLayerTrolley);
        return Engine::Physics::CheckSphere(Owner()->ToWorld(kNextStep), kElbowRoom, kInTheWay);
    }

    const float _way;
    float _walked = 0, _leftToTurn = 0;
    Engine::Animator* _animator = nullptr;
    SceneRef<FirstPersonController> _player;
};

void AddPeople(Engine::Object& top)
{
    constexpr float kLooksAround = 0.5f, kWalksWithBasket = 0.5f, kBasketArm = 50; // the last in degrees
    struct Figure { int look; glm::vec3 at; float yaw, way; bool basket; }; // way 0: stands there
    constexpr Figure kPeople[] = {{0, {6.8f, 0, 15.5f}, 180, 6, true}, {1, {1.7f, 0, 16.7f}, 10, 0, true},
                                  {2, {0.4f, 0, 11.9f}, 95, 0, false}, {6, {9.1f, 0, 12.3f}, 95, 0, true},
                                  {4, {-16, 0, 3.2f}, 90, 36, false}, {3, {22, 0, 4.3f}, -90, 42, false},
                                  {8, {-18, 0, -11.3f}, 90, 38, false}, {9, {-3.2f, 0, -12}, 160, 0, false}};
    for (const Figure& figure : kPeople)
    {
        Engine::Object* place = Place(top, std::make_unique<Engine::Object>("Place of a person"), figure.at, figure.yaw);
        place->Add<MakesWay>();
        Engine::Object* person = place->Attach(BuildPerson(SomeLook(figure.look)));
        auto* animator = person->Add<Engine::Animator>("Customer");
        person->Add<NearFade>();
        if (figure.way > 0) place->Add<Passer>(figure.way);
        else
        {
            animator->Set("MainState", 3);
            // The centre is at half the height, so the capsule stands on the ground.
            person->Add<Engine::CapsuleCollider>(0.25f, 1.7f, glm::vec3(0, 0.85f, 0));
        }
        animator->Set("WaitingType", figure.look % 2 == 0 ? kLooksAround : 0);
        // What follows is for those with a basket only; anything meant for everyone goes above.
        if (!figure.basket) continue;
        animator->Set("WalkType", kWalksWithBasket);
        // Hung on the joint of the right hand, the basket follows the arm's animation.
        Engine::Object* basket = Place(*person->Get<PersonJoints>()->hands[PersonJoints::kRight], BuildBasket(true), {});
        if (figure.way > 0) basket->SetLocalEuler({kBasketArm, 0, 0});
    }
    const EmployeeLook look{.type = EmployeeType::Cashier, .face = 3};
    // Placed relative to `kTill`, like the first counter, so the two move together if that
    // changes.
    Engine::Object* cashier = Place(top, BuildEmployee(look), Places::kTill + glm::vec3(0.85f, 0, -0.3f), -80);
    cashier->Add<Engine::CapsuleCollider>(0.25f, 1.7f, glm::vec3(0, 0.85f, 0));
    cashier->Add<Engine::Animator>("Cashier")->Set("IsWorking", 1);
}
}

Engine::Tree BuildStandIns()
{
    auto top = std::make_unique<Engine::Object>("Stand-ins");
    AddPeople(*top);
    return top;
}
}
