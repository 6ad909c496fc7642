#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/UserProfile.h"

namespace Shared {
struct StampMaster;
}

namespace Zav {

class ConsumeStockElement;
class LoopText;
class ProfileView;

/// Asks for confirmation before a song is sent to a user, and lets the player add a stamp.
class MusicShopGiftConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. The callback receives the id of the stamp, or 0.
    Task<> ShowAsync(MusicMaster::Row music, StockMaster::Row stock, UserProfile profile,
                     std::function<void(int stampId)> onOkCallback);

    MORE_FIELDS(ZavPopupContentBase, _confirmText1, _confirmText2, _musicNameText, _musicJacket, _stampImage,
                _stampDefaultImage, _stampPlace, _profileView, _consumeElement)

  private:
    Task<> AddStampPickerAsync();
    void SetStamp(const RowOf<StampMaster>& stamp);

    Ptr<Label> _confirmText1, _confirmText2;
    Ptr<LoopText> _musicNameText;
    Ptr<RawImage> _musicJacket, _stampImage;
    Ptr<Graphic> _stampDefaultImage; ///< shown if no stamp is selected
    Ptr<Transform> _stampPlace;      ///< for the button that opens the picker
    Ptr<ProfileView> _profileView;
    Ptr<ConsumeStockElement> _consumeElement;
    int _stampId = 0;
};

/// Animates a gift on its way from one user to another. It has no buttons; the caller must close it.
class MusicShopSendGiftPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(UserProfile senderProfile, UserProfile receiverProfile);

    MORE_FIELDS(ZavPopupContentBase, _senderProfileView, _receiverProfileView)

  private:
    Ptr<ProfileView> _senderProfileView, _receiverProfileView;
};

} // namespace Zav
