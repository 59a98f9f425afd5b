#include "game/staff/staff_scene.h"
#include "game/staff/panels/EmployeeFiringPanel.h"
#include "game/staff/panels/EmployeeHiringPanel.h"

namespace Marrowby
{
void AddStreetPanels(Engine::Widget& panels)
{
    Engine::AddPanel<EmployeeHiringPanel>(panels);
    Engine::AddPanel<EmployeeFiringPanel>(panels);
}
}
