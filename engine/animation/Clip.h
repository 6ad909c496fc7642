#pragma once
#include "engine/animation/AnimationEvent.h"
#include "engine/animation/Curve.h"
#include "engine/draw/Sprite.h"

#include <map>

namespace engine {

/// One property of one object, and how it changes. See `AnimatedProperty` for the names.
struct AnimatedTrack {
    std::string object;    ///< its path below the playing object; empty for that object itself
    std::string component; ///< the component's class, where the property name is ambiguous
    std::string property;
    std::vector<Curve> curves; ///< one per component of the value; a single curve drives all

    // Alternatives to curves, keyed by time.
    std::map<float, Color> colors; ///< interpolated
    std::map<float, std::shared_ptr<Sprite>> sprites;

    FIELDS(object, component, property, curves, colors, sprites)
};

/// The tracks and events of an animation. Clips are shared, so change one only before it is played. As a file, such as
/// clips/Open.clip:
///
///     looping = true
///     tracks =
///         - object=Window property=scale curves=[{0: 0.96, 0.24: 1}]
///         - object=Window/Title property=color colors={0: text, 0.5: primary}
///     events =
///         - time=0.2 operation=PlaySE argument=12
class Clip final : public Asset {
  public:
    /// The length of a generated clip or timeline.
    static constexpr float GeneratedLength = 1;

    Clip() = default;
    explicit Clip(std::string name) : _name(std::move(name)) {}

    // To build one in code: clip->Move({"Window", "", "scale", {curve}}).Call({0.5f, "GoNext"});
    Clip& Move(AnimatedTrack track);
    Clip& Call(AnimationEvent event);
    Clip& SetLength(float value);
    Clip& SetLooping(bool value = true);

    /// By default the last part of its path.
    std::string_view Name() const;

    /// In seconds, always above 0. By default up to the last key or event.
    float Length() const { return Finished()._endTime; }
    bool IsLooping() const { return _looping; }
    const std::vector<AnimatedTrack>& Tracks() const { return Finished()._tracks; }
    /// Sorted by time.
    const std::vector<AnimationEvent>& Events() const { return Finished()._events; }

    /// True for a clip without content, as a missing file produces.
    bool IsEmpty() const { return _tracks.empty() && _events.empty() && _length == 0; }

    FIELDS(_length, _looping, _tracks, _events)

  private:
    const Clip& Finished() const {
        if (_endTime == 0)
            Finish();
        return *this;
    }
    /// Sorts what was read from a file, and converts colours to curves.
    void Finish() const;

    std::string _name;
    float _length = 0;
    bool _looping = false;
    mutable std::vector<AnimatedTrack> _tracks;
    mutable std::vector<AnimationEvent> _events;
    mutable float _endTime = 0; ///< 0 until `Finish` has run
};

} // namespace engine
