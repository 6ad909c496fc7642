#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockIcon.h"
#include "framework/sound/BGMPlayer.h"
#include "shared/masters/JukeboxMaster.h"

namespace Zav {

/// Describes a track of the jukebox and lets the player sample it. Closing it brings back what played before.
class BgmDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Ends when the popup is open.
    Task<> ShowAsync(JukeboxMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _icon, _summary)

  private:
    void TogglePreview(const JukeboxMaster& master, ButtonElement& button);

    Ptr<StockIcon> _icon;
    Ptr<Label> _summary;
    Zarodor::Sound::BGMPlayer::CueInfo _originBgmName; ///< with its cue id, so that a song preview resumes too
    bool _isPreviewing = false;
};

} // namespace Zav
