/*
 * Turns the raw judgement of a note into score, HP, listener calls and full-combo effects, and
 * packs the finished run into the request for the server. A judgement is corrected for the note
 * type, scored into the live model, passed to the listeners and then shown in the opponent's view
 * and the counters, so the later steps read a model that is already up to date. Without a live
 * model, correction and notification remain while scoring and display drop out. A flag shared with
 * the frame update keeps that update from starting the full-combo animations again.
 */
#include "client/live/flow/LiveMainPresenter.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/Option.h"
#include "client/data/saves/RecommendSaveData.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/notes/Note.h"
#include "client/live/play/InputManager.h"
#include "client/live/score/FeverManager.h"
#include "client/live/score/SkillManager.h"
#include "client/live/score/SugorokuEnemyLiveScoreModel.h"
#include "client/live/stage/views/HPView.h"
#include "client/live/stage/views/ScoreView.h"
#include "client/live/stage/views/SugorokuVSLiveView.h"

COMPONENT(Zav::IEvaluated)
COMPONENT(Zav::LiveMainPresenter)

namespace Zav {
namespace {

/// Adjusts a raw judgement: for some notes any hit counts as perfect, and simple mode is more lenient.
Evaluation Correct(const Note& note, Evaluation evaluation, bool isSimpleMode, bool showJustPerfect) {
    const Evaluation best = showJustPerfect ? Evaluation::JustPerfect : Evaluation::Perfect;
    const NoteType type = note.Data->Type;
    // These types have no middle grades: whatever keeps the combo becomes JustPerfect, and the
    // rest stays as it is.
    if (IsComboContinuable(evaluation) && note.Data->IsPerfectOrBadType())
        evaluation = Evaluation::JustPerfect;
    else if (evaluation == Evaluation::Perfect && (type == NoteType::LongEnd || type == NoteType::StopEnd))
        evaluation = Evaluation::JustPerfect;

    const bool isPlainSlide = type == NoteType::Slide && !note.Data->Direction;
    // This stands before the simple-mode rule, so a plain slide for which IsSlideTargetFormerFrame
    // holds gets the best grade even from Bad, where simple mode alone would give Good.
    if (isPlainSlide && (evaluation == Evaluation::JustPerfect || note.IsSlideTargetFormerFrame()))
        return best;
    if (evaluation == Evaluation::Bad && isSimpleMode)
        return Evaluation::Good;
    // JustPerfect serves as the top grade inside this function; with showJustPerfect off it leaves
    // as Perfect.
    return evaluation == Evaluation::JustPerfect ? best : evaluation;
}

} // namespace

Evaluation LiveMainPresenter::EvaluateNote(Note& note, Evaluation evaluation) {
    // After a forced stop the raw judgement goes back unchanged, with no score and no listener
    // call.
    if (LiveModel && LiveModel->IsForceStop())
        return evaluation;
    evaluation = Correct(note, evaluation, IsSimpleMode(), !LiveModel || LiveModel->ShowJustPerfect);
    if (LiveModel)
        Score(note, evaluation);
    // The list must not grow during this loop, because AddListener appends to the same vector and
    // can invalidate the iterators. Null entries are skipped.
    for (const Ptr<IEvaluated>& listener : _evaluatedList)
        if (listener)
            listener->OnEvaluated(note, evaluation);
    if (!LiveModel)
        return evaluation;
    if (const auto& enemy = LiveModel->EnemyLiveModel()) {
        enemy->AddScore();
        if (_sugorokuVSLiveView)
            _sugorokuVSLiveView->UpdatePlayerScore(LiveModel->Score());
        UpdateEnemyScore();
    }
    // The bounds test comes first, so a screen without count texts does not touch the view. Just
    // the text of this judgement is rewritten; ResetEvaluationCount refreshes the whole row.
    if (const size_t index = size_t(evaluation);
        index < _evaluationCountTexts.size() && _evaluationCountView->IsActive())
        _evaluationCountTexts[index]->SetText(std::to_string(LiveModel->GetEvaluationCounts()[index]));
    if (!_startInfo->IsTraining)
        CheckFullCombo();
    return evaluation;
}

void LiveMainPresenter::Score(Note& note, Evaluation evaluation) {
    // Skill and fever multiply rather than add: a skill factor of 1.2 during a fever of 2 gives
    // 2.4.
    float multiplier = _skillManager->GetScoreMultiplier(note, evaluation);
    if (_feverManager->Status() == FeverStatus::Active)
        multiplier *= _feverManager->Multiplier();
    const bool isComboSupported = _skillManager->IsComboSupported(evaluation);
    const int points =
        LiveModel->AddScore(note, evaluation, multiplier, isComboSupported, _skillManager->GetDamageDownRate());
    // In a grade run the judgement is scored twice, into this song's model and into the running
    // total, there with a damage-down rate of 0. The score view then shows the total together with
    // the points this note earned in the song's model.
    const auto total = GradeTotal();
    if (total)
        total->AddScore(note, evaluation, multiplier, isComboSupported, 0);
    _onStateChanged.Publish(LiveModel->ToScoreData());
    if (_scoreView)
        _scoreView->UpdateView(total ? *total : *LiveModel, points);
    UpdateHPView();
}

void LiveMainPresenter::UpdateHPView() {
    if (_hpView && LiveModel)
        _hpView->UpdateView(LiveModel->HP(), LiveModel->IsDanger());
}

void LiveMainPresenter::UpdateEnemyScore() {
    if (const auto& enemy = LiveModel->EnemyLiveModel(); enemy && _sugorokuVSLiveView)
        _sugorokuVSLiveView->UpdateEnemyScore(enemy->Score());
}

void LiveMainPresenter::CheckFullCombo() {
    const ClearRank rank = LiveModel->ClearRank();
    const size_t index = size_t(rank);
    // A rank without an animation also gets no sound and no change to the mask, since everything
    // below depends on this test.
    if (!IsFullCombo(rank) || index >= _clearRankAnimations.size() || !_clearRankAnimations[index])
        return;
    SoundPlayer::SE().Play(IsPerfectFullCombo(rank)            ? OutgameSE::PerfectFullCombo
                           : rank == ClearRank::GreatFullCombo ? OutgameSE::GreatFullCombo
                                                               : OutgameSE::FullCombo);
    // Must precede the last call, which reads the mask. That call also sets
    // _isPartialFullComboShown, so Update does not play the partial effect afterwards.
    LiveModel->SetPartialFullComboFull();
    _clearRankAnimations[index]->SetActive(true);
    PlayPartialFullComboAnimations(LiveModel->PartialFullCombo);
}

bool LiveMainPresenter::PlayPartialFullComboAnimations(NoteGroup mask) {
    // Set even when nothing gets shown, so Update asks once per run and not in each frame.
    _isPartialFullComboShown = true;
    bool isAnyShown = false;
    for (size_t groups = 0; groups < _partialFullComboAnimations.size(); ++groups) {
        const auto& animation = _partialFullComboAnimations[groups];
        if (!animation)
            continue;
        // An entry is shown when its groups are a subset of the mask. With mask 5 (binary 101),
        // entries 0, 1, 4 and 5 qualify, while 2, 3, 6 and 7 contain a group that the mask lacks.
        const bool isShown = (groups & size_t(mask)) == groups;
        animation->SetActive(isShown);
        isAnyShown |= isShown;
    }
    return isAnyShown;
}

// Clearing the flag as well lets a restarted run show its animations again.
void LiveMainPresenter::HideFullCombo() {
    _isPartialFullComboShown = false;
    for (const auto* animations : {&_clearRankAnimations, &_partialFullComboAnimations})
        for (const Ptr<GameObject>& animation : *animations)
            if (animation)
                animation->SetActive(false);
}

// Needs the LogId that PlayToTheEndAsync stores before the song. The score is that of this song
// even in a grade run, and IsConnecting is false without a multiplayer holder.
LiveFinishRequest LiveMainPresenter::CreateLiveFinishRequest() const {
    return {.PlayIdx = LiveModel->LogId,
            .ScoreData = LiveModel->ToScoreData(),
            .IsConnecting = _holder && _holder->IsConnecting,
            .Logs = _inputManager->GetLogs(),
            .IsSharedSetList = _startInfo->IsSharedSetList,
            .ClubItemIds = _startInfo->Mode().GetClubItems(*_startInfo),
            .RecordMiniChampionship = _startInfo->RecordMiniChampionship,
            .IsFairUse = Option::Current().IsShowOnlyFairUseMusic,
            .DisableMusicRecommend = RecommendSaveData::Load().IsSkipRecommend(),
            .PartialFullCombo = LiveModel->PartialFullCombo,
            .IsSimpleMode = _startInfo->IsSimpleMode,
            .IsRaveRecording = _startInfo->PlayType == SinglePlayType::Recording};
}

std::shared_ptr<LiveModel> LiveMainPresenter::GradeTotal() const { return _startInfo->Mode().GetTotal(); }

bool LiveMainPresenter::IsLesson() const { return _startInfo && _startInfo->IsLesson(); }
bool LiveMainPresenter::IsSugorokuVSLive() const {
    return _startInfo && _startInfo->Mode().GetRules(*_startInfo).Cutins == LiveCutins::Versus;
}
bool LiveMainPresenter::IsSimpleMode() const { return _startInfo && _startInfo->IsSimpleMode; }

} // namespace Zav
