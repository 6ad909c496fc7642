/*
 * Reads tempos, an offset and section lengths from a score, then turns musical places into
 * seconds. The constructor fills the fields once and the const methods only read them. ReadBeat
 * makes a place into a count of quarters, which SecondsOf carries through the tempo changes.
 */
#include "tools/pack/SongTime.h"

#include "engine/storage/Files.h"
#include "tools/pack/ReadNumber.h"

#include <sstream>

namespace Packing {
namespace {

constexpr int BeatsPerBar = 4;

} // namespace

SongTime::SongTime(const std::filesystem::path& score) {
    std::istringstream text(ReadFile(score));
    for (std::string line; std::getline(text, line);) {
        std::istringstream words(line);
        std::string word;
        if (!(words >> word))
            continue;
        if (word == "tempo") {
            Tempo& tempo = _tempos.emplace_back();
            words >> tempo.bar >> tempo.perMinute;
        } else if (word == "offset")
            words >> _offset;
        else if (word.starts_with('[')) { // a section: its name and its length
            int bars = 0;
            words >> bars;
            _bars += bars;
        }
        // A tempo, offset or section line with a missing or unreadable value fails here. Lines
        // with another first word pass, as nothing more is read from them.
        if (!words)
            throw Error(score.string() + ": this line lacks something: " + line);
    }
    // SecondsOf starts from the first tempo unchecked, so there must be one.
    if (_tempos.empty() || _tempos.front().bar != 1)
        throw Error(score.string() + ": the first bar has no tempo");
}

double SongTime::ReadBeat(std::string_view place) {
    const std::string_view bar = place.substr(0, place.find(':'));
    std::string_view rest = place.substr(std::min(bar.size() + 1, place.size()));
    // A bar alone means its first beat. "12:2+1/3" gives 11 * 4 + 2 + 1/3 - 1, about 45.33.
    double beat = rest.empty() ? 1 : 0;
    while (!rest.empty()) { // a sum such as 2+1/3
        const std::string_view part = rest.substr(0, rest.find('+'));
        rest.remove_prefix(std::min(part.size() + 1, rest.size()));
        const size_t slash = part.find('/');
        beat += ReadNumber<double>(part.substr(0, slash)) /
                (slash == part.npos ? 1 : ReadNumber<double>(part.substr(slash + 1)));
    }
    return (ReadNumber<double>(bar) - 1) * BeatsPerBar + beat - 1;
}

float SongTime::SecondsOf(double beat) const {
    double seconds = _offset, from = 0, perMinute = _tempos.front().perMinute;
    for (const Tempo& tempo : _tempos) {
        // Tempos must stand in order of bars, as the loop stops at the first later one. With
        // offset 0.5, 120 from bar 1 and 60 from bar 3, beat 10 gives 0.5 + 4 + 2 = 6.5.
        const double start = (tempo.bar - 1) * BeatsPerBar;
        if (start >= beat)
            break;
        seconds += (start - from) * 60 / perMinute;
        from = start;
        perMinute = tempo.perMinute;
    }
    return float(seconds + (beat - from) * 60 / perMinute);
}

std::vector<float> SongTime::BarLines() const {
    std::vector<float> lines;
    for (int bar = 0; bar < _bars; ++bar)
        lines.push_back(SecondsOf(bar * BeatsPerBar));
    return lines;
}

} // namespace Packing
