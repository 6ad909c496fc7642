#pragma once
#include "client/app/ApplicationManager.h"
#include "client/app/sound/SoundManagerBase.h"
#include "client/live/play/LiveSEPlayer.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Shared {
struct ChartCommonData;
struct DJSimulatorSetlistMaster;
} // namespace Shared

namespace Zav {

class DJSimulatorCharacterManager;
class DJSimulatorDisc;
class LoopText;
struct LiveChart;

/// Plays a DJ set: one song after the other, mixed on the beat. They come from a set list, or the player picks them; if
/// the player does not, a song is drawn that fits.
class DJSimulatorSoundManager : public SoundManagerBase, public RunsInBackground {
  public:
    /// The id of a song, and the data that all its charts share.
    using PlayedMusic = std::pair<int, std::shared_ptr<const ChartCommonData>>;

    void Initialize() override;

    /// Starts a set whose songs are fixed. Throws when none of them has a section to mix.
    void PlaySetlist(const DJSimulatorSetlistMaster& setlist);
    /// Sets the next song, or starts the first one. Ignored during a mix, and for a song without the section that the
    /// player mixes. With `isHide` the next disc stays as it is.
    Task<> SetNextMusicAsync(MusicMaster::Row music, bool isHide);
    Task<> SetNextMusicAsync(MusicMixMaster::Row mix, bool isHide);

    /// Plays a sound of the DJ simulator, or one of the note sounds that the player has chosen.
    void PlaySE(std::string_view name, LiveSECategory category);
    /// The effect of the button that is held; null for none.
    std::shared_ptr<const IEffectData> EffectData;

    /// Whether the set has lasted long enough for its rewards.
    bool RewardAvailable() const { return _rewardAvailable; }

    /// The player wants to choose a song.
    const Stream<>& OnClickDisc() const { return _onClickDisc; }
    /// A song is now the current one: the first, or the next after its mix.
    const Stream<PlayedMusic>& OnFinishMix() const { return _onFinishMix; }
    /// The set is over: after its last song, or with false if none could be loaded. Fires once.
    const Stream<bool>& OnFinish() const { return _onFinish; }

    /// Writes minutes, seconds and hundredths over a text like "  00:00.00", without allocating memory.
    static void WriteTime(std::string& text, float seconds);

    void Update() override;
    void OnDestroy() override;

    MORE_FIELDS(SoundManagerBase, link(_characterManager), _currentDisc, _nextDisc, _totalTimeText, _nextTimeText,
                _finishMixButton, _restartMixButton, _getRewardObject, _useMiddleSectionToggle,
                _primaryMusicInfoLoopText, _primaryMusicInfoText, _secondaryMusicInfoLoopText, _secondaryMusicInfoText)

  private:
    void UpdateTimes();
    void SetTimeText(Label& label, float seconds);
    void SwitchSection(bool usesMiddle);

    Task<> StartFirstAsync();
    /// Whether the next song is to begin now.
    bool IsMixDue() const;
    Task<> BeginMixAsync();
    /// False when the next song took so long to load that the current one is over.
    bool HasTimeToMix() const;
    void PlayWithoutMix(const LiveChart& next);
    /// Loads the next song. If that fails, another takes its place; null when none is left, and the set ends.
    Task<std::shared_ptr<LiveChart>> LoadNextAsync();
    void OnFinishMixInternal(std::shared_ptr<LiveChart> chart);
    void ChooseNext();
    void SetNextMusicFromSetlist();
    /// The songs that may follow in a free set.
    std::vector<MusicMixMaster::Row> GetCandidates() const;
    /// Draws the next song of a free set.
    MusicMixMaster::Row DrawNext();

    Task<> ConfirmFinishingAsync();
    void SetFinishing(bool isFinishing);

    static Task<> ShowJacketAsync(const MusicMixMaster& mix, Ptr<DJSimulatorDisc> disc);
    Task<> SetMusicInfo(MusicMaster::Row music, float fadeDuration, bool isFirstTime);

    Ptr<DJSimulatorCharacterManager> _characterManager;
    Ptr<DJSimulatorDisc> _currentDisc, _nextDisc; ///< they change places after each mix
    Ptr<Label> _totalTimeText, _nextTimeText;
    Ptr<Button> _finishMixButton, _restartMixButton;
    Ptr<GameObject> _getRewardObject;
    Ptr<Toggle> _useMiddleSectionToggle;
    // The name of the playing song, in two places that fade into each other:
    Ptr<LoopText> _primaryMusicInfoLoopText, _secondaryMusicInfoLoopText;
    Ptr<Label> _primaryMusicInfoText, _secondaryMusicInfoText;

    CuePlayer _sePlayer;
    std::optional<LiveAcbContainer> _seAcb;
    NoteTimeManager _scroll; ///< nothing scrolls here

    std::shared_ptr<LiveChart> _currentChartData;
    MusicMixMaster::Row _currentMusic, _nextMusic;                 ///< null before the first song
    MusicMixMaster::Row _firstTempNextMusic;                       ///< picked while the first song was loading
    std::optional<std::deque<MusicMixMaster::Row>> _setlistMusics; ///< those that follow; empty in a free set
    std::set<int> _usedMusicIds;                                   ///< those that a free set has played
    float _mixBeginTime = std::numeric_limits<float>::max();
    float _playedTime = 0; ///< how long the set had lasted when the current song's clock was at 0
    /// False while a song is being loaded or mixed in.
    bool _availableMusicChange = true;
    bool _isFinishing = false, _rewardAvailable = false, _hasEnded = false;
    bool _isUsingPrimaryMusicInfo = false;
    Zarodor::AutoCancellationTokenSource _musicInfoLoopTextCanceller{*this};
    std::string _timeText = "  00:00.00"; ///< reused for every frame

    Subject<> _onClickDisc;
    Subject<PlayedMusic> _onFinishMix;
    Subject<bool> _onFinish;
};

} // namespace Zav
