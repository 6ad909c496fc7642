#pragma once
#include "client/scenes/club/share/ShareView.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"

namespace Zav {

/// Shows a picture of one of the player's set lists, and shares it.
class SetlistSharePopup : public FullScreenPopupContentBase {
  public:
    using FullScreenPopupContentBase::ShowAsync;
    /// The caller keeps the view until the popup is gone.
    Task<> ShowAsync(std::string setlistName, Ptr<ShareView> shareViewObject);

    FIELDS(_preview, _shareButton)

  private:
    Ptr<RawImage> _preview;
    Ptr<Button> _shareButton;
};

/// The same for the player's club, with the set list that it has published.
class ClubSharePopup : public FullScreenPopupContentBase {
  public:
    static constexpr bool IgnoresSafeArea = true;

    Task<> ShowAsync();

    void OnDestroy() override;

    FIELDS(_preview, _shareButton, _closeButton)

  private:
    Task<> PrepareAsync();

    Ptr<RawImage> _preview;
    Ptr<Button> _shareButton, _closeButton;
    Ptr<ShareView> _shareView;
};

} // namespace Zav
