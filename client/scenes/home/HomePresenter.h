#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/NavigationUIModule.h"

namespace Shared {
struct HomeDataResponse;
struct Information;
} // namespace Shared

namespace Zav {

class CampaignButton;
class CharacterModule;
class FooterMenuModule;
class HomeAndMenuButtons;
class HomeBackgroundView;
class HomeEventView;
class HomeNotifyIconsView;
class MenuButtonModule;
class StatusHeaderModule;
class TutorialMissionBalloon;
class VadozaderCharacterSupportRankingCarousel;
class VadozaderThemeCarousel;

/// The home screen. What it announces on arrival is in `HomeNotices.cpp`.
class HomePresenter : public FadeModuleBase, public INavigationUIModule {
  public:
    static constexpr int MaxCampaignButtons = 3;

    using OpenTask = std::function<Task<>()>;

    /// Queues a notice that is shown when the screen is open. A task that opens another screen must end with
    /// `OperationCanceled`.
    static void AddOpenTask(OpenTask task);
    /// Drops the queued notices and the record of unlocked features.
    static void ResetTasks();

    /// Updates the state of the beginners' missions from the home data.
    static Task<> RefreshTutorialMissionInfo(const HomeDataResponse& homeResponse);
    static bool IsShowBeginnersButton();
    static int UnrewardedBeginnerMissionCount();
    static bool BeginnerButttonInitialized();

    /// Refreshes the badges of presents and notices.
    Task<> RefreshAfterFlierAsync() { return UpdatePresentAsync(); }
    void RenderNavigationUI(const Card* card) override;

    Task<> InitializeAsync() override;
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;
    void Update() override;

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;
    FIELDS(_background, _buttonsView, _notifyView, _eventView, _campaignButtonBase, _navigationUiData,
           _tutorialMissionBalloon, _vadozaderRankingCarousel, _vadozaderThemeCarousel)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Home); }

  private:
    Task<> GetHomeDataAsync();
    Task<> UpdatePresentAsync();
    /// Fills the banners of the fan activity, and queues the news about its rankings.
    void ShowVadozaderInfo();
    void BindButtons();
    void SetUpAutoHide();
    Task<> HideUiAsync();

    // Announcements cover the screen while it loads:
    Task<> ShowAnnouncementsAsync();
    Task<> TryAnnounceAsync(OpenTask announcement);
    template <class T> Task<Ptr<T>> LoadModuleAsync(SceneManager::Initializer<T> initializer);
    Task<> ShowCampaignBonusesAsync();
    Task<> ShowLoginBonusesAsync();
    Task<> UnloadLoginModuleAsync();

    // Notices are shown one after another when the screen is open:
    static void ClearOpenTasks();
    void QueueOpenTasks();
    Task<> ShowNoticesAsync();
    Task<> ShowOpenTasksAsync();
    Task<> TryNoticeAsync(OpenTask notice);
    Task<> NotifyNextMileageRankAsync();

    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    Ptr<CharacterModule> _characterModule;
    Ptr<FooterMenuModule> _footerMenu;

    Ptr<HomeBackgroundView> _background;
    Ptr<HomeAndMenuButtons> _buttonsView;
    Ptr<HomeNotifyIconsView> _notifyView;
    Ptr<HomeEventView> _eventView;
    Ptr<CampaignButton> _campaignButtonBase;
    Ptr<TutorialMissionBalloon> _tutorialMissionBalloon;
    Ptr<VadozaderCharacterSupportRankingCarousel> _vadozaderRankingCarousel;
    Ptr<VadozaderThemeCarousel> _vadozaderThemeCarousel;
    NavigationUIConfigData _navigationUiData;

    std::shared_ptr<HomeDataResponse> _data;
    Ptr<Zarodor::Scene::IModule> _loginModule; ///< the last announcement, which stays until the screen has faded in
    bool _isCheckingMileage = false;

    std::optional<float> _autoHideSeconds;
    float _secondsUntilHide = 0;
    bool _isUiHidden = false;
};

} // namespace Zav
