#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace engine {

/// What the game hands to other programs of the device.
class OtherPrograms {
  public:
    /// Opens a web page in the browser, or a message in the mail program. Answers false and does nothing for any
    /// address but http, https and mailto.
    static bool Open(const std::string& address);
    /// The addresses so far.
    static const std::vector<std::string>& Opened();

    /// Gives a text, and a picture if there is one, to whatever program the player chooses. Here they lie in a new
    /// folder, which opens: "text.txt" and the picture under its name. Gives that folder.
    static std::filesystem::path Share(const std::string& text, const std::filesystem::path& picture = {});
};

} // namespace engine
