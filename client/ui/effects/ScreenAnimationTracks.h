#pragma once
#include "client/Namespace.h"
#include "engine/animation/Timeline.h"

// Timeline tracks that activate and fade parts of a screen. A track has no effect if its target lacks the component.
//
//     Flash: GraphicActivationTrack  target=Flash clips=[[1, 0.2]]
//     Curtain: GraphicFaderTrack  target=Curtain clips=[[0, 0.5, FadeIn], [3, 0.5, FadeOut]]
namespace Zav {

/// The names refer to the image behind a curtain: `FadeIn` changes the target from opaque to transparent, `FadeOut` the
/// reverse.
ENUM(FaderFadeType, FadeIn, FadeOut)

struct ActivationClip {
    float start = 0, duration = 0;
    FIELDS(start, duration)
};

struct FaderClip {
    float start = 0, duration = 0;
    FaderFadeType fadeType = FaderFadeType::FadeIn;
    FIELDS(start, duration, fadeType)
};

template <class TClip> class ClipTrack : public TimelineTrack {
  public:
    std::vector<TClip> clips; ///< in order of their start times

    double EndTime() const override {
        double end = 0;
        for (const TClip& clip : clips)
            end = std::max(end, double(clip.start) + clip.duration);
        return end;
    }

    MORE_FIELDS(TimelineTrack, clips)
};

/// Enables a canvas while one of the clips is active.
class CanvasActivationTrack final : public ClipTrack<ActivationClip> {
  public:
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;
};

/// Enables a graphic while one of the clips is active.
class GraphicActivationTrack final : public ClipTrack<ActivationClip> {
  public:
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;
};

/// Sets the alpha of a graphic, as defined by the clip that started last.
class GraphicFaderTrack final : public ClipTrack<FaderClip> {
  public:
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;
};

/// Sets the alpha of a sprite renderer, as defined by the clip that started last.
class SpriteFaderTrack final : public ClipTrack<FaderClip> {
  public:
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;
};

} // namespace Zav
