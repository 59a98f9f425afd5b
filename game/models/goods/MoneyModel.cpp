/*
 * Builds money as models for the store and the hand, and as icons. A kind is one number for coins
 * and notes together: coins come first and index `kCoins` directly, notes follow and index
 * `kNotes` after `kCoinCount` is taken off. `PiecesOf` splits a sum into kinds from the greatest
 * down, the order that `BuildCashInHand` relies on to tell notes from coins.
 */
#include "game/models/goods/MoneyModel.h"
#include "engine/visual/ModelIcon.h"

namespace Marrowby
{
namespace
{
struct NoteLook { const char *value, *fruit; Colour colour, light; };
// The order is part of the meaning of a kind, so it must agree with `kMoneyValues`.
constexpr NoteLook kNotes[] = {{"$1", "🍒", 0xE8607A, 0xFFE3E8}, {"$5", "🍋", 0xE3A91C, 0xFFF5CC}, {"$10", "🥕", 0xEE7A30, 0xFFE8D2},
                               {"$20", "🥑", 0x4E9E45, 0xE2F5D6}, {"$50", "🍇", 0x8458C8, 0xEFE4FF}};

struct CoinLook { const char* value; float size; Colour colour, rim, ink; }; // metres across
constexpr Colour kCopper = 0xD98A57, kSilver = 0xDDE3E8, kGold = 0xF5C84B, kSilverRim = 0xAAB4BE;
constexpr CoinLook kCoins[kCoinCount] = {{"1", 0.034f, kCopper, 0xB5673A, 0x7A3D1C}, {"5", 0.038f, kSilver, kSilverRim, 0x55606C},
                                         {"10", 0.042f, kSilver, kSilverRim, 0x55606C}, {"25", 0.048f, kGold, 0xCF9A22, 0x7A5510},
                                         {"50", 0.054f, kGold, kSilverRim, 0x7A5510}};

Picture::Face NoteFace(const NoteLook& note)
{
    // The width of 2 matches the note's 0.18 by 0.09 metres, so the picture is not stretched. The
    // smaller light box leaves the first one visible as a border.
    return {.ground = Palette::kClear, .width = 2, .sharpness = 2, .marks = {
                Picture::Box{.colour = note.colour, .rounding = 0.1f},
                Picture::Box{.size = {0.95f, 0.9f}, .colour = note.light, .rounding = 0.07f},
                Picture::Disc{.at = {0.77f, 0.5f}, .radius = 0.36f, .colour = note.colour.WithAlpha(0.28f)},
                Picture::Disc{.at = {0.77f, 0.5f}, .radius = 0.31f, .colour = 0xFFFFFF},
                Picture::Text{.text = note.fruit, .at = {0.77f, 0.5f}, .size = {0.22f, 0.44f}},
                Picture::Text{.text = note.value, .at = {0.33f, 0.5f}, .size = {0.46f, 0.56f}, .colour = note.colour},
                Picture::Text{.text = note.value, .at = {0.1f, 0.84f}, .size = {0.13f, 0.17f}, .colour = note.colour}}};
}

/// As an icon it is drawn with its edge; in the store it has a real one.
Picture::Face CoinFace(const CoinLook& coin)
{
    // Scaled by the largest coin, so icons keep the real proportions: the 50 gets 0.47 and the 1
    // gets 0.47 * 0.034 / 0.054, about 0.3.
    const float radius = 0.47f * coin.size / kCoins[kCoinCount - 1].size;
    const glm::vec2 middle(0.5f, 0.5f - radius * 0.03f);
    // The dark disc is shifted one way and the others the opposite way, which leaves a crescent as
    // the coin's edge. Even for the largest coin it ends at 0.998, inside the picture.
    return {.ground = Palette::kClear, .marks = {
                Picture::Disc{.at = {0.5f, 0.5f + radius * 0.06f}, .radius = radius, .colour = Mix(coin.rim, 0x3A2010, 0.35f)},
                Picture::Disc{.at = middle, .radius = radius, .colour = coin.rim},
                Picture::Disc{.at = middle, .radius = radius * 0.83f, .colour = coin.colour},
                Picture::Text{.text = std::string(coin.value) + "¢", .at = middle, .size = glm::vec2(1.28f, 0.77f) * radius,
                              .colour = coin.ink}}};
}

Solid Note(int kind)
{
    // Only for notes: the kind of a coin would give a negative index.
    const NoteLook& note = kNotes[kind - kCoinCount];
    return {.size = {0.18f, 0.09f, 0.0016f}, .rounding = 0.0007f, .colour = note.light, .gloss = 0, .glow = 0.95f,
            .picture = Picture(NoteFace(note))};
}
}

Engine::Tree BuildMoney(int kind)
{
    if (!IsCoin(kind))
    {
        Solid note = Note(kind);
        note.rotation = Engine::FromEuler({-90, 0, 0});
        return Thing("Money", {std::move(note)});
    }
    const CoinLook& coin = kCoins[kind];
    const float size = coin.size, value = size * 0.56f;
    // The layers end at different heights, because level faces would flicker: the rim at 6 mm, the
    // inner face at 6.8 mm and the value's plate at 7.2 mm.
    return Thing("Money", {
        {.shape = Shape::Cylinder, .position = {0, 0.003f, 0}, .size = {size, 0.006f, size}, .colour = coin.rim, .gloss = 0.8f},
        {.shape = Shape::Cylinder, .position = {0, 0.0035f, 0}, .size = {size * 0.8f, 0.0066f, size * 0.8f}, .colour = coin.colour,
         .gloss = 0.8f},
        {.position = {0, 0.0062f, 0}, .size = {value, value, 0.002f}, .rotation = Engine::FromEuler({90, 180, 0}), .rounding = 0,
         .colour = coin.colour, .gloss = 0.6f, .picture = Picture({.ground = Palette::kClear, .marks = {
             Picture::Text{.text = coin.value, .size = {0.9f, 0.8f}, .colour = coin.ink}}})}});
}

Engine::Tree BuildNotesInHand(int kind, int count)
{
    Solids fan;
    for (int i = 0; i < count; ++i)
    {
        Solid note = Note(kind);
        // Spreads the notes evenly about the upright: three of them get 9, 0 and -9 degrees.
        note.rotation = Engine::FromEuler({0, 0, 9.0f * (float(count - 1) / 2 - float(i))});
        // Turning the offset as well makes the notes pivot about one point, 5 mm below their lower
        // edge, as if held there. The step in z keeps them out of one plane.
        note.position = note.rotation * glm::vec3(0, 0.05f, 0) + glm::vec3(0, 0, 0.003f * float(i));
        fan.push_back(std::move(note));
    }
    return Thing("Notes", std::move(fan));
}

std::vector<int> PiecesOf(float sum)
{
    // Whole cents make the comparisons exact; sums of dollars in floats would drift and could lose
    // the last cent.
    const auto cents = [](float dollars) { return std::lround(double(dollars) * 100); };
    std::vector<int> kinds;
    long left = cents(sum);
    // Takes the greatest kind as often as it fits, then the next, so values must rise with the
    // kind and be at least a cent. With values as on the labels, $6.30 gives $5, $1, 25¢ and 5¢. A
    // sum of zero or less gives an empty list.
    for (int kind = kMoneyCount - 1; kind >= 0; --kind)
        for (; left >= cents(kMoneyValues[kind]); left -= cents(kMoneyValues[kind])) kinds.push_back(kind);
    return kinds;
}

Engine::Tree BuildCashInHand(std::span<const int> kinds)
{
    constexpr float kAboveTray = 0.07f, kNextKind = 0.048f, kSameKind = 0.008f, kThick = 0.003f; // metres
    constexpr float kAskew = 2;                                                                 // degrees
    constexpr int kCoinsInRow = 2;
    constexpr glm::vec3 kFirstCoin{-0.03f, 0.05f, 0.012f}, kNextCoin{-0.045f, 0.042f, 0.002f}; // beside the front note's value
    // Everything from the first coin on is treated as a coin, so notes must come before coins.
    // Without coins this is the end, and all are notes.
    const auto firstCoin = std::ranges::find_if(kinds, IsCoin);
    Solids notes;
    float height = kAboveTray;
    // Goes backwards, so the last note listed is lowest and in front, and the others rise behind
    // it.
    for (auto kind = firstCoin; kind != kinds.begin();)
    {
        --kind;
        // `kind[1]` is the note placed just before. Another kind rises far enough to show its
        // value, an equal one only a little: for $5, $5, $1 the heights are 0.07, 0.118 and 0.126.
        if (!notes.empty()) height += *kind == kind[1] ? kSameKind : kNextKind;
        Solid note = Note(*kind);
        note.position = {0, height, -kThick * float(notes.size())};
        note.rotation = Engine::FromEuler({0, 0, notes.size() % 2 == 0 ? kAskew : -kAskew});
        notes.push_back(std::move(note));
    }
    Engine::Tree cash = Thing("Cash", std::move(notes));
    for (auto kind = firstCoin; kind != kinds.end(); ++kind)
    {
        const int number = int(kind - firstCoin);
        Engine::Object* coin = cash->Attach(BuildMoney(*kind));
        // Two columns, filled row by row: coin number 3 is in the second column and row, at
        // -0.075, 0.092 and 0.018. Each coin is 2 mm further forward than the last, so overlapping
        // ones do not cut into each other.
        coin->SetLocalPosition(kFirstCoin + kNextCoin * glm::vec3(number % kCoinsInRow, number / kCoinsInRow, number));
        coin->SetLocalRotation(Engine::FromEuler({90, 0, 0})); // its face to the front
    }
    return cash;
}

Engine::Tree BuildBankCard(Colour colour)
{
    // The width of 1.6 is the card's 0.16 by 0.1 metres.
    const Picture face({.ground = colour, .below = Mix(colour, 0xB48CF2, 0.6f), .width = 1.6f, .sharpness = 2, .marks = {
        Picture::Disc{.at = {0.86f, 0.2f}, .radius = 0.5f, .colour = {0xFFFFFF, 0.14f}},
        Picture::Box{.at = {0.2f, 0.42f}, .size = {0.18f, 0.24f}, .colour = 0xF5C84B, .rounding = 0.05f},
        Picture::Text{.text = "•••• 2734", .at = {0.36f, 0.78f}, .size = {0.56f, 0.13f}},
        Picture::Text{.text = "🐝", .at = {0.84f, 0.74f}, .size = {0.2f, 0.3f}}}});
    return Thing("Card", {{.position = {0, 0.05f, 0}, .size = {0.16f, 0.1f, 0.006f}, .rounding = 0.0029f, .colour = colour, .gloss = 0.6f,
                           .glow = 0.95f, .picture = face}});
}

// Also the name under which `AddMoneyIcons` registers the picture, so that must have run before
// the icon is shown.
std::string MoneyIcon(int kind) { return fmt::format("money {}", kind); }

void AddMoneyIcons()
{
    for (int kind = 0; kind < kMoneyCount; ++kind)
        Engine::AddFaceIcon(MoneyIcon(kind), IsCoin(kind) ? CoinFace(kCoins[kind]) : NoteFace(kNotes[kind - kCoinCount]));
}
}
