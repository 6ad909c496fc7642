/*
 * Turns text into sung, wordless sound. The text is simplified to ASCII and cut into words, each
 * word gives one syllable for each group of vowels, and each syllable is synthesised as a sum of
 * overtones shaped by formants, plus noise. All randomness is seeded from the word or the position
 * in the sound, so a text always sounds the same, which the cache relies on. Voices come from a
 * table whose unusable rows are reported and left out.
 */
#include "tools/pack/Singer.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/sound/CueSheet.h"
#include "engine/wire/Json.h"
#include "tools/pack/Cache.h"

#include <complex>
#include <numbers>
#include <random>

namespace Packing {
namespace {

/// Part of the cache key. Increment it when the same text produces a different sound.
constexpr int SynthesisVersion = 1;

constexpr double Pi = std::numbers::pi;

struct Vowel {
    char letter;
    std::array<double, 3> formants; ///< Hz
    double opening;                 ///< of the mouth
};
constexpr Vowel Hum{'m', {250, 1000, 2300}, 0.35};
// The first entry also serves for digits, which match no letter here.
constexpr std::array Vowels{Vowel{'o', {500, 880, 2500}, 0.85}, Vowel{'a', {760, 1200, 2600}, 1},
                            Vowel{'e', {520, 1800, 2550}, 0.8}, Vowel{'i', {330, 2150, 2850}, 0.6},
                            Vowel{'u', {350, 820, 2350}, 0.6},  Vowel{'y', {360, 1950, 2600}, 0.6}};

struct Syllable {
    Vowel vowel;
    double pitch = 0, glide = 0; ///< semitones
    double seconds = 0, gain = 1, pause = 0;

    // True from a comma (0.18) upwards, but not for a mere space (0.03).
    bool EndsPhrase() const { return pause > 0.1; }
};

/// Lower-case ASCII without markup and apostrophes. Other letters become a vowel, a dash becomes a semicolon.
std::string Simplify(std::string_view text) {
    static constexpr std::pair<std::string_view, std::string_view> Replacements[] = {
        {"'", ""}, {"’", ""}, {"…", "..."}, {"—", ";"}, {"“", ""}, {"”", ""}};
    std::string simple;
    while (!text.empty()) {
        // Tested before the byte values, because the longer characters in the table would
        // otherwise turn into vowels.
        const auto known = std::ranges::find_if(Replacements, [&](auto& pair) { return text.starts_with(pair.first); });
        const auto first = uint8_t(text.front());
        size_t length = 1;
        if (known != std::end(Replacements)) {
            simple += known->second;
            length = known->first.size();
        } else if (first == '<' && Contains(text, ">"))
            length = text.find('>') + 1;
        else if (first < 0x80)
            simple += char(std::tolower(first));
        else if (first >= 0xC0) // the first byte of a longer character
            simple += first < 0xE0 ? "e" : "na";
        // The remaining bytes of a longer character are visited one by one and add nothing, so a
        // character of two bytes gives just "e" and one of three gives "na".
        text.remove_prefix(length);
    }
    return simple;
}

/// The runs of vowels, and each digit. A word without either is hummed.
std::vector<std::string_view> VowelGroups(std::string_view word) {
    std::vector<std::string_view> groups;
    // "queue12" gives "ueue", "1" and "2". The minimum of 1 is for digits, where the search for a
    // non-vowel stops at once.
    for (size_t at = 0; (at = word.find_first_of("aeiouy0123456789", at)) != word.npos; at += groups.back().size())
        groups.push_back(word.substr(at, std::max<size_t>(1, word.substr(at).find_first_not_of("aeiouy"))));
    if (groups.empty())
        groups.push_back("m");
    return groups;
}

Vowel VowelOf(std::string_view group) {
    // A leading y gives way to the vowel after it: "you" is sung as o.
    const char letter = group.size() > 1 && group[0] == 'y' ? group[1] : group[0];
    const auto vowel = std::ranges::find(Vowels, letter, &Vowel::letter);
    return letter == Hum.letter ? Hum : vowel == Vowels.end() ? Vowels.front() : *vowel;
}

double PauseAfter(std::string_view marks) {
    // The first match wins, so "..." must come before ".", which it contains, and "?!" pauses like
    // a question.
    static constexpr std::pair<std::string_view, double> LongestFirst[] = {
        {"...", 0.6}, {"?", 0.38}, {".", 0.36}, {"!", 0.32}, {";", 0.22}, {":", 0.22}, {",", 0.18}};
    for (const auto& [mark, seconds] : LongestFirst)
        if (Contains(marks, mark))
            return seconds;
    return marks.empty() ? 0 : 0.03;
}

/// A word keeps its tune wherever it stands; the punctuation after it bends its last syllable.
void AddWord(std::vector<Syllable>& syllables, std::string_view word, std::string_view after, const Singer& singer) {
    const std::vector<int>& pitches = singer.Pitches;
    // The standard fixes the results of both the seeding and this generator, so the tune does not
    // depend on the library.
    std::seed_seq seed(word.begin(), word.end());
    std::minstd_rand tune(seed);
    const auto groups = VowelGroups(word);
    for (size_t i = 0; i < groups.size(); ++i) {
        const std::string_view marks = i + 1 == groups.size() ? after : "";
        Syllable syllable{VowelOf(groups[i]), double(pitches[tune() % pitches.size()])};
        // The pitches ascend, so a question starts on the second highest and rises, while an
        // exclamation takes the highest and a full stop the lowest. This needs at least two
        // pitches.
        if (Contains(marks, "?"))
            syllable.pitch = pitches[pitches.size() - 2], syllable.glide = 6;
        else if (Contains(marks, "!"))
            syllable.pitch = pitches.back(), syllable.glide = -1;
        else if (Contains(marks, "."))
            syllable.pitch = pitches.front(), syllable.glide = -1.5;
        syllable.pause = PauseAfter(marks);
        // At a pace of 6, a plain syllable lasts 1/6 s; one with several vowels at the end of a
        // phrase lasts 1.85/6, about 0.31 s.
        syllable.seconds = (1 + 0.15 * (groups[i].size() > 1) + 0.7 * syllable.EndsPhrase()) / singer.Pace;
        syllable.gain = Contains(after, "!") ? 1.2 : i > 0 ? 0.85 : 1;
        syllables.push_back(syllable);
    }
}

std::vector<Syllable> SyllablesOf(std::string_view text, const Singer& singer) {
    constexpr std::string_view Letters = "abcdefghijklmnopqrstuvwxyz0123456789";
    const std::string simple = Simplify(text);
    std::vector<Syllable> syllables;
    for (size_t begin = simple.find_first_of(Letters); begin != simple.npos;) {
        const size_t end = std::min(simple.find_first_not_of(Letters, begin), simple.size());
        const size_t next = simple.find_first_of(Letters, end);
        // For "hi, you" the first word is "hi" with ", " after it. After the last word `next` is
        // npos and the substring runs to the end. The temporary strings live until the call
        // returns, and syllables keep no reference to them.
        AddWord(syllables, simple.substr(begin, end - begin), simple.substr(end, next - end), singer);
        begin = next;
    }
    return syllables;
}

/// The amplitudes and phases of the overtones at a time of a syllable, for an RMS of 1. The formants open from a hum.
std::vector<std::complex<double>> Overtones(const Singer& singer, const Vowel& vowel, double hertz, double time) {
    constexpr std::array<double, 3> Strengths{2.5, 2.5, 1.5}, Widths{110, 140, 200};
    auto square = [](double value) { return value * value; };
    // 1 at the start, so the vowel begins as a hum; after 0.1 s less than 2% of the hum is left.
    const double closed = std::exp(-time / 0.025);
    std::vector<std::complex<double>> overtones;
    double power = 0;
    // The first overtone is kept even above 5000 Hz, so there is always some power to divide by.
    for (int k = 1; k == 1 || k * hertz < 5000; ++k) {
        double weight = 0.25;
        for (size_t i = 0; i < Strengths.size(); ++i) {
            const double formant = singer.Throat * std::lerp(vowel.formants[i], Hum.formants[i], closed);
            // A resonance peak: full strength at the formant, half of it one width away.
            weight += Strengths[i] / (1 + square((k * hertz - formant) / Widths[i]));
        }
        // Higher overtones fall by the power `Dark`, even ones lose the share `Hollow`, and the
        // last factor fades out what lies above about 3800 Hz.
        weight *= std::pow(k, -singer.Dark) * (k % 2 ? 1 : 1 - singer.Hollow) / (1 + std::pow(k * hertz / 3800, 6));
        // A sine with amplitude w has a mean square of w * w / 2, so dividing by the root of the
        // sum gives an RMS of 1.
        power += square(weight) / 2;
        overtones.push_back(std::polar(weight, double(k * k))); // scattered phases keep the peaks low
    }
    for (auto& overtone : overtones)
        overtone /= std::sqrt(power);
    return overtones;
}

/// One sample, by Horner's rule. Nearly all time goes here, so it uses plain numbers: unoptimised builds pack too.
double SumOf(const std::vector<std::complex<double>>& overtones, std::complex<double> phase) {
    const double cosine = phase.real(), sine = phase.imag();
    const auto* first = reinterpret_cast<const double*>(overtones.data());
    double real = 0, imaginary = 0;
    // Goes from the highest overtone down. With two, the result is (c2 * z + c1) * z, so overtone
    // k is multiplied by the phase k times.
    for (const double* part = first + 2 * overtones.size(); part != first; part -= 2) {
        const double a = real + part[-2], b = imaginary + part[-1];
        real = a * cosine - b * sine;
        imaginary = a * sine + b * cosine;
    }
    return imaginary;
}

/// The pitch slides over from `before`, that of the previous syllable.
void SingSyllable(std::vector<float>& samples, const Singer& singer, const Syllable& syllable, double before) {
    constexpr int Block = 48; // samples with the same pitch and overtones
    // Climbs smoothly from 0 to 1 and stays there once the share exceeds 1.
    auto rise = [](double share) { return std::pow(std::sin(Pi / 2 * std::min(1.0, share)), 2); };
    // Decibels to amplitude: a level of -20 gives 0.1.
    const double gain = syllable.vowel.opening * syllable.gain * std::pow(10, singer.Level / 20);
    std::minstd_rand noise(uint32_t(samples.size()));
    std::vector<std::complex<double>> overtones;
    std::complex<double> phase = 1, step;
    double air = 0;
    for (int i = 0; i < int(syllable.seconds * SampleRate); ++i) {
        const double time = double(i) / SampleRate, share = time / syllable.seconds;
        if (i % Block == 0) {
            // Starts at `before` and settles within a few hundredths of a second. Glide and
            // vibrato grow towards the end of the syllable.
            const double pitch = std::lerp(syllable.pitch, before, std::exp(-time / 0.018)) +
                                 syllable.glide * share * share +
                                 singer.Vibrato * share * std::sin(2 * Pi * 5.6 * time);
            // MIDI note 69 is 440 Hz, and 12 semitones double it: 81 gives 880.
            const double hertz = 440 * std::exp2((pitch - 69) / 12);
            overtones = Overtones(singer, syllable.vowel, hertz, time);
            step = std::polar(1.0, 2 * Pi * hertz / SampleRate);
        }
        // Advancing the phase step by step, instead of computing it from the time, keeps the wave
        // continuous when a new block changes the pitch.
        phase *= step;
        air = 0.8 * air + 2 * (double(noise()) / noise.max() - 0.5); // low-passed noise with an RMS near 1
        // Fades in over 35 ms and out over the last 45% of the syllable, so that syllables join
        // without clicks.
        const double envelope = rise(time / 0.035) * rise((1 - share) / 0.45);
        samples.push_back(float((SumOf(overtones, phase) + singer.Breath * air) * envelope * gain));
    }
}

} // namespace

std::vector<float> Singer::Sing(std::string_view text) const {
    std::vector<float> samples(SampleRate / 100);
    const Syllable* last = nullptr;
    const std::vector<Syllable> syllables = SyllablesOf(text, *this);
    for (const Syllable& syllable : syllables) {
        if (last)
            samples.resize(samples.size() + size_t(last->pause * SampleRate));
        // Within a phrase, the pitch slides over from the last syllable. At the start of a phrase
        // it rises from one semitone below.
        SingSyllable(samples, *this, syllable, last && !last->EndsPhrase() ? last->pitch : syllable.pitch - 1);
        last = &syllable;
    }
    samples.resize(samples.size() + SampleRate / 20);
    return samples;
}

std::string Singer::Record(std::string_view text) const {
    // The key holds every listed field of the voice, so changing one makes a new recording.
    return Cached(Format("voice {0} {1} {2}", SynthesisVersion, ToJson(*this), text),
                  [&] { return CompressSoundLossy(Sing(text), 1); });
}

Singers::Singers(const std::filesystem::path& file, Problems& problems) {
    if (!exists(file))
        return;
    for (auto& [line, singer] : TextTable::ReadAll<Singer>(file, {}, problems))
        if (singer.Pitches.size() < 2 || singer.Pace <= 0)
            problems.Add(file, line, "a voice needs two pitches or more, and a pace");
        else
            _singers.push_back(std::move(singer));
}

const Singer* Singers::Find(std::string_view speaker) const {
    // The first match in file order wins. An id of 0 is never matched, as several voices may share
    // it. The pointer is valid as long as this object exists unmoved.
    for (const Singer& singer : _singers)
        if (singer.Name == speaker || (singer.CharacterId != 0 && std::to_string(singer.CharacterId) == speaker))
            return &singer;
    return nullptr;
}

} // namespace Packing
