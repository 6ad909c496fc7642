#pragma once
#include "client/ui/cards/CardIcon.h"
#include "shared/player/Deck.h"
#include "shared/player/IParameterCalculable.h"

namespace Zav {

/// The cards of a deck in their slots: four main cards, then the support cards, of whose slots some may be locked.
class DeckViewBase : public Component {
  public:
    /// An icon and the index of its slot.
    using Tap = std::pair<Ptr<CardIcon>, int>;

    /// Call once. `calculateData` owns the cards. A deck that can be edited has as many slots as the player's rank
    /// allows, any other deck only as many as it contains cards.
    void Initialize(bool isDeckEdit, std::shared_ptr<const IParameterCalculable> calculateData);
    virtual void ShowDeck(std::shared_ptr<Deck> deck);
    /// Null before a deck is shown.
    const std::shared_ptr<Deck>& CurrentDecks() const { return _currentDeck; }

    /// Also fires for empty slots. A locked slot shows its unlock condition instead.
    const Stream<Tap>& OnTapCardIcon() const { return _onTapCardIcon; }
    /// Tells the player at which rank a slot is unlocked. Shows nothing for a slot that is never unlocked.
    static void ExplainLockedSlot(int slot);

    void SetDjPositionIcon(const Deck& deck);

    FIELDS(many(4, _cardIcons), many(4, _emptyIcons), _emptySprite, _lockedSprite, optional(_djIconTransform))

  protected:
    /// Called for each main card.
    virtual void SetCardIconBonusView(const Card&, CardIcon&) {}
    virtual void SetParameterView(const Deck& deck) = 0;

    bool _isDeckEdit = false;
    std::shared_ptr<const IParameterCalculable> _calculateData;

  private:
    // By slot.
    std::vector<Ptr<CardIcon>> _cardIcons;
    std::vector<Ptr<Image>> _emptyIcons; ///< covered by the card's icon
    std::shared_ptr<Sprite> _emptySprite, _lockedSprite;
    Ptr<RectTransform> _djIconTransform; ///< positioned beside a main card's icon

    Subject<Tap> _onTapCardIcon;
    std::shared_ptr<Deck> _currentDeck;
    int _maxNumber = 0; ///< the number of unlocked slots
};

} // namespace Zav
