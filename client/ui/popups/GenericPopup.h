#pragma once
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/outgame/Information.h"

namespace Zav {

class InformationContentsView;

/// A popup whose whole content comes from the server. Each `ShowAsync` completes when the popup is open.
class GenericPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Requests the content first. If that fails, the popup is destroyed before it is visible.
    Task<> ShowAsync(int64_t id, GenericPopupDataCategory category);
    Task<> ShowAsync(GenericPopupData data);
    /// Does not change the title.
    Task<> ShowAsync(std::vector<InformationContent> contents, std::vector<PopupButtonData> buttons);

    /// Fires before a link opens another screen.
    const Stream<Unit>& OnLoadScene() const { return _loadSceneSubject; }

    MORE_FIELDS(ZavPopupContentBase, _content)

  private:
    void Follow(const CustomHrefCommand& command);

    Ptr<InformationContentsView> _content;
    Subject<> _loadSceneSubject;
};

} // namespace Zav
