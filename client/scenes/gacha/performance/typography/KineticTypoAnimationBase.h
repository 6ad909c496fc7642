#pragma once
#include "client/scenes/gacha/performance/typography/AnimationData.h"
#include "client/scenes/gacha/performance/typography/CurrentPlay.h"
#include "engine/animation/Curve.h"
#include "engine/core/Random.h"
#include "engine/ui/Label.h"

namespace Zav::KineticTypo {

/// Animates a text character by character: each starts a little later than the previous one.
///
/// A character's time runs from 0 to 1, which takes `DefaultDuration` seconds at speed 1. A new play, or disabling the
/// component, cancels the running one.
class KineticTypoAnimationBase : public Component {
  public:
    static constexpr float MinSpeed = 0.001f;
    static constexpr float DefaultDuration = 0.5f;

    /// Completes when every character has arrived.
    Task<> PlayAsync(CancellationToken token = {});

    /// The speed of all characters.
    float Speed() const { return _speed; }
    void SetSpeed(float value) { _speed = std::max(value, MinSpeed); }
    /// The seconds between the starts of two characters at speed 1.
    float IntervalText() const { return _intervalText; }
    void SetIntervalText(float value) { _intervalText = value; }

    /// Sets the speed so that one character takes this number of seconds.
    void SetDurationText(float value) { SetSpeed(value > 0 ? DefaultDuration / value : DefaultDuration / MinSpeed); }
    /// Sets the interval so that the whole text takes this number of seconds at speed 1. Characters in markup count
    /// too.
    void SetTotalDuration(float value);

    void SetTMP_Text(Ptr<Label> text) { _text = std::move(text); }
    /// Recolours the characters of the current play, or else of the last one. The colours appear when the characters
    /// next move.
    void ChangeTextColors(Color color);

    static Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
    static float Map(float value, float min1, float max1, float min2, float max2) {
        return (value - min1) / (max1 - min1) * (max2 - min2) + min2;
    }

    void OnDisable() override { _play.Cancel(); }

    FIELDS(own(_text), _positionCurve, _colorCurve, _randomizeOrder, _randomizeState, _speed, _intervalText)

  protected:
    /// Sets a character's offsets and the time at which it starts.
    virtual void SetStartState(const TextLayout& textInfo, int originalIndex, int orderedIndex,
                               AnimationData& animData) = 0;
    /// Updates a character for its current time.
    virtual void UpdateAnimData(AnimationData& animData) = 0;

    /// Moves a character in from its start offset, and fades it by the colour curve.
    void MoveIn(AnimationData& animData) const;

    Curve _positionCurve; ///< from time to progress
    Curve _colorCurve;    ///< from time to alpha

  private:
    void Begin();
    void SetOrder(int count);

    Ptr<Label> _text;
    bool _randomizeOrder = false;
    Random::Words _randomizeState{1, 2, 3, 4}; ///< a fixed seed, so that the order is the same each time
    float _speed = 1, _intervalText = 0.025f;

    std::vector<AnimationData> _animationDataList;
    std::vector<int> _orderedIndex; ///< each character's position in the order
    CurrentPlay _play;
};

} // namespace Zav::KineticTypo
