#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The two ways into a rave: its battles, and the lives that record songs for them.
class EventRaveButtons : public Component {
  public:
    /// Shows the buttons while the event is open, if the player has completed its tutorial. Call it once.
    Task<> RenderAsync(EventMaster::Row master);

    // Both tell the player if the event is over, and lead home.

    /// Opens the decks of the selected club.
    static Task<> LoadRaveSceneAsync(EventMaster::Row master);
    /// Opens the songs that can be recorded.
    static Task<> LoadRecordingSceneAsync(EventMaster::Row master);

    FIELDS(_raveButton, _recordingButton)

  private:
    Ptr<Button> _raveButton, _recordingButton;
};

} // namespace Zav
