#pragma once
#include "client/scenes/sugoroku/deck/SugorokuCardListCell.h"
#include "client/scenes/sugoroku/deck/SugorokuCardSelectSceneBase.h"

namespace Zav {

class CardIconAndParametersView;
class CardListView;

/// The choice of a card for a slot of the deck. Without a choice, the slot becomes empty.
class SugorokuMemberSelectSceneBase : public SugorokuCardSelectSceneBase {
  public:
    MORE_FIELDS(SugorokuCardSelectSceneBase, _beforeCardView, _afterCardView, _listView, _decideButton, _decideText)

  protected:
    using CardPtr = std::shared_ptr<Card>;

    Task<> InitializeInternalAsync() override;

    virtual SugorokuSelectMember& Slot() = 0;
    /// Those who may not come a second time.
    virtual std::vector<int> GetDeckCharacterIds() const = 0;
    virtual bool CanTakePart(const Card&) const { return true; }
    virtual Task<> ShowCardAsync(CardIconAndParametersView& view, CardPtr card) = 0;
    /// The player has tapped a card.
    virtual void Select(CardPtr card);
    /// Puts the selected card into the slot. Returns false if the player has changed their mind.
    virtual Task<bool> ApplyAsync() = 0;

    Ptr<CardIconAndParametersView> _beforeCardView, _afterCardView;
    Ptr<CardListView> _listView;
    CardPtr _selectedCard; ///< null until one is tapped

  private:
    void InitializeList();
    bool IsSelectable(const Card& card) const;
    void UpdateDecideButton();
    Task<> DecideAsync();

    Ptr<Button> _decideButton;
    Ptr<Label> _decideText;
    CardPtr _beforeCard; ///< the one in the slot
    std::vector<int> _deckCharacterIds;
};

} // namespace Zav
