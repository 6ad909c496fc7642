#pragma once
#include "client/data/GameText.h"
#include "shared/player/Enums.h"

namespace Zav {

/// The music that a screen plays.
class BGMAttribute {
  public:
    /// A cue sheet of screen music, with a start time in milliseconds.
    explicit BGMAttribute(std::string fileName, int64_t startTime = 0)
        : _fileName(std::move(fileName)), _startTime(startTime) {}
    /// The player's jukebox choice for a place.
    explicit BGMAttribute(JukeboxPlaceType place) : _place(place) {}

    JukeboxPlaceType Place() const { return _place; }
    int64_t StartTime() const { return _startTime; }
    /// The cue sheet's path. A choice that is no longer offered falls back to the place's default.
    std::string FilePath() const;

  private:
    std::string _fileName;
    int64_t _startTime = 0;
    JukeboxPlaceType _place = JukeboxPlaceType::None;
};

} // namespace Zav
