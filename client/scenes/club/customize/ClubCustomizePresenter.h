#pragma once
#include "client/scenes/club/customize/ClubCustomizePresenterBase.h"

namespace Zav {

class ClubDeckSelector;
class ClubItemHorizontalListView;
class TutorialNavigator;

/// The screen for decorating the player's club that saves every change at once.
class ClubCustomizePresenter : public ClubCustomizePresenterBase {
  public:
    Task<> InitializeAsync() override;
    Task<> FinishOpenAsync() override;
    void Render() override;

    /// Saves a changed copy of the layout, and adopts it on success.
    Task<> SaveAsync(ClubDeck deck);
    /// Fills the layout automatically for the main deck. Items for the preferred unit, attribute and parameter come
    /// first; values below 1 mean no preference.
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
