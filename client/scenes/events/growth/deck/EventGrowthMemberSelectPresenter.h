#pragma once
#include "client/scenes/events/growth/deck/EventGrowthDeckEditSceneBase.h"
#include "shared/masters/GrowthMasters.h"

namespace Zav {

class CardIconAndParametersView;
class CardOverwriteComparator;
class EventGrowthCardListView;
class ExchangeItemRequiredView;

/// The choice of a member for a slot, among those that the event offers. Some have to be unlocked with an item.
class EventGrowthMemberSelectPresenter : public EventGrowthDeckEditSceneBase {
  public:
    Task<> RequestSaveDeckAsync(int index);
    /// Returns whether the player agrees to the price. If they cannot pay it, they are told so.
    Task<bool> ConfirmUnlockAsync();
    Task<> UnlockMemberAsync();

    MORE_FIELDS(EventGrowthDeckEditSceneBase, _beforeCardView, _afterCardView, _cardSkillView, _listView, _decideButton,
                _unlockButton, _requireStockView)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    using CardPtr = std::shared_ptr<Card>;

    /// 0 until a card is picked.
    int MemberCardId() const { return _selectedCard ? _selectedCard->Id : 0; }
    void FindBlockedCharacters();
    bool IsLocked(const Card& card) const;
    bool IsSelectable(const Card& card) const;
    void InitializeList();
    void Pick(CardPtr card, bool isLocked);
    void UpdateButtons(bool isLocked);
    void ShowChange();
    Task<> UnlockAsync();

    Ptr<CardIconAndParametersView> _beforeCardView, _afterCardView;
    Ptr<CardOverwriteComparator> _cardSkillView;
    Ptr<EventGrowthCardListView> _listView;
    Ptr<Button> _decideButton, _unlockButton;
    Ptr<ExchangeItemRequiredView> _requireStockView;

    CardPtr _currentCard; ///< the one in the slot; null for an empty slot
    CardPtr _selectedCard;
    GrowthUnlockMaster::Row _unlockMaster; ///< of the selected card
    std::set<int> _blockedCharacterIds;    ///< those in the other slots
};

} // namespace Zav
