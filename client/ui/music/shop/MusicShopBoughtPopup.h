#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Thanks the player for buying a song. In the song shop it has a button to play the song.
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
