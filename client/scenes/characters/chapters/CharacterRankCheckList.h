/*
 * Defines the card grid of the rank check screen: the cell, the list, and the context through
 * which the presenter hands the cells their icon settings.
 */
#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/lists/SelectableList.h"

namespace Zav {

struct CharacterRankCheckListContext {
    // Also carries the callback that the presenter uses to save the scroll position before a
    // card's detail opens.
    CardIcon::Settings IconSettings;
    // The presenter passes the same value to SetList as the starting position.
    float ScrollPosition = 0;
};

/// A card with the values that contribute to the rank of its character.
class CharacterRankCheckListCell
    : public SelectableListItemViewBase<std::shared_ptr<Card>, CharacterRankCheckListContext> {
  public:
    void UpdateData(const std::shared_ptr<Card>& card) override;

    MORE_FIELDS(SelectableListItemViewBase, _cardIcon, _cardLevel, _skillLevel, _affection, _cardLevelMax,
                _skillLevelMax, _blackOutFrame)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<Label> _cardLevel, _skillLevel, _affection;
    Ptr<GameObject> _cardLevelMax, _skillLevelMax, _blackOutFrame;
    Zarodor::AutoCancellationTokenSource _iconCanceller{*this};
};

class CharacterRankCheckListView
    : public SelectableVerticalGridListManager<CharacterRankCheckListCell, std::shared_ptr<Card>,
                                               CharacterRankCheckListContext> {};

} // namespace Zav
