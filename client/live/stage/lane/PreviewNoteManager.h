#pragma once
#include "client/live/stage/lane/LiveLaneView.h"

namespace Zav {

class Note;

/// A preview for the current options: one note moves down the middle lane repeatedly.
class PreviewNoteManager : public Component {
  public:
    Task<> InitializeAsync();
    /// Hides the note until the next start.
    void StopUpdate();
    /// Updates the lanes. The note reads the options itself.
    void UpdateOption() { _laneView->UpdateView(); }

    void Update() override;

    FIELDS(_laneView, _notes)

  private:
    Ptr<LiveLaneView> _laneView;
    Ptr<Transform> _notes;
    Ptr<Note> _note;
    double _justTime = 0; ///< when the note reaches the judgement line
};

} // namespace Zav
