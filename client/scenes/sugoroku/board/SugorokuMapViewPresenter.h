#pragma once
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "client/scenes/sugoroku/hand/SugorokuItemModel.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class SugorokuBlockActionView;
class SugorokuEnemySelectView;
class SugorokuMapActionCardView;
class SugorokuMapActionStatusView;
class SugorokuMapBackgroundView;
class SugorokuMapBlockSetter;
class SugorokuMapCharacterSetter;
class SugorokuMapDeckView;
class SugorokuMapView;
class SugorokuNodePath;
class SugorokuWarpBus;
struct SugorokuItemListModel;

/// The board of the board game, on which the player makes a run.
///
/// All that a played card leads to is one turn (`TakeTurnAsync`): the walk, the effect of the block, and what is left
/// of them when the board opens again. A step of a turn returns whether it has left the board; then nothing more
/// happens here. Each topic has a source file of its own.
class SugorokuMapViewPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    /// Shows the run as the server has it.
    Task<> InitializeAsync(int mapId, bool isAfterDeckSelect);
    /// Begins a run with the deck that the server has, or goes on with the one that has begun. The cards are those of
    /// the deck.
    static Task<> StartRunAsync(int mapId, SugorokuCards cards);
    /// Opens the run on a map, or the list of maps if there is none.
    static Task<> LoadRunAsync(int mapId);
    /// Ends the run on a map for good, and returns to the list of maps.
    static Task<> EndRunAsync(int mapId);
    /// Returns from a live. Its result is shown once.
    Task<> InitializeWithDataAsync(std::shared_ptr<const LiveResultData> liveResultData);
    Task<> FinishOpenAsync() override;
    Task<> CloseAsync() override;

    MORE_FIELDS(StandardSceneBase, _mapView, _backgroundView, _actionCardView, _mapDeckView, _actionStatusView,
                _blockActionView, _enemySelect, _sugorokuMapBlockSetter, _sugorokuMapCharacterSetter, _warpBus)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::None; }

  private:
    static constexpr const char* DefaultBGMName = "bgm_0003";
    static constexpr int DefaultShineNodeCount = 1;
    static constexpr double WarpMoveSeconds = 380 / 60.0;

    using MoveResponse = SugorokuMoveToResponse;

    // ---- SugorokuMapViewPresenter.cpp: opening, and turns
    Task<> BuildBoardAsync(int mapId, SugorokuCards cards);
    void BindButtons();
    Task<> UseItemAsync(SugorokuItemEffectType itemType);
    /// Runs a turn, or a step that changes the run. The hand, the items and the ways out are locked meanwhile. After an
    /// error the board is loaded again, because the server may be further. What fails then waits for the next opening.
    Task<> TakeTurnAsync(std::function<Task<bool>()> turn, bool isResumption = false);
    Task<bool> SelectedActionCardAndMoveAsync(SugorokuActionCard card, bool isLeftOff);
    bool CanPlayCard() const;
    void SetHeaderUI(bool isActive);
    /// Hides the headers until the result is disposed of.
    Disposable HideHeaderUI();
    void SetInteractable(bool interactable);

    // ---- SugorokuMapViewWalk.cpp
    Task<MoveResponse> MoveToAsync(std::optional<int> useActionCardIdx, std::optional<int> branchGridId);
    /// Returns the last answer; empty for the rest of a move that asked for nothing.
    Task<std::optional<MoveResponse>> MoveBlockAsync(SugorokuActionCard card, bool isLeftOff);
    Task<int> ChooseBranchAsync(std::vector<int> gridIds);
    Task<> MoveWarpAsync(int warpGridId);
    /// Lights the ways that a card with so many steps can take.
    void ShineNodePathGraphic(int moveCount);
    void ResetRouteShines();

    // ---- SugorokuMapViewActions.cpp: what happens on a block
    Task<bool> FinishMoveAsync(MoveResponse moveResponse);
    Task<bool> ExecuteBlockActionAsync(SugorokuBlockType blockType, MoveResponse response);
    Task<> PlayStoryAsync(int episodeId);
    Task<bool> ExecuteQuestionBlockAsync();
    Task<bool> ExecuteVersusBlockAsync(std::vector<SugorokuLive> lives, bool isStrong);
    Task<bool> FinishGoalAsync();
    Task<> AfterLiveGrowthAsync(SugorokuBlockType playAnimType);
    Task<> ParameterUpAnimationAsync(SugorokuBlockType blockType, SugorokuMemberGrowthResponse response);

    // ---- SugorokuMapViewResume.cpp: what was left when the board was closed
    Task<bool> ResumeAsync(SugorokuMapStatusResponse status);
    Task<bool> ResumeLiveAsync(SugorokuMapStatusResponse status);
    Task<bool> ShowLiveResultAsync(SugorokuMapStatusResponse status, std::shared_ptr<const LiveResultData> result);
    /// Lets the members grow, or settles the fight with a strong opponent.
    Task<> EndLiveAsync();

    // ---- SugorokuMapViewLives.cpp
    static Task<> ShowVersusResultAsync(SugorokuLiveResultInfo result);
    /// Opens the song selection for a live of the board.
    Task<> StartLiveAsync(SugorokuLive live);
    /// Returns nothing when the player gives up.
    Task<std::optional<SugorokuLive>> SelectVSLiveBlockAsync(std::vector<SugorokuLive> lives);
    Task<> ExecuteStrongEnemyFinishLiveActionAsync();

    // ---- SugorokuMapViewItems.cpp: items, and skills that were won
    Task<> ExecuteSugorokuItemUsing(SugorokuItemListModel model);
    void ApplyItemUse(const BaseSugorokuItemUseResponse& response);
    Task<> ExchangeAllCardAsync(int stockId);
    Task<> ExchangeHandAndDoubleMoveCountAsync(int stockId);
    Task<> GetBonusByUseItemAsync(int stockId);
    /// Opens the deck selection. The item is spent when the player decides there.
    Task<> ModifyMemberDeckAsync(int stockId);
    void ShowItemList();
    /// Returns false when the player has not decided.
    static Task<bool> SkillExchangeAsync(SugorokuExchangeSkillInfo exchangeSkillInfo);

    Ptr<SugorokuMapView> _mapView;
    Ptr<SugorokuMapBackgroundView> _backgroundView;
    Ptr<SugorokuMapActionCardView> _actionCardView;
    Ptr<SugorokuMapDeckView> _mapDeckView;
    Ptr<SugorokuMapActionStatusView> _actionStatusView;
    Ptr<SugorokuBlockActionView> _blockActionView;
    Ptr<SugorokuEnemySelectView> _enemySelect;
    Ptr<SugorokuMapBlockSetter> _sugorokuMapBlockSetter;
    Ptr<SugorokuMapCharacterSetter> _sugorokuMapCharacterSetter;
    Ptr<SugorokuWarpBus> _warpBus;

    bool _isReverse = false;                      ///< the pin moves against the direction of the layout
    SugorokuMapStatusResponse _mapStatusResponse; ///< as the board opened
    SugorokuFreeTrialInfo _freeTrialInfo;
    std::shared_ptr<SugorokuMapLayoutModel> _mapModel;
    std::shared_ptr<SugorokuItemModel> _itemModel = std::make_shared<SugorokuItemModel>();
    std::shared_ptr<const LiveResultData> _liveResultData; ///< of the live that has just ended
    std::vector<Ptr<SugorokuNodePath>> _selectedPaths;     ///< those that are lit
    bool _isMoving = true;                                 ///< a turn is running; also until the board is open
};

} // namespace Zav
