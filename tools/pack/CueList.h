#pragma once
#include "engine/core/Fields.h"
#include "shared/SoundVolumeCategory.h"
#include "tools/pack/Problems.h"

#include <filesystem>

namespace Packing {

/// A sound of a sheet, as a line of its text file says.
struct CueText {
    int Id = 0;
    std::string Name;
    std::string Sound; ///< a file, from the folder of the text; empty for one that nobody has made yet
    Shared::SoundVolumeCategory Category = Shared::SoundVolumeCategory::SystemSoundEffect;
    float Volume = 1;
    bool Loops = false;
    float From = 0; ///< an excerpt of the file, in seconds; all of it when `To` is 0
    float To = 0;

    FIELDS(Id, Name, Sound, Category, Volume, Loops, From, To)
};

/// Makes the sheet. Sounds that nobody has made are quiet tones, which follow `Volume` and last until `To`.
std::string PackCues(const std::vector<CueText>& cues, const std::filesystem::path& folder);

} // namespace Packing
