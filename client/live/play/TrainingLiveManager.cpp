/*
 * Runs a practice live in which the player can seek, set a cue point and pause. InitializeAsync
 * must finish before MainLoopAsync, since it creates the pause manager and connects the controls.
 * The seek bar, the step buttons and the cue button all go through Reset, which the pause
 * manager's state can block. The pause and stop buttons share that manager, but only the pause
 * button's state is kept in _isPause.
 */
#include "client/live/play/TrainingLiveManager.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/play/NormalPauseManager.h"
#include "client/live/play/SoundManager.h"
#include "engine/core/Time.h"

COMPONENT(Zav::TrainingLiveManager)

namespace Zav {

Task<> TrainingLiveManager::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    const bool countsJudgements = Option::Current().ShowEvalutionCount;
    if (countsJudgements)
        _setCueButton->gameObject().rect().SetAnchoredPosition(OnEvaluationSetCueButtonPos);
    _cueBackground->SetSprite(_cueBackgroundSprites[countsJudgements]);

    // Shared with the presenter, so both see the same pause state.
    _pauseManager = std::make_shared<NormalPauseManager>(startInfo, false);
    co_await _presenter->InitializeAsync(startInfo, _pauseManager);
    for (const Ptr<GameObject>& object : _hideObjects)
        object->SetActive(false);
    gameObject().SetActive(true);
    WireControls();
    // Comes after the presenter's setup because it reads the notes and divides by the length of
    // the music.
    ShowNotes();
}

void TrainingLiveManager::WireControls() {
    constexpr float Step = 5;
    _seekBar->OnEndDrag().Subscribe([this](float time) { Reset(time); });
    _backButton->OnClick().Subscribe([this] { Reset(_soundManager->Time() - Step); });
    _forwardButton->OnClick().Subscribe([this] { Reset(_soundManager->Time() + Step); });
    _setCueButton->OnClick().Subscribe([this] {
        _cue = _soundManager->Time();
        // The anchor is a fraction of the bar: a cue at 30 seconds in 120 gives 0.25.
        const float position = _cue / _soundManager->Length();
        _cuePoint->SetAnchors({position, _cuePoint->AnchorMin().y}, {position, _cuePoint->AnchorMax().y});
    });
    // Returns to the start of the song until a cue has been set.
    _playCueButton->OnClick().Subscribe([this] { Reset(_cue); });
    AddSE(_pauseButton->OnClick()).Subscribe([this] { TogglePause(); });
    AddSE(_stopButton->OnClick()).Subscribe([this] { ToggleStop(); });
}

/// Draws a column for each part of the song: the colour shows the most frequent note type, the opacity the number of
/// notes.
void TrainingLiveManager::ShowNotes() {
    constexpr int Columns = 512;
    enum Channel { Red, Green, Blue };
    auto channelOf = [](NoteType type) {
        using enum NoteType;
        if (type == Slide)
            return Red;
        return type == ScratchLeft || type == ScratchRight || type == StopStart || type == StopEnd ? Green : Blue;
    };

    std::array<std::array<int, 3>, Columns> counts{};
    for (const Ptr<Note>& note : _noteManager->GetAllNotes()) {
        // With a length of 128 seconds, a note at 64 falls into column 256. One exactly at the end
        // would get 512 and is left out below.
        const int column = int(note->Time() / _soundManager->Length() * Columns);
        if (column >= 0 && column < Columns)
            ++counts[size_t(column)][channelOf(note->Data->Type)];
    }
    auto sum = [](const auto& column) { return column[Red] + column[Green] + column[Blue]; };
    const auto maxValue = float(sum(std::ranges::max(counts, {}, sum)));

    Bitmap picture(Columns, 1);
    for (int i = 0; i < Columns; ++i) {
        const auto& column = counts[size_t(i)];
        const auto most = float(std::ranges::max(column));
        // Empty columns stay untouched, which also avoids dividing by zero in a song without
        // notes. Counts of 4, 2 and 0 give the colour (1, 0.5, 0), and with a fullest column of 12
        // the opacity is 0.5.
        if (most > 0)
            picture.At(i, 0) = Color32::From({float(column[Red]) / most, float(column[Green]) / most,
                                              float(column[Blue]) / most, float(sum(column)) / maxValue});
    }
    auto texture = std::make_shared<Texture>(std::move(picture), "notes of the song", Texture::Mipmaps::No);
    texture->SetPixelated(true);
    _waveImage->SetTexture(std::move(texture));
}

void TrainingLiveManager::Reset(float time) {
    // Clamping lets the step buttons overshoot: going back from 3 seconds leads to 0, not -2.
    if (!_pauseManager->IsPaused())
        _presenter->ResetAsync(std::clamp(time, 0.f, _soundManager->Length()), true).Forget();
}

void TrainingLiveManager::TogglePause() {
    if (_isPause)
        _pauseManager->Resume();
    else if (!_pauseManager->TryPause(true))
        return; // there is nothing to pause yet
    // Changes only after the pause or resume has gone through, so the icons and controls match the
    // actual state.
    _isPause = !_isPause;
    _pauseIcon->SetActive(!_isPause);
    _resumeIcon->SetActive(_isPause);
    // The button that sets the cue is not in this list and keeps working during the pause.
    for (const Ptr<Selectable>& control : {Ptr<Selectable>(_seekBar), Ptr<Selectable>(_backButton),
                                           Ptr<Selectable>(_forwardButton), Ptr<Selectable>(_playCueButton)})
        control->SetInteractable(!_isPause);
    _seekBarIcon->SetColor(_isPause ? _disableSeekIconColor : Color::White);
}

void TrainingLiveManager::ToggleStop() {
    if (_isPause)
        return TogglePause(); // both buttons resume, whichever one has paused the live
    // Game time stands still during a pause, so its scale tells whether this press stops or
    // resumes.
    const bool stops = Time::Scale() > 0;
    if (!stops)
        _pauseManager->Resume();
    else if (!_pauseManager->TryPause(false))
        return;
    // A refused pause returns earlier and leaves the toggle and cover as they were.
    _stopToggle->SetOn(stops);
    _uiCover->SetActive(stops);
}

Task<> TrainingLiveManager::MainLoopAsync() {
    const CancellationToken token = DestroyToken();
    co_await NextFrame(token);
    co_await _noteManager->BeginAsync();
    _seekBar->SetBounds(0, _soundManager->Length());
    // Only leaving ends the loop, not the end of the song, so the player can still seek back from
    // there.
    while (!_presenter->HasLeft()) {
        _noteManager->MainLoopCore();
        _seekBar->ShowValue(_soundManager->Time());
        co_await NextFrame(token);
    }
}

} // namespace Zav
