/*
 * Builds a cue sheet from the descriptions of its cues. `PackCues` takes each cue from a sound
 * file, from sung text or, with neither, from a made-up tone, and sends it through `Edit` only
 * when volume, excerpt or second sound ask for it. Tones and edited sounds are stereo floats with
 * the two channels interleaved, so one frame is two elements, while dialogues are joined in one
 * channel. The slow steps are cached under digests of content, not under paths.
 */
#include "tools/pack/CueList.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/sound/CueSheet.h"
#include "engine/storage/Files.h"
#include "tools/pack/Cache.h"

#include <numbers>

namespace Packing {
namespace {

/// A placeholder tone. Each cue is a third above the previous one, so that they can be told apart.
std::vector<float> MakeTone(const CueText& cue) {
    constexpr float Soft = 0.02f;
    const int length = cue.To > 0 ? int(cue.To * SampleRate) : SampleRate / 5;
    // Four semitones for each id, starting again after six: id 0 has 330 Hz, id 1 about 416 Hz,
    // and id 6 has 330 Hz again.
    const double pitch = 330 * std::pow(2, (cue.Id * 4 % 24) / 12.0);
    std::vector<float> samples;
    for (int i = 0; i < length; ++i) {
        const double time = double(i) / SampleRate, fade = 1 - double(i) / length;
        const float sample = Soft * cue.Volume * float(fade * std::sin(2 * std::numbers::pi * pitch * time));
        // The same value for the left and the right channel.
        samples.insert(samples.end(), 2, sample);
    }
    return samples;
}

/// Faded in and out when it is only a part of the sound.
std::vector<float> Cut(SoundDecoder& sound, const CueText& cue) {
    constexpr float FadeSeconds = 0.5f;
    const auto from = int64_t(cue.From * SampleRate);
    // A `To` behind the end of the sound means its end. A `From` at or behind that point is
    // refused below.
    const auto to = cue.To > 0 ? std::min(int64_t(cue.To * SampleRate), sound.Frames()) : sound.Frames();
    if (from >= to)
        throw Error("cue " + cue.Name + " ends before it begins");
    std::vector<float> samples(size_t(to - from) * 2);
    sound.Seek(from);
    sound.Read(samples.data(), int(to - from));
    for (float& sample : samples)
        sample *= cue.Volume;
    // Counted in elements, not frames, and at most half of them, so that the two ramps do not
    // overlap: an excerpt of 0.6 seconds fades in for 0.3 and out for 0.3. Without `To` there is
    // no fade, even if `From` is set.
    const size_t fade = cue.To > 0 ? std::min(size_t(FadeSeconds * SampleRate) * 2, samples.size() / 2) : 0;
    for (size_t i = 0; i < fade; ++i) {
        samples[i] *= float(i) / float(fade);
        samples[samples.size() - 1 - i] *= float(i) / float(fade);
    }
    return samples;
}

// Mixes a second sound in from the beginning. The result is as long as the longer of the two, with
// silence filling up the shorter one.
void AddSound(std::vector<float>& samples, const std::string& sound) {
    const auto decoder = SoundDecoder::Open({sound});
    std::vector<float> added(size_t(decoder->Frames()) * 2);
    decoder->Read(added.data(), int(decoder->Frames()));
    samples.resize(std::max(samples.size(), added.size()));
    std::ranges::transform(added, samples, samples.begin(), std::plus());
}

/// Applies the volume, the excerpt and the second sound of a cue to a sound file. Short sounds and loops stay lossless.
std::string Edit(const std::string& sound, const CueText& cue) {
    constexpr size_t LongestLossless = 3 * SampleRate * 2;
    const std::string second = cue.With.empty() ? "" : ReadFile(cue.With);
    const std::string source = Digest(sound + second);
    // The key must name everything that the function below uses. `Loops` belongs to it because it
    // decides the compression.
    return Cached(Format("cue {0} {1} {2} {3} {4}", source, cue.Volume, cue.From, cue.To, int(cue.Loops)), [&] {
        std::vector<float> samples = Cut(*SoundDecoder::Open({sound}), cue);
        // Added after `Cut`, so the cue's volume, excerpt and fades do not affect the second
        // sound.
        if (!second.empty())
            AddSound(samples, second);
        return cue.Loops || samples.size() <= LongestLossless ? CompressSound(samples) : CompressSoundLossy(samples, 2);
    });
}

std::string Record(const std::vector<SungLine>& lines) {
    constexpr size_t PauseBetweenLines = SampleRate * 6 / 10;
    // A single line needs no joining, so the singer's own recording is used as it is.
    if (lines.size() == 1)
        return lines[0].singer->Record(lines[0].text);
    std::string source = "dialogue";
    for (const SungLine& line : lines)
        source += ' ' + Digest(line.singer->Record(line.text));
    return Cached(source, [&] {
        std::vector<float> samples;
        for (const SungLine& line : lines) {
            std::ranges::copy(line.singer->Sing(line.text), std::back_inserter(samples));
            // Appends 0.6 seconds of silence, also after the last line.
            samples.resize(samples.size() + PauseBetweenLines);
        }
        return CompressSoundLossy(samples, 1);
    });
}

} // namespace

std::vector<SungLine> LinesOf(const CueText& cue, const Singers& singers) {
    const auto find = [&](const std::string& speaker) {
        if (const Singer* singer = singers.Find(speaker))
            return singer;
        throw Error(Format("cue {0}: voices.txt has no speaker \"{1}\"", cue.Name, speaker));
    };
    std::vector<SungLine> lines;
    if (cue.Speaker.empty())
        for (const std::string& line : Split(cue.Text, "\n"))
            if (const size_t colon = line.find(':'); colon != std::string::npos)
                lines.push_back({find(line.substr(0, colon)), line.substr(colon + 1)});
    if (lines.empty())
        lines.push_back({find(cue.Speaker), cue.Text});
    return lines;
}

std::string PackCues(const std::vector<CueText>& cues, const Singers& singers) {
    std::vector<CueSource> sources;
    for (const CueText& cue : cues) {
        CueSource& source = sources.emplace_back();
        source.cue = {.id = cue.Id, .name = cue.Name, .category = int(cue.Category)};
        // A sound file takes precedence over a text. Tones skip `Edit` because `MakeTone` has
        // already applied `Volume` and `To`.
        if (cue.Sound.empty() && cue.Text.empty()) {
            source.samples = MakeTone(cue);
            continue;
        }
        source.encoded = cue.Sound.empty() ? Record(LinesOf(cue, singers)) : ReadFile(cue.Sound);
        if (cue.Volume != 1 || cue.From > 0 || cue.To > 0 || !cue.With.empty())
            source.encoded = Edit(source.encoded, cue);
        else
            source.file = cue.Sound; // cues of one file then share their bytes
        if (cue.Loops)
            source.cue.loopEnd = SoundDecoder::Open({source.encoded})->Frames();
    }
    return PackCueSheet(sources);
}

} // namespace Packing
