/*
 * Turns the charts of a song or medley into notes and runs them through the live. Set-up puts the
 * played sections on one common time line and generates the note data once; note objects are made
 * from copies of it, so that a jump can make them again. The first note of a chain goes from the
 * waiting queue to the displayed notes and, when hit, to the held ones, while the rest hangs on it
 * through `Next`. Waiting and displayed notes stay ordered by time, because only their front is
 * examined. `InitializeAsync` has to finish before `MainLoopAsync` starts.
 */
#include "client/live/notes/NoteManager.h"

#include "client/app/sound/AutoEffectManager.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/NoteLine.h"
#include "client/live/notes/NotesContainer.h"
#include "client/live/play/InputManager.h"
#include "client/live/play/LiveConfig.h"
#include "client/live/play/SoundManager.h"
#include "client/live/score/FeverManager.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/LiveStageDirector.h"
#include "client/live/stage/audience/AudienceManager.h"
#include "client/live/stage/characters/LiveCharacterManager.h"
#include "client/live/stage/effects/TapEffectManager.h"
#include "client/live/stage/lane/BarLine.h"
#include "client/live/stage/lane/Disc.h"
#include "client/live/stage/lane/LiveLaneView.h"
#include "client/live/stage/lesson/LiveLessonManager.h"
#include "engine/animation/Animation.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "shared/masters/MusicMixMaster.h"

COMPONENT(Zav::NoteManager)

namespace Zav {
namespace {

constexpr float EmptyNoteMaterialColor = 0.5f;

/// The last time at which a note can be started. Later nodes of a long note or held disc need their first node; the
/// rest of a slide can be played without it.
float GetLatestStart(const NoteData& note) {
    // For a hold from 10 to 12 s, the end node leads back to 10, so a jump to 11 s leaves out both
    // nodes. A slide node at 12 s counts with its own time and is kept.
    return note.Prev() && note.Type != NoteType::Slide ? GetLatestStart(*note.Prev()) : note.OverallTime;
}

} // namespace

// ---- set-up

Task<> NoteManager::InitializeAsync(std::vector<std::shared_ptr<ChartModel>> charts, ChartSectionType section,
                                    std::shared_ptr<const LiveStartInfo> startInfo) {
    // Has to be stored before `StyleDoubleLine` first changes the prototype. That method runs
    // again after each jump and starts from this value; otherwise the size option would be
    // multiplied in every time.
    if (_doubleLineSpriteRenderer)
        _doubleLineDefaultScale = _doubleLineSpriteRenderer->transform().LocalScale();
    for (NoteTimeManager* soflan :
         {&_soundManager->SoflanManager(), &leftDisc->SoflanManager(), &rightDisc->SoflanManager()})
        soflan->Add(0, 1);
    _lanes = LiveConfig::Instance().Lanes();
    _startInfo = std::move(startInfo);
    _charts = std::move(charts);
    _laneRandomizeSeed = uint32_t(Random().Int(0, INT32_MAX));

    const Option& option = Option::Current();
    Task<Ptr<NotesContainer>> skin = NotesContainer::LoadAsync(
        option.NotesDesignTypeClamped(), option.SliderLineTypeClamped(), option.SliderArrowTypeClamped(), transform());
    std::vector<Task<std::shared_ptr<LiveChart>>> loads;
    for (const auto& chart : _charts)
        loads.push_back(LiveChart::LoadAsync(chart->Master));
    Task<> lesson = _lessonManager->InitializeAsync(_charts.front()->Master->Id);
    _chartDataList = co_await WhenAll(std::move(loads));
    _notesContainer = co_await std::move(skin);
    co_await std::move(lesson);

    // Each step reads what earlier ones stored: the corrections need the sections, the note data
    // needs the corrections, and bar lines and notes are timed with the scroll clock, so its
    // changes are added first. Skills and fever in turn read the created notes.
    CreateDJTransitionList(section);
    CalcTimeCorrection();
    PreGenerateNotesDataList();
    for (size_t i = 0; i < _mixList.size(); ++i)
        AddSoflan(i);
    AddBarLines();
    CreateNoteList(0);
    InitializeSkills();
    co_await _notesContainer->PreloadMaterialAsync();
    _soundManager->SetCue(_chartDataList.front()->Acb, CalcTotalLength());
    if (_startInfo->IsLesson() && !_waitingNotes.empty())
        _waitingNotes.front()->SetOriginalMaterial();
    _notesContainer->UpdateEmptyMaterial(EmptyNoteMaterialColor);
    InitializeFever();
    _laneView->UpdateView(Option::Current(), _startInfo->IsSimpleMode);
    _inputManager->Initialize();
}

/// Chooses the played section of each song, and how one leads to the next.
void NoteManager::CreateDJTransitionList(ChartSectionType section) {
    std::vector<MusicMaster::Row> songs;
    for (const auto& chart : _charts)
        songs.push_back(chart->Master->Music());
    if (songs.size() > 1)
        _mixList = MusicMixMaster::CreateMixListWithHidden(songs);
    else if (section == ChartSectionType::Full)
        _mixList = {MusicMixMaster::Create(*songs.front(), _chartDataList.front()->SongLength())};
    else
        _mixList = {MusicMixMaster::Get({songs.front()->Id, section})};
    if (_mixList.size() != songs.size()) // otherwise the charts would not match their songs
        throw Error("a song of the medley has no section for its position");

    _transitionList.clear();
    for (size_t i = 1; i < _mixList.size(); ++i)
        _transitionList.push_back(DJTransitionBuilder::Create(*_mixList[i - 1], *_mixList[i]));
}

void NoteManager::CalcTimeCorrection() {
    // Holds for each section what leads from its song's time to the time of the live. If the first
    // section plays 10 to 70 s and the second 40 to 90 s of its own song, the second value is 0 +
    // 70 - 40 = 30, so 40 s falls on 70, where the first one ends.
    _timeCorrectionArray = {0};
    for (size_t i = 1; i < _mixList.size(); ++i)
        _timeCorrectionArray.push_back(_timeCorrectionArray.back() + _mixList[i - 1]->EndTime - _mixList[i]->StartTime);
}

float NoteManager::CalcTotalLength() const {
    // The fade counts once, however many sections there are: sections of 60 and 50 s with a fade
    // of 3 s give 113.
    float length = _mixList.front()->FadeLength();
    for (const auto& mix : _mixList)
        length += mix->EndTime - mix->StartTime;
    return length;
}

SectionTime NoteManager::GetSectionTime(size_t index) const {
    const MusicMixMaster& mix = *_mixList[index];
    // The last value relates the tempo to that at the end of the previous section: 150 BPM after
    // 120 gives 1.25. The first section has no predecessor and gets 1.
    return {mix.StartTime, _timeCorrectionArray[index],
            index == 0 ? 1 : mix.StartTimeBpm / _mixList[index - 1]->EndTimeBpm};
}

void NoteManager::PreGenerateNotesDataList() {
    NoteArrangement arrangement{.IsMirrored = Option::Current().Mirror, .IsSimpleMode = _startInfo->IsSimpleMode};
    if (_startInfo->IsAvailableLaneRandomize() && Option::Current().LaneRandomize)
        arrangement.Lanes = NoteArrangement::ShuffleLanes(_laneRandomizeSeed);

    _preGeneratedNotes.clear();
    for (size_t i = 0; i < _mixList.size(); ++i) {
        // Works on a copy, because `AddAutoEffects` later reads the slides from the same chart,
        // also after a jump. Converting the chart's own data here would take them away.
        ChartData chart{.NoteDataList = NoteDataExtensions::Copy(_chartDataList[i]->NoteDataList)};
        if (arrangement.IsSimpleMode)
            chart.ToNormalChart();
        NoteList notes = chart.GetSectionNotes(*_mixList[i]);
        GenerateSectionNoteDataList(notes, GetSectionTime(i), arrangement);
        // The position in this list has to equal the note's `Id` across all sections, since
        // `ResetAsync` uses the `Id` as an index.
        AppendSection(_preGeneratedNotes, std::move(notes));
    }
}

void NoteManager::AddSoflan(size_t index) {
    if (AssistOption::Current().DisableSoflanViaMode())
        return;
    const SectionTime time = GetSectionTime(index);
    NoteTimeManager *clock = &_soundManager->SoflanManager(), *left = &leftDisc->SoflanManager(),
                    *right = &rightDisc->SoflanManager();
    // In a mirrored chart the notes of one turntable come down on the other, so their speed
    // changes have to change sides too.
    if (Option::Current().Mirror)
        std::swap(left, right);
    for (auto [tick, multiplier, discs] : _chartDataList[index]->SoflanDataList) {
        if (!_mixList[index]->InRange(tick))
            continue;
        clock->Add(time.Convert(tick), multiplier);
        // The common clock takes every change in the section. The bits add the turntables: 1 is
        // left, 2 is right, 3 is both, and 0 is neither.
        if (discs & 1)
            left->Add(time.Convert(tick), multiplier);
        if (discs & 2)
            right->Add(time.Convert(tick), multiplier);
    }
    if (index + 1 < _mixList.size())
        for (NoteTimeManager* soflan : {clock, left, right})
            soflan->Trim();
}

std::vector<float> NoteManager::GetPlayedTimes(size_t index, const std::vector<float>& songTimes) const {
    std::vector<float> times;
    for (float time : songTimes)
        if (_mixList[index]->InRange(time))
            times.push_back(GetSectionTime(index).Convert(time));
    return times;
}

void NoteManager::AddBarLines() {
    std::vector<float>& measures = _soundManager->MeasureTimeList;
    measures.clear();
    // The measure times are collected even when no bar lines are shown; the option only decides
    // about the drawing.
    for (size_t i = 0; i < _mixList.size(); ++i)
        std::ranges::copy(GetPlayedTimes(i, _chartDataList[i]->BarLineList), std::back_inserter(measures));
    if (Option::Current().ShowBarLine)
        for (float time : measures)
            AddBarLine(_barLineBase, time);
}

void NoteManager::AddBarLine(const Ptr<BarLine>& base, float time) {
    if (!base)
        return;
    BarLine& line = Copy(*base, &transform());
    line.transform().SetLocalRotation({});
    line.SetTime(time, _soundManager->SoflanManager());
    line.Lane = _lanes[Lane::CenterId];
    line.gameObject().SetActive(true);
    line.SetLength(_startInfo->IsSimpleMode);
    _barLines.emplace_back(line);
}

void NoteManager::InitializeSkills() {
    std::vector<float> skillTimes;
    for (size_t i = 0; i < _mixList.size(); ++i)
        std::ranges::copy(GetPlayedTimes(i, _chartDataList[i]->CommonData.SkillTimes), std::back_inserter(skillTimes));
    // The correction of the first section is 0, so its start in the song is also the start on the
    // common time line.
    float startTime = _mixList.front()->StartTime, endTime = startTime + CalcTotalLength();
    if (_startInfo->Mode().GetRules(*_startInfo).Skills == LiveSkillUse::All && !_waitingNotes.empty()) {
        // They are spread evenly from the first note, and the last one ends with the last note.
        const auto& skills = _presenter->LiveModel->Skills;
        startTime = _waitingNotes.front()->Time();
        // The end leaves room for the last skill: with an end note at 125 s and a skill of 8 s,
        // the range ends at 117. The times from the charts are dropped in this case.
        endTime = GetAllNotes().back()->Time() - (skills.empty() ? 0 : skills.back()->Parameter.Seconds);
        skillTimes.clear();
    }
    _skillManager->Initialize(startTime, endTime, std::move(skillTimes));
    if (Option::Current().ShowSkillLine)
        for (float time : _skillManager->InvokeTimes())
            AddBarLine(_skillLineBase, time);
}

void NoteManager::InitializeFever() {
    const ChartCommonData& common = _chartDataList.front()->CommonData;
    const float length = CalcTotalLength();
    float beginTime = common.FeverTime, prepareTime = common.FeverPrepareTime;
    if (_charts.size() > 1) {
        // The fever times of the first chart refer to that song alone, so a medley derives its
        // own. With a start at 10 s and a length of 200 s, fever begins at 10 + 140 = 150 and its
        // preparation at 140.
        beginTime = _mixList.front()->StartTime + 0.7f * length;
        prepareTime = beginTime - 10;
    }
    std::vector<float> noteTimes;
    for (const Ptr<Note>& note : GetAllNotes())
        noteTimes.push_back(note->Time());
    _feverManager->SetData(std::move(noteTimes), prepareTime, beginTime,
                           beginTime + LiveConfig::Instance().FeverLengthRate() * length,
                           _presenter->LiveModel ? _presenter->LiveModel->Passive : nullptr);
}

// ---- set-up, and after a jump

void NoteManager::CreateNoteList(float startSeconds) {
    std::deque<float> rhythmTimes, clubItemTriggers;
    std::deque<std::pair<float, int>> audience;
    // A new manager each time, so that a jump does not add the same effects twice. The cue lists
    // above are likewise built in full whatever the start time; only the notes depend on it.
    _autoEffectManager = _startInfo->IsSimpleMode ? std::make_shared<AutoEffectManager>() : nullptr;
    for (size_t i = 0; i < _mixList.size(); ++i) {
        const MusicMixMaster& mix = *_mixList[i];
        const ChartCommonData& common = _chartDataList[i]->CommonData;
        const SectionTime time = GetSectionTime(i);
        std::ranges::copy(GetPlayedTimes(i, common.SDRhythmTimes), std::back_inserter(rhythmTimes));
        for (auto [cueTime, code] : common.AudienceData)
            if (mix.InRange(cueTime))
                audience.emplace_back(time.Convert(cueTime), code);
        for (float trigger : common.ClubItemTriggers)
            clubItemTriggers.push_back(time.Convert(std::clamp(trigger, mix.StartTime, mix.EndTime)));
        // A trigger outside the section was moved to its edge above instead of being dropped, so
        // that none is lost: in a section from 40 to 90 s, one at 20 s counts as 40.
        if (_autoEffectManager)
            AddAutoEffects(i);
    }
    StyleDoubleLine();
    CreateNotes(startSeconds);
    _characterManager->SetRhythmTimes(std::move(rhythmTimes));
    _audienceManager->SetData(std::move(audience));
    _stage->SetClubItemTriggers(std::move(clubItemTriggers));
    _lessonManager->Reset();
}

/// Simple mode has no slides, so the music's effects are played automatically.
void NoteManager::AddAutoEffects(size_t index) {
    const ChartData chart{.NoteDataList = NoteDataExtensions::Copy(_chartDataList[index]->NoteDataList)};
    NoteList slides = chart.GetSectionNotes(*_mixList[index]);
    std::erase_if(slides, [](const std::shared_ptr<NoteData>& data) { return data->Type != NoteType::Slide; });
    for (const auto& slide : slides)
        slide->Time = GetSectionTime(index).Convert(slide->Time);
    _autoEffectManager->AddNoteData(slides);
}

void NoteManager::StyleDoubleLine() {
    if (!_doubleLineSpriteRenderer)
        return;
    const Option& option = Option::Current();
    _doubleLineSpriteRenderer->SetColor(option.GetDoubleLineColor());
    Vector3 scale = _doubleLineDefaultScale;
    scale.x *= option.GetDoubleLineSize();
    _doubleLineSpriteRenderer->transform().SetLocalScale(scale);
}

void NoteManager::CreateNotes(float startTime) {
    // After a jump, the queue still holds the chains that `ResetAsync` kept. They are merged with
    // the new ones and sorted together.
    std::vector<Ptr<Note>> all(_waitingNotes.begin(), _waitingNotes.end());
    std::ranges::copy(CreateChains(startTime), std::back_inserter(all));
    // Of simultaneous notes, those on the turntables come first: a finger put down there to flick hits no other note.
    std::ranges::stable_sort(all, {}, [](const Ptr<Note>& note) {
        // `false` sorts before `true`, so the notes of the turntables lead among equal times.
        return std::pair(note->Time(), note->Data->GetGroup() != NoteGroup::Disc);
    });
    _waitingNotes.assign(all.begin(), all.end());
    _displayNotes.reserve(all.size());
    _holdingNotes.reserve(all.size());
}

std::vector<Ptr<Note>> NoteManager::CreateChains(float startTime) {
    // In reverse order, so that the later notes of a chain exist when the earlier ones look them up.
    NoteList wanted;
    std::ranges::copy_if(_preGeneratedNotes, std::back_inserter(wanted), [&](const std::shared_ptr<NoteData>& data) {
        // Notes that were kept over a jump are skipped by their `Id`; they would exist twice
        // otherwise.
        return GetLatestStart(*data) >= startTime && !_recycleNotes.contains(data->Id);
    });
    // Play changes the data of notes, as when `OnEvaluated` sets an effect type. With copies, the
    // pre-generated data stays as it was for the next jump.
    NoteList records = NoteDataExtensions::Copy(wanted);
    std::ranges::sort(records, [](const auto& a, const auto& b) {
        return std::pair(-a->OverallTime, a->LaneId) < std::pair(-b->OverallTime, b->LaneId);
    });

    std::vector<Ptr<Note>> notes; // of a chain, the earliest one so far
    for (const auto& data : records) {
        Note& note = CreateNote(data);
        // Only the note made just before is compared. Because the records are sorted by time,
        // simultaneous notes directly follow each other.
        if (!notes.empty() && Approximately(notes.back()->Time(), note.Time()))
            ConnectDouble(note, *notes.back());
        const auto next = std::find_if(notes.rbegin(), notes.rend(),
                                       [&](const Ptr<Note>& other) { return other->Data.get() == data->Next(); });
        if (data->Next() && next != notes.rend()) {
            note.Next = *next;
            note.Line = Copy(*note.Line, &transform());
            note.Line->Prepare(note, note.Next->transform());
            // The successor is now reached through this note alone. For a chain A, B, C, first C
            // is listed, then B replaces it, then A replaces B, so that one entry remains for each
            // chain.
            notes.erase(std::prev(next.base()));
        }
        notes.emplace_back(note);
    }
    return notes;
}

Note& NoteManager::CreateNote(const std::shared_ptr<NoteData>& data) {
    const NoteType visualType = data->GetVisualNoteType(_startInfo->IsSimpleMode);
    Note& note = Copy(_notesContainer->Get(visualType), &transform());
    note.transform().SetLocalPosition({});
    note.transform().SetLocalRotation({});
    note.transform().SetLocalScale({1, 1, 1});
    note.VisualType = visualType;
    note.Data = data;
    note.SetTime(data->OverallTime, _soundManager->SoflanManager());
    note.Lane = _lanes[size_t(data->LaneId)];
    note.Initialize(*_notesContainer, &_soundManager->SoflanManager());
    note.SetManagers(_soundManager, _inputManager);
    // Covers the later nodes of chains as well. It never shrinks, so a jump does not move the end
    // of the chart forward.
    _lastNoteTime = std::max(_lastNoteTime, note.Time());
    return note;
}

void NoteManager::ConnectDouble(Note& note, Note& previous) {
    if (Option::Current().ShowDoubleLine && doubleLineBase) {
        DoubleLine& bar = Copy(*doubleLineBase, doubleLineBase->transform().Parent());
        bar.Target1 = note;
        bar.Target2 = previous;
        bar.gameObject().SetActive(false);
        note.DoubleLine = previous.DoubleLine = bar;
    }
    // A note that is already paired has the latest number, so a third simultaneous note joins it
    // under the same one. Numbers are given even when no bar is drawn.
    if (previous.DoubleLineId == 0)
        ++_doubleLineCount;
    note.DoubleLineId = previous.DoubleLineId = _doubleLineCount;
}

std::vector<Ptr<Note>> NoteManager::GetAllNotes() const {
    std::vector<Ptr<Note>> notes;
    // Covers only chains that still wait. `ResetAsync` relies on this to learn which notes it need
    // not make again; set-up calls it before the first note is shown.
    for (const Ptr<Note>& first : _waitingNotes)
        for (Ptr<Note> note = first; note; note = note->Next)
            notes.push_back(note);
    return notes;
}

void NoteManager::OnDestroy() {
    for (const auto& chart : _chartDataList)
        chart->Dispose();
}

// ---- each frame

Task<> NoteManager::MainLoopAsync() {
    co_await NextFrame();
    co_await BeginAsync();
    while (!_soundManager->IsFinished()) {
        _lessonManager->UpdateView(_soundManager->MeasureIndex);
        _skillManager->UpdateState();
        _stage->UpdateClubItems();
        MainLoopCore();
        co_await NextFrame();
    }
    _soundManager->SE().Reset(); // a note may still be held when the music is stopped
}

Task<> NoteManager::BeginAsync() {
    _inputManager->InitializeSafeArea();
    // Not awaited: the music plays alongside the main loop, which ends by polling `IsFinished`.
    _soundManager->PlayAsync(_transitionList, _mixList.front()).Forget();
    return Done();
}

void NoteManager::MainLoopCore() {
    if (_forceStop)
        return;
    _notesContainer->UpdateColors();
    if (!IsDead())
        _inputManager->UpdateStatus();
    _laneView->UpdateView();
    // Comes before the updates below, so that a new note gets its position in the frame in which
    // it appears.
    ShowWaitingNotes();
    CheckHolding();
    // After death, `Die` moves the displayed notes instead.
    if (!IsDead())
        for (const Ptr<Note>& note : _displayNotes)
            note->UpdateDefault();
    for (const Ptr<Note>& note : _holdingNotes)
        note->UpdateHolding();
    SweepMissedNotes();
    if (IsDead())
        Die();
    // The exchange is reached only after the last note's time and lets the event through once;
    // `ResetAsync` arms it again.
    if (ChartRemainingTime() < 0 && !std::exchange(_invokedOnChartTimeEnded, true))
        _onChartTimeEnded.Publish();
}

bool NoteManager::IsDead() const { return _presenter->LiveModel && _presenter->LiveModel->IsForceStop(); }

float NoteManager::ChartRemainingTime() const { return _lastNoteTime - _soundManager->Time(); }

void NoteManager::ShowWaitingNotes() {
    // Every note has to come from the far end: also one that the player wants further down its lane, and one of a
    // turntable, which comes by time alone. What is shown too early is still invisible beyond the end.
    const float lead = std::max(0.f, float(-_soundManager->TapTimingOffset()) * 0.001f);
    auto isNear = [&, distance = Option::Current().DisplayTime() + lead](const Note& note) {
        // The smaller distance decides. With a display time of 2 s, a note 1.5 s away is shown
        // even if its scroll distance is still 4.
        return std::min(note.SoflanTime() - _soundManager->SoflanTime(), note.RemainingTime()) < distance;
    };
    while (!_waitingNotes.empty() && isNear(*_waitingNotes.front())) {
        const Ptr<Note> note = _waitingNotes.front();
        _waitingNotes.pop_front();
        note->Show();
        InsertToDisplayNotes(note);
    }
}

// Keeps the list in ascending order, which `SweepMissedNotes` depends on. A note goes behind those
// of the same time, which preserves the order of the queue.
void NoteManager::InsertToDisplayNotes(Ptr<Note> note) {
    auto place = _displayNotes.end();
    while (place != _displayNotes.begin() && (*std::prev(place))->Time() > note->Time())
        --place;
    _displayNotes.insert(place, note);
}

// The note has to be passed by value: `SweepMissedNotes` hands over the front element of the very
// list from which it is erased here.
void NoteManager::FireNote(Ptr<Note> note, Evaluation evaluation) {
    const Evaluation counted = _presenter->EvaluateNote(*note, evaluation);
    std::erase(_displayNotes, note);
    // The judgement returned by the presenter decides, not the one passed in. A missed note takes
    // the rest of its chain with it, except for what `OnEvaluated` has detached.
    if (!note->Next || counted == Evaluation::Miss)
        return note->Destroy();
    note->SetScale(0);
    _holdingNotes.push_back(note);
    _tapEffectManager->StartHold(*note);
    if (note->HasLoopSE())
        _soundManager->SE().PlayLoop();
}

void NoteManager::CheckHolding() {
    // Cleared before the early return, so no note supplies an effect while the music is paused or
    // rewinding.
    _effectNote = nullptr;
    if (_soundManager->IsPaused() || _soundManager->IsRewinding())
        return;
    for (size_t i = 0; i < _holdingNotes.size();) {
        const Ptr<Note> note = _holdingNotes[i];
        if (CheckHolding(*note)) {
            // The following note moves to index `i`, so the index must not advance.
            std::erase(_holdingNotes, note);
            continue;
        }
        // With several such notes held, the last one in the list wins.
        if (note->EffectType() > 0)
            _effectNote = note;
        ++i;
    }
}

bool NoteManager::CheckHolding(Note& note) {
    const Evaluation evaluation = _inputManager->EvaluateHolding(note);
    if (evaluation == Evaluation::None)
        return false;
    const Ptr<Note> next = note.Next;
    // The next node is evaluated in every case, and its `Next` is read only afterwards, since the
    // evaluation may cut the chain.
    if (IsComboContinuable(_presenter->EvaluateNote(*next, evaluation)) && next->Next) {
        note.CopyFrom(*next);
        // Only this object goes; `Note::Destroy` would take the rest of the chain too. In A, B, C,
        // the held A continues as B toward C, and at C the hold ends.
        next->gameObject().Destroy();
        return false;
    }
    _tapEffectManager->StopHold(note);
    if (note.HasLoopSE())
        _soundManager->SE().StopLoop();
    note.Destroy();
    return true;
}

void NoteManager::OnEvaluated(Note& note, Evaluation evaluation) {
    if (IsComboContinuable(evaluation) || note.Data->Type != NoteType::Slide)
        return;
    int effectType = note.Data->EffectType;
    const float recoveryTime = _soundManager->Time() + LiveConfig::Instance().SlideRecoveryTime();
    Ptr<Note> last(note);
    // Skips the nodes that come too soon to catch. After a miss at 10 s with a recovery time of
    // 0.5 s, nodes at 10.2 and 10.4 are given up and one at 10.8 becomes the new start.
    while (last->Next && last->Next->Time() < recoveryTime) {
        last = last->Next;
        if (last->Data->EffectType > 0)
            effectType = last->Data->EffectType;
    }
    const Ptr<Note> rest = last->Next;
    // A single node without a flick direction is not worth a new start and stays with the broken
    // part.
    if (!rest || (!rest->Data->Direction && !rest->Next))
        return;
    last->Next = nullptr; // the earlier nodes are removed with the broken part
    // The new start inherits the effect of the last given-up node that has one, unless it brings
    // its own.
    if (rest->Data->EffectType == 0)
        rest->Data->EffectType = effectType;
    InsertToDisplayNotes(rest);
}

void NoteManager::SweepMissedNotes() {
    // `FireNote` removes the front, so the loop advances, and it can stop at the first note that
    // is still in time.
    while (!_displayNotes.empty() && _displayNotes.front()->IsPassedMissTime())
        FireNote(_displayNotes.front(), Evaluation::Miss);
}

void NoteManager::Die() {
    constexpr float Seconds = 2.5f;
    // Runs each frame while dead; the animation starts only while no dead time has been added yet.
    if (_deadTime <= 0 && _deadAnimation)
        _deadAnimation->Play();
    _deadTime += Time::Delta();
    for (const Ptr<Note>& note : _displayNotes)
        note->UpdateDead();
    if (_deadTime >= Seconds) {
        _forceStop = true;
        _soundManager->StopForSkip();
    }
}

Task<> NoteManager::ResetAsync(float time, bool isImmediate) {
    // What is left of a slide after a jump into its middle is also made again, together with its start.
    std::erase_if(_waitingNotes, [&](const Ptr<Note>& note) {
        // The pre-generated data is asked for the predecessor, because the copies may have been
        // made without the earlier nodes. A note exactly at the target time is destroyed here and
        // made again by `CreateChains`, which includes that time.
        const bool isGone = note->Time() <= time || _preGeneratedNotes[size_t(note->Data->Id)]->Prev();
        if (isGone)
            note->Destroy();
        return isGone;
    });
    _recycleNotes.clear();
    // Has to follow the removal above and precede `CreateNoteList`, which leaves out these notes.
    // Later nodes of the kept chains are included.
    for (const Ptr<Note>& note : GetAllNotes())
        _recycleNotes.insert(note->Data->Id);
    for (auto* notes : {&_displayNotes, &_holdingNotes}) {
        for (const Ptr<Note>& note : *notes)
            note->Destroy();
        notes->clear();
    }
    _effectNote = nullptr;
    _soundManager->SE().Reset();
    if (isImmediate)
        _soundManager->Rewind(time);
    else
        co_await _soundManager->RewindAsync(time);

    if (_deadTime > 0 && _deadAnimation) {
        _deadAnimation->Rewind();
        _deadAnimation->Stop();
    }
    _forceStop = false;
    _deadTime = 0;
    _invokedOnChartTimeEnded = false;
    CreateNoteList(time);
    // Bar lines are kept over a jump instead of being made again, so all of them are switched on,
    // wherever the jump leads.
    for (const Ptr<BarLine>& line : _barLines)
        line->gameObject().SetActive(true);
}

} // namespace Zav
