/*
 * Feeds the left channel into the even delay lines and the right one into the odd ones, mixes what
 * leaves the lines back into each of them, and adds that output to the dry sound. The settings
 * come through the base class's mailbox and are smoothed per block. Once input and output have
 * been silent for as long as the longest line, the network rests until sound enters again.
 */
#pragma once
#include "engine/sound/effects/SoundEffect.h"

#include <algorithm>
#include <array>

namespace engine {

struct ReverbSettings {
    float seconds = 1.2f; ///< the decay time
    float damping = 0.3f; ///< how much faster high frequencies decay, 0 to 1
    float level = 1;      ///< of the sound that enters the room
    float dry = 0;        ///< the level of the original sound; a reverb usually has its own bus
};

/// A reverb: a feedback network of eight delay lines.
class Reverb final : public AdjustableEffect<ReverbSettings> {
  public:
    Reverb() {
        for (size_t i = 0; i < Lines; ++i)
            _lines[i].samples.resize(Lengths[i]);
    }

    void Apply(SoundBlock& block, int64_t) override {
        const ReverbSettings& settings = _settings.Receive();
        Ramp dry = _dry.Follow(settings.dry);
        float damping = _damping.Follow(std::clamp(settings.damping, 0.f, 0.95f)).to;
        SoundBlock input;
        input.Add(block, _level.Follow(settings.level));
        block.Scale(dry, dry);
        const bool isInputSilent = IsSilent(input);
        if (isInputSilent && _silentFrames >= Lengths.back())
            return; // nothing is left in the room
        const float seconds = std::max(0.05f, _seconds.Follow(settings.seconds).to);
        std::array<float, Lines> decay;
        // The gain of one pass through a line, chosen so that passes lasting `seconds` in total
        // multiply to 0.001, or -60 dB: 4177 frames at 1.2 s give about 0.61.
        for (size_t i = 0; i < Lines; ++i)
            decay[i] = std::pow(0.001f, float(Lengths[i]) / SampleRate / seconds);

        SoundBlock room;
        for (int frame = 0; frame < SoundBlock::Frames; ++frame) {
            std::array<float, Lines> out;
            float sum = 0;
            for (size_t i = 0; i < Lines; ++i) {
                Line& line = _lines[i];
                line.low += (line.samples[line.position] - line.low) * (1 - damping);
                out[i] = line.low * decay[i];
                sum += out[i];
            }
            for (size_t i = 0; i < Lines; ++i) {
                Line& line = _lines[i];
                float in = i % 2 ? input.right[frame] : input.left[frame];
                // Each line gets back its own output minus a quarter of the sum of all eight. This
                // reflection keeps the total energy, so only decay and damping shrink the sound:
                // eight outputs of 1 become -1 each.
                line.samples[line.position] = in + out[i] - sum * (2.f / Lines);
                line.position = line.position + 1 == line.samples.size() ? 0 : line.position + 1;
                (i % 2 ? room.right : room.left)[frame] += out[i] / 2;
            }
        }
        // After 131 such blocks, 4192 frames, even the longest line has been read through once.
        _silentFrames = isInputSilent && IsSilent(room) ? _silentFrames + SoundBlock::Frames : 0;
        block.Add(room);
    }

  private:
    static bool IsSilent(const SoundBlock& block) {
        constexpr float Inaudible = 1e-6f;
        float loudest = 0;
        for (int i = 0; i < SoundBlock::Frames; ++i)
            loudest = std::max({loudest, std::abs(block.left[i]), std::abs(block.right[i])});
        return loudest < Inaudible;
    }

    static constexpr size_t Lines = 8;
    // Ascending, because `back()` is taken as the longest.
    static constexpr std::array<size_t, Lines> Lengths = {1423, 1777, 2137, 2503, 2903, 3307, 3739, 4177};

    struct Line {
        std::vector<float> samples;
        size_t position = 0;
        float low = 0;
    };
    std::array<Line, Lines> _lines;
    // Begins at the limit, so a new reverb rests until its first sound.
    size_t _silentFrames = Lengths.back();
    SmoothValue _seconds, _level, _dry, _damping;
};

} // namespace engine
