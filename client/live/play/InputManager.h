#pragma once
#include "client/live/notes/Note.h"
#include "client/live/play/TouchInput.h"

#include <span>

namespace Zav {

class NoteManager;
class TapEffectManager;
class TouchView;

/// Converts touches to judgements: taps and flicks on lanes, and the slider, which a finger drags across the five
/// middle lanes. It also records the touches for the server's validation.
class InputManager : public Component {
  public:
    /// Call when the notes exist.
    void Initialize();
    /// Call when the live begins. From then on keys are accepted too.
    void InitializeSafeArea();
    /// Resets the state for a restart.
    void Reset();
    void OnDestroy() override;

    /// Call once per frame, before the notes move.
    void UpdateStatus();
    /// Updates a held note: returns the judgement of its next node, or `None` while it is still held.
    Evaluation EvaluateHolding(Note& note);

    /// Whether the slider was on the note at the beginning of the frame.
    bool IsSlideTargetFormerFrame(const Note& note) const;
    bool IsHoldingSlider() const { return _isHoldingSlider; }
    /// The slider's horizontal position on the stage.
    float SliderObjectPositionX() const { return (_sliderPosition - float(Lane::CenterId)) * LaneToObject; }

    /// Three bytes for each touch that hit a note.
    const std::vector<uint8_t>& GetLogs() const { return _logs; }

    FIELDS(link(_noteManager), link(_tapEffectManager), link(_soundManager), optional(touchViews))

  private:
    static constexpr float LaneToObject = 2.08616f; ///< the width of a lane on the stage
    static constexpr int NoFinger = -1;

    /// A touch with the slider position that it would set.
    struct SliderTouch {
        const Touch& touch;
        float lane;
    };

    void ShowTouches();
    void FireAutoNotes();

    // A touch targets either a lane or the slider. The notes that are due there decide, or else its height on the
    // screen.
    void HandleTouch(const Touch& touch);
    void HandleTouchByNearestLane(const SliderTouch& touch);
    /// The first notes on the lanes, which determine what a touch is meant for.
    std::span<const Ptr<Note>> GetNextNotes() const;
    bool IsLaneTouch(const SliderTouch& touch) const;
    Note* GetNearestLaneNote(const Touch& touch) const;
    const Note* GetHoldableSlideNote(const SliderTouch& touch) const;
    bool IsInGoodRange(const Note& note, const SliderTouch& touch) const;
    const Note* GetCloserNode(const Note& slide, const SliderTouch& touch) const;

    void TouchOrScratch(const Touch& touch);
    bool AwaitsFlick(const Note& note, const Touch& touch) const;
    bool ProceedNote(Note& note, const Touch& touch);
    /// Null when the touch is outside all lanes.
    const Lane* GetNearestLane(const Touch& touch) const;
    void PlayEmpty(const Touch& touch);
    void AddLog(const Touch& touch);
    bool IsHeldBy(int fingerId) const;

    // A key is assigned to one lane or to the slider, and cannot move.
    void HandleLaneKey(const Touch& key);
    void HandleSliderKey(const SliderTouch& key);
    Evaluation EvaluateHoldingKey(Note& note, Touch key);

    // Releases all holds, because fingers change during a pause. While the last second is replayed, any finger in the
    // right position can take over a hold or the slider.
    void LetGo();
    bool TakeOver(const SliderTouch& touch);

    bool IsSliderFree() const;
    bool CanTouchSlider(const Touch& touch) const;
    void BeginSliderTouch(const SliderTouch& touch);
    void UpdateSlider();
    void UpdateSliderSpeed();
    void JudgeFirstSlide();
    /// Null when no slide is held.
    const Note* GetHeldSlide() const;
    /// The lane and time at which the next slide begins.
    std::pair<float, float> GetSliderTarget() const;
    Evaluation EvaluateSlide(const Note& note);
    bool IsSlideDue(const Note& note) const;

    Ptr<NoteManager> _noteManager;
    Ptr<TapEffectManager> _tapEffectManager;
    Ptr<SoundManager> _soundManager;
    std::vector<Ptr<TouchView>> touchViews; ///< for debugging; empty for players

    TouchInput _touchInput;
    /// These fingers have hit a note, and must be lifted before they can hit another.
    std::vector<int> _touchedFingerIds;
    std::vector<uint8_t> _logs;

    int _sliderFingerId = NoFinger;
    bool _isHoldingSlider = false;
    float _sliderPosition = Lane::CenterId; ///< in lanes, from 1 to 5
    float _prevSliderPosition = Lane::CenterId;
    float _sliderSpeed = 0; ///< lanes per second
    /// The speed of the last flick, so that it counts only once until the slider changes direction.
    float _flickedInertia = 0;
    float _finishSliderLane = 3; ///< where the slider goes after the last slide
};

} // namespace Zav
