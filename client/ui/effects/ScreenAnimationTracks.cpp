/*
 * Plays clips that enable or fade one component of a target. Each track's `MakePlayer` finds the
 * target below the given root and creates a `ClipPlayer`, whose `Show` passes the time to the
 * `Apply` overload for its clip type. The result depends on the time alone and not on earlier
 * calls, so the time may also jump or run backwards.
 */
#include "client/ui/effects/ScreenAnimationTracks.h"

#include "engine/ui/Canvas.h"
#include "framework/extensions/TransformExtensions.h"

TIMELINE_TRACK(Zav::CanvasActivationTrack)
TIMELINE_TRACK(Zav::GraphicActivationTrack)
TIMELINE_TRACK(Zav::GraphicFaderTrack)
TIMELINE_TRACK(Zav::SpriteFaderTrack)

namespace Zav {
namespace {

// The end of a clip is exclusive. Outside the clips, and with no clips at all, the target is
// disabled.
void Apply(Component& target, const std::vector<ActivationClip>& clips, double time) {
    target.SetEnabled(std::ranges::any_of(
        clips, [time](const ActivationClip& clip) { return time >= clip.start && time < clip.start + clip.duration; }));
}

// Uses the last clip that has started, or the first one before any has, so the clips must be
// sorted by start. With a `FadeIn` at 0 and a `FadeOut` at 3, both 0.5 long, time 2 still uses the
// first clip: its progress is clamped to 1 and the alpha stays 0. At 3.25 the second gives 0.5.
template <class T> void Apply(T& target, const std::vector<FaderClip>& clips, double time) {
    if (clips.empty())
        return;
    auto clip = clips.begin();
    while (clip + 1 != clips.end() && clip[1].start <= time)
        ++clip;
    // A clip without duration switches at its start, which also avoids a division by zero.
    const float progress =
        clip->duration > 0 ? Clamp01(float((time - clip->start) / clip->duration)) : float(time >= clip->start);
    Zarodor::Extensions::SetAlpha(target, clip->fadeType == FaderFadeType::FadeIn ? 1 - progress : progress);
}

/// Applies the clips of a track to the component `T` of the track's target.
template <class T, class TClip> class ClipPlayer final : public TrackPlayer {
  public:
    ClipPlayer(Ptr<GameObject> target, std::vector<TClip> clips)
        : _target(target ? target->GetComponent<T>() : nullptr), _clips(std::move(clips)) {}

    void Show(double time) override {
        if (_target)
            Apply(*_target, _clips, time);
    }

  private:
    Ptr<T> _target;
    std::vector<TClip> _clips;
};

} // namespace

std::unique_ptr<TrackPlayer> CanvasActivationTrack::MakePlayer(GameObject& root) const {
    return std::make_unique<ClipPlayer<Canvas, ActivationClip>>(FindTarget(root), clips);
}

std::unique_ptr<TrackPlayer> GraphicActivationTrack::MakePlayer(GameObject& root) const {
    return std::make_unique<ClipPlayer<Graphic, ActivationClip>>(FindTarget(root), clips);
}

std::unique_ptr<TrackPlayer> GraphicFaderTrack::MakePlayer(GameObject& root) const {
    return std::make_unique<ClipPlayer<Graphic, FaderClip>>(FindTarget(root), clips);
}

std::unique_ptr<TrackPlayer> SpriteFaderTrack::MakePlayer(GameObject& root) const {
    return std::make_unique<ClipPlayer<SpriteRenderer, FaderClip>>(FindTarget(root), clips);
}

} // namespace Zav
