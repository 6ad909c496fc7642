#pragma once
#include "client/Namespace.h"
#include "client/ui/lists/ContextList.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/missions/MissionColorOverwriter.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/outgame/Missions.h"

namespace Zav {

class CharacterModule;
class Gauge;
class RewardIcon;

/// The state shared by the cells of a list.
struct MissionCellContext {
    /// By group. The owner of the list keeps it up to date.
    std::shared_ptr<const OrderedMap<int, MissionGroupState>> MissionGroupStateDataList;
    int ChallengeMusicId = 0;
    // Called in this order after a reward was collected:
    std::function<void(MissionCategory, int change)> OnAddCategoryBadge;
    std::function<Task<>()> OnCompleted;
    Ptr<Zav::CharacterModule> CharacterModule; ///< thanks the player for collecting a reward
    Shared::MileageRank MileageRank = Shared::MileageRank::Normal;
    bool IsMyMission = true; ///< rows of another player only show the progress
};

/// A row for a mission, or for the reward of a completed panel. For a panel the owner sets the fields itself.
struct MissionCellModel {
    MissionCellModel() = default;
    MissionCellModel(MissionDetailMaster::Row master, int currentValue);

    bool IsMissionComplete(const MissionCellContext& context) const;
    int GetMissionConditionValue(const MissionCellContext& context) const;
    bool IsMissionRewardReceived(const MissionCellContext& context) const;
    /// Returns an empty state for a mission that is missing in the context, because it has not begun.
    MissionDetailState GetState(const MissionCellContext& context) const;
    bool IsStepOpen(const MissionCellContext& context) const;
    /// Whether the player can collect the reward now.
    bool IsRewardWaiting(const MissionCellContext& context) const;

    int CurrentValue = 0, ConditionValue = 0;
    AchieveState State = AchieveState::None; ///< only for a panel's row
    MissionCategory Category = MissionCategory::Achievement;
    MissionDetailMaster::Row DetailMaster; ///< null for a panel's row
    std::string Title;
    int GroupId = 0;
    int PanelId = 0; ///< only for a panel's row
    std::vector<RowOf<RewardMaster>> Rewards;
    int Step = 0;
    CommandMaster::Row Command;
    int CommandId = 0; ///< opens the screen where the mission is done; 0 if there is none
    std::string CommandArgument;
};

/// The list's `OnSelected` is the click on the challenge button.
class MissionCell : public SelectableListItemViewBase<MissionCellModel, MissionCellContext> {
  public:
    void UpdateData(const MissionCellModel& data) override;
    Task<> RequestReceiveAsync();
    /// Replaces the images that are specific to the row's group.
    Task<> OverwriteImagesAsync();

    void Awake() override;

    FIELDS(_button, _title, _rewardIcon, _buttonText, _gauge, _gaugeValueText, _notArrivalText, _getCover,
           _receiveButton, _receiveButtonText, _overwriteImages, optional(_colorOverwriter))

  private:
    bool CanChallenge() const;
    std::string GetClosedStepText() const;
    void Challenge();
    void OverwriteColors();

    Ptr<Label> _title, _buttonText, _gaugeValueText, _notArrivalText, _receiveButtonText;
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Gauge> _gauge;
    Ptr<GameObject> _getCover;
    Ptr<Button> _receiveButton;
    std::vector<Ptr<Image>> _overwriteImages; ///< by `MissionUIImageOverwriteType`; may have gaps
    Ptr<MissionColorOverwriter> _colorOverwriter;
    MissionCellModel _model;
    bool _isReceiving = false;
    Zarodor::AutoCancellationTokenSource _rewardCanceller{*this}, _overwriteCanceller{*this};
};

class MissionCellListView
    : public ContextList<SelectableVerticalGridListManager<MissionCell, MissionCellModel, MissionCellContext>,
                         MissionCell, MissionCellContext> {};

} // namespace Zav
