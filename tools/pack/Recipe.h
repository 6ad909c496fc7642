#pragma once
#include "tools/pack/CueList.h"

#include <functional>

namespace Packing {

/// How to build a download.
struct Recipe {
    /// Identifies everything that the content depends on. While it is unchanged, the file is not rebuilt. If it is
    /// empty, the file is built every time.
    std::string source;
    /// Returns the content. Runs on any thread.
    std::function<std::string()> make;
};

/// Copies a file unchanged.
Recipe CopyOf(const std::filesystem::path& file);

/// Tints a white picture with a colour from the design tokens.
Recipe Tinted(const std::filesystem::path& picture, const std::string& color);
Recipe LabelledPicture(std::array<int, 2> size, const std::string& label);

/// Builds a cue sheet. The paths of its sounds must be complete. The recipe refers to `singers`.
Recipe SheetOf(std::vector<CueText> cues, const Singers& singers);

// Builds a chart from its text and the song's score, which is in the same folder.
Recipe ChartOf(const std::filesystem::path& file);
Recipe SongDataOf(const std::filesystem::path& file);

} // namespace Packing
