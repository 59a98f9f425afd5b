/*
 * Reads a folder of JSON files into sounds by name, which are either recipes of layers or scores
 * that play other sounds. An entry is checked before it is stored; a broken rule becomes a line
 * among the mistakes, and reading goes on with the next entry. The parts of scores are looked up
 * after all files are read, since a score may name a sound of a later file.
 */
#include "engine/audio/ScorePlayer.h"
#include "engine/audio/Sound.h"
#include "engine/core/Content.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

namespace Engine
{
namespace
{
/// What a sound and a score have in common.
struct Level
{
    float volume = 1, room = 0.1f;
    ENGINE_FIELDS(volume, room)
};

// Ends the reading of an entry at the first rule it breaks; the guard in ReadFile turns the
// exception into a mistake.
void Check(bool holds, std::string_view where, std::string_view text)
{
    if (!holds) throw JsonError(fmt::format("{}: {}", where, text));
}

SoundRecipe ReadRecipe(const Json& json, const std::string& where)
{
    auto recipe = FromAuthored<SoundRecipe>(json, where);
    Check(!recipe.layers.empty(), where, "a sound needs layers");
    Check(recipe.variants >= 1 && recipe.variants <= 16, where, "1 to 16 variants are possible");
    constexpr float kLongest = 30; // seconds
    Check(recipe.loop >= 0 && recipe.loop <= kLongest, where, "that loop is too long");
    for (SoundLayer& l : recipe.layers)
    {
        // VowelOf looks these letters up without a fallback, and Speak needs at least one.
        Check(!l.vowels.empty() && l.vowels.find_first_not_of("aeioum") == std::string::npos, where, "the vowels are a e i o u m");
        // The decay is a divisor in the envelope and in the fading of rings, so it can't be 0.
        Check(l.attack >= 0 && l.hold >= 0 && l.decay > 0 && l.attack + l.hold + l.decay < kLongest, where, "a time is too short or too long");
        Check(std::ranges::min(l.at) >= 0 && std::ranges::max(l.at) < kLongest && l.strum >= 0, where, "a moment is too early or too late");
        Check(l.sharp > 0, where, "filters need a sharpness above 0");
        // Shape divides by the attack, and 0 would give 0 / 0 at the first sample. The least
        // attack is about 5 samples.
        l.attack = std::max(l.attack, 1e-4f);
    }
    return recipe;
}

std::unique_ptr<ScoreRecipe> ReadScore(const Json& json, const std::string& where)
{
    auto score = std::make_unique<ScoreRecipe>(FromAuthored<ScoreRecipe>(json, where));
    Check(score->tempo >= 10 && score->tempo <= 600, where, "the tempo must be between 10 and 600");
    Check(score->beats > 0 && score->steps > 0 && score->steps <= 64, where, "a bar needs beats, and 1 to 64 steps");
    Check(!score->form.empty() && !score->chords.empty(), where, "a form and chords are needed");
    for (const std::vector<int>& row : score->chords)
    {
        Check(!row.empty() && std::ranges::min(row) >= 1 && std::ranges::max(row) <= 7, where, "a row of chords has numbers from 1 to 7");
    }
    for (ScorePart& part : score->parts)
    {
        Check(!part.lines.empty(), where, fmt::format("{} has no lines", part.sound));
        for (std::string& line : part.lines)
        {
            // The stored line loses its spaces too, so that a position in a bar is a step.
            std::erase(line, ' ');
            Check(line.find_first_not_of("123456789Cxo?.|") == line.npos, where, fmt::format("\"{}\" has an unknown sign", line));
            // With 4 steps, "1.3.|5..." passes: its bars run from 0 to 4 and from 5 to 9. A "|" at
            // the very end opens one more bar of length 0, which fails.
            for (size_t begin = 0, end = 0; end < line.size(); begin = end + 1)
            {
                end = std::min(line.find('|', begin), line.size());
                Check(end - begin == size_t(score->steps), where, fmt::format("a bar of \"{}\" doesn't have {} steps", line, score->steps));
            }
        }
    }
    return score;
}
}

SoundLibrary::SoundLibrary(const std::filesystem::path& folder)
{
    std::error_code error;
    // With an error code, a folder that can't be opened gives no files and a mistake instead of an
    // exception.
    for (const auto& file : std::filesystem::directory_iterator(folder, error))
    {
        if (file.path().extension() == ".json") ReadFile(file.path());
    }
    if (error) _mistakes.push_back(fmt::format("The sounds can't be read: {}", error.message()));
    for (const auto& [name, sound] : _sounds)
    {
        if (!sound.score) continue;
        for (const ScorePart& part : sound.score->parts)
            if (!Find(part.sound)) _mistakes.push_back(fmt::format("sounds: {} plays \"{}\", which is missing", name, part.sound));
    }
}

void SoundLibrary::ReadFile(const std::filesystem::path& file)
{
    const std::string fileName = "sounds/" + file.filename().string();
    // Used twice, one inside the other: the outer guard catches a file that can't be parsed, the
    // inner one a single bad entry, so that its neighbours are still read.
    const auto guard = [this](auto&& read) {
        try { read(); }
        catch (const JsonError& e) { _mistakes.emplace_back(e.what()); } };
    guard([&] {
        const Json json = ParseJson(Engine::ReadFile(file).value_or(""), fileName);
        for (const auto& entry : json.items())
        {
            guard([&] {
                const std::string where = fmt::format("{}: {}", fileName, entry.key());
                Check(entry.value().is_object(), where, "isn't a record");
                Check(!Find(entry.key()), where, "another sound has this name");
                Json record = entry.value(), shared = Json::object();
                // These two are taken out of the record, so that the readers of recipes and scores
                // get just their own fields.
                for (const char* name : {"volume", "room"})
                    if (record.contains(name)) shared[name] = record[name], record.erase(name);
                // Having both is refused as well as having neither.
                Check(record.contains("parts") != record.contains("layers"), where, "needs either layers or parts");
                const auto level = FromAuthored<Level>(shared, where);
                const bool isScore = record.contains("parts");
                std::unique_ptr<ScoreRecipe> score = isScore ? ReadScore(record, where) : nullptr;
                SoundRecipe recipe = isScore ? SoundRecipe{} : ReadRecipe(record, where);
                // This creates the entry, so it comes after the checks: a sound that fails them
                // must not be found later or occupy its name. The fields are set in place because
                // a Sound holds a mutex and can't be moved.
                Sound& sound = _sounds[entry.key()];
                sound.name = entry.key();
                sound.score = std::move(score);
                sound.recipe = std::move(recipe);
                sound.volume = level.volume;
                sound.room = level.room; });
        } });
}

SoundLibrary& SoundLibrary::Game()
{
    static SoundLibrary library(ContentPath("sounds"));
    static std::once_flag told;
    std::call_once(told, [] { for (const std::string& mistake : library._mistakes) Log::Error("{}", mistake); });
    return library;
}

Sound* SoundLibrary::Find(std::string_view name)
{
    const auto found = _sounds.find(name);
    return found == _sounds.end() ? nullptr : &found->second;
}

void SoundLibrary::Make(Sound& sound)
{
    if (!sound.score) return sound.Make();
    ScorePlayer::MakeNotes(*sound.score, *this);
    // A score gets no samples of its own, so the flag is set here and not by Sound::Make.
    sound._isMade = true;
}
}
