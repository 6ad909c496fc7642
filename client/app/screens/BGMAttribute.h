#pragma once
#include "client/data/GameText.h"
#include "shared/player/Enums.h"

namespace Zav {

/// The music that a screen plays.
class BGMAttribute {
  public:
    /// A cue sheet of the screens' own music, from a place in milliseconds on.
    explicit BGMAttribute(std::string fileName, int64_t startTime = 0)
        : _fileName(std::move(fileName)), _startTime(startTime) {}
    /// What the player chose for a place.
    explicit BGMAttribute(JukeboxPlaceType place) : _place(place) {}

    JukeboxPlaceType Place() const { return _place; }
    int64_t StartTime() const { return _startTime; }
    /// The cue sheet. A choice that is not offered any more gives way to what the place began with.
    std::string FilePath() const;

  private:
    std::string _fileName;
    int64_t _startTime = 0;
    JukeboxPlaceType _place = JukeboxPlaceType::None;
};

} // namespace Zav
