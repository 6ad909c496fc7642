#pragma once
#include "client/ui/cards/CardListCell.h"
#include "client/ui/cards/CardListModel.h"
#include "client/ui/sortfilter/CheckBoxPanel.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"

namespace Zav {

class CharacterFilterModel;
class TutorialNavigator;

using CardGrid = SelectableVerticalGridListManager<CardListCell, CardPtr, std::shared_ptr<CardListContext>>;

/// The scrolling grid in which the player looks through cards or picks one, with its sort and filter buttons.
/// `OnSelected` publishes the tapped card.
class CardListView : public CardGrid {
  public:
    static constexpr std::string_view MadeFrom = "ui/cards/CardList";

    /// Called once. With a `bonusMaster` the list also offers to filter by that event bonus.
    void Initialize(std::vector<CardPtr> cards, std::shared_ptr<CardListContext> context = nullptr,
                    RowOf<EventSpecificBonusMaster> bonusMaster = nullptr);
    /// Sorts, filters and shows the cards again, at the position where the list stands.
    void UpdateCardList();
    /// Stops scrolling and points the tutorial at the first card.
    Ptr<TutorialNavigator> ShowTutorialNavigator();

    /// The current setting at once, then each new one.
    Stream<SortFilterSetting> OnUpdateSetting() const;

    void LateUpdate() override;

    MORE_FIELDS(CardGrid, optional(_sortFilterButtonView), optional(_sortFilterButtonViewWithEvent),
                optional(_characterFilterButton), optional(_eventBonusFilter), optional(_specificToggle))

  protected:
    /// Replaces what the screen decides, and shows the list again.
    void SetContext(CardListContext context);
    /// For lists that leave out cards whatever the player has set.
    virtual bool IsListed(const CardPtr&) const { return true; }

    Ptr<Toggle> _specificToggle;

  private:
    void ShowSpecificToggle();
    void ConnectSortButtons(bool hasEventBonus);
    void ConnectCharacterFilter();
    void ConnectEventBonusFilter();
    std::vector<CardPtr> GetShownCards() const;

    Ptr<SortFilterButtonView> _sortFilterButtonView, _characterFilterButton;
    Ptr<SortFilterButtonView> _sortFilterButtonViewWithEvent; ///< for a template with another layout during events
    Ptr<CheckBoxPanel> _eventBonusFilter;

    std::shared_ptr<CardListModel> _model;
    std::shared_ptr<CardListContext> _listContext;
    std::shared_ptr<CharacterFilterModel> _charaModel;
    Ptr<SortFilterButtonView> _sortFilterButton; ///< the one in use
};

} // namespace Zav
