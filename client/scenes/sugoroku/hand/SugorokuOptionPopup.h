#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// The settings of the board game, and the way to end a run. The settings are stored when the popup is closed.
class SugorokuOptionPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(int mapId);
    /// Plays the movie that explains a map, and remembers it. Does nothing for a map without one.
    static Task<> PlayTutorialMovieAsync(int mapId);

    MORE_FIELDS(ZavPopupContentBase, _detailText, _tutorialMovieButton, _selectTypeToggles, _advSkipTypeToggles,
                _displayModifyMemberConfirmSkipToggles, _displayChangeHandConfirmSkipToggles,
                _displayUseItemConfirmSkipToggles)

  private:
    Task<Ptr<ButtonElement>> AddButtonAsync(GameText label, std::function<Task<>()> onClick, bool isPrimary);
    void ShowSettings();
    Task<> SaveAndCloseAsync();
    static Task<> FinishAsync(int mapId);

    Ptr<Label> _detailText;
    Ptr<Button> _tutorialMovieButton; ///< shown with its parent
    Toggles _selectTypeToggles;       ///< by `SugorokuActionCardSelectType`
    Toggles _advSkipTypeToggles;      ///< by `SugorokuADVSkipType`
    // The second toggle of each switches the question off.
    Toggles _displayModifyMemberConfirmSkipToggles, _displayChangeHandConfirmSkipToggles,
        _displayUseItemConfirmSkipToggles;
};

} // namespace Zav
