#pragma once
#include "client/ui/cards/CardListCell.h"
#include "client/ui/cards/CardListModel.h"
#include "client/ui/sortfilter/CheckBoxPanel.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"

namespace Zav {

class CharacterFilterModel;
class TutorialNavigator;

using CardGrid = SelectableVerticalGridListManager<CardListCell, CardPtr, std::shared_ptr<CardListContext>>;

/// A scrolling grid for browsing or selecting cards, with its sort and filter buttons. `OnSelected` publishes the
/// tapped card.
class CardListView : public CardGrid {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/CardList";

    /// Call once. With a `bonusMaster` the list can also be filtered by that event bonus.
    void Initialize(std::vector<CardPtr> cards, std::shared_ptr<CardListContext> context = nullptr,
                    RowOf<EventSpecificBonusMaster> bonusMaster = nullptr);
    /// Updates the sorted and filtered list, and keeps the scroll position.
    void UpdateCardList();
    /// Stops scrolling, and lets the tutorial point at the first card.
    Ptr<TutorialNavigator> ShowTutorialNavigator();

    /// Publishes the current setting, then each new one.
    Stream<SortFilterSetting> OnUpdateSetting() const;

    void LateUpdate() override;

    MORE_FIELDS(CardGrid, optional(_sortFilterButtonView), optional(_sortFilterButtonViewWithEvent),
                optional(_characterFilterButton), optional(_eventBonusFilter), optional(_specificToggle))

  protected:
    /// Replaces the screen's settings, and updates the list.
    void SetContext(CardListContext context);
    /// Override it to omit cards regardless of the player's filters.
    virtual bool IsListed(const CardPtr&) const { return true; }

    Ptr<Toggle> _specificToggle;

  private:
    void ShowSpecificToggle();
    void ConnectSortButtons(bool hasEventBonus);
    void ConnectCharacterFilter();
    void ConnectEventBonusFilter();
    std::vector<CardPtr> GetShownCards() const;

    Ptr<SortFilterButtonView> _sortFilterButtonView, _characterFilterButton;
    /// Used during events, if the template has another layout for them.
    Ptr<SortFilterButtonView> _sortFilterButtonViewWithEvent;
    Ptr<CheckBoxPanel> _eventBonusFilter;

    std::shared_ptr<CardListModel> _model;
    std::shared_ptr<CardListContext> _listContext;
    std::shared_ptr<CharacterFilterModel> _charaModel;
    Ptr<SortFilterButtonView> _sortFilterButton; ///< the button in use
};

} // namespace Zav
