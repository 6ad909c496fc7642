#include "client/scenes/characters/survey/SurveyPresenter.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/TryAsync.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/characters/survey/SurveyAnswerList.h"
#include "client/scenes/characters/survey/SurveyCharacterAnimator.h"
#include "client/scenes/characters/survey/SurveyCharacterResultView.h"
#include "client/scenes/characters/survey/SurveyUnitResultView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "engine/core/Finally.h"
#include "engine/core/Log.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/ISurveyService.h"

COMPONENT(Zav::SurveyPresenter)
COMPONENT(Zav::SurveyDebugStarter)

namespace Zav {
namespace {

using Zarodor::Input::InputBlockController;

} // namespace

Task<> SurveyPresenter::InitializeAsync(SurveyData data, std::shared_ptr<Context> context) {
    _data = std::move(data);
    _context = std::move(context);
    _openingTitleImage->SetSprite(_data.Category == SurveyCategory::Character ? _charaMatchingSprite
                                                                              : _unitMatchingSprite);
    _animator->Initialize();
    _listView->Initialize(_animator);
    if (IsResult())
        co_await _resultView->RenderAsync(_context->ResultId);
    else
        RenderQuestion(_data.FirstQuestion);

    _listView->OnAnswer().Subscribe([this](int id) { Start([this, id] { return AnswerAsync(id); }); });
    _resultView->Initialize(_animator);
    _resultView->OnDecideResult().Subscribe([this](int id) { Start([this, id] { return ConfirmDecisionAsync(id); }); });
    _resultView->OnReset().Subscribe([this] { Start([this] { return ResetAsync(false); }); });
    _resultView->OnChangeCharacter().Subscribe([this] { Start([this] { return ChangeCharacterAsync(); }); });
    _unitResultView->OnDecideUnitResult().Subscribe([this](const SurveyUnitResultView::Decision& decision) {
        Start([this, decision] { return DecideUnitResultAsync(decision.surveyId, decision.unitId); });
    });
    _unitResultView->OnReset().Subscribe([this] { Start([this] { return ResetAsync(true); }); });

    _resultView->gameObject().SetActive(false);
    _unitResultView->gameObject().SetActive(false);
    co_await NextFrame(DestroyToken());
}

Task<> SurveyPresenter::FinishOpenAsync() {
    co_await FadeModuleBase::FinishOpenAsync();
    co_await _animator->PlayIntroAsync(IsResult());
    if (!IsResult())
        co_await _listView->ShowAsync();
}

void SurveyPresenter::Start(std::function<Task<>()> step) {
    if (_isBusy)
        return;
    Hold([this, step = std::move(step)](Held) -> Task<> {
        _isBusy = true;
        const Disposing end = Disposable([this] { _isBusy = false; });
        co_await step();
    }).Forget();
}

void SurveyPresenter::RenderQuestion(SurveyQuestionData question) {
    _question = std::move(question);
    _title->SetText(_question.QuestionText);
    _listView->SetData(_question.Answers);
}

Task<> SurveyPresenter::AskAgainAsync(SurveyQuestionData question) {
    _context->ResultId = 0;
    RenderQuestion(std::move(question));
    co_await _listView->ShowAsync();
}

bool SurveyPresenter::HasLeft() const { return !IsAlive() || SceneManager::IsLoading(); }

Task<> SurveyPresenter::AnswerAsync(int answerId) {
    if (TutorialManager::IsTutorialInProgress() && TutorialManager::IsTutorialV2())
        TutorialActionId::SendTutorialActionAsync(TutorialActionType::PlayUnitSurveyV2, answerId).Forget();
    auto [next, resultId] = co_await ApiClient::Create<ISurveyService>().AnswerAsync(_data.SurveyId, answerId);
    _context->ResultId = resultId;
    const auto block = InputBlockController::BlockWithUsing();
    co_await _listView->HideAsync();
    if (!IsResult())
        co_return co_await AskAgainAsync(std::move(next));
    // After an error, or a download that had no space, the player may answer the last question again.
    co_await OnError<std::exception>(ShowResultAsync(),
                                     [this] { return HasLeft() ? Done() : AskAgainAsync(_question); });
}

Task<> SurveyPresenter::ShowResultAsync() {
    switch (_data.Category) {
    case SurveyCategory::Character:
        co_await _resultView->RenderAsync(_context->ResultId);
        co_await _resultView->ShowAsync();
        break;
    case SurveyCategory::Unit:
        co_await _unitResultView->Initialize(_data.SurveyId, _context->ResultId);
        break;
    }
}

Task<> SurveyPresenter::ConfirmDecisionAsync(int resultId) {
    if (co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::SurveyDecideConfirm))
        co_await DecideResultAsync(resultId);
}

Task<> SurveyPresenter::DecideResultAsync(int resultId) {
    const auto [inventory, reward] =
        co_await ApiClient::Create<ISurveyService>().DecideResultAsync(_data.SurveyId, resultId);
    Player::UpdateInventory(inventory);
    _content->SetActive(false);
    // The player has received the card in any case.
    co_await TryAsync(*this, [this, isCard = reward.Category == RewardCategory::Card] {
        return _resultView->PlayCardGetAnimationAsync(isCard);
    });
    _content->SetActive(true);
    co_await ConvertedRewardsPopup::ShowAsync(inventory, false);
    if (HasLeft()) // from the details of a reward
        co_return;
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::CharacterSurveyFinish);
    co_await SceneManager::BackToAsync<HomePresenter>();
}

Task<> SurveyPresenter::DecideUnitResultAsync(int surveyId, int unitId) {
    co_await ApiClient::Create<ISurveyService>().DecideUnitResultAsync(surveyId, unitId);
    Player::Edit().UnitSurveyResultId = unitId;
    co_await TutorialManager::UpdateServerPhaseAsync(TutorialPhase::FinishUnitMatchingVersion2);
    co_await TutorialFlows::ReceiveUnitCardsAsync();
    TutorialActionId::SendTutorialActionAsync(TutorialActionType::SelectUnitSurveyResultV2, unitId).Forget();
    co_await TutorialFlows::OpenTutorialGachaV2Async();
}

Task<> SurveyPresenter::ChangeCharacterAsync() {
    const auto ids = co_await ApiClient::Create<ISurveyService>().GetAllResultAsync(_data.SurveyId);
    const auto chosen = co_await _resultView->ShowCharacterSelectPopupAsync(ids);
    if (!chosen)
        co_return;
    const int before = std::exchange(_context->ResultId, *chosen);
    const auto block = InputBlockController::BlockWithUsing();
    co_await _resultView->HideAsync(false);
    co_await OnError<std::exception>(_resultView->RenderAsync(*chosen), [this, before](Held) -> Task<> {
        if (HasLeft())
            co_return;
        _context->ResultId = before;
        co_await _resultView->RenderAsync(before);
        co_await _resultView->ShowAsync();
    });
    co_await _resultView->ShowAsync();
}

Task<> SurveyPresenter::ResetAsync(bool isUnit) {
    if (!co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::SurveyResetConfirm))
        co_return;
    const auto block = InputBlockController::BlockWithUsing();
    if (isUnit)
        _unitResultView->gameObject().SetActive(false);
    else
        co_await _resultView->HideAsync(true);
    co_await AskAgainAsync(_data.FirstQuestion);
}

Task<> SurveyDebugStarter::InitializeAsync(SurveyPresenter& screen) {
    return screen.InitializeAsync({.SurveyId = 1,
                                   .Title = "キャラ診断テスト",
                                   .Category = SurveyCategory::Character,
                                   .FirstQuestion = {.QuestionText = "好きな音楽ジャンルは何ですか？",
                                                     .Answers = {{100, "ポップ"}, {101, "ロック"}}}},
                                  std::make_shared<SurveyPresenter::Context>());
}

} // namespace Zav
