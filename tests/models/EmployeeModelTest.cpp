/*
 * Dresses an employee who is already built a second time and compares the solids with those from
 * before, or with those of a newly built employee, to show that a new look leaves nothing of the
 * old one behind.
 */
#include "game/models/people/EmployeeModel.h"

namespace Marrowby
{
using testing::ElementsAreArray;

TEST(EmployeeModelTest, AStrikerWhoIsPaidAgainLooksAsBefore)
{
    const auto placesOf = [](const Engine::Object& part) {
        std::vector<float> places;
        for (const Solid& solid : part.Get<Engine::Model>()->Solids()) places.push_back(solid.position.y);
        return places; };
    EmployeeLook look{.type = EmployeeType::Cleaner, .face = 7, .rank = Rank::Skilled};
    const Engine::Tree employee = BuildEmployee(look);
    // The reference is used again after both calls of Dress, so Dress has to change this head in
    // place and not replace it.
    const Engine::Object& head = *employee->Get<PersonJoints>()->head;
    const std::vector<float> before = placesOf(head);

    look.mood = PersonLook::Mood::Angry;
    Dress(*employee, look);
    EXPECT_GT(placesOf(head).size(), before.size()) << "the brows are missing";
    look.mood = PersonLook::Mood::Content;
    Dress(*employee, look);
    EXPECT_THAT(placesOf(head), ElementsAreArray(before));
}

TEST(EmployeeModelTest, ACandidateWhoIsHiredKeepsNothingOfTheOwnClothes)
{
    const auto coloursOf = [](const Engine::Object& person) {
        std::vector<Colour> colours;
        for (const Engine::Model* model : person.GetAllInChildren<Engine::Model>())
            for (const Solid& solid : model->Solids()) colours.push_back(solid.colour);
        return colours; };
    for (const EmployeeType type : Engine::ValuesOf<EmployeeType>())
    {
        const Engine::Tree candidate = BuildEmployee({.type = type, .isCandidate = true});
        Dress(*candidate, {.type = type});
        // The lists are compared in order, so a solid left over or missing fails just as a wrong
        // colour does.
        EXPECT_TRUE(coloursOf(*candidate) == coloursOf(*BuildEmployee({.type = type}))) << Engine::NameOf(type);
    }
}
}
