#pragma once
#include <filesystem>
#include <string_view>

namespace engine {

/// Where the program's files lie. All that it writes is below one home folder, so that copies of the program with homes
/// of their own run side by side. Folders exist once they were asked for.
class Folders {
  public:
    static std::filesystem::path Home();

    /// Downloads, and files that the game keeps. The game empties it; what must survive that lies elsewhere.
    static std::filesystem::path PersistentData();
    /// Names in there that begin so belong to the engine, and stay when the game empties the folder.
    static constexpr std::string_view ReservedName = "Engine";

    static std::filesystem::path TemporaryCache();

    /// Files that come with the program; read-only.
    static std::filesystem::path BuiltInAssets();

    /// What the program said in this run, for whoever looks into a player's trouble.
    static std::filesystem::path ConsoleLog();

    /// Sets the home; by default it lies beside the program. A temporary one is new and goes with `Close`.
    static void Open(std::filesystem::path home, bool temporary);
    static void Close();
};

} // namespace engine
