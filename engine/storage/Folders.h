#pragma once
#include <filesystem>
#include <string_view>

namespace engine {

/// The program's folders. Everything it writes is below one home folder, so instances with different homes can run side
/// by side. Folders are created on first use.
class Folders {
  public:
    static std::filesystem::path Home();

    /// Downloads and other game files. Clearing the cache empties it; anything that must survive belongs elsewhere.
    static std::filesystem::path PersistentData();
    /// Names with this prefix belong to the engine, and survive when the game empties the folder.
    static constexpr std::string_view ReservedName = "Engine";

    static std::filesystem::path TemporaryCache();

    /// Files that come with the program; read-only.
    static std::filesystem::path BuiltInAssets();

    /// This run's log file, for diagnosing a player's problem.
    static std::filesystem::path ConsoleLog();

    /// Sets the home; an empty path stands for the default. A temporary one is new, and `Close` deletes it.
    static void Open(std::filesystem::path home, bool temporary);
    static void Close();
};

} // namespace engine
