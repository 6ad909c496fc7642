#pragma once
#include "client/data/live/NoteTimeManager.h"
#include "client/live/score/IEvaluated.h"
#include "engine/animation/Animation.h"

namespace Zav {

class SoundManager;

/// A turntable beside the lanes. It rotates with the music, and has its own map of scroll speeds.
class Disc : public Component, public IEvaluated {
  public:
    NoteTimeManager& SoflanManager() { return _soflanManager; }

    void OnEvaluated(Note& note, Evaluation evaluation) override;
    void Update() override;

    FIELDS(link(_soundManager), optional(_animation), _animationNoteType, optional(_center))

  private:
    Ptr<SoundManager> _soundManager;
    Ptr<Animation> _animation; ///< played for each scratch note
    NoteType _animationNoteType = NoteType::ScratchLeft;
    Ptr<Transform> _center;
    NoteTimeManager _soflanManager;
};

} // namespace Zav
