/*
 * Declares the single manager that takes saved offer data, through a shared pointer whose type
 * needs no definition here.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include <memory>

namespace Marrowby
{
struct IAPOfferData;

/// The queue of offers.
class IAPOfferManager : public AbstractSingleton<IAPOfferManager>
{
public:
    void FetchSavedIAPOfferData(std::shared_ptr<IAPOfferData> data) { NOT_BUILT("the queue of offers"); } ///< none: begins anew

protected:
    void OnAwake() override {}
};
}
