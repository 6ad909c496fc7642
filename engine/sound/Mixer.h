#pragma once
#include "engine/sound/SoundBus.h"
#include "engine/sound/mixing/SoundClock.h"
#include "engine/sound/mixing/SoundFeeder.h"
#include "engine/sound/mixing/Voice.h"

namespace engine {

/// Mixes all sounds. Its time advances by what `Render` gives out, and by nothing else.
///
/// Sounds are started with a `CuePlayer`. They run through buses, whose effects the game adjusts, into the output. All
/// members belong to the main thread, except `Render`, which may have one of its own: neither ever waits for the other.
class Mixer {
  public:
    /// The bus that is heard; every other one ends in it.
    static constexpr std::string_view Output = "MasterOut";

    Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;
    ~Mixer();

    /// The mixer of the program. It lives as long as the process.
    static Mixer& Main();

    /// Mixes the next frames: left and right in turn, 48,000 a second, within -1 and 1.
    void Render(float* samples, int frames);

    /// A bus by its name. The first call makes it.
    SoundBus& Bus(std::string_view name);
    /// Its number, for `SoundSettings::sends`.
    size_t BusIndex(std::string_view name);

    /// The volume of all sounds of a category, also of those that play.
    void SetCategoryVolume(int category, float volume);

    /// How loud a bus is, and what it is made of. See `SoundMeter`.
    float Level(std::string_view bus) { return Bus(bus)._meter.Level(Frame()); }
    void Spectrum(std::string_view bus, std::span<float, SoundMeter::Bands> bands) {
        Bus(bus)._meter.Spectrum(Frame(), bands);
    }

    /// Writes what is heard to a wave file until `StopRecording`.
    void StartRecording(const std::filesystem::path& file) { _feeder.Recorder().Start(file); }
    void StopRecording() { _feeder.Recorder().Stop(); }

    /// Plays a voice from the next block on.
    void Play(std::shared_ptr<Voice> voice, std::shared_ptr<SoundStream> stream);

    /// How many frames were given out.
    int64_t Frame() const { return _frame.load(std::memory_order_acquire); }
    /// The frame that is heard now: the next one, unless a device pulls the mixer.
    double HeardFrame();

    /// While a device pulls the mixer, from a thread of its own, its clock tells what is heard. Null for none.
    void SetClock(std::shared_ptr<SoundClock> clock);

    /// Gives back the memory of sounds that are over.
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

    // Both
    SoundFeeder _feeder;
    std::array<std::unique_ptr<SoundBus>, MixTarget::MaxBuses> _buses; // only grows
    std::atomic<size_t> _busCount = 0;
    std::atomic<Voice*> _newVoices = nullptr; // the newest first
    std::atomic<int64_t> _frame = 0;

    // Where it renders
    Voice* _playing = nullptr; // in the order in which they began
    MixTarget _target;
    float _limit = 1;
    int _silence = 3 * SampleRate; // frames since something was heard
    std::array<float, SoundBlock::Frames * 2> _block{};
    int _given = SoundBlock::Frames; // frames of the block that are out
};

} // namespace engine
