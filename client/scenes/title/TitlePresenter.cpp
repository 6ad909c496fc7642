/*
 * Runs the title screen from the intro until the game takes over. InitializeAsync binds the
 * buttons but leaves them disabled; FinishOpenAsync then plays the intro, shows the title and
 * makes the first connection. Each button tap goes through RunAsync, which locks the buttons,
 * connects if that has not succeeded yet, and runs the action. Start logs in, asks about the
 * terms, loads the game data and leaves through a cover scene. The flag _hasLeft marks the point
 * after which the buttons stay locked.
 */
#include "client/scenes/title/TitlePresenter.h"

#include "client/ApplicationVersion.h"
#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/account/PerLogin.h"
#include "client/data/map/QuestMapModel.h"
#include "client/data/music/MovieModeSaveData.h"
#include "client/data/music/MusicNameOrder.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/options/Option.h"
#include "client/data/player/AutoTraining.h"
#include "client/data/player/Player.h"
#include "client/data/saves/BirthdayPageSaveData.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/scenes/story/AdvHelper.h"
#include "client/scenes/title/TermsOfServiceAgreementPopup.h"
#include "client/scenes/title/TitleIntro.h"
#include "client/scenes/title/TitleMenuPopup.h"
#include "client/scenes/title/TitleView.h"
#include "client/scenes/title/transfer/TransferFlows.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/movies/MoviePlayer.h"
#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneFiles.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/ISystemService.h"

COMPONENT(Zav::TitlePresenter)

namespace Zav {

using Zarodor::AssetManagement::RevisionManager;

DEFINE_FIELDS(TitlePresenter, _playerId, _appVersion, _copyright, _movieButton, _menuButton, _deleteAssetsButton,
              _startButton, _splashScreen, _openingMovie, _titleView, own(_canvasGroup))

namespace {

/// Returns a random row that is valid now; null if the table is missing.
TitleDisplayMaster::Row DrawDisplay() {
    // The tables may not be on the device yet, so a failed read is only logged. Null makes the
    // title use its default music and voice.
    try {
        return Zarodor::Extensions::RandomOrDefault(
            TitleDisplayMaster::Where([](auto& row) { return IsValidTerm(*row); }).ToList());
    } catch (const Error& error) {
        Log::Warning(error.what());
        return nullptr;
    }
}

Task<> AskToQuitAsync() {
    if (co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::QuitAppConfirm))
        Application::Quit();
}

Task<> LogInAsync() {
    co_await LoginSaveData::LoginAsync();
    co_await Player::InitializeAsync(TitlePresenter::DeleteAccountCallback);
}

/// Reads what most players see next while the server answers and the title fades out.
void PreloadHome() {
    for (const ComponentClass* part :
         {&ClassOf<TitleTransitModule>(), &ClassOf<HomePresenter>(), &ClassOf<StatusHeaderModule>(),
          &ClassOf<MenuButtonModule>(), &ClassOf<CharacterModule>(), &ClassOf<FooterMenuModule>()})
        SceneFiles::Preload(SceneManager::ToSceneName(*part));
}

/// Loads the data that all screens expect after a login.
Task<> PrepareGameAsync() {
    const auto training = co_await AutoTrainingRepository::RequestAutoTrainingStatusAsync(false);
    // The status can be null, and only a running training gets a timer for its completion time.
    if (training && training->IsAutoTrainingRunning())
        AutoTrainingCompletionTimer::SetTimer(training->TrainingCompleteDateTime);
    MusicNameOrder::SortAndAssignStaticAsync().Forget();
    MusicSelectSaveData::Load().Migrate();
    SoundPlayer::SE().ReloadAcb(0);
}

} // namespace

// ---- opening

Task<> TitlePresenter::InitializeAsync() {
    SoundPlayer::BGM().Stop();
    SoundPlayer::SE(); // loads the button sounds now, so that the first tap is not delayed
    ShowPlayerId();
    _appVersion->SetText(Format(DefinedGameTextType::AppVersion, ApplicationVersion));
    _copyright->SetText(ToText(DefinedGameTextType::Copyright));

    // Every button goes through RunAsync, so an action can rely on a connection and needs no
    // locking of its own.
    auto bind = [this](Button& button, OutgameSE sound, Action action) {
        AddSE(button.OnClick(), sound).Subscribe([this, action] { RunAsync(action).Forget(); });
    };
    bind(*_startButton, OutgameSE::Start, &TitlePresenter::StartAsync);
    bind(*_movieButton, OutgameSE::OK, &TitlePresenter::OfferMovieAsync);
    bind(*_deleteAssetsButton, OutgameSE::OK, &TitlePresenter::OfferCacheClearAsync);
    bind(*_menuButton, OutgameSE::OK, &TitlePresenter::OpenMenuAsync);
    // They stay disabled during the logos and the movie, and FinishOpenAsync enables them.
    SetButtonsInteractable(false);

    // The comma operator starts the question without waiting for it, then returns true. The second
    // lambda becomes true once this title is destroyed, because the pointer then tests as null.
    AndroidBackKey::RegisterCallback([] { return AskToQuitAsync().Forget(), true; },
                                     [self = Ptr<Component>(this)] { return !self; });
    DeepLinkManager::SetEnabled(false);
    SceneManager::ClearBackSceneStack(); // no screen precedes the title
    RevisionManager::Instance().Close(); // a slow download for an earlier screen must not delay or ask the player here
    return Done();
}

Task<> TitlePresenter::FinishOpenAsync() {
    QuestMapModel::IsFirstTransition = true;
    Option::ApplyOutGameDisplaySetting();
    // The splash screen uses the title's own cue sheet, so its player is kept for the title calls
    // and released in OnDestroy.
    _voicePlayer = co_await _splashScreen->PlayAsync(Title);
    _splashScreen->gameObject().Destroy();
    co_await _openingMovie->PlayAndWaitFinishedAsync();

    // Must come before PlayMusicAndCall and ShowAsync, which both read the display.
    _titleView->SetDisplay(DrawDisplay());
    PlayMusicAndCall();
    if (DateTimeHelper::IsAprilFool2025())
        co_await _titleView->ChangeLogoAsync("Texture/TitleLogo_AprilFool2025.png");
    // Not awaited, so that connecting overlaps the entrance animation. It has to start before
    // ConnectAsync, because it draws the card that ShowCardAsync needs there.
    _titleView->ShowAsync().Forget();

    // With a null action, RunAsync only connects. The buttons are enabled afterwards even if that
    // fails, so the next tap tries again.
    if (LoginSaveData::InitUrl.empty())
        SetButtonsInteractable(true); // a tap explains what is missing
    else
        co_await RunAsync(nullptr);
}

void TitlePresenter::OnDestroy() {
    // Still null if the title is destroyed before the logos have finished.
    if (_voicePlayer) {
        _voicePlayer->Stop();
        _voicePlayer->Dispose();
    }
}

void TitlePresenter::ShowPlayerId() {
    const std::string id = LoginSaveData::Instance().PlayerId();
    _playerId->SetText(Format(DefinedGameTextType::PlayerID, id));
    // Without a stored account the id is empty, and the label is hidden instead of showing a
    // caption with no number.
    _playerId->gameObject().SetActive(!id.empty());
}

void TitlePresenter::PlayMusicAndCall() {
    // Stands in when no row was drawn, so the code below reads default values and needs no null
    // checks.
    static const TitleDisplayMaster usual;
    const TitleDisplayMaster& display = _titleView->Display() ? *_titleView->Display() : usual;

    SoundPlayer::CurrentJukeboxPlace = JukeboxPlaceType::None;
    // A negative cue id counts as 0: -1 plays cue 0, while 3 plays cue 3.
    SoundPlayer::BGM().Play(Title, std::max(display.TitleBGMCueId, 0), 0, 0);
    SoundPlayer::BGM().SetVolume(1);
    SoundPlayer::BGM().SetBandpassFilterParameters(0, 1);

    // A cue name in the display row takes precedence over both of these, even on April Fools' Day.
    const char* usualCall = DateTimeHelper::IsAprilFool2025() ? AprilFool2025TitleCallCueName : "title_vanticmix";
    const Playback call = _voicePlayer->Play(display.TitleVoiceCueName.empty() ? usualCall : display.TitleVoiceCueName);
    if (!display.TitleVoiceCueName2.empty())
        PlaySecondVoiceAsync(call, display.TitleVoiceCueName2).Forget();
}

Task<> TitlePresenter::PlaySecondVoiceAsync(Playback call, std::string cueName) {
    // Both waits end with the title, because OnDestroy disposes the player that is used after
    // them.
    co_await call.End(DestroyToken());
    co_await Delay(0.5, DestroyToken());
    _voicePlayer->Play(cueName);
}

Task<> TitlePresenter::ConnectAsync() {
    if (_isConnected)
        co_return;
    const CancellationToken token = DestroyToken();
    if (LoginSaveData::InitUrl.empty()) {
        co_await Popup(DefinedGameTextType::Error)
            .ShowOkPopupAsync("No game server is set.\nStart the game with ./play, or with --server.");
        // Throwing, rather than returning, keeps RunAsync from going on to the button's action
        // without a server.
        throw OperationCanceled();
    }
    co_await TutorialFlows::StopDownloadAsync();
    co_await LoginSaveData::ConnectAsync();
    token.ThrowIfCanceled();
    ShowPlayerId(); // it may be another server than the last time
    // Set as soon as the call has succeeded, so an exception in a later step does not make the
    // next tap connect again.
    _isConnected = true;

    RevisionManager::Instance().DeleteFiles(
        [](const std::string& path, int) { return AdvHelper::IsVoiceResource(path); });
    // The null row makes the logo shrink to the default scale of 0.5. The card loads in the
    // background, so the buttons do not wait for it.
    _titleView->ShowCardAsync(nullptr).Forget();
    co_await Option::MigrateAsync();
    if (auto link = DeepLinkManager::SNSDeepLinkData())
        co_await TransferFlows::ResumeSignInAsync(*link, this);
}

// ---- buttons

void TitlePresenter::SetButtonsInteractable(bool value) {
    for (const auto& button : {_startButton, _movieButton, _deleteAssetsButton, _menuButton})
        button->SetInteractable(value);
}

Task<> TitlePresenter::RunAsync(Action action) {
    SetButtonsInteractable(false);
    // Runs on every exit, including exceptions. The title may have been destroyed during the wait,
    // and once it has left, its buttons must stay disabled.
    const Disposing restore = Disposable([self = Ptr<TitlePresenter>(this)] {
        if (self && !self->_hasLeft)
            self->SetButtonsInteractable(true);
    });
    co_await ConnectAsync();
    if (action && IsAlive() && !SceneManager::IsLoading()) // a resumed transfer loads the title again
        co_await (this->*action)();
}

Task<> TitlePresenter::StartAsync() {
    if (RevisionManager::NeedsForceCacheClear && !LoginSaveData::Instance().Token().empty()) {
        // Reset before the popup, so that one request clears the cache once.
        RevisionManager::NeedsForceCacheClear = false;
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ForceCacheClear);
        ClearCache();
    }
    PreloadHome();
    co_await LogInAsync();
    // The login may have given this device its first player id.
    ShowPlayerId();
    // After a refusal the player stays on the title, and RunAsync enables the buttons because
    // _hasLeft is still false.
    if (!co_await TermsOfServiceAgreementPopup::ConfirmAsync())
        co_return;
    co_await PrepareGameAsync();

    try {
        co_await LeaveAsync();
    } catch (...) {
        // This title stays hidden, so it is loaded again, unless another screen is already being loaded.
        if (IsAlive() && !SceneManager::IsLoading())
            SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
        // Passed on so that the caller still learns of the error; the reload only replaces the
        // hidden screen.
        throw;
    }
}

Task<> TitlePresenter::LeaveAsync() {
    // Never reset: the buttons of this instance stay disabled from here on, which is one reason
    // why StartAsync loads a new title after a failure.
    _hasLeft = true;
    {
        // The inner scope ends the block before StartGameAsync, so that the screens it opens can
        // take input.
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        co_await _titleView->HideAsync();
        // The title becomes transparent only when the cover module exists, so no gap shows between
        // the two. The lambda holds the group itself and does not use this title.
        auto hideTitle = [group = _canvasGroup](TitleTransitModule&) {
            group->SetAlpha(0);
            return Done();
        };
        co_await SceneManager::LoadModuleAsync<TitleTransitModule>(hideTitle);
    }
    BirthdayPageSaveData::Load().CheckAndUpdateTrialCard();
    HomePresenter::ResetTasks();
    co_await TutorialFlows::StartGameAsync();
}

Task<> TitlePresenter::EnterAsync() {
    co_await LogInAsync();
    co_await PrepareGameAsync();
}

Task<> TitlePresenter::OfferMovieAsync() {
    // A revision of 0 means that none has been received yet.
    if (RevisionManager::Instance().ServerRevision() == 0)
        co_await ApiClient::Create<ISystemService>().PingAsync(); // the response contains the revision of the files
    MoviePlayer::ShowAsync(ToText(DefinedGameTextType::PlayOpeningMovieConfirm), OPMovie).Forget();
}

Task<> TitlePresenter::OfferCacheClearAsync() {
    if (co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::ClearCacheConfirm))
        ClearCache();
}

Task<> TitlePresenter::OpenMenuAsync() {
    return WithPopupAsync<TitleMenuPopup>([this](TitleMenuPopup& menu) {
        menu.OnDeleteAccount() // it fires after the menu has been destroyed
            .Subscribe([this] {
                // The label is refreshed after the account has been forgotten, so that it does not
                // keep the deleted id.
                DeleteAccountCallback();
                ShowPlayerId();
            })
            .AddTo(*this);
        return menu.ShowAsync();
    });
}

// ---- local data

void TitlePresenter::DeleteAccountCallback() {
    LoginScope.End(); // otherwise cached records would be saved again
    LoginSaveData::Instance().ForgetAccount();
    Option::Current().ApplyVolumes();
    ClearCache();
}

void TitlePresenter::ClearCache() {
    // Forgetting the account is a separate step in DeleteAccountCallback, so the start button can
    // also use this for a player who keeps the account.
    RevisionManager::Instance().DeleteResourceList();
    Zarodor::AssetManagement::MasterLoader::ClearCacheAll();
    MovieModeSaveData::Delete();
    MovieModeSaveData::DeleteCache();
    MusicSelectSaveData::Delete();
    BeginnersMissionPresenter::ResetTutorialProgress();
}

} // namespace Zav
