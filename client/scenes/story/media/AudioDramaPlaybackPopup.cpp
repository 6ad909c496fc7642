#include "client/scenes/story/media/AudioDramaPlaybackPopup.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/story/media/AudioDramaPlaybackPlayer.h"
#include "client/ui/controls/InSceneLoading.h"

COMPONENT(Zav::AudioDramaPlaybackView)
COMPONENT(Zav::AudioDramaPlaybackPopup)

namespace Zav {

// ---- the view

void AudioDramaPlaybackView::WireTransportButtons(Action onRewind, Action onPause, Action onForward) {
    const auto wire = [](const Ptr<Button>& button, Action action, OutgameSE se) {
        if (!action)
            return;
        button->OnClick().Clear();
        AddSE(button->OnClick(), se).Subscribe([action] { action(); });
    };
    wire(_rewindButton, std::move(onRewind), OutgameSE::OK);
    wire(_pauseButton, std::move(onPause), OutgameSE::Select);
    wire(_forwardButton, std::move(onForward), OutgameSE::OK);
}

void AudioDramaPlaybackView::SetPaused(bool isPaused) {
    _playPauseIconImage->SetSprite(isPaused ? _playIconSprite : _pauseIconSprite);
    _playPauseLabel->SetText(isPaused ? LabelWhenPaused : LabelWhenPlaying);
}

void AudioDramaPlaybackView::SetTimeDisplay(float currentSeconds, float durationSeconds) {
    _timeLabel->SetText(FormatMmSs(currentSeconds) + '/' + FormatMmSs(durationSeconds));
}

std::string AudioDramaPlaybackView::FormatMmSs(float seconds) {
    const int64_t whole = std::isfinite(seconds) && seconds > 0 ? int64_t(seconds) : 0;
    return Format("{0:00}:{1:00}", whole / 60, whole % 60);
}

// ---- the popup

Task<> AudioDramaPlaybackPopup::ShowAsync(AudioDramaMaster::Row master) {
    constexpr int LoadingSortingOrder = 99; // below popups: a failed download asks to retry
    if (!Player::IsAudioDramaOwned(master->Id))
        co_return;
    SetTitle(master->Name);

    // A second tap during the download would start another drama.
    auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    auto loading = InSceneLoading::ShowWithUsing(LoadingSortingOrder);
    _player = co_await AudioDramaPlaybackPlayer::CreateAsync(master->AcbFileName);
    loading.Dispose();
    if (!_player) {
        block.Dispose();
        co_return co_await Zav::Popup().ShowOkPopupAsync(DefinedGameTextType::AudioDramaPlaybackLoadFailed);
    }
    StartPlaying(master->Id);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

std::string AudioDramaPlaybackPopup::GetScriptBody(int audioDramaId) {
    const auto script = AudioDramaScriptMaster::GetOrDefault(audioDramaId);
    return script ? script->Script : "";
}

void AudioDramaPlaybackPopup::StartPlaying(int audioDramaId) {
    constexpr float NudgeSeconds = 10;
    _player->Reset();
    _playbackView->ConfigureSeekBar(_player->DurationSeconds());
    _playbackView->SeekDragEnded().Replace([this](float seconds) { _player->Seek(seconds); });
    _playbackView->SetScriptBody(GetScriptBody(audioDramaId));
    _playbackView->WireTransportButtons([this] { _player->Nudge(-NudgeSeconds); }, [this] { _player->TogglePause(); },
                                        [this] { _player->Nudge(NudgeSeconds); });
    Refresh();
}

void AudioDramaPlaybackPopup::Update() {
    if (!_player)
        return;
    _player->Tick();
    Refresh();
}

void AudioDramaPlaybackPopup::Refresh() {
    _playbackView->SetSeekValue(_player->PositionSeconds());
    _playbackView->SetTimeDisplay(_player->PositionSeconds(), _player->DurationSeconds());
    _playbackView->SetPaused(_player->IsPaused());
}

} // namespace Zav
