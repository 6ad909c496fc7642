#pragma once
#include "client/Namespace.h"
#include "engine/sound/Playback.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/scene/SceneManager.h"

namespace Zarodor::Sound {
class VoicePlayer;
}

namespace Zav {

using Zarodor::Scene::SceneManager;
class OpeningMoviePlayer;
class SplashScreen;
class TitleView;

/// The title screen, where the game starts and where fatal errors return to.
class TitlePresenter : public Zarodor::Scene::ModuleBase {
  public:
    /// The cue sheet of the title's music and calls.
    static constexpr const char* Title = "bgm/bgm_title";
    static constexpr const char* OPMovie = "plain/movie/ondemand/opening.usm";
    static constexpr const char* AprilFool2025TitleCallCueName = "title_vantic_Apr2025";

    Task<> InitializeAsync() override;
    /// Plays the logos and the movie, shows the title and connects to the server.
    Task<> FinishOpenAsync() override;
    void OnDestroy() override;

    /// Logs in and loads everything that the game needs, without asking about the terms. For tests and previews.
    static Task<> EnterAsync();
    /// Forgets the account and everything that this device has stored for it.
    static void DeleteAccountCallback();
    /// Deletes the downloads, and the records that refer to them.
    static void ClearCache();

    DECLARE_FIELDS

  private:
    using Action = Task<> (TitlePresenter::*)();

    void ShowPlayerId();
    void SetButtonsInteractable(bool value);
    /// Runs a button's action once the server is known. All buttons are off meanwhile.
    Task<> RunAsync(Action action);
    /// Makes the start-up call, unless it has already succeeded.
    Task<> ConnectAsync();
    void PlayMusicAndCall();
    Task<> PlaySecondVoiceAsync(Playback call, std::string cueName);

    Task<> StartAsync();
    Task<> LeaveAsync();
    Task<> OfferMovieAsync();
    Task<> OfferCacheClearAsync();
    Task<> OpenMenuAsync();

    Ptr<Label> _playerId, _appVersion, _copyright;
    Ptr<Button> _movieButton, _menuButton, _deleteAssetsButton, _startButton;
    Ptr<SplashScreen> _splashScreen;
    Ptr<OpeningMoviePlayer> _openingMovie;
    Ptr<TitleView> _titleView;
    Ptr<CanvasGroup> _canvasGroup;

    std::shared_ptr<Zarodor::Sound::VoicePlayer> _voicePlayer;
    bool _isConnected = false;
    bool _hasLeft = false;
};

} // namespace Zav
