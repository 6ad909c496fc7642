#pragma once
#include "client/app/screens/TransitionFadeModuleBase.h"
#include "client/ui/modules/NavigationUIModule.h"
#include "engine/draw/Camera.h"
#include "engine/ui/controls/Button.h"

namespace Shared {
struct UserClubResponse;
}

namespace Zav {

class BackButtonModule;
class CampaignButton;
class ClubBackgroundModule;
class FooterMenuModule;
class MenuButtonModule;
class MyClubView;
class OtherClubView;
class StatusHeaderModule;
class TitleHeaderModule;
struct LiveWayBack;

/// The club of the player or of another player.
class ClubPresenter : public TransitionFadeModuleBase, public INavigationUIModule {
  public:
    /// The state that the screen keeps while it is on the back stack.
    struct Context {
        /// An id below 1 selects the player's own club.
        explicit Context(int64_t ownerId);

        int64_t OwnerId;
        /// Whether the editor for set lists reopens with the screen, at the cell `PopupScrollIndex`.
        bool IsOpenMedleyListPopup = false;
        int PopupScrollIndex = 0;
        bool IsSharedSetList = false; ///< opened by a shared link
    };

    /// Opens a club; by default the player's own.
    static Task<> LoadAsync(int64_t ownerId = 0, bool isSharedSetList = false);
    /// Returns to the most recent club, or opens the player's own.
    static Task<> BackToAsync();
    /// For a live that returns as `BackToAsync` does.
    static LiveWayBack WayBack();

    using TransitionFadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Context> context);
    Task<> FinishOpenAsync() override;

    bool IsMineClub() const;
    /// Sets up the club for this screen again, after another use.
    Task<> FurnishAsync();
    void RenderNavigationUI(const Card* card) override;

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;
    MORE_FIELDS(TransitionFadeModuleBase, _myClubView, _otherClubView, _hideUIButton, _liveViewButton, _clubCamera,
                _campaignButtonBase, _navigationUiData)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Club); }

  private:
    /// Whether the transition from the current screen is covered.
    static bool IsCoveredFrom(const Zarodor::Scene::IModule* left, bool isMineClub);
    Task<> InitializeOwnAsync(std::shared_ptr<Context> context);
    Task<> InitializeOtherAsync(std::shared_ptr<Context> context);
    Task<> LeaveAsync();

    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    Ptr<FooterMenuModule> _footerMenuModule;

    Ptr<MyClubView> _myClubView;
    Ptr<OtherClubView> _otherClubView;
    Ptr<Button> _hideUIButton, _liveViewButton;
    Ptr<Camera> _clubCamera;
    Ptr<CampaignButton> _campaignButtonBase;
    NavigationUIConfigData _navigationUiData;

    std::shared_ptr<UserClubResponse> _data;
    Ptr<ClubBackgroundModule> _background;
};

} // namespace Zav
