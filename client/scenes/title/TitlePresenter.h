#pragma once
#include "client/ui/notifications/MissionCompletedModule.h"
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

/// The title screen, where the game starts, and to which it returns after fatal errors.
class TitlePresenter : public Zarodor::Scene::ModuleBase, public MissionCompletedModule::DelaysMissionBanners {
  public:
    /// The cue sheet with the title's music and voices.
    static constexpr const char* Title = "bgm/bgm_title";
    static constexpr const char* OPMovie = "plain/movie/ondemand/opening.usm";
    static constexpr const char* AprilFool2025TitleCallCueName = "title_vantic_Apr2025";

    Task<> InitializeAsync() override;
    /// Plays the logos and the movie, shows the title and connects to the server.
    Task<> FinishOpenAsync() override;
    void OnDestroy() override;

    /// Logs in and loads the data that all screens need, without asking about the terms of service. For tests and
    /// previews.
    static Task<> EnterAsync();
    /// Deletes the account data and everything else that this device has stored for it.
    static void DeleteAccountCallback();
    /// Deletes the downloaded files, and the records that refer to them.
    static void ClearCache();

    DECLARE_FIELDS

  private:
    using Action = Task<> (TitlePresenter::*)();

    void ShowPlayerId();
    void SetButtonsInteractable(bool value);
    /// Connects to the server if necessary, then runs a button's action. All buttons are disabled meanwhile.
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
