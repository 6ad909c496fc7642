#pragma once
#include "client/app/popups/SimplePopup.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "shared/events/EventBingo.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/Inventory.h"

namespace Zav {

class BingoCard;

/// The player's bingo card in full screen. It plays a draw, and lets the player exchange a card for the next one.
class BingoCardPanel : public FullScreenPopupContentBase {
  public:
    using Data = std::shared_ptr<BingoCardTypeData>;

    using FullScreenPopupContentBase::ShowAsync;
    /// Without data, the server is asked. `cardTypeData` is changed when squares open. Completes when the panel can be
    /// closed, after the draw.
    Task<> ShowAsync(EventMaster::Row eventMaster, Data cardTypeData = nullptr,
                     std::optional<BingoLottery> lottery = {});

    /// Every card that replaces the first one.
    const Stream<BingoModel>& OnNextCard() const { return _onNextCard; }

    FIELDS(_bingoCard, _rewardsButton, _nextCardButton, _closeButton, _specialBingoIcon, _header, _buttons)

  private:
    std::shared_ptr<BingoModel> Current() const;
    static bool IsFull(const BingoModel& model);

    Task<> OpenAsync(std::optional<BingoLottery> lottery);
    void BindButtons();
    /// Leads home when the event is over, without the panel.
    template <class T> Task<T> OrLeaveAsync(Task<T> call);

    Task<> AnimateAsync(EventMaster::Row eventMaster, std::shared_ptr<BingoModel> model, BingoLottery lottery);
    Task<> ShowRewardsAsync(BingoLottery lottery);
    Task<> CompleteCardAsync();
    /// Shows the card that the server has dealt after a full one.
    Task<> ShowDealtCardAsync();

    Task<> AskForNextCardAsync();
    Task<> SwitchAsync(Ptr<SimplePopup> dialog);

    void UpdateCardView();
    void UpdateNextCardButton(const BingoModel& model);
    void UpdateSpecialBingoIcon();

    Ptr<BingoCard> _bingoCard;
    Ptr<Button> _rewardsButton, _nextCardButton, _closeButton;
    Ptr<GameObject> _specialBingoIcon;
    Ptr<Label> _header;
    Ptr<GameObject> _buttons; ///< hidden during a draw

    EventMaster::Row _event;
    Data _data;
    Subject<BingoModel> _onNextCard;
    bool _existSpecialBingo = false, _isBusy = false;
};

/// Lets the player choose the type of the next card.
class BingoCardTypeSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns nothing when the popup is closed without a choice.
    Task<std::optional<BingoCardType>> ShowAsync(int eventId);

    MORE_FIELDS(ZavPopupContentBase, _normalCard, _specialCard)

  private:
    static constexpr std::string_view ImageFilePathFormat =
        "ondemand/event/bingo/select_button/bingo_select_{0}_{1}.png";

    Ptr<Button> _normalCard, _specialCard;
};

} // namespace Zav
