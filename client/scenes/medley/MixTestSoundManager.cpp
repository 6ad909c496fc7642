/*
 * Previews a medley transition: the screen's music gives way, the first song starts shortly before
 * its transition point, the mix runs, and the sound fades out. PlayAsync prepares the two players
 * on first use and holds the cleanup, while PlayMixAsync does the timed work inside it. An
 * exception or a cancellation there therefore passes through the same cleanup as a normal end.
 */
#include "client/scenes/medley/MixTestSoundManager.h"

#include "client/app/sound/SoundPlayer.h"
#include "framework/sound/CriUtility.h"
#include "shared/SoundVolumeCategory.h"
#include "shared/masters/MusicMaster.h"

COMPONENT(Zav::MixTestSoundManager)

namespace Zav {
namespace {

constexpr float LeadIn = 0.5f; ///< seconds of silence
constexpr float SecondsBefore = 3, SecondsAfter = 2.5f;
constexpr float FadeTime = 0.5f;

void SetSong(CuePlayer& player, const MusicMixMaster& part) {
    const std::string song = part.Music()->MusicFileName();
    if (!player.SetCue(Zarodor::Sound::CriUtility::GetOrAddAcb(song, 0), 0))
        throw Error("there is no song " + song);
}

} // namespace

Task<> MixTestSoundManager::PlayAsync(MusicMixMaster::Row prev, MusicMixMaster::Row next,
                                      CancellationToken cancellation) {
    if (!_bgmPlayer) {
        Initialize();
        for (const auto& player : {&_bgmPlayer, &_mixPlayer}) // whose songs are otherwise those of a live
            (*player)->SetCategory(int(SoundVolumeCategory::SystemBgm));
    }
    // The two guards are destroyed in reverse order: `stop` silences both preview players before
    // `music` ends the interruption, so the preview does not sound over the screen's music.
    const Disposing music = SoundPlayer::BGM().Interrupt();
    const Disposing stop = Disposable([this] {
        _playback.StopAtOnce();
        _mixPlayback.StopAtOnce();
    });
    co_await PlayMixAsync(std::move(prev), std::move(next), cancellation);
}

Task<> MixTestSoundManager::PlayMixAsync(MusicMixMaster::Row prev, MusicMixMaster::Row next,
                                         CancellationToken cancellation) {
    co_await Delay(LeadIn, cancellation);
    if (!prev || !next)
        throw Error("a song of the medley has no section for transitions");
    const auto transition = DJTransitionBuilder::Create(*prev, *next);
    SetSong(*_bgmPlayer, *prev);
    SetSong(*_mixPlayer, *next);
    // Resets the effects, in case the previous preview was cancelled.
    transition->InvokeTransition(*_bgmPlayer, *_mixPlayer, transition->NextSongCuePoint());
    _bgmPlayer->SetTempo(1);
    _bgmPlayer->SetVolume(0);
    // In milliseconds and never negative: a transition at 42.5 s starts playback at 39500, one at
    // 2 s starts it at 0.
    _bgmPlayer->SetStartTime(int64_t(std::max(0.f, transition->TransitionStartTime() - SecondsBefore) * 1000));
    _playback = SoundPlayer::PlayWithTimeStretch(*_bgmPlayer);
    // Not awaited, so the volume rises while MixAsync is already running.
    FadeAsync(0, 1, cancellation).Forget();
    co_await MixAsync(transition, cancellation);
    co_await Delay(SecondsAfter, cancellation);
    co_await FadeAsync(1, 0, cancellation);
}

Task<> MixTestSoundManager::FadeAsync(float begin, float end, CancellationToken cancellation) {
    const double start = Time::Now();
    for (float progress = 0; progress < 1;) {
        // Clamping makes the last pass use exactly 1, so the fade reaches `end` at any frame rate.
        // Fading from 0 to 1, the volume is 0.25 after 0.125 s.
        progress = Clamp01(float(Time::Now() - start) / FadeTime);
        _bgmPlayer->SetVolume(begin + progress * (end - begin));
        _bgmPlayer->Apply();
        co_await NextFrame(cancellation);
    }
}

} // namespace Zav
