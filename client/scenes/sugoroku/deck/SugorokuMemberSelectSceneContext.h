#pragma once
#include "client/scenes/sugoroku/deck/SugorokuDeckModel.h"

namespace Zav {

/// What the screens for choosing a deck share. They run again when the player goes back, so hold it by
/// `std::shared_ptr`.
class SugorokuMemberSelectSceneContext {
  public:
    /// Begins with the deck that the player chose last for the map on this device. For a change during a run, which
    /// costs an item, it begins with the run's deck.
    void InitializeDeckData(int mapId, std::optional<int> useItemId = {}, std::vector<int> prevCardIds = {});

    // These fill a slot, and remember it for the choice of a member.
    void SetMainData(int index, std::shared_ptr<Card> selectedMember);
    void SetSupportData(int index, std::shared_ptr<Card> selectedMember);

    /// Whether the deck differs from the one before the item; always true without an item.
    bool IsChangeMember() const { return !UseItemId || DeckModel->GetCardIds() != _prevDeckCardIds; }
    /// Remembers the deck on this device, for the next run on the map.
    void SaveDeck() const;
    /// By slot; empty without an item.
    const std::vector<int>& PrevDeckCardIds() const { return _prevDeckCardIds; }

    std::shared_ptr<SugorokuDeckModel> DeckModel;
    // The slot that is being filled. At most one of them is set.
    std::optional<SugorokuSelectMember> MainSelectData, SupportSelectData;
    std::optional<int> UseItemId;  ///< the stock of the item
    std::vector<int> SentCardIds;  ///< the deck that the server has accepted and perhaps taken an item for
    float SavedScrollPosition = 0; ///< of the list of cards, while a card's details are shown

  private:
    std::vector<int> _prevDeckCardIds;
};

} // namespace Zav
