#pragma once
#include "client/live/notes/LiveChart.h"
#include "client/live/notes/Note.h"
#include "client/live/notes/SectionNotes.h"
#include "client/live/score/IEvaluated.h"
#include "engine/core/Stream.h"

#include <deque>
#include <set>

namespace engine {
class Animation;
}
namespace Shared {
struct MusicMixMaster;
}

namespace Zav {

class AudienceManager;
class AutoEffectManager;
class BarLine;
class ChartModel;
class Disc;
class DJTransitionBase;
class FeverManager;
class LiveCharacterManager;
class LiveLaneView;
class LiveLessonManager;
class LiveMainPresenter;
class LiveStageDirector;
class SkillManager;
class TapEffectManager;
struct LiveStartInfo;

/// Manages the notes of a live: it puts the charts on one timeline and moves each note down its lane until it is
/// judged.
class NoteManager : public Component, public IEvaluated {
  public:
    /// Creates the notes, songs and lanes of the live. A single chart may be played in part.
    Task<> InitializeAsync(std::vector<std::shared_ptr<ChartModel>> charts, ChartSectionType section,
                           std::shared_ptr<const LiveStartInfo> startInfo);

    /// Plays the live until the music ends.
    Task<> MainLoopAsync();
    // The two halves of the main loop, for callers with their own loop: start the music, and run one frame.
    Task<> BeginAsync();
    void MainLoopCore();

    /// Continues from another time, either immediately or after rewinding the notes.
    Task<> ResetAsync(float time, bool isImmediate);

    /// Call when a displayed note was hit or missed.
    void FireNote(Ptr<Note> note, Evaluation evaluation);
    /// Lets the rest of a broken slide be picked up again.
    void OnEvaluated(Note& note, Evaluation evaluation) override;

    void OnDestroy() override;

    /// Single notes and the first note of each chain, ordered by time.
    const std::deque<Ptr<Note>>& WaitingNotes() const { return _waitingNotes; }
    const std::vector<Ptr<Note>>& DisplayNotes() const { return _displayNotes; }
    const std::vector<Ptr<Note>>& HoldingNotes() const { return _holdingNotes; }
    /// The waiting notes, including the rest of their chains.
    std::vector<Ptr<Note>> GetAllNotes() const;
    /// The held note that currently applies an effect to the music; null for none.
    Ptr<Note> EffectNote() const { return _effectNote; }
    /// Drives the music's effects in simple mode, which has no slides; null otherwise.
    AutoEffectManager* AutoEffects() const { return _autoEffectManager.get(); }

    /// By lane id.
    std::span<const std::shared_ptr<Lane>> Lanes() const { return _lanes; }
    /// One for each chart of the live.
    const std::vector<std::shared_ptr<LiveChart>>& ChartDataList() const { return _chartDataList; }
    /// The offset from each song's time to the live's.
    const std::vector<float>& TimeCorrectionArray() const { return _timeCorrectionArray; }

    /// Seconds until the last note.
    float ChartRemainingTime() const;
    /// The clock's speed: drops below 1 after the life of a grade run is used up.
    float SpeedRate() const { return Clamp01(1 - 0.5f * _deadTime); }
    /// Fires once, after the last note.
    const Stream<>& OnChartTimeEnded() const { return _onChartTimeEnded; }

    FIELDS(link(_laneView), optional(_doubleLineSpriteRenderer), optional(doubleLineBase), optional(_barLineBase),
           optional(_skillLineBase), optional(leftDisc), optional(rightDisc), link(_lessonManager), link(_presenter),
           link(_soundManager), link(_tapEffectManager), link(_skillManager), link(_characterManager),
           link(_audienceManager), link(_stage), link(_feverManager), link(_inputManager), optional(_deadAnimation))

  private:
    // ---- set-up
    void CreateDJTransitionList(ChartSectionType section);
    void CalcTimeCorrection();
    float CalcTotalLength() const;
    SectionTime GetSectionTime(size_t index) const;
    void PreGenerateNotesDataList();
    void AddSoflan(size_t index);
    void AddBarLines();
    void AddBarLine(const Ptr<BarLine>& base, float time);
    void InitializeSkills();
    void InitializeFever();
    /// The times of a song that lie in its played section, on the live's clock.
    std::vector<float> GetPlayedTimes(size_t index, const std::vector<float>& songTimes) const;

    // ---- also after a jump: what the live uses up while it is played
    void CreateNoteList(float startSeconds);
    void AddAutoEffects(size_t index);
    void StyleDoubleLine();
    void CreateNotes(float startTime);
    /// Creates the notes that are still to be played from that time on. Returns single notes and the first of each
    /// chain, the latest first.
    std::vector<Ptr<Note>> CreateChains(float startTime);
    Note& CreateNote(const std::shared_ptr<NoteData>& data);
    void ConnectDouble(Note& note, Note& previous);

    // ---- a frame
    void ShowWaitingNotes();
    void InsertToDisplayNotes(Ptr<Note> note);
    void CheckHolding();
    /// Returns whether the hold has ended, and the note with it.
    bool CheckHolding(Note& note);
    void SweepMissedNotes();
    void Die();
    bool IsDead() const;

    Ptr<LiveLaneView> _laneView;
    Ptr<SpriteRenderer> _doubleLineSpriteRenderer;
    Ptr<DoubleLine> doubleLineBase;
    Ptr<BarLine> _barLineBase, _skillLineBase;
    Ptr<Disc> leftDisc, rightDisc;
    Ptr<LiveLessonManager> _lessonManager;
    Ptr<LiveMainPresenter> _presenter;
    Ptr<SoundManager> _soundManager;
    Ptr<TapEffectManager> _tapEffectManager;
    Ptr<SkillManager> _skillManager;
    Ptr<LiveCharacterManager> _characterManager;
    Ptr<AudienceManager> _audienceManager;
    Ptr<LiveStageDirector> _stage;
    Ptr<FeverManager> _feverManager;
    Ptr<InputManager> _inputManager;
    Ptr<Animation> _deadAnimation; ///< shown when the life of a grade run is used up

    std::shared_ptr<const LiveStartInfo> _startInfo;
    std::vector<std::shared_ptr<ChartModel>> _charts;
    std::vector<std::shared_ptr<LiveChart>> _chartDataList;
    std::vector<std::shared_ptr<const MusicMixMaster>> _mixList;          ///< the played section of each song
    std::vector<std::shared_ptr<const DJTransitionBase>> _transitionList; ///< from each song to the next
    std::vector<float> _timeCorrectionArray;
    std::shared_ptr<AutoEffectManager> _autoEffectManager;
    NoteList _preGeneratedNotes; ///< the data of all notes, from which they are created
    uint32_t _laneRandomizeSeed = 0;
    std::span<const std::shared_ptr<Lane>> _lanes;
    Ptr<NotesContainer> _notesContainer;
    Vector3 _doubleLineDefaultScale;
    int _doubleLineCount = 0;
    std::vector<Ptr<BarLine>> _barLines;
    float _lastNoteTime = 0;

    std::deque<Ptr<Note>> _waitingNotes;
    std::vector<Ptr<Note>> _displayNotes;
    std::vector<Ptr<Note>> _holdingNotes;
    std::set<int> _recycleNotes; ///< notes kept when the others are recreated
    Ptr<Note> _effectNote;
    bool _forceStop = false;
    float _deadTime = 0; ///< seconds
    Subject<> _onChartTimeEnded;
    bool _invokedOnChartTimeEnded = false;
};

} // namespace Zav
