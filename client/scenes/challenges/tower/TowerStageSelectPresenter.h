#pragma once
#include "client/data/live/TowerStageListData.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class RewardIcon;
class TowerBonusView;

/// A floor in the list.
class TowerStageListCell : public SelectableListItemViewBase<TowerStageListData> {
  public:
    using Base = SelectableListItemViewBase<TowerStageListData>;

    void UpdateData(const TowerStageListData& data) override;

    void Awake() override;

    MORE_FIELDS(Base, _rewardIcon, _getStamp, _name, _targetScore, _highScore, _lockPanel, copied(_jacketImage),
                _jacketContainer, _storey, _storeySprites)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<GameObject> _getStamp, _lockPanel;
    Ptr<Label> _name, _targetScore, _highScore;
    Ptr<RawImage> _jacketImage;
    Ptr<Transform> _jacketContainer;
    Ptr<Image> _storey;                                  ///< the floor from outside
    std::vector<std::shared_ptr<Sprite>> _storeySprites; ///< by status, for even floors and then for odd ones
    Zarodor::AutoCancellationTokenSource _canceller{*this}, _loadJacketCanceller{*this};
};

class TowerStageListView : public SelectableVerticalGridListManager<TowerStageListCell, TowerStageListData> {
  public:
    using ListBase::ScrollTo;
    /// Centres the floor.
    void ScrollTo(int index, float duration);
};

/// The floors of a tower, with the highest on top.
class TowerStageSelectPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    /// If the tower is closed, the player is told and returned to home, and the task is cancelled.
    Task<> InitializeAsync(TowerMaster::Row master);

    /// The floors from the door up, with the player's best scores by floor.
    static std::vector<TowerStageListData> CreateFloors(int towerId, const OrderedMap<int, int>& highScores);

    MORE_FIELDS(StandardSceneBase, _banner, _period, _bonusView, _listView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Ptr<RawImage> _banner;
    Ptr<Label> _period;
    Ptr<TowerBonusView> _bonusView;
    Ptr<TowerStageListView> _listView;
};

} // namespace Zav
