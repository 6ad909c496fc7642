#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Says that a set list holds songs that the player does not own.
class MedleyNotOwnedPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is gone. `buttonName` is what the player wanted to do.
    Task<> ShowAsync(std::vector<MusicMaster::Row> musics, GameText buttonName);

    MORE_FIELDS(ZavPopupContentBase, _musicImages, _musicsTexts, _infoText)

  private:
    // By song.
    std::vector<Ptr<RawImage>> _musicImages;
    std::vector<Ptr<Label>> _musicsTexts; ///< on the songs that can be bought
    Ptr<Label> _infoText;
};

} // namespace Zav
