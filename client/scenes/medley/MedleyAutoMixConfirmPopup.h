#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Suggests the order of songs that mixes best for a medley.
class MedleyAutoMixConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player accepts. `musics` contains null for empty positions.
    Task<bool> ShowAsync(std::vector<MusicMaster::Row> musics);

    MORE_FIELDS(ZavPopupContentBase, _jackets, _texts)

  private:
    // By position:
    std::vector<Ptr<RawImage>> _jackets;
    std::vector<Ptr<Label>> _texts;
};

} // namespace Zav
