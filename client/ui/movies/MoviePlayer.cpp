/*
 * Asks the player, fetches the movie, and plays it in a temporary full-screen view that fades in
 * and out. `PlayAsync` owns the life of the view and the interruption of the music, while
 * `RunAsync` waits for the end of the playback, polling `onUpdate` for it. The pause button opens
 * a question in a separate task, which reports back through `_isAsking` and `_isInterrupted`. For
 * a song preview, the two callbacks share a `PreviewSong`, whose clock the movie follows.
 */
#include "client/ui/movies/MoviePlayer.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/ui/movies/MovieFiles.h"
#include "engine/scene/Template.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/sound/CriUtility.h"
#include "shared/SoundVolumeCategory.h"

COMPONENT(Zav::MoviePlayer)

namespace Zav {
namespace {

constexpr float FadeSeconds = 0.2f;

/// Plays a song, and synchronizes a movie with it.
class PreviewSong {
  public:
    explicit PreviewSong(std::string sheetName) : _sheetName(std::move(sheetName)) {}
    PreviewSong(const PreviewSong&) = delete;
    ~PreviewSong() { CueSheets::Remove(_sheetName); }

    void SetPaused(bool isPaused) { _player.SetPaused(isPaused); }

    /// Returns true when the preview has ended.
    bool Lead(MoviePlayback& movie) {
        // The song starts on the first call, which `RunAsync` makes after the movie has finished
        // preparing, so that both begin together.
        if (!_playback) {
            _player.SetCue(Zarodor::Sound::CriUtility::GetOrAddAcb(_sheetName, 0), 0);
            _player.SetCategory(int(SoundVolumeCategory::SystemBgm));
            _playback = _player.Start();
        }
        const int64_t heard = _playback->Time(); // negative when the song is missing or has ended
        // The movie runs faster when it is behind the song and slower when it is ahead, by 0.1 per
        // millisecond. With the song at 5000 and the movie at 4,998,000, the difference is 2 and
        // the speed 1.2; with the movie at 5,003,000 it is 0.7.
        movie.SetSpeed(1 + 0.1f * float(heard - movie.Time() / 1000));
        return heard < 0 || heard > MoviePlayer::PreviewMilliseconds;
    }

  private:
    std::string _sheetName;
    CuePlayer _player;
    std::optional<Playback> _playback;
};

} // namespace

Task<> MoviePlayer::ShowAsync(std::string message, std::string path, OnUpdate onUpdate, Pauser pauser) {
    if (const auto size = GetMissingMovieSize(path))
        message += Format(DefinedGameTextType::MovieDownloadSize, ToMB(*size));
    if (!co_await Popup(DefinedGameTextType::PlayMovieConfirm)
             .ShowOkCancelPopupAsync(message, "Cancel", DefinedGameTextType::Playback))
        co_return;

    // Deep links stay suspended through the download and the playback, until this task ends.
    const Disposing links = DeepLinkManager::Suspend();
    if (!co_await FetchMovieAsync(path, DownloadUIType::Unit))
        co_return;
    const auto view = co_await Template::LoadAsync<MoviePlayer>("ui/movies/MoviePlayer");
    co_await view->Instantiate<MoviePlayer>(PopupRoot::Container())
        .PlayAsync(path, std::move(onUpdate), std::move(pauser));
}

Task<> MoviePlayer::ShowAsync(MusicMaster::Row music) {
    // This task owns the song until the playback is over, so `onUpdate` may use a plain reference.
    // The pauser is also copied into the click handler of the pause button, and holds a weak
    // pointer so that this copy does not keep the cue sheet loaded.
    const auto song = std::make_shared<PreviewSong>(music->MusicFileName());
    co_await ShowAsync(
        Format(DefinedGameTextType::PreviewMovieXConfirm, music->Name), music->MoviePath(),
        [&song = *song](MoviePlayback& movie) { return song.Lead(movie); },
        [weak = std::weak_ptr(song)](bool isPaused) {
            if (const auto song = weak.lock())
                song->SetPaused(isPaused);
        });
}

Task<> MoviePlayer::PlayAsync(std::string path, OnUpdate onUpdate, Pauser pauser) {
    // Destroys the view however this task ends, also when a wait is cancelled. The pointer is
    // checked because the view may already be gone by then.
    const Disposing destroy = Disposable([self = Ptr(this)] {
        if (self)
            self->gameObject().Destroy();
    });
    gameObject().SetActive(true);
    FadeTo(*_camvasGroup, 1, FadeSeconds);
    if (!onUpdate)
        onUpdate = [](MoviePlayback& player) { return player.Status() == MovieStatus::Ended; };
    if (!pauser)
        pauser = [controller = _controller](bool isPaused) { controller->Player().SetPaused(isPaused); };
    {
        // The background music stays interrupted until the end of this block, where the movie and
        // the caller's sound have been paused, so that they are not heard together.
        const Disposing music = SoundPlayer::BGM().Interrupt();
        co_await RunAsync(std::move(path), std::move(onUpdate), pauser);
        pauser(true);
        _controller->Player().SetPaused(true); // also here, because a caller's pauser may only pause its own sound
    }
    // A tap during the fade would ask about a playback that is already over.
    _pauseButton->SetInteractable(false);
    co_await FadeTo(*_camvasGroup, 0, FadeSeconds).Wait(DestroyToken());
}

Task<> MoviePlayer::RunAsync(std::string path, OnUpdate onUpdate, Pauser pauser) {
    MoviePlayback& player = _controller->Player();
    StartMovie(player, path);
    // The size of the movie, needed for the aspect ratio, is read after the preparation.
    co_await While([&] { return player.Status() == MovieStatus::Preparing; }, DestroyToken());
    if (const auto& info = player.Info())
        _fitter->SetAspectRatio(float(info->width) / float(info->height));

    _pauseButton->OnClick().Subscribe([this, pauser] { AskToInterruptAsync(pauser).Forget(); }).AddTo(*this);
    AndroidBackKey::RegisterClickCallback(_pauseButton);
    // A failed movie ends the wait too, because the caller's `onUpdate` may not check for it.
    co_await Until([&] { return _isInterrupted || player.Status() == MovieStatus::Failed || onUpdate(player); },
                   DestroyToken());
    // The playback can end while the question is still open. The view waits for the answer, since
    // the asking task uses its members.
    co_await While([this] { return _isAsking; }, DestroyToken());
}

Task<> MoviePlayer::AskToInterruptAsync(Pauser pauser) {
    // Further taps are ignored while the question is open.
    if (std::exchange(_isAsking, true))
        co_return;
    const Disposing asking = Disposable([this] { _isAsking = false; });
    pauser(true);
    // A false answer means to interrupt. The pauser is then not called again, so the playback
    // stays paused while the view closes.
    if (!co_await Popup(DefinedGameTextType::OneTimeInterrupt)
             .AskToGoOnAsync(DefinedGameTextType::InterruptMoviePlaybackConfirm, DefinedGameTextType::Interrupt,
                             DefinedGameTextType::Restart))
        _isInterrupted = true;
    else if (!DestroyToken().IsCanceled())
        pauser(false);
}

} // namespace Zav
