#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Event.h"

namespace Zav {

/// Selects the default clip by index.
inline void SetClipIndex(Animation& animation, int index) {
    animation.SetClip(animation.States().at(size_t(index))->GetClip());
}
inline void RewindAndStop(Animation& animation) {
    animation.Rewind();
    animation.Stop();
}
inline void FastForwardAndStop(Animation& animation) {
    animation.JumpToEnd();
    animation.Stop();
}

/// Plays the clips of an animation one after the other.
class AnimationSequencer : public Component {
  public:
    /// Plays the next clip, or continues from the given index. Returns false when there is none.
    bool Play(std::optional<int> index = {});
    /// Like `Play`, and waits for the clip's end.
    Task<> PlayAsync(std::optional<int> index = {}, CancellationToken token = {});

    FIELDS(own(_animation))

  private:
    Ptr<Animation> _animation;
    int _index = 0;
};

/// Publishes the arguments of the clip events named "Trigger".
class AnimationEventReceiver : public Component {
  public:
    const Event<std::string>& OnTrigger() const { return _onTrigger; }
    void Trigger(std::string text) { _onTrigger.Publish(text); }

  private:
    Event<std::string> _onTrigger{*this};
};

} // namespace Zav
