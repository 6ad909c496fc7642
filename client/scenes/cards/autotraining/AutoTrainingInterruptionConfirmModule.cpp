/*
 * Drives a dialog with two views, of which `SwitchView` shows one at a time: the question with the
 * gains so far, and the cards in training. `Initialize` fills both views and wires the buttons
 * that flip between them, so it has to run before `WaitSelectAsync`. Flipping doesn't end the
 * wait, as only the two buttons of the question are awaited.
 */
#include "client/scenes/cards/autotraining/AutoTrainingInterruptionConfirmModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/AutoTraining.h"
#include "client/scenes/cards/autotraining/WaitClick.h"

COMPONENT(Zav::AutoTrainingInterruptionConfirmModule)

namespace Zav {

void AutoTrainingInterruptionConfirmModule::Initialize(DateTime trainingCompleteTime,
                                                       const std::vector<std::shared_ptr<Card>>& trainingCards) {
    SwitchView(true);
    // Runs over the views, not the cards, so that a view without a card gets the id -1 too. With
    // two cards and four views, the last two get -1.
    for (size_t i = 0; i < _cardViews.size(); ++i)
        _cardViews[i]->SetData(AutoTrainingCardViewModelExtension::GetLocalAutoTrainingCardModel(
            i < trainingCards.size() && trainingCards[i] ? trainingCards[i]->Id : -1));
    _titleText->SetText(ToText(DefinedGameTextType::AutoTrainingInterruptionConfirmTitle));
    ShowEarnings(trainingCompleteTime);
    AddSE(_memberButton->OnClick()).Subscribe([this] { SwitchView(false); });
    AddSE(_cardViewOkButton->OnClick()).Subscribe([this] { SwitchView(true); });
}

void AutoTrainingInterruptionConfirmModule::ShowEarnings(DateTime trainingCompleteTime) {
    using Text = DefinedGameTextType;
    const bool hasEarned = HasEarnedReward(trainingCompleteTime);
    _rewardEarnRoot->SetActive(hasEarned);
    _confirmText->SetText(ToText(hasEarned ? Text::AutoTrainingRewardInterruptionDescription
                                           : Text::AutoTrainingNoRewardInterruptionDescription));
    if (const auto status = AutoTrainingRepository::GetAutoTrainingStatusCache(); hasEarned && status) {
        _earnExpText->SetText(Format(Text::AutoTrainingEarnExpFormat, status->CurrentEarnExp));
        _earnAffectionText->SetText(Format(Text::AutoTrainingEarnAffectionFormat, status->CurrentEarnAffection));
    }
    // Goes back from the completion in whole hours to the first such time that is still ahead.
    // With completion at 18:30 and now 15:10, 3.33 hours are left, so 3 are subtracted and the
    // next reward is at 15:30.
    const double hoursLeft = (trainingCompleteTime - DateTimeHelper::Now()).TotalHours();
    const DateTime next = trainingCompleteTime.AddHours(-std::floor(float(hoursLeft)));
    _nextRewardDateTimeText->SetText(
        Format(Text::AutoTrainingNextRewardDateTimeFormat, DateTimeHelper::ToStringJP(next)));
    _maxRewardDateTimeText->SetText(
        Format(Text::AutoTrainingMaxRewardDateTimeFormat, DateTimeHelper::ToStringJP(trainingCompleteTime)));
}

void AutoTrainingInterruptionConfirmModule::SwitchView(bool isShowConfirm) {
    _confirmRoot->SetActive(isShowConfirm);
    _cardViewRoot->SetActive(!isShowConfirm);
    // The back key follows the view: it cancels the question, but only leads back from the cards
    // to the question.
    AndroidBackKey::RegisterClickCallbackWhileShown(isShowConfirm ? _cancelButton : _cardViewOkButton);
}

Task<bool> AutoTrainingInterruptionConfirmModule::WaitSelectAsync() {
    AddSE(_confirmOKButton->OnClick());
    AddSE(_cancelButton->OnClick());
    // The result is an index into this list, so the OK button must stay first.
    co_return co_await WaitClickAsync({_confirmOKButton, _cancelButton}) == 0;
}

} // namespace Zav
