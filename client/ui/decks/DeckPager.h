#pragma once
#include "client/ui/controls/MultiPageSelector.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Represents a deck by its id.
class DeckSelectButton : public MultiPageSelectorCell<int> {
  public:
    const Event<>& OnClick() const override { return _button->OnClick(); }
    void UpdateContent(const int& deckId, bool isSelected) override;

    FIELDS(own(_button), _selectedLabel, _unselectedLabel, _mainIcons)

  private:
    Ptr<Button> _button;
    Ptr<Label> _selectedLabel; ///< shown with its parent, which covers `_unselectedLabel`
    Ptr<Label> _unselectedLabel;
    std::vector<Ptr<GameObject>> _mainIcons; ///< mark the main deck
};

/// Selects one of the player's decks by its id, with a button for each deck or with arrows.
class DeckPager : public MultiPageSelector<DeckSelectButton, int> {
  public:
    /// Call once. Selects nothing yet.
    void Initialize(std::vector<int> deckIds);

    MORE_FIELDS(MultiPageSelector, _leftMoveArrow, _rightMoveArrow)

  private:
    Ptr<Button> _leftMoveArrow, _rightMoveArrow; ///< select the previous and the next deck
};

} // namespace Zav
