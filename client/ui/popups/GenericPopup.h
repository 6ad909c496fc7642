#pragma once
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/SimplePopup.h"
#include "shared/outgame/Information.h"

namespace Zav {

/// A popup whose whole content comes from the server.
class GenericPopup : public SimplePopup {
  public:
    Task<> ShowAsync(GenericPopupData data);

    /// A link led to another screen.
    const Stream<Unit>& OnLoadScene() const { return _onLoadScene; }

  private:
    Task<> AddContentAsync(InformationContent content);
    void Follow(const CustomHrefCommand& command);

    Subject<> _onLoadScene;
};

} // namespace Zav
