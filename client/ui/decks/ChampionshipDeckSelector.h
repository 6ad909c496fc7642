#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/decks/DeckPager.h"

namespace Zav {

/// Shows a deck's name and cards, but not its power.
class ChampionshipDeckView : public Component {
  public:
    using Tap = std::pair<Ptr<CardIcon>, int>; ///< an icon and the index of its slot

    void Initialize();
    void ShowDeck(const Deck& deck);
    /// Slots without a card are empty.
    void ShowDeck(const std::vector<std::shared_ptr<Card>>& cards, std::string deckName);
    const Stream<Tap>& OnTapCardIcon() const { return _onTapCardIcon; }

    FIELDS(_cardIcons, _deckName)

  private:
    std::vector<Ptr<CardIcon>> _cardIcons;
    Ptr<Label> _deckName;
    Subject<Tap> _onTapCardIcon;
};

/// The deck selector for modes in which power does not matter: championships, grades and stories. The screen must call
/// `ShowDeck` on `OnSelectChanged`.
class ChampionshipDeckSelector : public DeckPager {
  public:
    static constexpr std::string_view TemplatePath = "ui/decks/ChampionshipDeckSelector";

    /// Call once.
    void Initialize(std::vector<int> deckIds);
    /// Selects and shows one of the player's decks.
    void ShowDeck(int deckId);
    /// Shows the given cards, without changing the selection.
    void ShowDeck(const std::vector<std::shared_ptr<Card>>& cards, std::string deckName) {
        _deckView->ShowDeck(cards, std::move(deckName));
    }
    const Stream<ChampionshipDeckView::Tap>& OnTapCardIcon() const { return _deckView->OnTapCardIcon(); }

    MORE_FIELDS(DeckPager, _deckView, optional(_assistImage))

  private:
    Ptr<ChampionshipDeckView> _deckView;
    Ptr<RawImage> _assistImage; ///< explains that all assists are off
};

} // namespace Zav
