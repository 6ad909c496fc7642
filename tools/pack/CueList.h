#pragma once
#include "engine/core/Fields.h"
#include "shared/SoundVolumeCategory.h"
#include "tools/pack/Singer.h"

#include <filesystem>

namespace Packing {

/// One cue of a sheet, as described by a line of its text file.
struct CueText {
    int Id = 0;
    std::string Name;
    std::string Sound; ///< a file relative to the folder of the text; empty for a placeholder
    Shared::SoundVolumeCategory Category = Shared::SoundVolumeCategory::SystemSoundEffect;
    float Volume = 1;
    bool Loops = false;
    float From = 0; ///< an excerpt of the file, in seconds; all of it when `To` is 0
    float To = 0;
    std::string With;    ///< another file that begins at the same time, at its own volume
    std::string Speaker; ///< who sings `Text` instead of a sound: a name or a character id from content/voices.txt
    std::string Text;    ///< without a `Speaker` it is a dialogue, whose lines begin with a name and a colon

    FIELDS(Id, Name, Sound, Category, Volume, Loops, From, To, With, Speaker, Text)
};

struct SungLine {
    const Singer* singer;
    std::string text;
};

/// The lines that a cue sings, with their singers. Lines of a dialogue without a colon are not sung. Throws when a
/// speaker has no voice.
std::vector<SungLine> LinesOf(const CueText& cue, const Singers& singers);

/// Builds the sheet. Missing sounds become quiet tones, which follow `Volume` and last until `To`.
std::string PackCues(const std::vector<CueText>& cues, const Singers& singers);

} // namespace Packing
