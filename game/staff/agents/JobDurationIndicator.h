#pragma once
#include "game/foundation/types/EmployeeType.h"
#include "game/staff/agents/OverheadSign.h"

namespace Marrowby
{
/// The ring above an employee's head that fills while a job runs.
class JobDurationIndicator : public OverheadSign
{
public:
    explicit JobDurationIndicator(EmployeeType type) : _type(type) {}

    void FillIndicator(float jobDuration); ///< seconds; it disappears by itself when full
    void Hide();                           ///< the job has ended early
    bool IsBusy() const;                   ///< during a job and for some seconds after it; keeps the popup away

protected:
    void Awake() override;

private:
    const EmployeeType _type;
    Engine::Ref<Engine::Image> _circleImage;
    double _coolsDownAt = 0;
};
}
