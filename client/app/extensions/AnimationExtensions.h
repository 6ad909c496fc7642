#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Event.h"

namespace Zav {

/// Chooses what `Play` plays, by its place among the clips.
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
    /// The next clip, or another from which it then goes on. False when there is none.
    bool Play(std::optional<int> index = {});
    /// The same, until the clip has ended; at once when there is none.
    Task<> PlayAsync(std::optional<int> index = {}, CancellationToken token = {});

    FIELDS(own(_animation))

  private:
    Ptr<Animation> _animation;
    int _index = 0;
};

/// Passes on the events of clips called "Trigger", with their texts.
class AnimationEventReceiver : public Component {
  public:
    const Event<std::string>& OnTrigger() const { return _onTrigger; }
    void Trigger(std::string text) { _onTrigger.Publish(text); }

  private:
    Event<std::string> _onTrigger{*this};
};

} // namespace Zav
