#pragma once
#include "client/data/live/ModeInfos.h"
#include "engine/core/Object.h"
#include "engine/core/Task.h"

namespace Shared {
class IParameterBonusMaster;
}

namespace Zav {

/// A deck of up to 16 of the player's cards, which all count in full. The server stores it.
///
/// Where the stored deck is empty, the strongest cards are used. They are not stored, so they follow the player's
/// collection.
class LiveStartAllStarDeckInfoBase : public Retained, public ModeDeck {
  public:
    /// Loads the stored deck, and calculates the power.
    Task<> LoadDeckAsync();
    /// Changes the card ids, one for each slot and 0 for an empty one, and stores them. If that fails, the deck stays
    /// as it was.
    Task<> SetCardAsync(std::function<void(std::vector<int>&)> modifier);
    /// Replaces the deck with the strongest cards.
    Task<> SetRecommendAsync();
    /// Fills the slots with the player's cards of these ids, and calculates the power.
    void OnCardChanged(const std::vector<int>& cardIds);
    /// Chooses the club items that help the most, and calculates the power.
    void CalculateAllStarDeckAndClubPower();

    /// Card ids by slot; 0 for an empty one.
    std::vector<int> GetCardIds() const;
    bool HasCards() const { return !ValidCards().empty(); }

    virtual int CardCount() const { return 16; }
    /// Tells the mode's decks apart.
    virtual int DeckId() const = 0;
    /// Null if the mode has no event bonus.
    virtual RowOf<Shared::EventSpecificBonusMaster> EventSpecificBonusMaster() const { return nullptr; }
    /// The bonus of the mode for certain cards.
    virtual std::shared_ptr<const IParameterBonusMaster> OtherBonusMaster() const = 0;
    /// The cards that may be used, in the order of the player's collection.
    virtual Cards GetUsableCards() const;
    virtual std::vector<int> GetRecommendCardIds() const;

  protected:
    virtual Task<std::vector<int>> RequestGetDeckContentAsync() const = 0;
    virtual Task<> RequestModifyDeckContentAsync(std::vector<int> cardIds) const = 0;

  private:
    Task<> StoreAsync(std::vector<int> cardIds);

    bool _isSaving = false; ///< each change sends the whole deck, so it starts from the result of the previous one
};

} // namespace Zav
