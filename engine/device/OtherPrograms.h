#pragma once
#include "engine/core/Stream.h"

#include <filesystem>
#include <string>
#include <vector>

namespace engine {

/// Opens URLs and shares content with other programs.
class OtherPrograms {
  public:
    /// Opens a URL in the browser or mail program. Returns false and does nothing for schemes other than http, https
    /// and mailto.
    static bool Open(const std::string& address);
    /// The URLs opened so far.
    static const std::vector<std::string>& Opened();
    /// A URL for which the desktop turns out to have no program.
    static const Stream<std::string>& Failed();
    /// Announces that. Tests pretend it.
    static void Fail(const std::string& address);

    /// Shares a text and an optional image. On a desktop they are written to a new folder ("text.txt" and the image
    /// under its name), which is opened and returned.
    static std::filesystem::path Share(const std::string& text, const std::filesystem::path& picture = {});
};

} // namespace engine
