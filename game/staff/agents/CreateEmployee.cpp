#include "engine/core/NotBuilt.h"
#include "engine/objects/World.h"
#include "game/staff/agents/Cashier.h"
#include "game/staff/agents/Cleaner.h"
#include "game/staff/agents/ShopAssistant.h"

namespace Marrowby
{
namespace
{
EmployeeBase* AddAgent(Engine::Object& body, const std::shared_ptr<EmployeePlayerData>& data)
{
    switch (data->employeeType)
    {
    case EmployeeType::Cashier: return body.Add<Cashier>(data);
    case EmployeeType::ShopShelver: NOT_BUILT("the shop shelver's work"); break;
    case EmployeeType::StorageShelver: NOT_BUILT("the storage shelver's work"); break;

    case EmployeeType::Cleaner: return body.Add<Cleaner>(data);
    case EmployeeType::ShopAssistant: break;
    }
    return body.Add<ShopAssistant>(data);
}
}

EmployeeBase* CreateEmployee(std::shared_ptr<EmployeePlayerData> data)
{
    auto body = std::make_unique<Engine::Object>(std::string(Engine::NameOf(data->employeeType)));
    EmployeeBase* employee = AddAgent(*body, data);
    Engine::World::Current().Attach(std::move(body));
    return employee;
}
}
