#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/ui/screens/DisableTransitionSceneBase.h"
#include "shared/live/LiveSE.h"

namespace Zav {

class LiveSEFavoriteView;
class LiveSEPackContentView;
class LiveSEPackListView;
class LiveSEPurchaseView;
class LiveSESettingEvaluationView;
class LiveSESettingModel;
class LiveSESettingNotesDesignPreview;
class SortFilterButtonView;
struct LiveSEPackModel;
struct LiveSEPackSaveData;

/// The screen on which the player fills a sound preset with sounds from packs, and buys packs.
class LiveSESettingPresenter : public DisableTransitionSceneBase {
  public:
    using DisableTransitionSceneBase::InitializeAsync;
    Task<> InitializeAsync(LiveSE preset, std::shared_ptr<LiveSEPackSaveData> saveData);
    Task<> OpenAsync() override;
    Task<> CloseAsync() override;

    MORE_FIELDS(DisableTransitionSceneBase, _sePackListView, _packContentView, _favoriteView, _purchaseView,
                _notePreview, _sortFilterButtonView, own(_evaluationView))

  protected:
    bool IsChanged() const override;
    std::string BackgroundTexturePath() const override { return "ondemand/livese_icon/Soundset_Bg.jpg"; }

  private:
    using Pack = std::shared_ptr<LiveSEPackModel>;

    void BindPackList();
    void BindSlots();
    void UpdatePackList();
    void ShowPack(const Pack& pack);
    void UpdateSettingViews(const Pack& packModel);
    void AssignSelectedSE(LiveSECategory slot);
    Task<> ShowSortFilterAsync();
    Task<> RecommendAsync();
    /// Saves the preset, makes it the active one, and leaves the screen.
    Task<> SaveAsync();
    Task<bool> ConfirmPurchaseAsync(Pack pack);
    Task<> PurchaseLiveSEPack(Pack pack);
    /// Fades the screen's music. Both rates are relative to the player's volume.
    static void FadeVolume(float fromRate, float toRate);

    Ptr<LiveSEPackListView> _sePackListView;
    Ptr<LiveSEPackContentView> _packContentView;
    Ptr<LiveSEFavoriteView> _favoriteView;
    Ptr<LiveSEPurchaseView> _purchaseView;
    Ptr<LiveSESettingNotesDesignPreview> _notePreview;
    Ptr<SortFilterButtonView> _sortFilterButtonView;
    Ptr<LiveSESettingEvaluationView> _evaluationView;
    std::shared_ptr<LiveSESettingModel> _model;
    std::shared_ptr<LiveSEPackSaveData> _saveData;
};

/// Opens the screen with the active preset.
class LiveSESettingDebugStarter : public ZavDebugStarter<LiveSESettingPresenter> {
  protected:
    Task<> InitializeAsync(LiveSESettingPresenter& scene) override;
};

} // namespace Zav
