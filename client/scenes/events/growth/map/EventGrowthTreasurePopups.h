#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Label.h"
#include "shared/events/GrowthMap.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class CardOverwriteComparator;
class ConsumeStockElement;
class FittedList;
class RewardIcon;

/// One of the offers of a treasure: an item, or a skill for a member.
class EventGrowthTreasureRewardSelectCellData {
  public:
    EventGrowthTreasureRewardSelectCellData(GrowthMember target, TreasureSelection selection, int index);

    const GrowthMember TargetMember;
    const TreasureSelection Selection;
    const int Index;         ///< names the offer to the server
    const int OwnedStockNum; ///< how many of the item the player had when it was offered

    bool IsSelect() const { return _isSelect; }
    void UpdateSelect(bool isSelected) { _isSelect = isSelected; }
    /// What the offer gives, or has given.
    std::string GetDescription(bool isDone) const;

  private:
    bool _isSelect = false;
};

using EventGrowthTreasureOffer = std::shared_ptr<EventGrowthTreasureRewardSelectCellData>;

class EventGrowthTreasureRewardSelectElement : public SelectableListItemViewBase<EventGrowthTreasureOffer> {
  public:
    void UpdateData(const EventGrowthTreasureOffer& data) override;

    MORE_FIELDS(SelectableListItemViewBase, _description, _icon, _skillLvBefore, _skillLvAfter, _comoparator,
                _stockElement, _selectedObj)

  private:
    Ptr<Label> _description;
    Ptr<RewardIcon> _icon;
    Ptr<Label> _skillLvBefore, _skillLvAfter; ///< are shown with their parent
    Ptr<CardOverwriteComparator> _comoparator;
    Ptr<ConsumeStockElement> _stockElement;
    Ptr<GameObject> _selectedObj;
};

class EventGrowthTreasureRewardSelectListView
    : public SelectableVerticalGridListManager<EventGrowthTreasureRewardSelectElement, EventGrowthTreasureOffer> {
  public:
    /// Marks this offer, and no other.
    void Select(const EventGrowthTreasureOffer& data);
};

/// Lets the player choose one of the offers. There is no other way out.
class EventGrowthTreasureRewardSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns the member whom the choice has changed, if any. Throws if the call fails; the choice is then still open.
    Task<std::optional<GrowthMember>> ShowAsync(EventMaster::Row eventMaster, GrowthTreasureCandidate data);

    /// Sends the choice, and gives the player what it brings.
    static Task<TreasureSelectResult> SelectRewardAsync(int eventId, int selectIndex);

    MORE_FIELDS(ZavPopupContentBase, _listFrame, _listView, _decideButton)

  private:
    struct Choice {
        EventGrowthTreasureOffer Offer;
        Completion<TreasureSelectResult> Result;
    };
    Task<> DecideAsync(int eventId, std::shared_ptr<Choice> choice);

    Ptr<FittedList> _listFrame;
    Ptr<EventGrowthTreasureRewardSelectListView> _listView;
    Ptr<Button> _decideButton;
};

/// Shows the offer that the player has chosen.
class EventGrowthTreasureRewardConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(EventGrowthTreasureOffer data);

    MORE_FIELDS(ZavPopupContentBase, _description, _cell)

  private:
    Ptr<Label> _description;
    Ptr<EventGrowthTreasureRewardSelectElement> _cell;
};

} // namespace Zav
