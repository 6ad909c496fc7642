#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Thanks for the purchase of a song. In the song shop it leads on to playing it.
class MusicShopBoughtPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(MusicMaster::Row music, bool isFromExchangeShop);

    MORE_FIELDS(ZavPopupContentBase, _musicJacket, _infoText, _musicTitleText)

  private:
    Ptr<RawImage> _musicJacket;
    Ptr<Label> _infoText, _musicTitleText;
};

} // namespace Zav
