#pragma once
#include <string>
#include <string_view>

namespace engine {

/// What the program remembers on this device: texts and numbers by key. They lie in the home folder, outside the folder
/// of downloads.
///
/// Changes are kept in memory until `Save`. When it returns, they survive a program that is killed; a machine that
/// loses its power falls back at most to a save of a moment before. The program's regular end saves as well.
/// For the main thread.
class Preferences {
  public:
    static bool Has(std::string_view key);
    /// Each gives the default when there is no value of this type under the key.
    static std::string GetText(std::string_view key, std::string_view orElse = "");
    static int GetInt(std::string_view key, int orElse = 0);
    static float GetFloat(std::string_view key, float orElse = 0);

    static void SetText(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);

    static void Delete(std::string_view key);
    static void DeleteAll();

    static void Save();

    /// Saves and forgets; the next use reads the file again. For the end of the program.
    static void Close();
};

} // namespace engine
