#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIconAndParametersView;
class CardListView;
class LiveStartAllStarDeckInfoBase;

/// The base of screens for choosing the card in one slot of a deck of 16 cards.
class AllStarUnitDeckCardSelectBase : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    /// `category` is what the header shows above the screen's name.
    Task<> InitializeAsync(std::shared_ptr<LiveStartAllStarDeckInfoBase> deck, int index, std::string category);

    MORE_FIELDS(StandardSceneBase, _beforeCardView, _afterCardView, _listView, _decideButton)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Task<> DecideAsync(int index);

    Ptr<CardIconAndParametersView> _beforeCardView, _afterCardView;
    Ptr<CardListView> _listView;
    Ptr<Button> _decideButton;

    std::shared_ptr<LiveStartAllStarDeckInfoBase> _deck;
    std::shared_ptr<Card> _before, _after; ///< null for an empty slot, and until a card is chosen
    bool _isDeciding = false;
};

} // namespace Zav
