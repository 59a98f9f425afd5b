// Damaged and forged customers' files, read and brought to life. With -DSANITIZE=ON:
// fuzz-SavedCustomers FOLDER tests/fuzz/seeds -max_total_time=180 (new findings go to FOLDER).
#include "game/customers/CustomerData.h"
#include "tests/fuzz/SavedStore.h"

using namespace Marrowby;

namespace
{
size_t UnitsOf(const CustomerData& data)
{
    size_t units = data.vipCustomerStateData.purchasedItems.size();
    for (const CustomerStateData& customer : data.customerStateDatas) units += customer.purchasedItems.size();
    return units;
}
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    const std::string_view content(reinterpret_cast<const char*>(bytes), size);
    const std::optional<CustomerData> data = DecodeCustomerData(content);
    if (!data) return 0;
    const std::string written = EncodeCustomerData(*data);
    if (EncodeCustomerData(DecodeCustomerData(written).value()) != written) __builtin_trap(); // what was accepted once must stay the same
    const std::string savedAgain = StartWith(kCustomersFile, content, BuildGameScene); // people need the store to walk in
    if (UnitsOf(DecodeCustomerData(savedAgain).value()) > UnitsOf(*data)) __builtin_trap();
    return 0;
}
