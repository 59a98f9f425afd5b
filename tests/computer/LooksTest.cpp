// The store's name and looks: the computer's tab, the view on the building and the screen of their own.
#include "engine/camera/VirtualCamera.h"
#include "engine/storage/Storage.h"
#include "engine/visual/Mesh.h"
#include "game/computer/CustomizationApplyPanel.h"
#include "game/computer/CustomizationManagement.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include "game/foundation/types/Places.h"
#include "game/foundation/types/StoreName.h"
#include "game/models/street/Paintable.h"
#include "game/models/street/StoreSign.h"
#include "game/play/Gate.h"
#include "tests/computer/Computer.h"
#include "tests/scene/dev/Developer.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using Engine::Tap;
using testing::Contains;

namespace
{
/// What the building shows of all that the player can choose.
struct StoreAsSeen
{
    std::string name, logo;
    Colour ink, banner;
    // One colour for each part, in the order in which the world lists them. The comparison goes
    // through these too, so a single part left in another colour makes two looks unequal.
    std::map<StoreSurface, std::vector<Colour>> surfaces;
    bool operator==(const StoreAsSeen&) const = default;

    // Reads the sign and the painted parts themselves, not the saved choice, so it also sees a
    // look that is merely tried on. The result holds copies and doesn't change when the store is
    // painted again.
    static StoreAsSeen Now()
    {
        StoreAsSeen seen;
        const Engine::World& world = Engine::World::Current();
        std::vector<const Picture::Face*> faces;
        // Of the solids with a picture, the first carries the name and the second the logo, as the
        // last mark on each. With fewer pictures at() throws, and std::get does if that mark isn't
        // text.
        for (const Solid& solid : world.Find<StoreSign>()->Get<Engine::Model>()->Solids())
            if (solid.picture) faces.push_back(solid.picture.Description());
        const auto& letters = std::get<Picture::Text>(faces.at(0)->marks.back());
        seen.name = letters.text;
        seen.ink = letters.colour;
        seen.banner = faces[0]->ground;
        seen.logo = std::get<Picture::Text>(faces.at(1)->marks.back()).text;
        for (const Paintable* part : world.FindAll<Paintable>(true))
            seen.surfaces[part->surface].push_back(part->Get<Engine::Model>()->Solids().at(0).colour);
        return seen;
    }
    // Each() would hold for an empty list, but a surface enters the map together with its first
    // colour, and at() throws for a surface that has no part.
    bool IsAll(StoreSurface surface, Colour colour) const { return testing::Value(surfaces.at(surface), testing::Each(colour)); }
};

// OwnTables is a base, so its values are in place before the computer is made and outlast it. The
// tests compare the building with the colours and icons given here.
struct LooksTest : OwnTables, testing::Test
{
    LooksTest()
        : OwnTables{{"economy/looks.json", "logos/0/icon", "🛒"},
                    {"economy/looks.json", "logos/1/icon", "🍎"},
                    {"economy/looks.json", "logos/3/icon", "🐱"},
                    {"economy/looks.json", "banners/2/colour", "3F8FE0"},
                    {"economy/looks.json", "exteriorTops/0/colour", "2F9186"},
                    {"economy/looks.json", "exteriorTops/1/colour", "C0473B"},
                    {"economy/looks.json", "exteriorWalls/2/colour", "FDFBF5"},
                    {"economy/looks.json", "interiorFloors/0/colour", "E8CFAC"},
                    {"economy/looks.json", "interiorFloors/4/colour", "5B6673"},
                    {"economy/looks.json", "interiorWalls/3/panel", "A98FD0"},
                    {"economy/looks.json", "interiorWalls/7/colour", "FFE3EA"}}
    {
        // Opened before the computer is made, so that the store lives in this test's folder from
        // the start. Restart() then finds there what was saved.
        Engine::Storage::Open(folder.path);
        computer.emplace();
        Computer::Give(1000, 30);
    }
    // Searches the options of all kinds and throws when none has that name, so a misspelt card
    // can't pass as some other look. The result is a copy whose purchased doesn't follow later
    // purchases.
    static LookOption OptionNamed(std::string_view term)
    {
        for (const CustomizationType type : Engine::ValuesOf<CustomizationType>())
            for (const LookOption& option : LookOptions(type)) if (option.NameTerm() == term) return option;
        throw std::out_of_range(std::string(term));
    }
    void Press(std::string_view name, double wait = 0.7)
    {
        Tap(name);
        computer->world.Advance(wait);
    }
    void OpenPage(const char* header)
    {
        computer->Open(ShopPanelType::Customize);
        Press(header, 0.1);
    }
    void Restart()
    {
        computer->world.Restart();
        computer->world.WaitForSplash();
    }
    // As many backspaces as a name may have characters empty the field, whatever was in it.
    // Nothing is saved yet; Rename() adds that step.
    void TypeName(const std::string& name)
    {
        Press("StoreName", 0.1);
        for (int i = 0; i < kStoreNameLength; ++i) computer->world.Strike(Engine::Key::Backspace, 0.02);
        Engine::Input::Current().Type(name);
        computer->world.Advance(0.1);
    }
    void Rename(const std::string& name)
    {
        TypeName(name);
        Press("SaveName");
    }
    static CustomizationApplyPanel& View() { return *UIManager::Get().customizationApplyPanel; }
    static glm::vec3 Eye() { return Engine::VirtualCamera::Highest()->Owner()->Position(); }

    const TestFolder folder;
    std::optional<Computer> computer;
};
}

TEST_F(LooksTest, EachKindIsTriedOnTheBuildingPaidOnceAndStillThereAfterARestart)
{
    struct Case { const char *page, *card; bool isInside; std::function<bool(const StoreAsSeen&)> shows; };
    const Case kCases[] = {
        {"LooksSign", "LookLogo3", false, [](auto& store) { return store.logo == "🐱"; }},
        {"LooksSign", "LookBanner2", false, [](auto& store) { return store.banner == Colour(0x3F8FE0); }},
        {"LooksOutside", "LookExteriorTop1", false, [](auto& store) { return store.IsAll(StoreSurface::ExteriorTop, 0xC0473B); }},
        {"LooksOutside", "LookExteriorWall2", false, [](auto& store) { return store.IsAll(StoreSurface::ExteriorWall, 0xFDFBF5); }},
        {"LooksInside", "LookInteriorFloor4", true, [](auto& store) { return store.IsAll(StoreSurface::Floor, 0x5B6673); }},
        {"LooksInside", "LookInteriorWall3", true, [](auto& store) { return store.IsAll(StoreSurface::InteriorPanel, 0xA98FD0); }},
    };
    for (const auto& bought : kCases)
    {
        SCOPED_TRACE(bought.card);
        const LookOption option = OptionNamed(bought.card);
        // Coverings cost cash and the other looks energy, so one of the two is 0. With 60 and 6
        // added on top, exactly these must remain; a second payment would leave less.
        const float cash = option.IsCovering() ? option.cost : 0, energy = option.cost - cash;
        Computer::Give(cash + 60, int(energy) + 6);
        Prefs::SetNonProductPurchased(0);
        const StoreAsSeen before = StoreAsSeen::Now();
        OpenPage(bought.page);
        Press(bought.card);
        EXPECT_TRUE(bought.shows(StoreAsSeen::Now()));
        EXPECT_EQ(Places::kFirstSalesFloor.Contains(Eye()), bought.isInside);
        Press("LookBack");
        EXPECT_TRUE(StoreAsSeen::Now() == before);

        Press(bought.card); // the computer is back on the same page
        // No wait follows, so that the second press arrives while the first purchase is still
        // under way.
        Tap("LookBuy");
        View().PurchaseCustomization(); // a second press
        computer->world.Advance(2.5);
        EXPECT_EQ(Prefs::UserCash(), 60);
        EXPECT_EQ(Prefs::NonProductPurchased(), cash);
        EXPECT_EQ(Prefs::UserEnergy(), 6);
        EXPECT_EQ(Engine::WhyNotTap(&Computer::Manager(), bought.card), "not shown"); // it is in use
        computer->Exit();
    }
    EXPECT_LT(glm::distance(Eye(), computer->world.At()), 2);
    EXPECT_FALSE(UIManager::Get().FullScreenVisible());
    Restart();
    for (const auto& bought : kCases) EXPECT_TRUE(bought.shows(StoreAsSeen::Now())) << bought.card;
    // One index for each kind, in the order of the cases above: logo 3, banner 2, top 1, outer
    // wall 2, floor 4, inner wall 3.
    EXPECT_EQ(Prefs::CustomizationDataSelection(), "3,2,1,2,4,3");
    // The six looks that a new store owns and the six bought here.
    EXPECT_EQ(ShopDataManager::Get().GetTotalCustomizationPurchased(), 12);
}

TEST_F(LooksTest, WhatIsOwnedIsAppliedWithoutMoneyAndNothingElseCanBeHad)
{
    const float aDollarShort = OptionNamed("LookInteriorFloor2").cost - 1;
    // The 1 makes up for the dollar that is short, so this is the price of floor 1 plus that of
    // floor 2. After the first purchase the cash just covers the second, and its view opens before
    // the cash drops.
    Computer::Give(OptionNamed("LookInteriorFloor1").cost + aDollarShort + 1, 0);
    OpenPage("LooksInside");
    Press("LookInteriorFloor1");
    Press("LookBuy", 2.5);
    Press("LookInteriorFloor2");
    Computer::Give(aDollarShort, 0); // wages were due meanwhile
    Press("LookBuy", 2.5);
    EXPECT_EQ(Prefs::UserCash(), aDollarShort);
    Press("LookBack");

    Computer::Give(0, 0);
    // Without the money the view doesn't even open. Floor 0 is owned, so its view opens all the
    // same and has Apply in place of Buy.
    Press("LookInteriorFloor2");
    EXPECT_FALSE(View().IsPanelActive());
    Press("LookInteriorFloor0");
    EXPECT_EQ(Engine::WhyNotTap(&View(), "LookBuy"), "not shown");
    Press("LookApply");
    EXPECT_TRUE(StoreAsSeen::Now().IsAll(StoreSurface::Floor, 0xE8CFAC));
    EXPECT_EQ(Prefs::CustomizationDataSelection(), "0,0,0,0,0,0");
    EXPECT_FALSE(LookOptions(CustomizationType::InteriorFloor)[2].purchased);
}

TEST_F(LooksTest, ALookThatIsTriedOnSurvivesInterruptionsButIsNeverKept)
{
    TestWorld& world = computer->world;
    const StoreAsSeen before = StoreAsSeen::Now();
    Engine::World::Current().Find<Gate>()->ShopOpenClose(true, true);
    OpenPage("LooksOutside");
    Tap("LookExteriorTop1");
    Press("LookExteriorWall1"); // while the screen darkens: too late

    // Five seconds in the background, an answer from the cloud and the end of the day follow one
    // another. The new top has to be on the building after all three, until Escape takes it off.
    world.App().SetPaused(Engine::Application::kHidden, true);
    world.Advance(5);
    world.App().SetPaused(Engine::Application::kHidden, false);
    UIManager::Get().CheckShopDataForCustomization(true); // a late answer from the cloud
    UIManager::Get().SkipShopHours(20);
    world.Advance(3);
    ASSERT_TRUE(UIManager::Get().dayEnded);
    EXPECT_TRUE(StoreAsSeen::Now().IsAll(StoreSurface::ExteriorTop, 0xC0473B));
    world.Strike(Engine::Key::Escape, 0.1);
    world.Advance(1);
    EXPECT_TRUE(StoreAsSeen::Now() == before);

    Press("LookExteriorTop1");
    // Saves in the middle of trying on: what is written has to be the owned look, which the
    // restart then brings back.
    ShopDataManager::Get().SaveData();
    Restart();
    EXPECT_TRUE(StoreAsSeen::Now() == before);
    EXPECT_EQ(ShopDataManager::Get().GetTotalCustomizationPurchased(), 6);
    EXPECT_EQ(Prefs::UserCash(), 1000);
}

TEST_F(LooksTest, RenamingIsFreeInTheFirstVisitAndThenCosts20EnergyForEachVisit)
{
    OpenPage("LooksName");
    Rename("Été");
    Rename("Ещё");
    Press("LettersBlack");
    computer->Exit();
    EXPECT_EQ(Prefs::UserEnergy(), 30);

    OpenPage("LooksName");
    // Differs from the saved name in its capitals alone. That is no change, so there is nothing to
    // save.
    TypeName("ЕЩЁ");
    EXPECT_EQ(Engine::WhyNotTap(&Computer::Manager(), "SaveName"), "switched off");
    Rename("");
    EXPECT_EQ(StoreAsSeen::Now().name, "MARROWBY");
    Rename("<b>Corner</b>");
    computer->Exit();
    // Two names were saved in this visit, but 20 was taken once: 30 - 20 = 10. With 19, one too
    // few, the next name is refused.
    EXPECT_EQ(Prefs::UserEnergy(), 10);

    Computer::Give(0, 19);
    OpenPage("LooksName");
    Rename("Too dear");
    EXPECT_EQ(Prefs::UserEnergy(), 19);
    Restart();
    EXPECT_EQ(StoreAsSeen::Now().name, "Corner");
    EXPECT_LT(StoreAsSeen::Now().ink.r, 0.5f);
}

TEST_F(LooksTest, EnterSavesTheNameWhileThatIsFreeButSpendsNoEnergy)
{
    OpenPage("LooksName");
    TypeName("Apples");
    computer->world.Strike(Engine::Key::Enter);
    computer->Exit();
    OpenPage("LooksName");
    TypeName("Pears");
    // In this second visit a name costs energy, so Enter leaves it unsaved and the old name stays.
    computer->world.Strike(Engine::Key::Enter);
    EXPECT_EQ(StoreName(), "Apples");
    EXPECT_EQ(Prefs::UserEnergy(), 30);
}

TEST_F(LooksTest, ALookAtALogoDoesNotEndTheFreeCorrectionOfTheName)
{
    OpenPage("LooksName");
    Rename("Cornre");
    // The view on the building takes the computer's place for a while, but that doesn't end the
    // visit. The second name is therefore still free, and the count goes up once, at Exit().
    Press("LooksSign");
    Press("LookLogo1", 2);
    Press("LookBack", 2);
    Press("LooksName");
    Rename("Corner");
    computer->Exit();
    EXPECT_EQ(Prefs::UserEnergy(), 30);
    EXPECT_EQ(Prefs::ShopNameEditCount(), 1);
}

TEST_F(LooksTest, RestoredProgressWithNonsenseStillGivesAStore)
{
    PrefsSnapshotData data;
    data.SHOP_NAME = "<size=300%>Big\n\xFF deal";
    // 99 and -1 are no looks, and the store shows number 0 instead. The 2 is read in spite of the
    // space before it. The x and the two places missing at the end must not stop the store from
    // being built.
    data.customizeString = "99, 2,-1,x";
    UIManager::Get().PopulatePrefsFromData(data);
    Restart();
    const StoreAsSeen store = StoreAsSeen::Now();
    EXPECT_EQ(store.name, "Big deal");
    EXPECT_EQ(store.logo, "🛒");
    EXPECT_EQ(store.banner, Colour(0x3F8FE0));
    EXPECT_TRUE(store.IsAll(StoreSurface::ExteriorTop, 0x2F9186));

    Computer::Give(OptionNamed("LookInteriorWall1").cost, 0);
    OpenPage("LooksInside");
    Press("LookInteriorWall1");
    Press("LookBuy", 2.5);
    // Buying writes the place of its own kind. The four old entries stay as they were, the missing
    // floor is filled up with 0 and the inner wall becomes 1.
    EXPECT_EQ(Prefs::CustomizationDataSelection(), "99, 2,-1,x,0,1");
}

TEST_F(LooksTest, TheScreenOfItsOwnSellsInTheSameViewAndItsVisitLastsUntilItIsClosed)
{
    // In place before the restart and until the end of the test; F10 then opens the screen.
    const Developer::UsesTestBuild tools;
    Restart();
    computer->world.Strike(Engine::Key::F10);
    computer->world.Advance(0.5);
    Press("LooksName");
    Rename("Corner");
    Press("LooksSign");
    Press("LookLogo1");
    Press("LookBuy", 2.5);
    EXPECT_EQ(StoreAsSeen::Now().logo, "🍎");
    Press("LooksName");
    // Both names and the logo between them belong to one visit, so energy is paid for the logo
    // alone and the count ends at 1.
    Rename("Apples");
    Tap(Engine::World::Current().Find<CustomizationManagement>(), "Close");
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    EXPECT_EQ(Prefs::UserEnergy(), 30 - OptionNamed("LookLogo1").cost);
    EXPECT_EQ(Prefs::ShopNameEditCount(), 1);
}

TEST_F(LooksTest, ASeasonsRewardIsShownOnlyOnceItIsGrantedAndThenEndsOnTheTab)
{
    // Look 7 isn't granted yet, so the call is passed over without a view and without that entry
    // in the log. After the grant the same call opens it.
    View().ShowPanel(7, CustomizationType::InteriorWall, false);
    computer->world.Advance(1);
    EXPECT_FALSE(View().IsPanelActive());
    EXPECT_FALSE(computer->world.log.Contains("Dynamic Currency"));

    ShopDataManager::Get().InteriorWallPurchased(7);
    View().ShowPanel(7, CustomizationType::InteriorWall, false);
    computer->world.Advance(1);
    Press("LookApply");
    Press("LooksInside");
    EXPECT_THAT(Engine::ShownTexts(&Computer::Manager()), Contains("LookInteriorWall7"_text));
    EXPECT_TRUE(StoreAsSeen::Now().IsAll(StoreSurface::InteriorWall, 0xFFE3EA));
}

TEST_F(LooksTest, EveryOptionHasAName)
{
    // A label whose term has no text is taken to show the bare term, so a term that comes back
    // unchanged is a missing name.
    for (const CustomizationType type : Engine::ValuesOf<CustomizationType>())
        for (const LookOption& option : LookOptions(type))
            EXPECT_NE(Engine::ShownTexts(Engine::Label{.term = option.NameTerm()}.Make().get()), std::vector{option.NameTerm()});
}

TEST_F(LooksTest, EveryPatternGoesOnToBothEndsOfTheStore)
{
    using enum CustomizationType;
    for (const auto& [surface, type] : {std::pair(StoreSurface::ExteriorTop, ExteriorTop),
                                        {StoreSurface::ExteriorWall, ExteriorWall},
                                        {StoreSurface::InteriorWall, InteriorWall}})
        for (const LookOption& option : LookOptions(type))
            for (Paintable* part : Engine::World::Current().FindAll<Paintable>(true))
            {
                if (part->surface != surface) continue;
                part->Paint(CoveringOf(type, option.index));
                for (const Solid& solid : part->Get<Engine::Model>()->Solids())
                {
                    // Solids without a repeat have no pattern to measure, and the repeat is the
                    // divisor below.
                    if (solid.repeat <= 0) continue;
                    Engine::Mesh mesh;
                    Engine::Mesher(mesh, 100).Add(solid, {});
                    const auto [from, to] = std::ranges::minmax(mesh.vertices, {}, [](const Engine::Vertex& v) { return v.uv[0]; });
                    const float longest = std::max(solid.size.x, solid.size.z);
                    // The texture has to run along the whole of the longer side: a wall 6 long
                    // with a repeat of 2 must span 3 repeats, give or take 0.2.
                    EXPECT_NEAR(float(to.uv[0] - from.uv[0]) / Engine::kUvUnit, longest / solid.repeat, 0.2) << option.NameTerm();
                }
            }
}

TEST(LookRulesTest, WhatACardOffersDependsOnOwnershipLevelAndSeason)
{
    using enum CustomizationSetupType;
    using enum PurchaseType;
    constexpr auto kLogo = CustomizationType::Logo, kWall = CustomizationType::InteriorWall;
    constexpr auto kLove = SeasonNameType::Love2025, kWinter = SeasonNameType::Xmas24;
    // The chosen index is 2 and the current season is kLove. Being chosen gives Selected for an
    // owned look but not for one still to be bought. In the computer a look of this season is
    // hidden at level 2 and offered at 3; in the look-out it depends on whether the season runs.
    // One of another season is hidden in both unless it is owned.
    const struct { LookOption option; int level; bool seasonRuns; CustomizationSetupType inComputer, inLookOut; } kCases[] = {
        {{.type = kLogo, .index = 2, .purchased = true}, 1, false, Selected, Selected},
        {{.type = kLogo, .index = 2, .purchaseType = Energy}, 1, false, Buy, Buy}, // chosen, but not owned
        {{.type = kLogo, .purchaseType = Vip}, 1, false, Buy, Locked},
        {{.type = kWall, .purchaseType = Cash}, 1, false, Buy, Buy},
        {{.type = kWall, .purchaseType = Energy, .season = kLove}, 2, true, Hide, Buy},
        {{.type = kWall, .purchaseType = SeasonPass, .season = kLove}, 2, true, Hide, Selection},
        {{.type = kWall, .purchaseType = SeasonPass, .season = kLove}, 3, false, Selection, Hide},
        {{.type = kWall, .purchaseType = SeasonPass, .season = kWinter}, 3, true, Hide, Hide},
        {{.type = kWall, .purchaseType = SeasonPass, .season = kWinter, .purchased = true}, 1, false, Selection, Selection},
    };
    for (const auto& card : kCases)
    {
        SCOPED_TRACE(&card - kCases);
        EXPECT_EQ(SetupInComputer(card.option, 2, card.level, kLove), card.inComputer);
        EXPECT_EQ(SetupInLookOut(card.option, 2, card.seasonRuns, kLove), card.inLookOut);
    }
}

TEST(LookRulesTest, AnyTextBecomesOneReadableLineOfAtMost20Characters)
{
    const auto times = [](const std::string& text, int count) {
        std::string all;
        while (count-- > 0) all += text;
        return all; };
    // Taking out an inner tag can leave a new one, which has to go too, and a control character
    // must not hide a tag. That literal is split before its b, which would be read as a hex digit.
    // The length 6 keeps the bytes behind the zero. A farmer joined from three code points counts
    // as one character, but combining accents count singly, so a and 19 of them make 20. Where
    // nothing readable is left, the default name steps in.
    const std::pair<std::string, std::string> kCases[] = {
        {"  Anna's \t\n shop ", "Anna's shop"},
        {"I <3 figs & jam", "I <3 figs & jam"},
        {"<<b>b>Bold<sprite index=\"1\">", "Bold"},
        {"<\x01" "b>Hidden", "Hidden"},
        {"\u202Eturned", "turned"},
        {std::string("cut\0\xE2\x82", 6), "cut"},
        {"بقالة الحي", "بقالة الحي"},
        {times("店", 100000), times("店", 20)},
        {times("👩‍🌾", 21), times("👩‍🌾", 20)},
        {"a" + times("\u0301", 500) + "b", "a" + times("\u0301", 19) + "b"},
        {"", "MARROWBY"},
        {" \u200D\u00A0<b></b>", "MARROWBY"},
    };
    for (const auto& [typed, name] : kCases) EXPECT_EQ(AsStoreName(typed), name);
}
