#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class FriendSelectPopup;

/// Opens another player's club or, with `isDirectMedley`, starts that player's set list at once.
class ClubVisitModel : public Retained {
  public:
    Task<> VisitRandomAsync(bool isDirectMedley);
    /// Completes when the list of friends has closed.
    Task<> VisitFriendAsync(bool isDirectMedley);
    Task<> LoadSceneAsync(bool isDirectMedley, int64_t userId);

  private:
    void HideFriends();

    Ptr<FriendSelectPopup> _friendSelectPopup; ///< null while it is closed
};

/// Asks whether to visit a friend or a random player.
class ClubVisitPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(bool isDirectMedley);
    /// Creates and shows the popup.
    static Task<> OpenAsync(bool isDirectMedley = false);

    MORE_FIELDS(ZavPopupContentBase, _randomVisitButton, _friendVisitButton)

  private:
    Ptr<Button> _randomVisitButton, _friendVisitButton;
};

} // namespace Zav
