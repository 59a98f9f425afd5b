#pragma once
#include "game/staff/agents/EmployeeBase.h"

namespace Marrowby
{
/// Stands beside a self checkout and notices anyone stuck there; helping is still the player's job. That is why no card offers one.
class ShopAssistant : public EmployeeBase
{
public:
    explicit ShopAssistant(std::shared_ptr<EmployeePlayerData> data) : EmployeeBase(std::move(data)) {}

protected:
    Engine::Routine Work() override;
};
}
