// Damaged and forged records of the courier. With -DSANITIZE=ON:
// fuzz-SavedCourier FOLDER tests/fuzz/seeds -max_total_time=180 (new findings go to FOLDER).
#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/services/delivery/DeliveryOrderRules.h"

using namespace Marrowby;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    const std::optional<DeliveryData> record = DecodeDeliveryData({reinterpret_cast<const char*>(bytes), size});
    if (!record) return 0;
    const std::string written = Engine::ToJsonText(record);
    if (Engine::ToJsonText(DecodeDeliveryData(written)) != written) __builtin_trap(); // what was accepted once must stay the same
    DeliveryRewardFor(record->deliveryOrder, 0);
    return 0;
}
