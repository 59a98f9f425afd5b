/*
 * Gives the staff signs their canvas and adds the hiring and firing panels; the scene must already
 * contain an EmployeeUIManager.
 */
#include "game/staff/staff_scene.h"
#include "game/staff/EmployeeUIManager.h"
#include "game/staff/panels/EmployeeFiringPanel.h"
#include "game/staff/panels/EmployeeHiringPanel.h"

namespace Marrowby
{
void AddStaffInterface(Engine::Object& scene, const GameCanvases& canvases)
{
    scene.GetInChildren<EmployeeUIManager>()->hud = canvases.hud;
    Engine::AddPanel<EmployeeHiringPanel>(*canvases.panels);
    Engine::AddPanel<EmployeeFiringPanel>(*canvases.panels);
}
}
