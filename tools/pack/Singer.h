#pragma once
#include "tools/pack/TextTable.h"

namespace Packing {

/// A voice, as a row of content/voices.txt describes it. It sings a text as wordless syllables, one for each group of
/// vowels. The sound closes between syllables and is louder on open vowels, so its loudness can move a mouth.
struct Singer {
    std::string Name;
    int CharacterId = 0;      ///< 0 for somebody who only appears in stories
    std::vector<int> Pitches; ///< MIDI notes, ascending
    float Pace = 6;           ///< syllables a second
    float Throat = 1;         ///< scales the formants
    float Dark = 1;           ///< how steeply the overtones fall
    float Hollow = 0;         ///< how much of the even overtones is lost
    float Breath = 0;         ///< share of noise
    float Vibrato = 0;        ///< semitones
    float Level = -20;        ///< RMS of an open vowel, in dB

    FIELDS(Name, CharacterId, Pitches, Pace, Throat, Dark, Hollow, Breath, Vibrato, Level)

    /// Mono samples; the same text always gives the same ones. Markup is not sung.
    std::vector<float> Sing(std::string_view text) const;
    /// Like `Sing`, as an Ogg file from the cache.
    std::string Record(std::string_view text) const;
};

/// All voices of the game.
class Singers {
  public:
    /// A missing file has no voices.
    Singers(const std::filesystem::path& file, Problems& problems);

    /// By name or by character id; null when there is none.
    const Singer* Find(std::string_view speaker) const;

  private:
    std::vector<Singer> _singers;
};

} // namespace Packing
