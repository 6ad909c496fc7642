#pragma once
#include "client/ui/lists/ContextList.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/missions/MissionDetailPopup.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/outgame/Missions.h"

namespace Zav {

class LoopText;
class SDCharacter;

/// The beginners' missions with the player's progress, by id.
using BeginnersMissionStates = std::map<int, std::pair<MissionDetailMaster::Row, MissionDetailState>>;

struct BeginnersMissionCellContext {
    int CurrentStep = 0;
    std::shared_ptr<const BeginnersMissionStates> MissionGroupStateDatas;
    MissionDetailMaster::Row CurrentChallengeMission;
    IMissionData MissionData;
};

class BeginnersMissionCell : public SelectableListItemViewBase<MissionDetailMaster::Row, BeginnersMissionCellContext> {
  public:
    void UpdateData(const MissionDetailMaster::Row& data) override;
    const MissionDetailMaster::Row& MissionDetail() const { return _missionDetail; }

    /// Plays the stamp animation for a mission whose reward was just received.
    Task<> PlayGetStampAnim();

    bool IsMissionComplete(const MissionDetailMaster::Row& data) const;
    int GetMissionConditionValue(const MissionDetailMaster::Row& data) const;

    FIELDS(own(_button), _selectFrame, _hotFrame, _getStamp, _clearStamp, _clearedStepCover, _getAnim, _rewardIcon)

  private:
    MissionDetailState GetState(const MissionDetailMaster::Row& data) const;

    Ptr<Image> _selectFrame, _hotFrame, _getStamp, _clearStamp;
    Ptr<GameObject> _clearedStepCover;
    Ptr<Animation> _getAnim; ///< drawn above the neighbouring cells
    Ptr<RewardIcon> _rewardIcon;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
    MissionDetailMaster::Row _missionDetail;
};

/// The beginners' missions in a row, with a small figure on the current one.
class BeginnersMissionCellListView
    : public ContextList<SelectableHorizontalGridListManager<BeginnersMissionCell, MissionDetailMaster::Row,
                                                             BeginnersMissionCellContext>,
                         BeginnersMissionCell, BeginnersMissionCellContext> {
    using List = ContextList<SelectableHorizontalGridListManager<BeginnersMissionCell, MissionDetailMaster::Row,
                                                                 BeginnersMissionCellContext>,
                             BeginnersMissionCell, BeginnersMissionCellContext>;

  public:
    /// Loads the progress and fills the list. The figure wears the given costume.
    Task<> InitializeAsync(int characterClothId);
    /// Collects the available rewards, one mission after another.
    Task<> RewardAnimationAsync();
    /// Marks the navigation steps of earlier missions as done, so that they are not shown again.
    Task<> UpdateToFirstNavigationOfNextMissionAsync();
    void RefreshTitleAndHint();

    /// The cell that shows a mission, or null while it is out of view.
    Ptr<BeginnersMissionCell> GetCell(const MissionDetailMaster& mission) const;
    /// The missions in the order in which players do them.
    static std::vector<MissionDetailMaster::Row> GetMissionDetails();
    using List::ScrollTo;
    void ScrollTo(int index, float duration);
    /// Moves the figure to a cell with a jump.
    Task<> SetCursorAsync(int index, float duration);

    MORE_FIELDS(List, _missionTitle, _missionHint, _missionCount, _sdCharacter, _sdCharacterRect)

  private:
    Task<> ClaimAsync(MissionDetailMaster::Row mission, int index);
    Task<Ptr<BeginnersMissionCell>> WaitForCellAsync(MissionDetailMaster::Row mission);
    void PlaceCursor(int index);
    void ShowCount(int missionCount);

    Ptr<LoopText> _missionTitle, _missionHint;
    Ptr<Label> _missionCount;
    Ptr<SDCharacter> _sdCharacter;
    Ptr<RectTransform> _sdCharacterRect; ///< a child of the list's content

    std::shared_ptr<const BeginnersMissionStates> _missionGroupStateDatas = std::make_shared<BeginnersMissionStates>();
    MissionDetailMaster::Row _currentMission; ///< the first mission without a collected reward, or else the last one
    Zarodor::AutoCancellationTokenSource _animationCanceller{*this}, _loopTextCanceller{*this};
    float _defaultCharacterYaxis = 0;
    int _currentStep = 0;
    int _lastIndex = 0;            ///< the index of the figure's cell
    int _currentMissionIndex = -1; ///< the last mission whose reward was received; -1 for none
    int _currentCharacterId = 0;
};

} // namespace Zav
