/*
 * Turns a judgement into a pooled item with a word, an early or late mark and perhaps a combo.
 * OnEvaluated picks the contents, hides what still stands at the same spot and shows the next item
 * of the buffer, while Update moves the items when the height option changes. Awake has to run
 * first, because it creates the buffer that both use.
 */
#include "client/live/stage/views/EvaluationView.h"

#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/Note.h"

COMPONENT(Zav::EvaluationView)

namespace Zav {

void EvaluationView::Awake() { _evaluationViewBuffer.emplace(_evaluationViewBase).Fill(); }

void EvaluationView::Update() {
    const float height = Option::Current().EvaluationHeight + 0.8f;
    // An exact comparison is enough, since the stored value comes from the same sum and changes
    // only with the option.
    if (height == _evaluationHeight)
        return;
    _evaluationHeight = height;
    for (const Ptr<EvaluationViewItem>& item : _evaluationViewBuffer->Buffers())
        if (item)
            item->transform().SetPosition(GetItemPosition(item->transform().Position().x));
}

Vector3 EvaluationView::GetItemPosition(float x) const { return {x, transform().Position().y + _evaluationHeight, 0}; }

void EvaluationView::OnEvaluated(Note& note, Evaluation evaluation) {
    const Option& option = Option::Current();
    if (option.EvaluationViewType == EvaluationViewType::None)
        return;
    const bool isOnLane = option.EvaluationViewType == EvaluationViewType::EachLane;
    const LiveModel* model = _presenter->LiveModel.get();
    // Stays 0, which hides the number, unless judgement and combo are both set to appear on the
    // lane.
    const int combo = model && isOnLane && option.ComboViewType == ComboViewType::EachLane ? model->Combo() : 0;

    const auto word = GetSprite(note, evaluation), timing = GetTimingSprite(note, evaluation);
    // Returning here keeps the previous item visible and uses up no buffer entry.
    if (!word && !timing && combo == 0)
        return;
    const float x = isOnLane ? note.transform().Position().x : 0;
    // Off the lanes x is 0 for each note, so a new judgement replaces the last one.
    HideItemsAt(x);
    EvaluationViewItem& item = _evaluationViewBuffer->Get();
    item.transform().SetPosition(GetItemPosition(x));
    item.Show(word, timing, combo, model && model->IsInDecoratedComboPace());
}

void EvaluationView::HideItemsAt(float x) {
    constexpr float SamePosition = 0.5f; // in world units, well below the width of a lane
    for (const Ptr<EvaluationViewItem>& item : _evaluationViewBuffer->Buffers())
        if (item && std::abs(item->transform().Position().x - x) < SamePosition)
            item->gameObject().SetActive(false);
}

std::shared_ptr<Sprite> EvaluationView::GetSprite(const Note& note, Evaluation evaluation) const {
    const Option& option = Option::Current();
    if (evaluation < option.ShowEvaluationBorder)
        return nullptr;
    if (note.IsAssisted() && !AssistOption::Current().DisableJudge)
        return _assistSprite;
    return _sprites.at(size_t(option.ModifyEvaluation(evaluation, JustPerfectViewType::Off)));
}

std::shared_ptr<Sprite> EvaluationView::GetTimingSprite(const Note& note, Evaluation evaluation) const {
    // A judgement equal to this border gets no mark, whereas GetSprite still gives a word to one
    // equal to its own border.
    if (evaluation == Evaluation::Miss || evaluation <= Option::Current().ShowFastSlowBorder)
        return nullptr;
    return note.RemainingTime() > 0 ? _fastSprite : _slowSprite;
}

} // namespace Zav
