#pragma once
#include "client/live/notes/Note.h"
#include "client/live/play/TouchInput.h"

namespace Zav {

class NoteManager;
class TapEffectManager;
class TouchView;

/// Turns fingers into judgements: taps and flicks on lanes, and the slider, which a finger drags along the five lanes
/// in the middle. It also keeps the log of touches that the server checks.
class InputManager : public Component {
  public:
    /// Once the notes are there.
    void Initialize();
    /// When the live begins. From then on keys play too.
    void InitializeSafeArea();
    /// For playing again.
    void Reset();
    void OnDestroy() override;

    /// Once a frame, before the notes move.
    void UpdateStatus();
    /// Updates a held note: returns the judgement of its next node, or `None` while it is still held.
    Evaluation EvaluateHolding(Note& note);

    /// Whether the slider stood on the note when the frame began.
    bool IsSlideTargetFormerFrame(const Note& note) const;
    bool IsHoldingSlider() const { return _isHoldingSlider; }
    /// On the stage.
    float SliderObjectPositionX() const { return (_sliderPosition - float(Lane::CenterId)) * LaneToObject; }

    /// Three bytes for each touch that hit a note.
    const std::vector<uint8_t>& GetLogs() const { return _logs; }

    FIELDS(link(_noteManager), link(_tapEffectManager), link(_soundManager), optional(touchViews))

  private:
    static constexpr float LaneToObject = 2.08616f; ///< a lane on the stage
    static constexpr int NoFinger = -1;

    /// Where a touch would have the slider.
    struct SliderTouch {
        const Touch& touch;
        float lane;
    };

    void ShowTouches();
    void FireAutoNotes();

    // A touch goes to a lane or to the slider. Which of the two follows from the notes that are due there, and where
    // they leave it open, from its height.
    void HandleTouch(const Touch& touch);
    void HandleTouchByNearestLane(const SliderTouch& touch);
    bool IsLaneTouch(const SliderTouch& touch) const;
    Note* GetNearestLaneNote(const Touch& touch) const;
    const Note* GetHoldableSlideNote(const SliderTouch& touch) const;
    bool IsInGoodRange(const Note& note, const SliderTouch& touch) const;
    const Note* GetCloserNode(const Note& slide, const SliderTouch& touch) const;

    void TouchOrScratch(const Touch& touch);
    bool ProceedNote(Note& note, const Touch& touch);
    /// Null when the touch is beside all lanes.
    const Lane* GetNearestLane(const Touch& touch) const;
    void PlayEmpty(const Touch& touch);
    void AddLog(const Touch& touch);
    bool IsHeldBy(int fingerId) const;

    // A key has one lane or the slider, and cannot move.
    void HandleLaneKey(const Touch& key);
    void HandleSliderKey(const SliderTouch& key);
    Evaluation EvaluateHoldingKey(Note& note, Touch key);

    // Releases all holds, because fingers change during a pause. While the last second is replayed, any finger in the
    // right position takes a hold over.
    void LetGo();
    bool TakeOver(const SliderTouch& touch);

    bool CanTouchSlider(const Touch& touch) const;
    void BeginSliderTouch(const SliderTouch& touch);
    void UpdateSlider();
    void UpdateSliderSpeed();
    void JudgeFirstSlide();
    /// Null when none is held.
    const Note* GetHeldSlide() const;
    /// Where the next slide begins, and when.
    std::pair<float, float> GetSliderTarget() const;
    Evaluation EvaluateSlide(const Note& note);
    bool IsSlideDue(const Note& note) const;

    Ptr<NoteManager> _noteManager;
    Ptr<TapEffectManager> _tapEffectManager;
    Ptr<SoundManager> _soundManager;
    std::vector<Ptr<TouchView>> touchViews; ///< for developers; a live for players has none

    TouchInput _touchInput;
    std::vector<int> _touchedFingerIds; ///< they have hit a note, and must be lifted first
    std::vector<uint8_t> _logs;

    int _sliderFingerId = NoFinger;
    bool _isHoldingSlider = false;
    float _sliderPosition = Lane::CenterId; ///< in lanes, from 1 to 5
    float _prevSliderPosition = Lane::CenterId;
    float _sliderSpeed = 0;      ///< lanes a second
    float _flickedInertia = 0;   ///< the speed of the last flick: it counts once, until the slider turns round
    float _finishSliderLane = 3; ///< where the slider goes after the last slide
};

} // namespace Zav
