#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/Gauge.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/GachaDrawMaster.h"

// The bonuses of a gacha: items with every draw, and rewards for a number of draws. Each `ShowAsync` completes when the
// popup is open.

namespace engine {
class GridLayoutGroup;
class ScrollView;
} // namespace engine

namespace Zav {

class Tab;

/// The gachas whose draws count for the same rewards as those of this one; null if it has no such rewards.
GachaExtraBonusGroupMaster::Row FindExtraBonusGroup(const GachaMaster& gacha);

/// The bonus items for each draw of one draw button. Hidden if there are none.
class GachaDrawBonusStockCheckListView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/bonuses/DrawBonusStocks";

    void SetData(const GachaDrawMaster& drawMaster);

    FIELDS(_header, _scrollRect, _gridLayoutGroup, copied(_rewardIcon))

  private:
    Ptr<LoopText> _header;
    Ptr<ScrollView> _scrollRect;
    Ptr<GridLayoutGroup> _gridLayoutGroup;
    Ptr<RewardIcon> _rewardIcon;
    std::vector<Ptr<RewardIcon>> _icons;
    Zarodor::AutoCancellationTokenSource _headerLoopTextCanceller{*this};
};

class GachaDrawBonusStockCheckPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync(GachaMaster::Row gachaMaster);

    MORE_FIELDS(ZavPopupContentBase, _scrollRect, copied(_listBase))

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<ScrollView> _scrollRect;
    Ptr<GachaDrawBonusStockCheckListView> _listBase;
};

/// A reward for a number of draws, with the player's progress. Hidden without a reward.
class GachaExtraBonusCheckCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/bonuses/ExtraBonus";

    void SetData(const GachaExtraBonusDetailMaster& master, int currentDrawCount);

    FIELDS(_rewardIcon, _title, _gauge, _gaugeText, _completeObject)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Label> _title;
    Ptr<Gauge> _gauge;
    Ptr<Label> _gaugeText;
    Ptr<GameObject> _completeObject;
};

class GachaExtraBonusCheckPopup : public ZavPopupContentBase {
  public:
    /// Does nothing for a gacha without such rewards.
    Task<> ShowAsync(GachaMaster::Row gachaMaster, int currentDrawCount);

    MORE_FIELDS(ZavPopupContentBase, _scrollRect, _gachaNameText, _targetGachaListButton, copied(_cellBase))

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<ScrollView> _scrollRect;
    Ptr<LoopText> _gachaNameText;
    Ptr<Button> _targetGachaListButton;
    Ptr<GachaExtraBonusCheckCell> _cellBase;
};

/// Lists the gachas whose draws are counted together.
class GachaExtraBonusTargetListPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(GachaExtraBonusGroupMaster::Row groupMaster);

    MORE_FIELDS(ZavPopupContentBase, _text)

  private:
    Ptr<Label> _text;
};

/// Shows both kinds of bonuses, each on a tab.
class GachaBonusCheckPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync(GachaMaster::Row gachaMaster, int currentDrawCount);
    Task<> InitializeBonusStockAsync(GachaMaster::Row gachaMaster);
    Task<> InitializeExtraBonusAsync(GachaMaster::Row gachaMaster, int currentDrawCount);

    MORE_FIELDS(ZavPopupContentBase, _tab, _bonusStockRoot, _bonusStockScrollRect, copied(_listBase), _extraBonusRoot,
                _extraBonusScrollRect, _gachaNameText, _targetGachaListButton, copied(_cellBase))

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<Tab> _tab;
    Ptr<GameObject> _bonusStockRoot;
    Ptr<ScrollView> _bonusStockScrollRect;
    Ptr<GachaDrawBonusStockCheckListView> _listBase;
    Ptr<GameObject> _extraBonusRoot;
    Ptr<ScrollView> _extraBonusScrollRect;
    Ptr<LoopText> _gachaNameText;
    Ptr<Button> _targetGachaListButton;
    Ptr<GachaExtraBonusCheckCell> _cellBase;
};

} // namespace Zav
