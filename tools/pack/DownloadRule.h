#pragma once
#include "shared/SoundVolumeCategory.h"
#include "tools/pack/TextTable.h"

namespace Packing {

ENUM(DownloadKind, Picture, Sounds, Voice, Script, Chart, SongData, Movie, File)

/// A line of a file in content/downloads: the files that the game requests, and their sources. Its texts are patterns;
/// see `FillIn`.
struct DownloadRule {
    std::string Table; ///< the rule applies to each row; empty for files that the game knows by itself
    DownloadKind Kind{};
    std::string Path;
    std::string Bundle;                ///< the asset bundle that the path leads into, if any
    std::string Source;                ///< below the content folder
    std::string Tint;                  ///< colours a white picture
    std::array<int, 2> Size{256, 256}; ///< of a picture that is rendered or a placeholder
    std::vector<int> Cues{0};          ///< of a sheet that is made up

    // A voice: one cue of the sheet at `Path`.
    std::string Speaker; ///< also for the spoken cues of a list of sounds
    std::string Text;
    std::string CueId = "0";
    std::string CueName;
    Shared::SoundVolumeCategory Category = Shared::SoundVolumeCategory::SystemVoice;

    std::string VoicePath; ///< the sheet that gets the lines of a script

    FIELDS(Table, Kind, Path, Bundle, Source, Tint, Size, Cues, Speaker, Text, CueId, CueName, Category, VoicePath)

    /// One of the files that a rule creates for a row.
    struct Variant {
        std::string path; ///< still a pattern
        /// "n" for a range such as "{0..2:00}" in `Path`, "month" for "{month}" there, "file" for "{file}" in `Source`
        Notes notes;
    };
    std::vector<Variant> Variants(const std::filesystem::path& content, DateTime cycleStart) const;
};

} // namespace Packing
