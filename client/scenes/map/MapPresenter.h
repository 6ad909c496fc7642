#pragma once
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"

namespace Zav {

class AreaMap;
class CampaignButton;
class ExpDiffModel;
class MapExpGaugeView;
class MapLoadingView;
class NormalMap;
struct MapCharacterData;

/// The town: a map with its characters, and the area map for choosing another one.
class MapPresenter : public FadeModuleBase, public INavigationUIModule {
  public:
    struct Context {
        /// The character whose birthday hall was opened, or 0. When the player returns, the choice of halls is opened
        /// again.
        int BirthdayHallCharacterId = 0;
    };

    MODULES(FadeModuleBase, _backButtonModule, _titleHeaderModule, _statusHeaderModule, _menuButtonModule,
            _footerMenuModule)

    /// Opens the screen with a new context.
    static Task<> LoadAsync();

    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Context> context);
    Task<> FinishOpenAsync() override;
    /// For a visit that the player cannot skip.
    void DisableHeaders();
    void RenderNavigationUI(const Card* card) override { _navigationUIConfigData.SetSpriteAsync(card).Forget(); }

    /// Shows the model's current map.
    Task<> ShowAsync();
    Task<> ShowAreaMapAsync();
    Task<> CloseAreaMapAsync();
    /// Plays a character's conversation, then shows the gains.
    Task<> InvokePushCharacterAsync(std::shared_ptr<MapCharacterData> character);
    Task<> ShowBirthdayHallSelectPopupAsync();
    void UpdateNewCountBalloon();

    FIELDS(_normalMap, _areaMap, _loadingScreen, _areaMapButton, _expGaugeView, _newCountBalloon, _newCountText,
           _hideUIButton, _uiCanvasGroup, _areaButtonCanvasGroup, _campaignButtonBase, _navigationUIConfigData)

  private:
    void BindControls();
    /// Returns everything that is drawn above the map.
    std::vector<Ptr<CanvasGroup>> GetInterface() const;
    void OnPushSymbol(int mapId);
    /// Closes the area map. If the current map could not be built before, it is built first.
    Task<> ReturnToMapAsync();
    /// Runs a step with input blocked, behind a still image of the screen.
    Task<> BehindCoverAsync(std::function<Task<>()> step);
    Task<> BuildNormalMapAsync();
    Task<> BuildAreaMapAsync();
    void StartOpeningMove();
    Task<> SetActiveAreaMapButtonAsync(bool isActive);
    Task<> FadeCharactersAsync(bool isShown);
    Task<> ShowExperienceAsync(OrderedMap<int, Level> unitLevelsBefore, int spotId);

    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    Ptr<FooterMenuModule> _footerMenuModule;

    Ptr<NormalMap> _normalMap;
    Ptr<AreaMap> _areaMap;
    Ptr<MapLoadingView> _loadingScreen;
    Ptr<Button> _areaMapButton, _hideUIButton;
    Ptr<MapExpGaugeView> _expGaugeView;
    Ptr<GameObject> _newCountBalloon;
    Ptr<Label> _newCountText;
    Ptr<CanvasGroup> _uiCanvasGroup, _areaButtonCanvasGroup;
    Ptr<CampaignButton> _campaignButtonBase;
    NavigationUIConfigData _navigationUIConfigData;

    std::shared_ptr<Context> _context;
    Tween _areaButtonFade;
    bool _isTalking = false;
};

/// Lists the features unlocked by a rank-up after a conversation, if any.
struct MapUnlockByRankUpPopup {
    static Task<> ShowAsync(const ExpDiffModel& expDiff);
};

} // namespace Zav
