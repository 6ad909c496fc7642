#include "client/scenes/characters/survey/SurveyAnswerList.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/characters/survey/SurveyCharacterAnimator.h"
#include "engine/core/Tween.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::SurveyAnswerCellView)
COMPONENT(Zav::SurveyAnswerListView)

namespace Zav {

void SurveyAnswerCellView::Awake() {
    AddSE(_button->OnClick(), OutgameSE::GachaCharacterName);
    _button->OnClick().Subscribe([this] { _onAnswer.Publish(_answerId); });
}

void SurveyAnswerCellView::SetData(const Answer& answer) {
    _answerId = answer.first;
    _text->SetText(answer.second);
}

Task<> SurveyAnswerCellView::FadeAsync(float alpha, float duration) {
    if (duration <= 0) {
        _canvasGroup->SetAlpha(alpha);
        return Done();
    }
    return Tween::Between<float>(_canvasGroup->Alpha(), alpha, duration,
                                 [group = _canvasGroup](float value) { group->SetAlpha(value); })
        .TieTo(*this)
        .Wait();
}

Task<> SurveyAnswerCellView::ShowAsync(float duration) {
    _button->SetInteractable(true);
    _canvasGroup->SetAlpha(0);
    gameObject().SetActive(true);
    return FadeAsync(1, duration);
}

Task<> SurveyAnswerCellView::HideAsync(float duration) {
    _button->SetInteractable(false);
    co_await FadeAsync(0, duration);
    gameObject().SetActive(false);
}

void SurveyAnswerListView::Initialize(Ptr<SurveyCharacterAnimator> animator) { _animator = std::move(animator); }

void SurveyAnswerListView::InitializeCell(SurveyAnswerCellView& cell) {
    cell.OnAnswer().Subscribe([this, cell = Ptr(cell)](int answerId) {
        if (_answeredEffectParent) // not below the cell: it outlives the answer, and must not start again with the next
            _answeredEffectParent->SetPosition(cell->transform().Position());
        PlayEffects();
        _onAnswer.Publish(answerId);
    });
}

void SurveyAnswerListView::SetData(std::vector<SurveyAnswerCellView::Answer>& answers) {
    Zarodor::Extensions::Shuffle(answers);
    Clear();
    for (const Ptr<ParticleSystem>& effect : _answeredEffects)
        effect->gameObject().SetActive(false);
    // The layout has no positions for more answers.
    const size_t most = _groups.empty() ? 0 : _groups.size() - 1;
    const std::vector<Ptr<Transform>>* places = nullptr;
    _dataLength = std::min(answers.size(), most);
    if (_dataLength > 0)
        places = &_groups[_dataLength].Positions;
    _animator->SetQuestionNumber(int(_dataLength));
    for (size_t i = 0; i < _dataLength; ++i) {
        SurveyAnswerCellView& cell = GetCell();
        cell.SetData(answers[i]);
        cell.transform().SetParent(places->at(i).Get(), Keep::Local);
    }
}

Task<> SurveyAnswerListView::ShowAsync() { return _animator->ShowQuestionAsync(); }

Task<> SurveyAnswerListView::HideAsync() {
    std::vector<Task<>> tasks;
    tasks.push_back(_animator->HideQuestionAsync());
    for (const Ptr<SurveyAnswerCellView>& cell : Cells())
        tasks.push_back(cell->HideAsync(FadeSeconds));
    co_await WhenAll(std::move(tasks));
    Clear();
}

void SurveyAnswerListView::ShowCells() {
    for (size_t i = 0; i < std::min(_dataLength, Cells().size()); ++i)
        Cells()[i]->ShowAsync(FadeSeconds).Forget();
}

void SurveyAnswerListView::PlayEffects() {
    for (const Ptr<ParticleSystem>& effect : _answeredEffects) {
        effect->gameObject().SetActive(false);
        effect->gameObject().SetActive(true);
    }
}

} // namespace Zav
