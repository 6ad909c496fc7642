/*
 * Turns the selected cue into voices and steers them while they sound. `SetCue` stores the sheet
 * and a pointer into it; `Start` builds a path, a source and a voice from them, keeps the voice in
 * `_sounds` and hands it to the mixer. Pausing, stopping and `Apply` walk the same list, and
 * `Status` derives the player's state from it. Short cues use recycled memory, longer ones get a
 * stream.
 */
#include "engine/sound/CuePlayer.h"

#include "engine/sound/mixing/SoundStream.h"

#include <memory_resource>

namespace engine {
namespace {

/// Sounds that may play at once before more memory is needed.
constexpr size_t UsualSounds = 64;

/// The memory of sounds that have ended, because songs start several a second.
template <class T> std::pmr::memory_resource& Pool() {
    static auto& pool = *[] {
        struct Blank {
            alignas(T) std::byte memory[sizeof(T)];
        };
        // Never deleted, so a sound released during static destruction can still return its
        // memory.
        auto* made = new std::pmr::synchronized_pool_resource({.largest_required_pool_block = 2 * sizeof(T)});
        // A blank has the size and alignment of a T, so its block fits a later sound. All of them
        // are held at once and go back to the pool together; freeing each before the next would
        // reuse a single block.
        std::array<std::shared_ptr<Blank>, UsualSounds> sounds;
        for (auto& sound : sounds)
            sound = std::allocate_shared<Blank>(std::pmr::polymorphic_allocator<Blank>(made));
        return made;
    }();
    return pool;
}

template <class T> std::shared_ptr<T> MakeRecycled(auto&&... arguments) {
    return std::allocate_shared<T>(std::pmr::polymorphic_allocator<T>(&Pool<T>()),
                                   std::forward<decltype(arguments)>(arguments)...);
}

} // namespace

bool CuePlayer::SetCue(std::shared_ptr<const CueSheet> sheet, int id) {
    const Cue* cue = sheet ? sheet->Find(id) : nullptr;
    return SetCue(std::move(sheet), cue);
}

bool CuePlayer::SetCue(std::shared_ptr<const CueSheet> sheet, std::string_view name) {
    const Cue* cue = sheet ? sheet->Find(name) : nullptr;
    return SetCue(std::move(sheet), cue);
}

bool CuePlayer::SetCue(std::shared_ptr<const CueSheet> sheet, const Cue* cue) {
    _sheet = std::move(sheet);
    // Points into the sheet, which `_sheet` keeps alive.
    _cue = cue;
    constexpr size_t UsualSoundsOfPlayer = 8;
    _sounds.reserve(UsualSoundsOfPlayer); // the first start allocates nothing more
    Pool<ClipSource>(), Pool<Voice>();
    return cue != nullptr;
}

void CuePlayer::SetFadeTimes(int64_t inMilliseconds, int64_t outMilliseconds) {
    _fadeIn = float(inMilliseconds) / 1000;
    _fadeOut = float(outMilliseconds) / 1000;
}

void CuePlayer::Apply() {
    for (Sound& sound : _sounds)
        sound.voice->SetSettings(SettingsFor(sound.category));
}

Playback CuePlayer::Start(bool stretched) {
    if (!_cue)
        return {};
    // Must come before the new voice is added, so that only the older ones fade, and before
    // `_silence` is set, which `Stop` changes too.
    if (_crossFading)
        Stop();
    std::erase_if(_sounds, [](Sound& sound) { return sound.voice->GetState() == Voice::State::Over; });
    _silence = PlayerStatus::PlayEnd;

    CuePath path(*_cue, _startTime * SampleRate / 1000, _looping);
    std::shared_ptr<SoundSource> source;
    if (CueSheet::IsShort(*_cue))
        source = MakeRecycled<ClipSource>(_sheet, *_cue, path);
    else
        source = std::make_shared<SoundStream>(_sheet, *_cue, path);
    // Asked before the source is given away: only one that is still preparing has to be fed by the
    // mixer.
    const bool isDecoded = source->GetState() != SoundSource::State::Preparing;

    auto voice = MakeRecycled<Voice>(source, stretched, path.position, SettingsFor(_cue->category), _meter);
    if (_fadeIn > 0 || path.position > 0) // a start in the middle of a waveform would click
        voice->FadeIn(_fadeIn);
    if (_paused)
        voice->SetPaused(true);
    _sounds.push_back({voice, _cue->category});
    _mixer.Play(voice, isDecoded ? nullptr : std::move(source));
    return Playback(_mixer, voice, _fadeOut);
}

void CuePlayer::Stop(float seconds) {
    for (Sound& sound : _sounds)
        sound.voice->FadeOut(seconds);
    _silence = PlayerStatus::Stop;
}

void CuePlayer::SetPaused(bool paused) {
    _paused = paused;
    for (Sound& sound : _sounds)
        sound.voice->SetPaused(paused);
}

PlayerStatus CuePlayer::Status() const {
    // A playing sound decides at once. A preparing one outranks a failure, and a failure shows
    // only if the player was not stopped since the last start.
    auto status = _silence;
    for (const Sound& sound : _sounds) {
        if (sound.voice->GetState() == Voice::State::Playing)
            return PlayerStatus::Playing;
        if (sound.voice->GetState() == Voice::State::Preparing)
            status = PlayerStatus::Prep;
        else if (sound.voice->HasFailed() && status == PlayerStatus::PlayEnd)
            status = PlayerStatus::Error;
    }
    return status;
}

SoundSettings CuePlayer::SettingsFor(int cueCategory) const {
    SoundSettings settings = _settings;
    settings.category = std::clamp(_category.value_or(cueCategory), 0, int(MixTarget::MaxCategories) - 1);
    // The higher of the two lower limits wins: a band from 0.2 with a high pass of 0.3 starts at
    // 0.3.
    settings.band = {std::max(_band.low, _highPass), _band.high};
    return settings;
}

} // namespace engine
