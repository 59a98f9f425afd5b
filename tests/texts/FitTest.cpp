#include "engine/core/Content.h"
#include "engine/core/Csv.h"
#include "engine/storage/Files.h"
#include "engine/text/Markup.h"
#include "engine/text/Texts.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Panel.h"
#include "engine/visual/Screen.h"
#include "game/economy/EconomyContent.h"
#include "game/kit/ToastPanel.h"
#include "game/kit/UIPanelBaseHandler.h"
#include "game/kit/hands/PlayerInput.h"
#include "tests/texts/Tour.h"
#include <regex>

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kSlack = 3, kLip = 8; // canvas units; a caption stands a little above the middle of its button
constexpr float kNarrow = 1.4f;          // a 4:3 screen has less room

/// Terms that take turns in one place: where one of them is seen, the longest also has to fit.
constexpr struct { const char *table, *terms; } kFamilies[] = {
    {"hints", "(?!.*Tutorial).*"},
    {"tutorial", "(Step|Advice).*"},
    {"game_ui", "Action(?!.*ByKeys).*"},
    {"game_ui", ".*LevelUp"},
    {"tasks", "D?TN_.*"},
    {"tasks", "D?TD_.*"},
    {"economy", "(?!.*L[TD]$).*(Crate|Shelf|Fridge|Freezer|Rack|Deli)"},
    {"economy", ".*(_Xmas|_CNY|Love25)|MSP_.*"},
    {"cloud", "Cloud(Look|Saving|Loading|Choose|IsAhead|Saved|.*Loses|Not|Has|Copy).*"},
    {"till", "Change(StillDue|TooMuch|Exact)"},
    {"arcade", "Arcade.*To.*"},
    {"advertisements", "Ad.*Promise"},
    {"advertisements", "Ad.*[123]"},
    {"looks", "Look.*[0-9]"}};

class Families
{
public:
    Families()
    {
        for (const auto& [table, terms] : kFamilies)
        {
            const std::regex pattern(terms);
            std::vector<std::string>& members = _members.emplace_back();
            for (const CsvRow& row : ParseCsv(*ReadFile(ContentPath(fmt::format("texts/{}.csv", table)))))
                if (row.line > 1 && std::regex_match(row.cells[0], pattern)) members.push_back(row.cells[0]);
        }
        _members.emplace_back();
        for (const Item& product : EconomyContent::Load().items.items) _members.back().push_back(product.name);
        for (size_t family = 0; family < _members.size(); ++family)
            for (const std::string& member : _members[family]) _familyOf[member] = family;
        _familyOf["Onboarding30"] = _familyOf.at("AdviceLaptop"); // what the kitten says on the tour
    }

    /// In the current language; empty when the term has its place to itself.
    std::string LongestInPlaceOf(const std::string& term)
    {
        const auto family = _familyOf.find(term);
        if (family == _familyOf.end()) return {};
        std::string& longest = _longest[{Texts::Language(), family->second}];
        if (!longest.empty()) return longest;
        float most = 0;
        for (const std::string& member : _members[family->second])
        {
            const std::string text = Term(member, {{"VALUE", "100"}, {"VALUE2", Term("Peanut_Butter")}, {"RACK", Term("RackNameFreezer")}});
            if (const float width = Interface::Current().Texts().Shape(text, {})->width; width > most) most = width, longest = text;
        }
        return longest;
    }

private:
    std::vector<std::vector<std::string>> _members;
    std::map<std::string, size_t> _familyOf;
    std::map<std::pair<std::string, size_t>, std::string> _longest;
};

/// Those on the topmost panel, or on the whole screen without one.
std::vector<Text*> TextsInSight()
{
    std::vector<Text*> texts;
    const std::function<void(Widget&)> collect = [&](Widget& widget) {
        if (!widget.IsActive() || widget.Alpha() <= 0 || widget.LocalScale().x <= 0 || dynamic_cast<WorldPin*>(&widget)) return;
        if (widget.Look() == Surface::Veil || (widget.CatchesTouches() && widget.Get<UIPanelBaseHandler>())) texts.clear();
        if (auto* text = dynamic_cast<Text*>(&widget); text && !text->Shown().empty()) texts.push_back(text);
        for (Object* child : widget.Children())
            if (auto* part = dynamic_cast<Widget*>(child)) collect(*part); };
    for (const Ref<Canvas>& canvas : Interface::Current().Canvases())
        if (canvas) collect(*canvas);
    return texts;
}

/// How far it sticks out, across and up or down.
glm::vec2 Beyond(const Rect& inner, const Rect& outer) { return glm::max(outer.low - inner.low, inner.high - outer.high); }

bool Meet(const Rect& a, const Rect& b)
{
    const glm::vec2 shared = glm::min(a.high, b.high) - glm::max(a.low, b.low);
    return shared.x > kSlack && shared.y > kSlack;
}

bool IsMoved(const Widget* widget) { return widget && (glm::length(widget->Offset()) > kLip || IsMoved(widget->ParentWidget())); }

/// Empty when the text keeps to its place.
std::string MisfitOf(const Text& text)
{
    const Rect letters = text.Letters();
    if (!Meet(letters, {{0, 0}, Screen::Units()}) && IsMoved(&text)) return {}; // it has slid out of the way
    if (Beyond(letters, text.Area()).x > kSlack) return "is too wide";
    if (text.BreaksWord()) return "breaks a word";
    glm::bvec2 isBound(true); // in a list that scrolls, only across
    bool isHungOut = false;   // a tag at a card's corner
    for (const Widget *inner = &text, *outer; (outer = inner->ParentWidget()); inner = outer)
    {
        isHungOut |= glm::length(inner->Offset()) > kLip;
        if (dynamic_cast<const ScrollView*>(outer)) isBound[inner->GetArrangement().flow != Flow::Row] = false;
        const bool isScreen = !outer->ParentWidget();
        if (!isScreen && (isHungOut || outer->Look() == Surface::None)) continue;
        const glm::vec2 beyond = Beyond(letters, outer->Area()) * glm::vec2(isBound);
        if (beyond.x > kSlack || beyond.y > kSlack) return isScreen ? "leaves the screen" : "leaves what it stands on";
    }
    return {};
}

/// On a single line: only the paragraph knows how small wrapped lines are set.
bool IsSetSmall(const Text& text)
{
    constexpr float kSmall = 0.7f;
    const TextSetting setting = text.Setting(kSmall);
    const float unit = Screen::PixelsPerUnit(), height = text.Letters().high.y - text.Letters().low.y;
    return height * unit < 1.3f * setting.size && Interface::Current().Texts().Shape(text.Shown(), setting)->width > text.Size().x * unit + 2;
}

/// Vietnamese has no shorter word for it.
bool MayBeSmall(const Text& text) { return text.TermName() == "DeliveryFree"; }

/// The part of a list that is scrolled out of sight meets nothing.
Rect SeenOf(const Text& text)
{
    Rect seen = text.Letters();
    for (const Widget* outer = &text; outer; outer = outer->ParentWidget())
        if (dynamic_cast<const ScrollView*>(outer)) seen = {glm::max(seen.low, outer->Area().low), glm::min(seen.high, outer->Area().high)};
    return seen;
}

/// A long toast may hide the name of a key or a badge for its few seconds.
bool MayCover(const Text& upper, const Text& lower)
{
    return &upper == World::Current().Find<ToastPanel>()->ToastText.Get() && lower.Shown().size() <= 3;
}

/// The parts of the HUD need a frame to make room for each other; a panel needs none.
void Settle(TestWorld& world)
{
    if (!Interface::Current().HasPanel()) world.Frame();
}

/// The HUD is arranged for touch from the first touch on, even one that hits nothing.
void PlayWithFinger(TestWorld& world)
{
    if (!IsPlayedWithKeys()) return;
    constexpr glm::vec2 kBesideScreen(-50);
    Input::Current().PointerDown(0, kBesideScreen);
    world.Frame();
    Input::Current().PointerUp(0);
    world.Advance(0.5);
}

struct Device
{
    glm::ivec2 screen;
    ControlScheme controls = ControlScheme::KeyboardMouse;
};

class FitTest : public testing::TestWithParam<Device>
{
protected:
    FitTest() { Screen::SetSize(GetParam().screen); }
    ~FitTest() override { Screen::SetSize({1280, 720}); }

    void CheckShownTexts(const std::string& sight)
    {
        const std::vector<Text*> texts = TextsInSight();
        std::vector<Rect> seen;
        for (const Text* text : texts)
        {
            if (const std::string misfit = MisfitOf(*text); !misfit.empty()) Report(sight, *text, misfit);
            if (IsSetSmall(*text) && !MayBeSmall(*text)) Report(sight, *text, "is set below 70 % of its size");
            if (text->ShowsShortForm() && Screen::Aspect() > kNarrow) Report(sight, *text, "is replaced by a picture");
            seen.push_back(SeenOf(*text));
            for (size_t i = 0; i + 1 < seen.size(); ++i)
                if (Meet(seen[i], seen.back()) && !MayCover(*text, *texts[i]))
                    Report(sight, *text, fmt::format("runs into \"{}\"", texts[i]->Shown()));
        }
    }

    void CheckLongestTexts(const std::string& sight, TestWorld& world)
    {
        struct Replaced { Ref<Text> text; std::string term, longest; };
        std::vector<Replaced> replaced;
        for (Text* text : TextsInSight())
            if (const std::string longest = _families.LongestInPlaceOf(text->TermName()); !longest.empty())
            {
                replaced.push_back({text, text->TermName(), longest});
                text->SetText(longest);
            }
        if (replaced.empty()) return;
        Settle(world);
        for (const auto& [text, term, longest] : replaced)
            if (text) text->SetText(longest); // the action button has written its own again
        CheckShownTexts(sight);
        for (const auto& [text, term, longest] : replaced)
            if (text && text->TermName().empty()) text->SetTerm(term);
    }

    /// In a language with another script they stand out.
    void CheckForEnglishWords(const std::string& sight)
    {
        static const std::regex word("[A-Za-z]{2,}");
        static const std::regex kept("Esc|Tab|Enter|Bksp|Del|VIP|WASD|MARROWBY|Marrowby|player");
        if (sight == "Opening LanguageUse" || sight.starts_with("Hiring")) return; // names of languages and of a person
        for (const Text* text : TextsInSight())
        {
            const std::string plain = ReadMarkup(text->Shown()).plain;
            for (std::sregex_iterator found(plain.begin(), plain.end(), word), end; found != end; ++found)
                if (!std::regex_match(found->str(), kept)) Report(sight, *text, "is English");
        }
    }

private:
    void Report(const std::string& sight, const Text& text, const std::string& fault)
    {
        const std::string line = fmt::format("{} {} \"{}\" {}", Texts::Language(), text.TermName(), text.Shown(), fault);
        if (_reported.insert(line).second) ADD_FAILURE() << sight << ": " << line << " (" << text.Size().x << " wide)";
    }

    Families _families;
    std::set<std::string> _reported;
};
}

TEST_P(FitTest, EveryTextFollowsTheLanguageAndKeepsToItsPlace)
{
    Tour([this](const std::string& sight, TestWorld& world) {
        if (GetParam().controls == ControlScheme::Touch) PlayWithFinger(world);
        for (const std::string& language : Texts::Languages())
        {
            Texts::SetLanguage(language);
            Settle(world);
            CheckShownTexts(sight);
            CheckLongestTexts(sight, world);
            if (language == "Russian") CheckForEnglishWords(sight);
        }
        Texts::SetLanguage("English");
    }).Walk();
}

constexpr Device kDevices[] = {
    {{1280, 720}}, {{2340, 1080}}, {{1024, 768}}, {{2340, 1080}, ControlScheme::Touch}, {{1024, 768}, ControlScheme::Touch}};

std::string NameOfDevice(const testing::TestParamInfo<Device>& info)
{
    const auto& [screen, controls] = info.param;
    return fmt::format("{}x{}{}", screen.x, screen.y, controls == ControlScheme::Touch ? "ByFinger" : "");
}

INSTANTIATE_TEST_SUITE_P(Devices, FitTest, testing::ValuesIn(kDevices), NameOfDevice);
}
