#pragma once
#include <functional>
#include <optional>
#include <string>
#include <variant>

namespace Engine
{
/// Files in the folder of the saves, by names like "shop.dat" or "BackUpFiles/shop.dat". Each is replaced whole, together with the
/// preferences and the other files of the same moment (Storage.h). Of several changes to one file the last counts.
namespace SaveFile
{
/// Makes a file's bytes on another thread, possibly more than once: it owns all that it reads and shares nothing with the game.
using Encoder = std::function<std::string()>;

void Write(const std::string& name, std::string content);
void Write(const std::string& name, Encoder encoder);
std::optional<std::string> Read(const std::string& name);
bool Exists(const std::string& name);
void Delete(const std::string& name);

/// The file's copy in the backup.
inline std::string BackUpOf(const std::string& name) { return "BackUpFiles/" + name; }

enum class NoContent
{
    KeepFile,  ///< what the file holds is still right (it isn't loaded yet, say): the rest is saved without it
    HoldMoment ///< something is on its way (paid, but not yet there): nothing is saved, and the next frame asks again
};
using Snapshot = std::variant<std::string, Encoder, NoContent>;

/// A file that changes often, as a member of its owner. The owner only says that it has changed, and is asked for the content
/// when the moment is saved: at the end of a frame, on pausing, and before the scene is reloaded or closed. What changes while
/// the scene is torn down is never asked for.
///
///     SaveFile::Source _file{"pots.json", [this]() -> SaveFile::Snapshot {
///         if (_potsOnTheirWay > 0) return SaveFile::NoContent::HoldMoment;
///         return [pots = CopyPots()] { return ToJsonText(pots); }; }};
class Source
{
public:
    Source(std::string name, std::function<Snapshot()> take) : _name(std::move(name)), _take(std::move(take)) {}
    ~Source();
    Source(const Source&) = delete;

    /// Costs a look-up. Call it in the frame in which the money or the goods change hands.
    void MarkChanged();

private:
    std::string _name;
    std::function<Snapshot()> _take;
};
}
}
