#pragma once
#include "client/Namespace.h"
#include "engine/sound/CuePlayer.h"
#include "shared/masters/MusicMixMaster.h"

namespace Zav {

/// A DJ transition between two songs. It ends at the start of the next song's section, exactly when the previous song's
/// section would end.
class DJTransitionBase {
  public:
    virtual ~DJTransitionBase() = default;

    /// Seconds in the current song.
    float TransitionStartTime() const { return _start; }
    /// The range of the next song during the transition, in its own seconds. It may start before the song's audio does.
    float NextSongCuePoint() const { return _end - _length * _tempo; }
    float NextSongEndTime() const { return _end; }
    /// The position in the next song that belongs to one in the current song.
    float NextSongTimeAt(float time) const { return _end - (_start + _length - time) * _tempo; }
    /// The next song's speed during the transition, which matches the beats of both.
    float NextSongTempo() const { return _tempo; }

    /// Sets volume and effects of both players for a time in the next song. Call once per frame, and once more at the
    /// end.
    void InvokeTransition(CuePlayer& bgmPlayer, CuePlayer& mixPlayer, float time) const;

  protected:
    /// `beats` is the transition's length in beats of the current song.
    DJTransitionBase(const MusicMixMaster& previous, const MusicMixMaster& next, int beats, float tempo)
        : _length(previous.EndDiffTimeByBeats(beats)), _start(previous.EndTime - _length), _end(next.StartTime),
          _tempo(tempo) {}

    struct Sound {
        float volume = 1;
        float highPass = 0; ///< see `CuePlayer::SetHighPass`
        float echo = 0;     ///< the echo level
    };
    /// The settings of both songs; `progress` goes from 0 to 1.
    virtual std::pair<Sound, Sound> At(float progress) const = 0;

    float _length; ///< seconds

  private:
    float _start, _end, _tempo;
};

/// Plays both songs together, but the bass of only one at a time.
class LongMixTransition final : public DJTransitionBase {
  public:
    /// `tempoRate` is 2 or 0.5 for a next song with half or twice the tempo, otherwise 1.
    LongMixTransition(const MusicMixMaster& previous, const MusicMixMaster& next, int beats, float tempoRate)
        : DJTransitionBase(previous, next, beats, previous.EndTimeBpm / (next.StartTimeBpm * tempoRate)) {}

  private:
    std::pair<Sound, Sound> At(float progress) const override;
};

/// The current song loses its bass, and the next one cuts in some beats before its section begins.
class CutInTransition final : public DJTransitionBase {
  public:
    CutInTransition(const MusicMixMaster& previous, const MusicMixMaster& next, int cutInBeats, int transitionBeats)
        : DJTransitionBase(previous, next, transitionBeats, 1), _cut(1 - float(cutInBeats) / float(transitionBeats)) {}

  private:
    std::pair<Sound, Sound> At(float progress) const override;

    float _cut;
};

/// The current song fades out in an echo. For songs whose tempo and key do not match.
class EchoCutInTransition final : public DJTransitionBase {
  public:
    EchoCutInTransition(const MusicMixMaster& previous, const MusicMixMaster& next);

  private:
    std::pair<Sound, Sound> At(float progress) const override;
};

/// Chooses the transition between two song sections.
struct DJTransitionBuilder {
    static std::shared_ptr<const DJTransitionBase> Create(const MusicMixMaster& previous, const MusicMixMaster& next);
    /// The earliest start of any transition out of this row.
    static float GetFastestMixBeginTime(const MusicMixMaster& row) { return row.EndTime - row.EndDiffTimeByBeats(8); }
};

} // namespace Zav
