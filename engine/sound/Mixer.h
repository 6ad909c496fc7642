#pragma once
#include "engine/sound/SoundBus.h"
#include "engine/sound/mixing/SoundClock.h"
#include "engine/sound/mixing/SoundFeeder.h"
#include "engine/sound/mixing/Voice.h"

namespace engine {

/// Mixes all sounds. Its time advances only by the frames that `Render` produces.
///
/// A `CuePlayer` starts sounds, which pass through buses with adjustable effects to the output. All members are for the
/// main thread except `Render`, which may run on an audio thread; neither thread ever blocks the other.
class Mixer {
  public:
    /// The master bus, which all other buses feed.
    static constexpr std::string_view Output = "MasterOut";

    Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;
    ~Mixer();

    /// The mixer of the program. It lives as long as the process.
    static Mixer& Main();

    /// Mixes the next frames as interleaved stereo at 48 kHz, within -1 and 1.
    void Render(float* samples, int frames);

    /// Returns a bus by name, creating it on first use.
    SoundBus& Bus(std::string_view name);
    /// Its number, for `SoundSettings::sends`.
    size_t BusIndex(std::string_view name);

    /// The volume of a category, including sounds already playing.
    void SetCategoryVolume(int category, float volume);

    /// A bus's level and spectrum; see `SoundMeter`.
    float Level(std::string_view bus) { return Bus(bus)._meter.Level(Frame()); }
    void Spectrum(std::string_view bus, std::span<float, SoundMeter::Bands> bands) {
        Bus(bus)._meter.Spectrum(Frame(), bands);
    }

    /// Records the output to a wave file until `StopRecording`.
    void StartRecording(const std::filesystem::path& file) { _feeder.Recorder().Start(file); }
    void StopRecording() { _feeder.Recorder().Stop(); }

    /// Plays a voice from the next block on, or as soon as its source, which is passed if it must be fed, is ready.
    void Play(std::shared_ptr<Voice> voice, std::shared_ptr<SoundSource> toFeed);

    /// The number of frames rendered so far.
    int64_t Frame() const { return _frame.load(std::memory_order_acquire); }
    /// The frame audible now; without a device, the next frame to render.
    double AudibleFrame();

    /// Sets the clock of the device that pulls the mixer from its own thread. Null for none.
    void SetClock(std::shared_ptr<SoundClock> clock);

    /// Frees the voices that have finished.
    void FreeVoices();
    /// Ends all sounds at once. Only while nothing renders.
    void Clear();

  private:
    void RenderBlock();
    void TakeNewVoices();
    void MixVoices();
    void MixBuses();

    // Main thread
    std::vector<std::shared_ptr<Voice>> _voices;
    std::shared_ptr<SoundClock> _clock;

    // Both threads
    SoundFeeder _feeder;
    std::array<std::unique_ptr<SoundBus>, MixTarget::MaxBuses> _buses; // only grows
    std::atomic<size_t> _busCount = 0;
    std::atomic<Voice*> _newVoices = nullptr; // the newest first
    std::atomic<int64_t> _frame = 0;

    // Audio thread
    Voice* _playing = nullptr; // in the order in which they began
    MixTarget _target;
    float _limit = 1;
    int _silence = 3 * SampleRate; // frames of silence so far
    std::array<float, SoundBlock::Frames * 2> _block{};
    int _given = SoundBlock::Frames; // frames of the block already output
};

} // namespace engine
