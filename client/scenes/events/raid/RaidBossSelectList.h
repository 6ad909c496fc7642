#pragma once
#include "client/ui/controls/Gauge.h"
#include "client/ui/lists/CenteredList.h"
#include "client/ui/lists/ReusableList.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/EventRaid.h"

namespace Zav {

class RewardIcon;

struct RaidBossSelectListContext {
    bool IsMulti = false;
    bool IsBossSelect = false; ///< otherwise the bosses that the player has fought
    /// The player's lives against each boss today. They decide which bonus on drops comes next.
    std::optional<OrderedMap<int, int>> TodayAttackCounts;
};

/// A reward that a boss may drop.
class RaidBossSelectCellDropStockListCell : public Component {
  public:
    void SetData(const RaidBossDropInfo& data);

    FIELDS(_icon, _rareFrame)

  private:
    Ptr<RewardIcon> _icon;
    Ptr<GameObject> _rareFrame;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

class RaidBossSelectCellDropStockList : public ReusableList<RaidBossSelectCellDropStockListCell> {
  public:
    void SetData(const std::vector<RaidBossDropInfo>& infos);
};

/// A boss, and what it may drop.
using RaidBossSelectItem = std::pair<RaidBossInfo, std::vector<RaidBossDropInfo>>;

class RaidBossSelectCell : public SelectableListItemViewBase<RaidBossSelectItem, RaidBossSelectListContext> {
  public:
    void UpdateData(const RaidBossSelectItem& data) override;

    MORE_FIELDS(SelectableListItemViewBase, _dropBonuses, _dropBonusView, _dropStockList, _roomTypeHeader, _bossNumber,
                _hpPercentageBeforePoint, _gauge, _dimmerOverlay, _backgroundImage, _showRankingButton)

  private:
    void ShowDropBonus(const RaidBossMaster& boss);

    std::vector<std::shared_ptr<Sprite>> _dropBonuses; ///< for the first lives of a day
    Ptr<Image> _dropBonusView;
    Ptr<RaidBossSelectCellDropStockList> _dropStockList;
    Ptr<Label> _roomTypeHeader, _bossNumber, _hpPercentageBeforePoint;
    Ptr<GaugeMilestone> _gauge;
    Ptr<GameObject> _dimmerOverlay;
    Ptr<RawImage> _backgroundImage;
    Ptr<Button> _showRankingButton;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

/// Bosses side by side.
class RaidBossSelectListView : public CenteredList<RaidBossSelectCell, RaidBossSelectItem, RaidBossSelectListContext> {
  public:
    /// Frames a boss of the list. A single one needs no frame.
    void Select(const RaidBossInfo& info);

    MORE_FIELDS(CenteredList, optional(_cellCursor))

  private:
    Ptr<RectTransform> _cellCursor;
};

} // namespace Zav
