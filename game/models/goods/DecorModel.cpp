/*
 * Builds a decoration by looking up its type in a table of looks gathered from several groups,
 * then centres the result on its origin.
 */
#include "game/models/goods/DecorModel.h"
#include "engine/core/Assert.h"
#include "engine/visual/ModelBounds.h"
#include "game/models/decor/DecorLooks.h"

namespace Marrowby
{
namespace
{
const Decors::Look& LookOfDecor(DecorType type)
{
    // Gathered once, at the first call, and constant from then on, so the returned references stay
    // valid.
    static const Decors::Looks all = [] {
        Decors::Looks looks;
        for (const auto group : {Decors::Christmas, Decors::NewYear, Decors::Love, Decors::ManagersPass, Decors::Posters})
            std::ranges::move(group(), std::back_inserter(looks));
        return looks; }();
    const auto found = std::ranges::find(all, type, &Decors::Look::type);
    ENGINE_ASSERT(found != all.end(), "the decoration {} has no look", type);
    return *found;
}
}

DecorPlace PlaceOf(DecorType type) { return type == DecorType::None ? DecorPlace::Ground : LookOfDecor(type).place; }

Engine::Tree BuildDecor(DecorType type)
{
    auto decor = std::make_unique<Engine::Object>(std::string(Engine::NameOf(type)));
    if (type == DecorType::None) return decor;
    const Decors::Look& look = LookOfDecor(type);
    Engine::Object* body = Place(*decor, std::make_unique<Engine::Object>("Body"), {}, 180);
    look.build(*body);
    if (look.place == DecorPlace::Wall) RemoveShadows(*body); // the wall casts none, so theirs would lie alone on the floor
    const glm::vec3 along = look.place == DecorPlace::Wall ? glm::vec3(1, 1, 0) : glm::vec3(1, 0, 1); // the wall or the ground
    // Has to follow the building, as it measures the finished body. Only two axes are centred: on
    // the ground a centre of (0.1, 0.5, 0.2) moves the body by (-0.1, 0, -0.2) and keeps its
    // height; on a wall the depth is kept.
    body->SetLocalPosition(-Engine::LocalBoundsOf(*decor).Centre() * along);
    return decor;
}
}
