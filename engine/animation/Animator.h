#pragma once
#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipPlayback.h"

namespace engine {

/// Plays the clips of a controller: flags, numbers and triggers that are set here decide which.
///
/// Without a controller it has one state, whose clip `MakeClipFor` makes, and which begins anew after every change of a
/// flag or number: so whatever waits for one of its events or for its end goes on.
class Animator final : public AnimationPlayer {
  public:
    void SetController(std::shared_ptr<AnimatorController> controller);

    // What is set here counts from the next frame on, and for everyone who asks for the state before that.
    void SetFlag(std::string_view name, bool value) { SetNumber(name, value); }
    void SetNumber(std::string_view name, float value);
    /// A flag that goes off again as soon as it has led to another state.
    void SetTrigger(std::string_view name);
    float GetNumber(std::string_view name) const;
    bool GetFlag(std::string_view name) const { return GetNumber(name) != 0; }

    /// Plays a state from a point of its clip, in lengths of that.
    void Play(std::string_view state, int layer = 0, float normalizedTime = 0);

    /// The state that a layer plays.
    const std::string& StateName(int layer = 0);
    /// Where it stands, in lengths of its clip: 1 when it has played to its end, and more in a loop.
    float NormalizedTime(int layer = 0);

    /// Returns when the state has played once, or the object is gone or inactive.
    Task<> WaitForEnd(int layer = 0, CancellationToken token = {});

    void OnEnable() override { RequestSteps(); }

    FIELDS(_controller)

  protected:
    bool Step() override;

  private:
    struct Layer {
        AnimatorLayer definition;
        std::vector<ClipPlayback> playbacks; ///< of the states
        size_t current = 0;
        uint32_t entries = 0;   ///< how often a state was entered
        bool isResting = false; ///< at the end of its state

        const AnimatorState& State() const { return definition.states[current]; }
        ClipPlayback& Playback() { return playbacks[current]; }
        size_t Find(std::string_view state) const; ///< the number of states when there is none
    };

    /// Makes them at the first need. There is at least one, and each has a state.
    const std::vector<std::shared_ptr<Layer>>& Layers();
    /// With everything that was set up to now.
    Layer& CurrentLayer(int index);

    void DropDeadEnds(const Layer& layer, std::vector<AnimatorTransition>& transitions) const;

    bool HasController() const { return _controller && !_controller->layers.empty(); }
    float SpeedOf(const Layer& layer) const;
    void Decide();
    const AnimatorTransition* FindTransition(Layer& layer) const;
    void Enter(Layer& layer, size_t state, float fadeSeconds = 0);

    std::shared_ptr<AnimatorController> _controller;

    std::vector<std::shared_ptr<Layer>> _layers;
    std::map<std::string, float, std::less<>> _numbers;
    std::set<std::string, std::less<>> _triggers;
    bool _hasNews = false; ///< something was set that nobody has looked at
};

} // namespace engine
