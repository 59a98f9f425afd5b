#pragma once
#include "engine/storage/Json.h"
#include "game/foundation/types/JsonABTestType.h"

namespace Marrowby
{
/// A test as designers write it: a file of `json_tests` in the folder `content`. The first variant is in force; testers may try the others.
template <class Record> struct AuthoredTest
{
    std::string devConfigKey;
    bool ApplyTest = false;
    int AppliedVariantIndex = 0;
    std::vector<Record> testVariants;
    ENGINE_FIELDS(devConfigKey, ApplyTest, AppliedVariantIndex, testVariants)

    static std::string FileName() { return fmt::format("json_tests/{}.json", Record::kType); }
    static AuthoredTest From(const Engine::Json& file) ///< throws a JsonError if anything in it is wrong
    {
        const std::string name = FileName();
        auto test = Engine::FromAuthored<AuthoredTest>(file, name);
        if (test.testVariants.empty()) throw Engine::JsonError(name + ": testVariants is empty");
        return test;
    }
};
}
