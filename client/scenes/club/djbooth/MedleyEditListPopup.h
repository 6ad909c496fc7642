#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/UserClubResponse.h"

namespace Zav {

/// Edits the set lists of the player's club.
class MedleyEditListPopup : public ZavPopupContentBase {
  public:
    /// Starts at a set list. With songs it asks in which one to store them.
    Task<> ShowAsync(std::shared_ptr<UserClubResponse> /*model*/, int /*scrollIndex*/,
                     std::optional<std::vector<int>> /*saveMedley*/ = {}) {
        _popup->gameObject().Destroy();
        NotBuilt("the list of set lists");
    }
    /// The popup leaves for another screen, with the index of the set list.
    const Stream<int>& OnLoadScene() const { return _onLoadScene; }

  private:
    using ZavPopupContentBase::ShowAsync;

    Subject<int> _onLoadScene;
};

} // namespace Zav
