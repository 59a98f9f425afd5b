/*
 * Builds the scene object for an employee's record, puts the agent of the matching kind on it and
 * hands the object to the current world.
 */
#include "engine/objects/World.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/staff/agents/Cashier.h"
#include "game/staff/agents/Cleaner.h"
#include "game/staff/agents/ShopAssistant.h"
#include "game/staff/shelvers/ShopShelver.h"
#include "game/staff/shelvers/StorageShelver.h"

namespace Marrowby
{
namespace
{
EmployeeBase* AddAgent(Engine::Object& body, const std::shared_ptr<EmployeePlayerData>& data)
{
    switch (data->employeeType)
    {
    case EmployeeType::Cashier: return body.Add<Cashier>(data);
    case EmployeeType::ShopShelver: return body.Add<ShopShelver>(data);
    case EmployeeType::StorageShelver: return body.Add<StorageShelver>(data);
    case EmployeeType::Cleaner: return body.Add<Cleaner>(data);
    case EmployeeType::ShopAssistant: break;
    }
    // Also the way out for a value outside the enumeration, so there is an agent in every case.
    return body.Add<ShopAssistant>(data);
}
}

EmployeeBase* CreateEmployee(std::shared_ptr<EmployeePlayerData> data)
{
    auto body = std::make_unique<Engine::Object>(std::string(Engine::NameOf(data->employeeType)));
    EmployeeBase* employee = AddAgent(*body, data);
    // The world owns the body from here on. The returned pointer owns nothing and ends with the
    // body.
    Engine::World::Current().Attach(std::move(body));
    return employee;
}
}
