#pragma once
#include "client/live/engine/notes/Note.h"
#include "client/live/engine/score/IEvaluated.h"
#include "client/live/stage/lane/BarLine.h"
#include "engine/core/Stream.h"
#include "shared/live/ChartData.h"

#include <deque>
#include <set>

namespace Shared {
struct MusicMixMaster;
}

namespace Zav {

class AudienceManager;
class AutoEffectManager;
class ChartModel;
class Disc;
class DJTransitionBase;
class FeverManager;
class LiveCharacterManager;
class LiveLaneView;
class LiveLessonManager;
class LiveMainPresenter;
class SkillManager;
class TapEffectManager;
struct LiveStartInfo;

/// The notes of a live: puts its charts on one timeline, and leads every note down its lane to its judgement.
class NoteManager : public Component, public IEvaluated {
  public:
    /// Makes everything that the live needs of its charts. A single chart may be played in part.
    Task<> InitializeAsync(std::vector<std::shared_ptr<ChartModel>> charts, ChartSectionType section,
                           std::shared_ptr<const LiveStartInfo> startInfo);

    /// Plays the live, until the music is over.
    Task<> MainLoopAsync();
    /// The two halves of that, for whoever has a loop of their own: starts the music, and does one frame.
    Task<> BeginAsync();
    void MainLoopCore();
    /// Plays on from another time: at once, or after the notes have run back there.
    Task<> ResetAsync(float time, bool isImmediate);

    /// A shown note was hit.
    void FireNote(Ptr<Note> note, Evaluation evaluation);
    /// Lets what is left of a broken slide be caught again.
    void OnEvaluated(Note& note, Evaluation evaluation) override;

    /// Single notes and the first of each chain, in the order of their times.
    const std::deque<Ptr<Note>>& WaitingNotes() const { return _waitingNotes; }
    const std::vector<Ptr<Note>>& DisplayNotes() const { return _displayNotes; }
    const std::vector<Ptr<Note>>& HoldingNotes() const { return _holdingNotes; }
    /// Those that wait, with all of their chains.
    std::vector<Ptr<Note>> GetAllNotes() const;
    /// The held note that changes the sound of the music now; empty for none.
    Ptr<Note> EffectNote() const { return _effectNote; }
    /// What does so in the simple mode, which has no slides.
    const std::shared_ptr<Zav::AutoEffectManager>& AutoEffectManager() const { return _autoEffectManager; }

    /// By their ids.
    std::span<const std::shared_ptr<Lane>> Lanes() const { return _lanes; }
    /// One for each chart of the live.
    const std::vector<std::shared_ptr<ChartData>>& ChartDataList() const { return _chartDataList; }
    /// What to add to times of each song to get those of the live.
    const std::vector<float>& TimeCorrectionArray() const { return _timeCorrectionArray; }

    /// Seconds until the last note.
    float ChartRemainingTime() const;
    /// How fast the clock runs: below 1 after the life of a grade run is spent.
    float SpeedRate() const { return Clamp01(1 - 0.5f * _deadTime); }
    /// Once, when the last note is over.
    const Stream<>& OnChartTimeEnded() const { return _onChartTimeEnded; }

  private:
    std::deque<Ptr<Note>> _waitingNotes;
    std::vector<Ptr<Note>> _displayNotes;
    std::vector<Ptr<Note>> _holdingNotes;
    Ptr<Note> _effectNote;
    std::shared_ptr<Zav::AutoEffectManager> _autoEffectManager;
    std::span<const std::shared_ptr<Lane>> _lanes;
    std::vector<std::shared_ptr<ChartData>> _chartDataList;
    std::vector<float> _timeCorrectionArray;
    float _deadTime = 0;
    Subject<> _onChartTimeEnded;
};

} // namespace Zav
