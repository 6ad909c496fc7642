/*
 * Runs the voice of a card beside its text and decides when the stage is over. A run is identified
 * by the token from `BeginSpeaking`, and `Silence` cancels that token as well as stopping the
 * player.
 */
#include "client/scenes/gacha/performance/stages/SpeakingStage.h"

#include "client/app/extensions/Skippable.h"

namespace Zav {

CuePlayer& SpeakingStage::VoicePlayer() {
    if (!_playerCache)
        _playerCache = std::make_unique<CuePlayer>();
    return *_playerCache;
}

void SpeakingStage::Silence() {
    _voice.Cancel();
    if (_playerCache)
        _playerCache->Stop();
}

void SpeakingStage::OnDisable() { Silence(); }

Task<bool> SpeakingStage::SpeakAsync(Ptr<IGachaCommonAnimation> text) {
    // Copied, because a new run replaces `_voiceRun` during the waits below, and this routine must
    // keep checking its own token.
    const CancellationToken token = VoiceToken();
    Task<> reading = text->PlayAsync({});
    SoundPlayer::SE().Play(OutgameSE::GachaMessageFadein);
    if (_voiceAcb && VoicePlayer().SetCue(_voiceAcb, 0))
        co_await VoicePlayer().Start().End(DestroyToken());
    else
        co_await DelayOrSkipAsync(NoVoiceSeconds * 1000, token);
    // A cancelled run returns without waiting for the text.
    if (token.IsCanceled())
        co_return false;
    co_await reading;
    co_return !token.IsCanceled();
}

Task<> SpeakingStage::WaitUntilFinished(Ptr<TimelineDirector> timeline, CancellationToken token) {
    // A timeline that holds its last frame still counts as playing, so the time is checked too.
    const auto isOver = [timeline] {
        return !timeline || !timeline->IsPlaying() || timeline->Time() >= timeline->Duration();
    };
    // A finished timeline doesn't end the stage while a `Speaking` object exists; `Finish` or a
    // cancelled token ends it regardless.
    co_await Until([&] { return _isFinished || token.IsCanceled() || (_routines == 0 && isOver()); }, DestroyToken());
}

} // namespace Zav
