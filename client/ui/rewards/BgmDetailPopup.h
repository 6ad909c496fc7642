#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockIcon.h"
#include "framework/sound/BGMPlayer.h"
#include "shared/masters/JukeboxMaster.h"

namespace Zav {

/// The details of a jukebox track, which the player can listen to. When it closes, the previous music continues.
class BgmDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(JukeboxMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _icon, _summary)

  private:
    void TogglePreview(const JukeboxMaster& master, ButtonElement& button);

    Ptr<StockIcon> _icon;
    Ptr<Label> _summary;
    /// Includes the cue id, so that a song preview can be resumed too.
    Zarodor::Sound::BGMPlayer::CueInfo _originBgmName;
    bool _isPreviewing = false;
};

} // namespace Zav
