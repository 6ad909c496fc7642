#pragma once
#include "client/scenes/club/share/ShareView.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"

namespace Zav {

/// Shows an image of one of the player's set lists, and shares it.
class SetlistSharePopup : public FullScreenPopupContentBase {
  public:
    /// Renders the image, and completes when the popup is closed.
    static Task<> OpenAsync(DJBoothMedley medley);

    using FullScreenPopupContentBase::ShowAsync;
    /// `shareViewObject` must exist until the popup is closed.
    Task<> ShowAsync(std::string setlistName, Ptr<ShareView> shareViewObject);

    FIELDS(_preview, _shareButton)

  private:
    Ptr<RawImage> _preview;
    Ptr<Button> _shareButton;
};

/// Shows an image of the player's club with its public set list, and shares it.
class ClubSharePopup : public FullScreenPopupContentBase {
  public:
    static constexpr bool IgnoresSafeArea = true;

    Task<> ShowAsync();

    void OnDestroy() override;

    FIELDS(_preview, _shareButton, _closeButton)

  private:
    Ptr<RawImage> _preview;
    Ptr<Button> _shareButton, _closeButton;
    Ptr<ShareView> _shareView;
    bool _hasChangedRoom = false;
};

} // namespace Zav
