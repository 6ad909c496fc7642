#pragma once
#include "client/live/stage/lane/LiveLaneView.h"

namespace Zav {

class Note;

/// Lets one note fall down the middle lane again and again, as the current options have it.
class PreviewNoteManager : public Component {
  public:
    Task<> InitializeAsync();
    /// The note is gone until the next start.
    void StopUpdate();
    /// The note follows the options by itself; the lanes do after this.
    void UpdateOption() { _laneView->UpdateView(); }

    void Update() override;

    FIELDS(_laneView, _notes)

  private:
    Ptr<LiveLaneView> _laneView;
    Ptr<Transform> _notes;
    Ptr<Note> _note;
    double _justTime = 0; ///< when it reaches the judgement line
};

} // namespace Zav
