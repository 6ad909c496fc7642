/*
 * Shows decks as numbered buttons and steps through them with two arrows, whose state follows the
 * selection.
 */
#include "client/ui/decks/DeckPager.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::DeckSelectButton)
COMPONENT(Zav::DeckPager)

namespace Zav {

void DeckSelectButton::UpdateContent(const int& deckId, bool isSelected) {
    const std::string text = Format("{0}\n{1}", ToText(DefinedGameTextType::Unit), deckId);
    _selectedLabel->SetText(text);
    _unselectedLabel->SetText(text);
    SetActiveFromParent(*_selectedLabel, isSelected);
    // The main deck is looked up at each update, so after it changes, the marks stay as they were
    // until the content is updated again.
    for (const auto& mark : _mainIcons)
        mark->SetActive(deckId == Player::Data()->MainDeckId);
}

void DeckPager::Initialize(std::vector<int> deckIds) {
    SetData(std::move(deckIds));
    // Keeps the arrow handlers below within range: with 3 decks, the left arrow is off at index 0
    // and the right one at index 2.
    OnSelectChanged().Subscribe([this](int index) {
        _leftMoveArrow->SetInteractable(index > 0);
        _rightMoveArrow->SetInteractable(index < Count() - 1);
    });
    AddSE(_leftMoveArrow->OnClick(), OutgameSE::Select).Subscribe([this] { Select(CurrentIndex() - 1); });
    AddSE(_rightMoveArrow->OnClick(), OutgameSE::Select).Subscribe([this] { Select(CurrentIndex() + 1); });
}

} // namespace Zav
