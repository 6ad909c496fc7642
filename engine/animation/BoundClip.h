#pragma once
#include "engine/animation/AnimatedProperty.h"
#include "engine/animation/Clip.h"

namespace engine {

/// A clip bound to the properties that it animates below one object.
class BoundClip {
  public:
    BoundClip() = default;
    explicit BoundClip(std::shared_ptr<Clip> clip) : _clip(std::move(clip)) {}

    const std::shared_ptr<Clip>& GetClip() const { return _clip; }

    /// Resolves the properties on the first call and whenever some are missing.
    void Prepare(GameObject& root);
    /// Like `Prepare`, and reports missing properties once. Call it before playback starts.
    void Bind(GameObject& root);

    /// Captures the current values; `share` then blends between them and the clip.
    void RememberPresent();

    /// Sets all properties to their values at a time of the clip.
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
