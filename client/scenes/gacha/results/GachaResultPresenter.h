#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "shared/masters/GachaDrawMaster.h"

namespace Zav {

class BackgroundModule;
class GachaRandomBonusPanel;
class GachaResultFooterAuditionView;
class GachaResultFooterNormalView;
class GachaResultInfoCarousel;
class GachaRoulettePanel;
class SimplePopup;
class StatusHeaderBillingModule;
struct GachaDrawData;
struct GachaResultInfoCarouselCellData;

/// Shows the cards of a draw, grants the bonuses that came with them, and offers the next actions.
class GachaResultPresenter : public FadeModuleBase, public MissionCompletedModule::DelaysMissionBanners {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using FadeModuleBase::InitializeAsync;
    /// If the player returns with the same data, the result is shown again without its announcements. A preliminary
    /// result is replaced by the newest one of the same draw, which can be decided only once.
    Task<> InitializeAsync(std::shared_ptr<GachaDrawData> gachaDrawData);
    Task<> OpenAsync() override;
    /// Reveals the cards.
    Task<> FinishOpenAsync() override;

    DECLARE_FIELDS

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_gachatop"); }

  private:
    GachaMaster::Row Gacha() const;
    int AuditionCount() const;
    bool CanAuditionGoOn() const;

    /// Only the back button leaves undecided cards, because it asks first.
    void PreventLeaving();
    void BindFooter();
    void ShowCashBackCampaign();
    void OnResultSelected(int index);
    std::vector<GachaResultInfoCarouselCellData> GetCarouselData();

    // Shows the popups that follow the first reveal, in order.
    Task<> ShowPopupsAsync();
    Task<> ShowExtraBonusesAsync();
    Task<> ShowDrawBonusStocksAsync();
    Task<> ChooseSelectBonusAsync();
    Task<> ShowRouletteAsync();
    Task<> ShowAuditionLimitAsync();
    Task<> ShowRandomBonusAsync();
    Task<> ShowPickupHitAsync();
    Task<> ConfirmShareAsync();

    Task<> ShareInsteadOfAsync(Ptr<SimplePopup> offer);
    Task<> ShareAsync();
    Task<> ShareWithCashBackAsync();
    Task<> OnBackAsync();
    void OnOk();
    void DrawOneMore(bool isReroll);
    void OnAuditionOk();
    Task<> ShowResultListAsync();
    Task<> UpdateMileageAsync(DateTime rateDate, bool requestPointUpdate);
    /// Returns what follows when a preliminary result is accepted. The player is only charged then.
    std::function<void()> WhenDecided();

    Ptr<BackgroundModule> _backgroundModule;
    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderBillingModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    Ptr<GachaResultInfoCarousel> _infoCarousel;
    Ptr<GachaResultFooterNormalView> _normalFooter;
    Ptr<GachaResultFooterAuditionView> _auditonFooter;
    Ptr<GachaRoulettePanel> _roulettePanel;
    Ptr<GachaRandomBonusPanel> _randomBonusPanel;
    Ptr<Button> _shareButton;
    Ptr<GameObject> _shareCampaignObject; ///< describes the refund for sharing
    Ptr<Image> _cashBackItemIcon;
    Ptr<Label> _cashBackCampaignText;

    std::shared_ptr<GachaDrawData> _gachaDrawData;
    std::optional<CancellationSource> _animationCancelTokenSource; ///< cancels the reveal
    int _sequence = 0;                                             ///< the result that an audition would accept
    bool _mustDecide = false; ///< whether the cards are those of a rerollable gacha, and were undecided at first
    bool _isSharing = false, _isLeaving = false;
};

} // namespace Zav
