/*
 * Passes judgements of notes from the note engine to the listeners. EvaluateNote first corrects a
 * judgement by note type, simple mode and whether JustPerfect is shown, then hands the same result
 * to the listeners in list order.
 */
#include "client/live/engine/flow/LiveMainPresenter.h"

#include "client/live/engine/flow/LiveStartInfo.h"
#include "client/live/engine/notes/Note.h"

COMPONENT(Zav::IEvaluated)
COMPONENT(Zav::LiveMainPresenter)

namespace Zav {
namespace {

/// What was hit at all counts as hit well, for notes where no more is asked; and the simple mode forgives.
Evaluation Correct(const Note& note, Evaluation evaluation, bool isSimpleMode, bool showJustPerfect) {
    // Without JustPerfect on display, Perfect is the highest result; the last line lowers
    // JustPerfect to it.
    const Evaluation best = showJustPerfect ? Evaluation::JustPerfect : Evaluation::Perfect;
    const NoteType type = note.Data->Type;
    // For example, a Perfect on a LongEnd becomes JustPerfect here, and is reported as Perfect if
    // JustPerfect is not shown.
    if (IsComboContinuable(evaluation) && note.Data->IsPerfectOrBadType())
        evaluation = Evaluation::JustPerfect;
    else if (evaluation == Evaluation::Perfect && (type == NoteType::LongEnd || type == NoteType::StopEnd))
        evaluation = Evaluation::JustPerfect;

    // A slide without a direction gets the best result if its target was met in the former frame,
    // even when judged Bad. This must precede the simple mode rule, which would return Good.
    const bool isPlainSlide = type == NoteType::Slide && !note.Data->Direction;
    if (isPlainSlide && (evaluation == Evaluation::JustPerfect || note.IsSlideTargetFormerFrame()))
        return best;
    if (evaluation == Evaluation::Bad && isSimpleMode)
        return Evaluation::Good;
    return evaluation == Evaluation::JustPerfect ? best : evaluation;
}

} // namespace

void LiveMainPresenter::EvaluateNote(Note& note, Evaluation evaluation) {
    // After a forced stop, judgements are dropped and no listener hears of them.
    if (LiveModel && LiveModel->IsForceStop())
        return;
    // With no model yet, JustPerfect counts as shown.
    evaluation = Correct(note, evaluation, IsSimpleMode(), !LiveModel || LiveModel->ShowJustPerfect);
    for (const Ptr<IEvaluated>& listener : _evaluatedList)
        if (listener)
            listener->OnEvaluated(note, evaluation);
}

// These three answer false until the start info is set.
bool LiveMainPresenter::IsGrade() const { return _startInfo && _startInfo->IsGrade(); }
bool LiveMainPresenter::IsTower() const { return _startInfo && _startInfo->IsTower(); }
bool LiveMainPresenter::IsSimpleMode() const { return _startInfo && _startInfo->IsSimpleMode; }

} // namespace Zav
