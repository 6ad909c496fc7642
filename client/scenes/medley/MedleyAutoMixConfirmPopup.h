#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Proposes the songs of a medley in the order that mixes best.
class MedleyAutoMixConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Whether the player accepts. Places without a song are null.
    Task<bool> ShowAsync(std::vector<MusicMaster::Row> musics);

    MORE_FIELDS(ZavPopupContentBase, _jackets, _texts)

  private:
    // By place.
    std::vector<Ptr<RawImage>> _jackets;
    std::vector<Ptr<Label>> _texts;
};

} // namespace Zav
