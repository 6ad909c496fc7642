#include "tools/pack/CueList.h"

#include "engine/sound/CueSheet.h"
#include "engine/storage/Files.h"

#include <numbers>

namespace Packing {
namespace {

/// A soft note, a third above that of its neighbour, so that one hears which cue it is.
std::vector<float> MakeTone(const CueText& cue) {
    constexpr float Soft = 0.02f;
    const int length = cue.To > 0 ? int(cue.To * SampleRate) : SampleRate / 5;
    const double pitch = 330 * std::pow(2, (cue.Id * 4 % 24) / 12.0);
    std::vector<float> samples;
    for (int i = 0; i < length; ++i) {
        const double time = double(i) / SampleRate, fade = 1 - double(i) / length;
        const float sample = Soft * cue.Volume * float(fade * std::sin(2 * std::numbers::pi * pitch * time));
        samples.insert(samples.end(), 2, sample);
    }
    return samples;
}

/// Faded in and out when it is only a part of the sound.
std::vector<float> Cut(SoundDecoder& sound, const CueText& cue) {
    constexpr float FadeSeconds = 0.5f;
    const auto from = int64_t(cue.From * SampleRate);
    const auto to = cue.To > 0 ? std::min(int64_t(cue.To * SampleRate), sound.Frames()) : sound.Frames();
    if (from >= to)
        throw Error("cue " + cue.Name + " ends before it begins");
    std::vector<float> samples(size_t(to - from) * 2);
    sound.Seek(from);
    sound.Read(samples.data(), int(to - from));
    for (float& sample : samples)
        sample *= cue.Volume;
    const size_t fade = cue.To > 0 ? std::min(size_t(FadeSeconds * SampleRate) * 2, samples.size() / 2) : 0;
    for (size_t i = 0; i < fade; ++i) {
        samples[i] *= float(i) / float(fade);
        samples[samples.size() - 1 - i] *= float(i) / float(fade);
    }
    return samples;
}

} // namespace

std::string PackCues(const std::vector<CueText>& cues, const std::filesystem::path& folder) {
    std::vector<CueSource> sources;
    for (const CueText& cue : cues) {
        CueSource& source = sources.emplace_back();
        source.cue = {.id = cue.Id, .name = cue.Name, .category = int(cue.Category)};
        if (cue.Sound.empty()) {
            source.samples = MakeTone(cue);
            continue;
        }
        source.file = folder / cue.Sound;
        const std::string bytes = ReadFile(source.file);
        auto sound = SoundDecoder::Open({bytes});
        if (cue.Loops)
            source.cue.loopEnd = sound->Frames();
        if (cue.Volume != 1 || cue.From > 0 || cue.To > 0) {
            source.samples = Cut(*sound, cue);
            source.file.clear();
            if (cue.Loops)
                source.cue.loopEnd = int64_t(source.samples.size() / 2);
        }
    }
    return PackCueSheet(sources);
}

} // namespace Packing
