#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/lists/ReusableList.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/rewards/RewardIcon.h"
#include "shared/masters/BoxGachaMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

struct BoxGachaJackpotListModel {
    explicit BoxGachaJackpotListModel(BoxGachaTableMaster::Row row);

    BoxGachaTableMaster::Row TableMaster;
    Shared::Reward Reward;
};

struct BoxGachaRewardListModel : BoxGachaJackpotListModel {
    BoxGachaRewardListModel(BoxGachaTableMaster::Row row, int leftCount)
        : BoxGachaJackpotListModel(std::move(row)), LeftCount(leftCount) {}

    int LeftCount = 0;
};

// ---- contents of the box

class BoxGachaCheckRewardListCellView : public Component {
  public:
    void SetData(const BoxGachaRewardListModel& row, const BoxGachaMaster& master);

    FIELDS(_rewardIcon, _getImages, _stockName, _stockNum, optional(_jackpotEffect))

  private:
    Ptr<RewardIcon> _rewardIcon;
    std::vector<Ptr<GameObject>> _getImages; ///< shown when none is left
    Ptr<Label> _stockName, _stockNum;
    Ptr<GameObject> _jackpotEffect;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

class BoxGachaCheckRewardListView : public ReusableList<BoxGachaCheckRewardListCellView> {
  public:
    void SetData(const std::vector<BoxGachaRewardListModel>& rows, const BoxGachaMaster& master);
};

/// Lists the rewards left in the box.
class BoxGachaCheckRewardPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(BoxGachaMaster::Row master, BoxGachaStatus status);

    MORE_FIELDS(ZavPopupContentBase, _rewardLists)

  private:
    std::vector<Ptr<BoxGachaCheckRewardListView>> _rewardLists; ///< the featured reward, then all others
};

// ---- results of a draw

class BoxGachaGetRewardListCellView : public Component {
  public:
    /// A reward with a description.
    using Entry = std::pair<Reward, std::string>;
    void SetData(const Entry& row);

    FIELDS(_rewardIcon, _text)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Label> _text;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

class BoxGachaGetRewardListView : public ReusableList<BoxGachaGetRewardListCellView> {
  public:
    void SetData(const std::vector<BoxGachaGetRewardListCellView::Entry>& rows);
};

/// Shows how many of each drawn reward are left.
class BoxGachaGetRewardPopup : public ZavPopupContentBase {
  public:
    /// A reward, and its count in the box before and after the draw.
    using Entry = std::tuple<BoxGachaTableMaster::Row, int, int>;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed.
    Task<> ShowAsync(std::vector<Entry> data);

    MORE_FIELDS(ZavPopupContentBase, _list)

  private:
    Ptr<BoxGachaGetRewardListView> _list;
};

// ---- choosing the featured reward

struct BoxGachaJackpotListContext {
    std::optional<BoxGachaJackpotListModel> SelectedData;
    bool IsConfirmed = false;

    /// 0 for none.
    int SelectedId() const { return SelectedData ? SelectedData->TableMaster->Id : 0; }
};

class BoxGachaJackpotListCellView
    : public SelectableListItemViewBase<BoxGachaJackpotListModel, std::shared_ptr<BoxGachaJackpotListContext>> {
  public:
    void UpdateData(const BoxGachaJackpotListModel& row) override;

    MORE_FIELDS(SelectableListItemViewBase, _nameText, _rewardIcon, _getImages, _selectedFrame)

  private:
    Ptr<LoopText> _nameText;
    Ptr<RewardIcon> _rewardIcon;
    std::vector<Ptr<GameObject>> _getImages; ///< shown if the player cannot receive the reward
    Ptr<GameObject> _selectedFrame;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this}, _nameLoopTextCanceller{*this};
};

class BoxGachaJackpotListView
    : public SelectableVerticalGridListManager<BoxGachaJackpotListCellView, BoxGachaJackpotListModel,
                                               std::shared_ptr<BoxGachaJackpotListContext>> {};

/// Lets the player choose the featured reward of a box.
class BoxGachaSelectJackpotPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. Returns the id of the confirmed row, or 0: the popup also closes when the
    /// player leaves the screen.
    Task<int> ShowAsync(std::vector<BoxGachaTableMaster::Row> jackpots);

    MORE_FIELDS(ZavPopupContentBase, _list)

  private:
    Task<> ConfirmAsync(std::shared_ptr<BoxGachaJackpotListContext> context);

    Ptr<BoxGachaJackpotListView> _list;
};

} // namespace Zav
