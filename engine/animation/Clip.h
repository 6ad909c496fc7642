#pragma once
#include "engine/animation/AnimationEvent.h"
#include "engine/animation/Curve.h"
#include "engine/draw/Sprite.h"

#include <map>

namespace engine {

/// One property of one object, and how it changes. See `AnimatedProperty` for the names.
struct AnimatedTrack {
    std::string object;    ///< its path below the object that plays the clip; empty for that one
    std::string component; ///< its class, where the property alone doesn't say
    std::string property;
    std::vector<Curve> curves; ///< for each of its numbers; one alone stands for all

    // Instead of curves, by their time.
    std::map<float, Color> colors; ///< mixed in between
    std::map<float, std::shared_ptr<Sprite>> sprites;

    FIELDS(object, component, property, curves, colors, sprites)
};

/// What moves while an animation plays, and what is called on the way. Whoever plays a clip shares it with others: it
/// is changed only before that. As a file, such as clips/Open.clip:
///
///     looping = true
///     tracks =
///         - object=Window property=scale curves=[{0: 0.96, 0.24: 1}]
///         - object=Window/Title property=color colors={0: text, 0.5: primary}
///     events =
///         - time=0.2 operation=PlaySE argument=12
class Clip final : public Asset {
  public:
    /// What a clip or a timeline without a file lasts.
    static constexpr float MadeLength = 1;

    Clip() = default;
    explicit Clip(std::string name) : _name(std::move(name)) {}

    // To make one by code: clip->Move({"Window", "", "scale", {curve}}).Call({0.5f, "GoNext"});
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
    /// By their time.
    const std::vector<AnimationEvent>& Events() const { return Finished()._events; }

    /// Whether nothing was ever put into it: what a missing file gives.
    bool IsEmpty() const { return _tracks.empty() && _events.empty() && _length == 0; }

    FIELDS(_length, _looping, _tracks, _events)

  private:
    const Clip& Finished() const {
        if (_endTime == 0)
            Finish();
        return *this;
    }
    /// What was read from a file comes in any order, and with colours that are no curves yet.
    void Finish() const;

    std::string _name;
    float _length = 0;
    bool _looping = false;
    mutable std::vector<AnimatedTrack> _tracks;
    mutable std::vector<AnimationEvent> _events;
    mutable float _endTime = 0; ///< 0 until it is finished
};

} // namespace engine
