#pragma once
#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipPlayback.h"

namespace engine {

/// Plays the clips of a controller, selected by the flags and numbers set here.
///
/// Without a controller there is one state with a clip from `GenerateClip`. It restarts whenever a flag or number
/// changes, so code that waits for its events or its end continues.
class Animator final : public AnimationPlayer {
  public:
    void SetController(std::shared_ptr<AnimatorController> controller);

    // A new value takes effect in the next frame, or earlier if the position is queried.
    void SetFlag(std::string_view name, bool value) { SetNumber(name, value); }
    void SetNumber(std::string_view name, float value);
    float GetNumber(std::string_view name) const;

    /// A layer's position in its state, as a fraction of the clip's length: 1 at the end, and more in a loop.
    float NormalizedTime(int layer = 0);

    void OnEnable() override { RequestSteps(); }

    FIELDS(_controller)

  protected:
    bool Step() override;

  private:
    struct Layer {
        AnimatorLayer definition;
        std::vector<ClipPlayback> playbacks; ///< one per state
        size_t current = 0;
        uint32_t entries = 0;   ///< how often a state was entered
        bool isResting = false; ///< at the end of its state

        const AnimatorState& State() const { return definition.states[current]; }
        ClipPlayback& Playback() { return playbacks[current]; }
        size_t Find(std::string_view state) const; ///< returns the number of states if not found
    };

    /// Creates the layers lazily. There is at least one, and each has a state.
    const std::vector<std::shared_ptr<Layer>>& Layers();
    /// Applies pending parameter changes first.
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
    bool _hasNews = false; ///< a parameter changed and was not evaluated yet
};

} // namespace engine
