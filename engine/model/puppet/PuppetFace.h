#pragma once
#include "engine/model/puppet/Puppet.h"
#include "engine/model/puppet/PuppetMotion.h"

// The drivers of a puppet's face: expression, eyelids and mouth.

namespace engine {

/// Shows one expression of its list and cross-fades to the next.
class PuppetExpressions final : public PuppetDriver {
  public:
    static constexpr int NoExpression = -1;

    const std::vector<std::shared_ptr<PuppetExpression>>& List() const { return _expressions; }
    void SetList(std::vector<std::shared_ptr<PuppetExpression>> expressions) { _expressions = std::move(expressions); }

    void SetCurrentIndex(int index) { _currentIndex = index; }
    /// Forgets the expressions that are fading: the next frame shows the current one in full.
    void ClearPlaying() { _weights.clear(); }

    Stage GetStage() const override { return Stage::Expression; }
    void Drive(PuppetPose& pose, float seconds) override;

    FIELDS(_expressions, _currentIndex)

  private:
    std::vector<std::shared_ptr<PuppetExpression>> _expressions;
    int _currentIndex = NoExpression;
    std::vector<float> _weights; ///< by expression
};

/// Blinks at random intervals.
class PuppetEyeBlink final : public PuppetDriver {
  public:
    Stage GetStage() const override { return Stage::Overlay; }
    void Drive(PuppetPose& pose, float seconds) override;
    void OnEnable() override { ScheduleBlink(); }

    FIELDS(_parameter, _interval, _blink)

  private:
    void ScheduleBlink();

    std::string _parameter = "EyesOpen";
    Vector2 _interval{1.5f, 5};                               ///< the shortest and the longest, in seconds
    Curve _blink{{0, 1}, {0.07f, 0}, {0.11f, 0}, {0.24f, 1}}; ///< a factor on the parameter
    float _time = 0;                                          ///< since the blink began; negative before it
};

/// Opens the mouth by a given amount, for instance the loudness of a voice.
class PuppetMouth final : public PuppetDriver {
  public:
    /// From 0 (closed) to 1.
    void SetOpening(float value) { _opening = value; }

    Stage GetStage() const override { return Stage::Overlay; }
    void Drive(PuppetPose& pose, float) override { pose.Add(_parameter, _opening); }

    FIELDS(_parameter)

  private:
    std::string _parameter = "MouthOpen";
    float _opening = 0;
};

/// Moves the `PuppetMouth` beside it as if it spoke, for lines without a voice.
class PuppetAutoMouth final : public Component {
  public:
    /// Half of the angular frequency: 8 gives about two and a half syllables a second.
    void SetTimeScale(float value) { _timeScale = value; }

    void Update() override;

    FIELDS(_timeScale)

  private:
    float _timeScale = 8;
    double _phase = 0;
};

} // namespace engine
