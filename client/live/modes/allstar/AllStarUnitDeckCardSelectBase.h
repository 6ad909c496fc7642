#pragma once
#include "client/ui/decks/DeckCardSelectBase.h"

namespace Zav {

class LiveStartAllStarDeckInfoBase;

/// The base of screens for choosing the card in one slot of a deck of 16 cards.
class AllStarUnitDeckCardSelectBase : public DeckCardSelectBase {
  public:
    using DeckCardSelectBase::InitializeAsync;
    /// `category` is what the header shows above the screen's name.
    Task<> InitializeAsync(std::shared_ptr<LiveStartAllStarDeckInfoBase> deck, int index, std::string category);

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }
    Task<bool> PutAsync(int cardId) override;

  private:
    std::shared_ptr<LiveStartAllStarDeckInfoBase> _deck;
    size_t _index = 0; ///< the slot
};

} // namespace Zav
