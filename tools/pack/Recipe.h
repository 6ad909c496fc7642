#pragma once
#include "tools/pack/CueList.h"

#include <functional>

namespace Packing {

/// How a download is made.
struct Recipe {
    /// Names all that the content depends on: while it is the same, nothing is made. Empty for what is made every time.
    std::string source;
    /// Returns the content. Runs on any thread.
    std::function<std::string()> make;
};

/// A file as it is.
Recipe CopyOf(const std::filesystem::path& file);

/// A white picture in a colour of the look.
Recipe Tinted(const std::filesystem::path& picture, const std::string& color);
Recipe LabelledPicture(std::array<int, 2> size, const std::string& label);

/// The paths of the sounds are complete. The recipe refers to `singers`.
Recipe SheetOf(std::vector<CueText> cues, const Singers& singers);

// The texts of a chart, and of what the charts of a song have in common. The score lies in the folder of the song.
Recipe ChartOf(const std::filesystem::path& file);
Recipe SongDataOf(const std::filesystem::path& file);

} // namespace Packing
