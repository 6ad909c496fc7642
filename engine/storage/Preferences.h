#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A persistent store of texts, kept in the home folder outside the downloads.
///
/// Changes stay in memory until `Save`. After it returns they survive a killed process; a power loss falls back at most
/// to a slightly earlier save. A regular exit also saves. Main thread only.
class Preferences {
  public:
    static bool Has(std::string_view key);
    static std::string GetText(std::string_view key, std::string_view orElse = "");

    static std::vector<std::string> Keys();

    static void SetText(std::string_view key, std::string_view value);

    static void Delete(std::string_view key);
    static void DeleteAll();

    static void Save();

    /// Saves and unloads; the next use reads the file again. For the end of the program.
    static void Close();
};

} // namespace engine
