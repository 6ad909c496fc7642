#pragma once
#include "client/app/sound/DJTransitionBase.h"
#include "client/app/sound/MusicEffects.h"
#include "client/app/sound/SoflanTimeContainer.h"
#include "engine/core/Stream.h"

namespace Zav {

/// Plays songs with transitions between them, and tracks their measures. Derived classes provide the clock.
class SoundManagerBase : public SoflanTimeContainer {
  public:
    /// Creates the players.
    virtual void Initialize();

    /// The start times of the measures.
    std::vector<float> MeasureTimeList;
    /// The current measure.
    int MeasureIndex = 0;
    /// The position within the measure, from 0 to 1.
    float MeasurePosition() const { return _measurePosition; }
    float MeasureIndexAndPosition() const { return float(MeasureIndex) + _measurePosition; }
    /// Seconds; 0 for the last measure.
    float MeasureLength() const;

    /// Fires when a transition starts out of the song with this index.
    const Stream<int>& OnChangingMusic() const { return _onChangingMusic; }
    /// Fires when the song with this index plays alone. The caller that starts a medley publishes the first.
    const Stream<int>& OnChangedMusic() const { return _onChangedMusic; }

    FIELDS(_config)

  protected:
    /// Fades in the song of `_bgmPlayer` ahead of its section. Completes at full volume.
    Task<> FadeInAsync(MusicMixMaster::Row firstMix);

    /// Mixes the song of `_mixPlayer`, whose cue is set, into the current one. Afterwards the two players are swapped.
    Task<> MixAsync(std::shared_ptr<const DJTransitionBase> transition, CancellationToken token);

    void UpdateMeasurePosition();
    /// Call once per frame. Null means no effect, and there is none while no music plays.
    void UpdateEffect(const IEffectData* effectData, bool forceUpdate);

    std::shared_ptr<SoundManagerConfig> _config;
    std::unique_ptr<CuePlayer> _bgmPlayer, _mixPlayer;
    Playback _playback, _mixPlayback;
    bool isMixing = false;
    /// Set when the current song was rewound during a transition, which then restarts.
    bool restartMixFlag = false;
    int mixCount = 0; ///< the index of the current song
    /// The offset from the current song's time to that of `MeasureTimeList`.
    float _timeCorrection = 0;

    Subject<int> _onChangingMusic, _onChangedMusic;

  private:
    MusicRhythm GetRhythm() const;
    Task<> LineUpAsync(std::shared_ptr<const DJTransitionBase> transition, CancellationToken token);
    Task<> CatchUpAsync(std::shared_ptr<const DJTransitionBase> transition, CancellationToken token);

    std::optional<MusicEffects> _effects;
    const void* _effectData = nullptr; ///< only compared, never dereferenced
    float _measurePosition = 0;
};

} // namespace Zav
