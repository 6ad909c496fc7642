#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/GachaMaster.h"

namespace engine {
class AspectRatioFitter;
} // namespace engine

namespace Shared {
struct GachaExtraBonusGroupMaster;
struct GachaStatus;
} // namespace Shared

namespace Zav {

class BackButtonModule;
class GachaBonusGauge;
class GachaButton;
class GachaCarousel;
class GachaFixedEffectRoulettePanel;
class GachaTopAuditionView;
class GachaTopBackground;
class GachaTopModel;
class GachaTopRemasterSelectPickUpView;
class GachaTopSlidingWindow;
class LoopText;
class MenuButtonModule;
class RewardIcon;
class StatusHeaderBillingModule;

/// The screen for choosing and drawing gachas.
class GachaTopPresenter : public FadeModuleBase, public MissionCompletedModule::DelaysMissionBanners {
  public:
    struct Context {
        /// Opens with the gacha shown last. Otherwise a gacha with a free draw, a pending audition, or a new one is
        /// preferred.
        bool ForceSelectLastCheckedGachaIndex = true;
    };

    static constexpr double AutoChangeIllustSeconds = 7;

    /// Opens the screen.
    static Task<> LoadAsync(Context context);

    using FadeModuleBase::InitializeAsync;
    /// The screen updates the context, so that it opens with the gacha shown last when the player returns.
    Task<> InitializeAsync(std::shared_ptr<Context> context);
    Task<> InitializeAsync(Context context) { return InitializeAsync(std::make_shared<Context>(context)); }
    Task<> FinishOpenAsync() override;

    Task<> UpdateGachaViewAsync(GachaMaster::Row master);
    static void UpdateSaveData(const GachaMaster& gacha);
    void UpdateButtonState();
    void PlayAutoChangeIllust();
    Task<> HideUiAsync();
    void GetCanvasesToHide();

    void Update() override;

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;
    MORE_FIELDS(FadeModuleBase, _carousel, copied(_gachaButtonBase), copied(_mainGachaButtonBase), _container,
                _infoButton, _pickupCardsButton, _costumeButton, _illustChangeButton, _illustChangeCoverButton,
                _campaignButton, _bonusStockCheckButton, _fesRouletteConfirmButton, _remasterGachaSelectBonusButton,
                _summary, _term, _background, _slidingWindow, _selectableCardBonusGauge, _cardFitter, _auditionView,
                _fesGachaPanel, _remasterSelectView, _interactableUiCanvasGroup, _extraBonusIcon,
                _extraBonusRequiredCountText, _emptyMessage)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_gachatop"); }

  private:
    GachaMaster::Row Selected() const;
    void BindButtons();
    void BindModel();
    void ShowNextIllust();
    void ToggleCostume();

    void RenderDrawButtons(const GachaMaster& gacha);
    void RenderExtraBonus(const GachaMaster& gacha);
    Task<> ShowDetailAsync();
    Task<> ShowBonusesAsync();
    Task<> ShowAuditionResultAsync(RowOf<GachaDrawMaster> draw);

    Task<> UpdateBackgroundAsync();
    Task<> ShowSelectMaxValueNoticesAsync();
    Task<> OfferSelectBonusesAsync();
    Task<> ExplainAuditionsAsync();
    void ContinueTutorial();
    Task<> RefreshStatusAsync();

    Ptr<BackButtonModule> _backButtonModule;
    Ptr<StatusHeaderBillingModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;

    Ptr<GachaCarousel> _carousel;
    Ptr<GachaButton> _gachaButtonBase, _mainGachaButtonBase;
    Ptr<Transform> _container; ///< contains the draw buttons
    Ptr<Button> _infoButton, _pickupCardsButton, _costumeButton, _illustChangeButton;
    Ptr<Button> _illustChangeCoverButton; ///< covers the card
    Ptr<Button> _campaignButton, _bonusStockCheckButton, _fesRouletteConfirmButton, _remasterGachaSelectBonusButton;
    Ptr<LoopText> _summary;
    Ptr<Label> _term;
    Ptr<GachaTopBackground> _background;
    Ptr<GachaTopSlidingWindow> _slidingWindow;
    Ptr<GachaBonusGauge> _selectableCardBonusGauge;
    Ptr<AspectRatioFitter> _cardFitter;
    Ptr<GachaTopAuditionView> _auditionView;
    Ptr<GachaFixedEffectRoulettePanel> _fesGachaPanel;
    Ptr<GachaTopRemasterSelectPickUpView> _remasterSelectView;
    Ptr<CanvasGroup> _interactableUiCanvasGroup;
    Ptr<RewardIcon> _extraBonusIcon; ///< its parent contains the whole display
    Ptr<Label> _extraBonusRequiredCountText;
    Ptr<GameObject> _emptyMessage; ///< shown while no gacha is open

    std::shared_ptr<GachaStatus> _status;
    std::shared_ptr<GachaTopModel> _model;
    bool _isStatusOld = false; ///< the status must be reloaded, because a bonus was chosen
    bool _isBackgroundDue = false, _isUpdatingBackground = false, _isOpen = false;
    std::optional<double> _nextIllustTime; ///< the time of the next automatic change of the illustration
    bool _isUiHidden = false;
    std::vector<Ptr<CanvasGroup>> _canvasesToHide;
    Zarodor::AutoCancellationTokenSource _campaignBannerCanceller{*this}, _summaryLoopTextCanceller{*this};
};

} // namespace Zav
