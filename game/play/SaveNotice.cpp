/*
 * Looks at the storage frame by frame and turns its damage and failures into toasts, spaced at
 * least four seconds apart.
 */
#include "game/play/SaveNotice.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "game/kit/SplashScreenManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr double kSecondsToReadANotice = 4;
}

void SaveNotice::Update()
{
    if (SplashScreenManager::isLoading || Time::UnscaledNow() < _quietUntil) return;
    switch (Storage::TakeDamage())
    {
    case Storage::Damage::Restored: return Tell("ProgressRestored");
    case Storage::Damage::Lost: return Tell("ProgressDamaged");
    case Storage::Damage::None: break;
    }
    // Speaks only when the state differs from the one last told. A lasting failure brings one
    // toast, and one that begins and ends within the quiet seconds brings none.
    if (Storage::HasFailed() == _toldFailure) return;
    _toldFailure = !_toldFailure;
    Tell(_toldFailure ? "NothingIsSaved" : "SavedAgain");
}

void SaveNotice::Tell(std::string_view term)
{
    Services::ThisDevice().ShowToast(Texts::Get(term));
    _quietUntil = Time::UnscaledNow() + kSecondsToReadANotice;
}
}
