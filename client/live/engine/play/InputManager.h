#pragma once
#include "client/live/engine/notes/Note.h"
#include "client/live/engine/play/TouchInput.h"

namespace Zav {

class NoteManager;
class TapEffectManager;

/// Turns fingers into judgements: taps and flicks on lanes, and the slider, which a finger drags along the five lanes
/// in the middle. It also keeps the log of touches that the server checks.
class InputManager : public Component {
  public:
    /// Once the notes are there.
    void Initialize();
    void InitializeSafeArea() { _touchInput.InitializeSafeArea(); }
    /// For playing again.
    void Reset();

    /// Once a frame, before the notes move.
    void UpdateStatus();
    /// What becomes of a held note now: the judgement of the node after it, or `None` while it is held.
    Evaluation EvaluateHolding(const Note& note) const;

    /// Whether the slider stood on the note when the frame began.
    bool IsSlideTargetFormerFrame(const Note& note) const;
    bool IsHoldingSlider() const { return _isHoldingSlider; }
    /// On the stage.
    float SliderObjectPositionX() const { return (_sliderPosition - float(Lane::CenterId)) * LaneToObject; }

    /// Three bytes for each touch that hit a note.
    const std::vector<uint8_t>& GetLogs() const { return _logs; }

    FIELDS(link(_noteManager), link(_tapEffectManager), link(_soundManager))

  private:
    static constexpr float LaneToObject = 2.08616f; ///< a lane on the stage
    static constexpr float TouchToLane = 8.53242f;  ///< lanes in the width of the playfield
    static constexpr float SliderLeftEdge = 0.2f, SliderRightEdge = 0.8f;

    Ptr<NoteManager> _noteManager;
    Ptr<TapEffectManager> _tapEffectManager;
    Ptr<SoundManager> _soundManager;

    TouchInput _touchInput;
    std::vector<uint8_t> _logs;
    float _sliderPosition = Lane::CenterId; ///< in lanes, from 1 to 5
    float _prevSliderPosition = Lane::CenterId;
    bool _isHoldingSlider = false;
};

} // namespace Zav
