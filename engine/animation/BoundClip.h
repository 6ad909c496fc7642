#pragma once
#include "engine/animation/AnimatedProperty.h"
#include "engine/animation/Clip.h"

namespace engine {

/// A clip together with the properties that it moves below one object.
class BoundClip {
  public:
    BoundClip() = default;
    explicit BoundClip(std::shared_ptr<Clip> clip) : _clip(std::move(clip)) {}

    const std::shared_ptr<Clip>& GetClip() const { return _clip; }

    /// Finds the properties, at the first call and whenever some are missing. To be called before playing begins.
    void Bind(GameObject& root);

    /// From now on `share` mixes what is there at this moment with what the clip says.
    void RememberPresent();

    /// Moves everything to where it is at a time of the clip.
    void Apply(double time, float share = 1);

    /// Sends the events of a passage; see `AnimationEvent::SendPassed`.
    void SendEvents(const Passage& passage, GameObject& from, const std::function<bool()>& isOver) const;

  private:
    struct Binding {
        AnimatedProperty property;
        size_t track;
        std::array<float, AnimatedProperty::MostNumbers> before;
    };

    static void Evaluate(const AnimatedTrack& track, const AnimatedProperty& property, float time, float* values);
    static void Mix(const Binding& binding, float share, float* values);

    std::shared_ptr<Clip> _clip;
    std::vector<Binding> _bindings;
    bool _isBound = false;
};

} // namespace engine
