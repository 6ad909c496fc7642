#pragma once
#include "client/scenes/club/customize/ClubCustomizePresenterBase.h"

namespace Zav {

class ClubDeckSelector;
class ClubItemHorizontalListView;
class TutorialNavigator;

/// Furnishes the player's club. Every change is saved at once.
class ClubCustomizePresenter : public ClubCustomizePresenterBase {
  public:
    Task<> InitializeAsync() override;
    Task<> FinishOpenAsync() override;
    void Render() override;

    /// Sends a changed copy of the layout, and adopts it.
    Task<> SaveAsync(ClubDeck deck);
    /// Lets the game furnish the layout for the main deck. Items for the preferred unit, attribute and parameter come
    /// before all others; below 1 nothing is preferred.
    Task<> SetRecommendAsync(int unit, int attribute, int parameter);

    MORE_FIELDS(ClubCustomizePresenterBase, _deckSelector, _toggleFormationButton, _upgradeButton, _itemListButton,
                _recommendButton, _beginBulkButton, optional(_resetButton), _itemList)

  private:
    void Listen();
    Task<> PlaceAsync(std::shared_ptr<ClubItem> item);
    Task<> AskRecommendAsync();
    Task<> ToggleFormationAsync();
    Task<> ResetAsync();
    Task<> RebuildRoomAsync();

    Ptr<ClubDeckSelector> _deckSelector;
    Ptr<Button> _toggleFormationButton, _upgradeButton, _itemListButton, _recommendButton, _beginBulkButton,
        _resetButton;
    Ptr<ClubItemHorizontalListView> _itemList;
    Ptr<TutorialNavigator> _tutorialNavigator;
};

} // namespace Zav
