#pragma once
#include "client/data/live/NoteTimeManager.h"
#include "client/live/score/IEvaluated.h"
#include "engine/animation/Animation.h"

namespace Zav {

class SoundManager;

/// A turntable beside the lanes. It turns with the music, and follows changes of the scrolling speed that are its own.
class Disc : public Component, public IEvaluated {
  public:
    NoteTimeManager& SoflanManager() { return _soflanManager; }

    void OnEvaluated(Note& note, Evaluation evaluation) override;
    void Update() override;

    FIELDS(link(_soundManager), optional(_animation), _animationNoteType, optional(_center))

  private:
    Ptr<SoundManager> _soundManager;
    Ptr<Animation> _animation; ///< played for each note of its kind
    NoteType _animationNoteType = NoteType::ScratchLeft;
    Ptr<Transform> _center;
    NoteTimeManager _soflanManager;
};

} // namespace Zav
