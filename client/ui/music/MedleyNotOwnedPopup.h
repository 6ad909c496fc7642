#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Tells the player that a set list contains songs that they do not own.
class MedleyNotOwnedPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. `buttonName` is the action that the player has attempted.
    Task<> ShowAsync(std::vector<MusicMaster::Row> musics, GameText buttonName);

    MORE_FIELDS(ZavPopupContentBase, _musicImages, _musicsTexts, _infoText)

  private:
    // By song.
    std::vector<Ptr<RawImage>> _musicImages;
    std::vector<Ptr<Label>> _musicsTexts; ///< shown for songs that can be bought
    Ptr<Label> _infoText;
};

} // namespace Zav
