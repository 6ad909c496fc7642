#pragma once
#include "client/live/stage/lane/LiveLaneView.h"

namespace Zav {

/// Moves its object down the middle lane repeatedly, as a note would move with the options.
class PreviewNote : public Component {
  public:
    /// `scaleObject` is the part of the note that grows on its way.
    void Initialize(Ptr<Transform> scaleObject, const Option& option);
    void UpdateOption(const Option& option);

    void Update() override;

  private:
    Ptr<Transform> _scaleObject;
    float _displayTime = 1;
    Vector3 _size;
    double _justTime = 0; ///< when the note reaches the judgement line
};

/// A preview for play options: the lanes, and a note that moves.
class PreviewNoteManager : public Component {
  public:
    /// Without `option`, the player's current options are shown.
    Task<> InitializeAsync(std::shared_ptr<const Option> option = nullptr);
    /// Call it when the shown options have changed.
    void UpdateOption();
    /// Hides the note until the next start.
    void StopUpdate();

    FIELDS(_laneView, _notes)

  private:
    const Option& ShownOption() const { return _option ? *_option : Option::Current(); }

    Ptr<LiveLaneView> _laneView;
    Ptr<Transform> _notes;
    Ptr<PreviewNote> _note;
    std::shared_ptr<const Option> _option;
};

} // namespace Zav
