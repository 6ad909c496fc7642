#pragma once
#include "client/data/GameText.h"
#include "shared/player/Enums.h"

namespace Zav {

/// The background music of a screen.
class BGMAttribute {
  public:
    /// A cue sheet of screen music, with a start time in milliseconds.
    explicit BGMAttribute(std::string fileName, int64_t startTime = 0)
        : _fileName(std::move(fileName)), _startTime(startTime) {}
    /// The song that the player chose in the jukebox for this kind of screen.
    explicit BGMAttribute(JukeboxPlaceType place) : _place(place) {}

    JukeboxPlaceType Place() const { return _place; }
    int64_t StartTime() const { return _startTime; }
    /// The cue sheet's path. A choice that is no longer offered falls back to the default.
    std::string FilePath() const;

  private:
    std::string _fileName;
    int64_t _startTime = 0;
    JukeboxPlaceType _place = JukeboxPlaceType::None;
};

} // namespace Zav
