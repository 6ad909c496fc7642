#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class FriendSelectPopup;

/// Leads to another player's club or, with `isDirectMedley`, straight to playing that player's set list.
class ClubVisitModel : public Retained {
  public:
    Task<> VisitRandomAsync(bool isDirectMedley);
    /// Completes when the list of friends has closed.
    Task<> VisitFriendAsync(bool isDirectMedley);
    Task<> LoadSceneAsync(bool isDirectMedley, int64_t userId);

  private:
    void HideFriends();

    Ptr<FriendSelectPopup> _friendSelectPopup; ///< while it is open
};

/// Asks whether to visit a friend or anybody.
class ClubVisitPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(bool isDirectMedley);
    /// Creates and shows one.
    static Task<> OpenAsync(bool isDirectMedley = false);

    MORE_FIELDS(ZavPopupContentBase, _randomVisitButton, _friendVisitButton)

  private:
    Ptr<Button> _randomVisitButton, _friendVisitButton;
};

} // namespace Zav
