#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "client/scenes/sugoroku/hand/SugorokuItemListModel.h"
#include "client/ui/lists/SelectableList.h"

namespace Zav {

class StockIcon;

struct SugorokuItemListContext {
    std::vector<int> CurrentCardMoveCounts; ///< of the cards in the hand
    int MaxStockSkillCount = 0;             ///< how many memories there are
    bool IsKeepSkillPhase = false;          ///< the player chooses a memory for a skill
};

/// An item or a memory, with a button to use it.
class SugorokuItemListCell : public Zarodor::List::ListItemViewBase<SugorokuItemListModel, SugorokuItemListContext> {
  public:
    void UpdateData(const SugorokuItemListModel& model) override;
    /// The use button.
    const Event<>& OnSelected() const { return _useButton->OnClick(); }

    FIELDS(_stockIcon, _itemName, _itemUseLimitText, _itemDescriptionText, _useButton)

  private:
    void ShowMemory(const SugorokuItemListModel& model);
    void ShowStock(const SugorokuItemListModel& model);

    Ptr<StockIcon> _stockIcon;
    Ptr<Label> _itemName, _itemUseLimitText, _itemDescriptionText;
    Ptr<Button> _useButton;
};

class SugorokuItemListView
    : public SelectableVerticalGridListManager<SugorokuItemListCell, SugorokuItemListModel, SugorokuItemListContext> {
  public:
    const Stream<SugorokuItemListModel>& OnClickedUseButton() const { return OnSelected(); }
};

/// The items of the board game and the skills that the player keeps.
class SugorokuItemListPopup : public ZavPopupContentBase {
  public:
    using CardPtr = std::shared_ptr<Card>;
    using Memories = OrderedMap<int, SugorokuSkillMemoryInfo>;

    using ZavPopupContentBase::ShowAsync;
    /// Shows what can be used on the board. `executeAction` uses an item; it is called after the popup has closed.
    Task<> ShowAsync(std::shared_ptr<SugorokuMapLayoutModel> mapLayoutModel,
                     std::vector<SugorokuActionCard> currentHandCards,
                     std::function<Task<>(SugorokuItemListModel)> executeAction);

    /// Keeps a skill that was won: in an empty memory, or in one that the player chooses. Returns whether it is kept.
    /// The card stands for those who could learn it.
    static Task<bool> ShowAsync(SugorokuSkillMemoryInfoResponse response, SugorokuExchangeSkillInfo exchangeSkillInfo,
                                CardPtr card);
    /// Lets the player choose the memory.
    Task<bool> ShowAsync(Memories skillMemoryInfos, SugorokuExchangeSkillInfo exchangeSkillInfo, CardPtr card);

    MORE_FIELDS(ZavPopupContentBase, _itemListView)

  private:
    static Task<bool> UpdateSugorokuSkillMemoryAsync(SugorokuSkillMemoryInfo memoryInfo, int skillMemoryId,
                                                     SugorokuExchangeSkillInfo exchangeSkillInfo, CardPtr card);
    /// Shows the rows, and calls `use` for a row whose button is pressed, one at a time.
    Task<> ShowRowsAsync(std::vector<SugorokuItemListModel> rows, SugorokuItemListContext context,
                         std::function<Task<>(SugorokuItemListModel)> use);
    Task<> UseOneAsync(std::function<Task<>(SugorokuItemListModel)> use, SugorokuItemListModel row);

    Ptr<SugorokuItemListView> _itemListView;
    bool _isUsing = false;
};

} // namespace Zav
