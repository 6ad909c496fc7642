#pragma once
#include "tools/pack/TextTable.h"

#include <optional>

namespace Packing {

ENUM(DownloadKind, Picture, Sounds, Chart, SongData, Movie)

/// A line of content/downloads.txt: files that the rows of a table name by their paths.
///
/// In its texts, "{Id:0000}" is a column of the row, and "{1..3:00}" makes several files.
struct DownloadRule {
    std::string Table; ///< empty for files that the game knows by itself
    DownloadKind Kind{};
    std::string Path;
    std::string Bundle;                ///< the asset bundle that the path leads into, if any
    std::string Source;                ///< what it is made of, below the folder of the content
    std::string Tint;                  ///< colours a white picture
    std::array<int, 2> Size{256, 256}; ///< of a picture that is made up
    std::vector<int> Cues{0};          ///< of a sheet that is made up

    FIELDS(Table, Kind, Path, Bundle, Source, Tint, Size, Cues)

    /// The path, for each number of its range.
    std::vector<std::string> ExpandPath() const;
};

/// Fills in the columns of a row. Nothing when a text or a note that is asked for is empty in it.
std::optional<std::string> FillIn(std::string_view pattern, const Fields& fields, const TextRow& row);

} // namespace Packing
