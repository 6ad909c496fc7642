#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/map/QuestMapModel.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Shared {
struct Inventory;
}

namespace Zav {

class PreLiveOptionView;
class QuestMapBackgroundObject;
class QuestMapBlockListView;
class QuestMapCarousel;
class QuestMapHotReward;
class QuestMapMissionPanel;

/// The road of a tour: its blocks, what the selected one asks for, and the way to the other tours.
class QuestMapPresenter : public FadeModuleBase {
  public:
    MODULES(FadeModuleBase, _titleHeaderModule, _menuButtonModule, _backButtonModule)

    /// Opens a tour, or the one that the player saw last. The model is made here, because the initializer runs again
    /// when the player comes back.
    static Task<> LoadAsync(QuestMapMaster::Row map = nullptr);

    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<QuestMapModel> model);
    Task<> OpenAsync() override;
    /// After a live, shows what was won, and moves on to the next block or tour.
    Task<> FinishOpenAsync() override;
    Task<> CloseAsync() override;

    /// Whether another play can be bought for the selected block.
    bool CanRecovery() const;

    MORE_FIELDS(FadeModuleBase, _mapTransform, _view, _missionPanel, _carousel, _playableCountText, _startButton,
                _musicSelectButton, _musicSelectButtonText, _startLockText, _recoveryStockIcon, _recoveryStockValueText,
                _hotReward, _weeklyResetObj, _textWeeklyReset, _preLiveOptionView)

  private:
    // ---- the views (QuestMapPresenter.cpp)
    Task<> LoadStatusAsync(bool returnFromResult);
    void ShowFirstMap();
    void Listen();
    /// Shows the model's tour with its scenery.
    Task<> LoadMapAsync();
    /// The same behind a loading mark.
    Task<> ReloadMapAsync();
    void UpdateView();
    void SetQuestStartButton();
    void UpdateMissionPanel();
    void ShowRecovery(bool isOpen);
    void PlayMapMusic();
    /// When the selected block can be played.
    DateTime GetOpeningDate() const;

    // ---- the start (QuestMapPresenterStart.cpp)
    Task<> OnPushDecideButton();
    /// Buys another play. Returns whether the server has granted it now, or nothing if the player cannot go on.
    Task<std::optional<bool>> RecoverAsync();
    /// Returns whether the player agrees to the price, and the name of the item.
    static Task<std::pair<bool, std::string>> ConfirmRecoveryPlayCountAsync(QuestMapMaster::Row master);
    Task<> StartLiveAsync(bool afterRecovery);

    // ---- the way back (QuestMapPresenterReturn.cpp)
    Task<> ShowResultAsync(std::shared_ptr<const Inventory> won);
    Task<> ProceedAsync();
    Task<> CompleteMapAsync();

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    Ptr<BackButtonModule> _backButtonModule;

    Ptr<Transform> _mapTransform; ///< contains the scenery
    Ptr<QuestMapBlockListView> _view;
    Ptr<QuestMapMissionPanel> _missionPanel;
    Ptr<QuestMapCarousel> _carousel;
    Ptr<Label> _playableCountText, _musicSelectButtonText;
    Ptr<Button> _startButton, _musicSelectButton;
    Ptr<Label> _startLockText;        ///< shown with its parent
    Ptr<RawImage> _recoveryStockIcon; ///< shown with its parent
    Ptr<Label> _recoveryStockValueText;
    Ptr<QuestMapHotReward> _hotReward;
    Ptr<GameObject> _weeklyResetObj;
    Ptr<Label> _textWeeklyReset;
    Ptr<PreLiveOptionView> _preLiveOptionView;

    std::shared_ptr<QuestMapModel> _model;
    QuestMapMaster::Row _shownMap; ///< differs from the model's while the list of tours moves
    Ptr<QuestMapBackgroundObject> _background;
    Ptr<Button> _decideButton; ///< the one of the two that is shown
    std::vector<QuestMapStatus> _statuses;
    std::shared_ptr<const Inventory> _won; ///< by the live that the player comes from
    Zarodor::AutoCancellationTokenSource _musicCanceller{*this};
    bool _retryLotteryFlag = false; ///< the server has drawn songs again
    bool _isExistChart = false;     ///< the selected block has a song of its own
    bool _isOpen = false, _isStarting = false, _isMovingOn = false;
};

} // namespace Zav
