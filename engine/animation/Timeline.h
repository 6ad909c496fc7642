#pragma once
#include "engine/animation/Playhead.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/TextTree.h"

#include <memory>
#include <set>
#include <string>
#include <vector>

namespace engine {

class GameObject;

/// The state of a track while one director plays it. Several directors may play the same timeline at once.
class TrackPlayer {
  public:
    virtual ~TrackPlayer() = default;

    /// Applies the state at this time.
    virtual void Show(double) {}
    /// Fires what is inside the passage. Seeks fire nothing.
    virtual void Pass(const Passage&) {}
    virtual void Stop() { ++_stops; }

  protected:
    /// Returns a predicate that reports whether `Stop` was called since; any callback into the game may stop playback.
    auto WasStopped() const {
        return [this, before = _stops] { return _stops != before; };
    }

  private:
    int _stops = 0;
};

/// One track of a timeline. Derived classes define its behaviour and are registered with `TIMELINE_TRACK`.
class TimelineTrack {
  public:
    virtual ~TimelineTrack() = default;

    /// The name by which a director mutes the track.
    const std::string& Name() const { return _name; }
    void SetName(std::string value) { _name = std::move(value); }
    /// The target object's path below the director's object; empty for that object itself.
    void SetTarget(std::string path) { _target = std::move(path); }

    /// The time at which its last part ends.
    virtual double EndTime() const = 0;

    /// Target paths are relative to `root`.
    virtual std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const = 0;

    static bool Register(std::string_view kind, std::shared_ptr<TimelineTrack> (*make)(),
                         Fields (*fields)(const TimelineTrack&));

    FIELDS(_target)

  protected:
    /// Logs an error if the target is missing.
    Ptr<GameObject> FindTarget(GameObject& root) const;

  private:
    std::string _name, _target;
};

/// What a director does at the end of its timeline.
ENUM(TimelineEnd,
     Stop, ///< the last frame stays
     Hold, ///< stays at the end, and counts as playing
     Loop)

/// Tracks that play in parallel. In a file, such as Opening/Main.timeline, each is a line with its name, class and
/// fields:
///
///     end = Hold
///     Logo: ActivationTrack  target=Stage/Logo parts=[[0, 1.5]]
///     Shine: AnimationTrack  target=Stage parts=[[0.2, Opening/Shine]]
///     Calls: SignalTrack  signals=[[0.5, PlayVoice], [1.5, GoNext]]
class Timeline final : public CompositeAsset {
  public:
    Timeline() = default;
    /// Creates a timeline from a file's text; the tracks exist after `Assemble`.
    Timeline(TextNode text, std::string fileName) : _text(std::move(text)), _fileName(std::move(fileName)) {}

    /// 0 for the end of the last track.
    Timeline& SetDuration(float value);
    Timeline& SetEnd(TimelineEnd value);

    /// Adds a track, to be filled by the caller.
    template <class T> T& Add(std::string name, std::string target = {}) {
        auto track = std::make_shared<T>();
        track->SetName(std::move(name));
        track->SetTarget(std::move(target));
        _tracks.push_back(track);
        return *track;
    }

    double Duration() const;
    TimelineEnd End() const { return _end; }
    const std::vector<std::shared_ptr<TimelineTrack>>& Tracks() const { return _tracks; }

    /// True for a timeline without content, as a missing file produces.
    bool IsEmpty() const { return _tracks.empty() && _duration == 0; }

    void Assemble(AssetStore& store) override;

    FIELDS(_duration, _end)

  private:
    float _duration = 0;
    TimelineEnd _end = TimelineEnd::Stop;
    std::vector<std::shared_ptr<TimelineTrack>> _tracks;
    TextNode _text;
    std::string _fileName;
};

/// The players of all tracks of a timeline.
class TimelinePlayers final : public TrackPlayer {
  public:
    TimelinePlayers(std::shared_ptr<Timeline> timeline, GameObject& root);

    void Show(double time) override;
    void Pass(const Passage& passage) override;
    void Stop() override;

    /// Mutes these tracks and plays all others.
    void Mute(const std::set<std::string, std::less<>>& tracks);

  private:
    struct Entry {
        std::unique_ptr<TrackPlayer> player;
        bool isMuted = false;
    };

    std::shared_ptr<Timeline> _timeline;
    std::vector<Entry> _entries; ///< one per track
};

} // namespace engine

/// Registers a kind of track by its name, once, at global scope of a .cpp file, so that timeline files can use it:
/// `TIMELINE_TRACK(engine::ActivationTrack)`.
#define TIMELINE_TRACK(...)                                                                                            \
    TYPE_NAME(__VA_ARGS__)                                                                                             \
    [[maybe_unused]] static const bool ENGINE_JOIN(trackRegistered, __COUNTER__) = ::engine::TimelineTrack::Register(  \
        ::engine::ShortTypeName<__VA_ARGS__>(),                                                                        \
        []() -> std::shared_ptr<::engine::TimelineTrack> { return std::make_shared<__VA_ARGS__>(); },                  \
        [](const ::engine::TimelineTrack& track) {                                                                     \
            return ::engine::FieldsOf(static_cast<const __VA_ARGS__&>(track));                                         \
        });
