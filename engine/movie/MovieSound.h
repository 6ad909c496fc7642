#pragma once
#include "engine/sound/CueSheet.h"

#include <istream>

namespace engine {

/// The Opus track of a WebM file as a sheet with the one cue 0; null when the movie is silent. The sound stays
/// compressed. Throws when the file is damaged. Any thread may call this.
std::shared_ptr<const CueSheet> ReadMovieSound(std::unique_ptr<std::istream> file, const std::string& name);

} // namespace engine
