#pragma once
#include "client/live/engine/play/LiveSEPlayer.h"
#include "client/live/engine/score/IEvaluated.h"
#include "client/live/options/SoundOutputDeviceType.h"
#include "client/live/stage/lane/SoflanTimeContainer.h"
#include "engine/core/Task.h"

namespace Zav {

/// Plays the music of a live and is its clock: `Time` follows what is heard, and never runs backwards except in a
/// rewind.
class SoundManager : public SoflanTimeContainer, public IEvaluated {
  public:
    /// The changes of the scrolling speed.
    NoteTimeManager& SoflanManager() { return _soflanManager; }
    /// The sounds that notes make.
    LiveSEPlayer& SE() { return *_se; }

    bool IsPaused() const { return _isPaused; }
    bool IsFinished() const { return _isFinished; }
    /// Milliseconds by which notes are drawn further up their lanes.
    int TapTimingOffset() const;

    void OnEvaluated(Note& note, Evaluation evaluation) override;

  private:
    NoteTimeManager _soflanManager;
    std::unique_ptr<LiveSEPlayer> _se;
    Zav::SoundOutputDeviceType _soundOutputDeviceType = SoundOutputDeviceType::BuiltinSpeaker;
    bool _isPaused = false, _isFinished = false;
};

} // namespace Zav
