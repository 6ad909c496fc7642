#pragma once
#include "client/live/stage/lane/LiveLaneView.h"

namespace Zav {

class Note;

/// A preview for play options: one note moves down the middle lane repeatedly.
class PreviewNoteManager : public Component {
  public:
    /// Without `option`, the player's current options are shown.
    Task<> InitializeAsync(std::shared_ptr<const Option> option = nullptr);
    /// Hides the note until the next start.
    void StopUpdate();
    /// Updates the lanes. The note reads the options itself.
    void UpdateOption() { _laneView->UpdateView(ShownOption()); }

    void Update() override;

    FIELDS(_laneView, _notes)

  private:
    const Option& ShownOption() const { return _option ? *_option : Option::Current(); }

    Ptr<LiveLaneView> _laneView;
    Ptr<Transform> _notes;
    Ptr<Note> _note;
    std::shared_ptr<const Option> _option;
    double _justTime = 0; ///< when the note reaches the judgement line
};

} // namespace Zav
