/*
 * Plays the result of a training step by step and then waits for the player's choice. `Initialize`
 * hides the buttons and stores the model, `AnimationAsync` shows the gains and brings the buttons
 * back, and `WaitSelectContinueAsync` tells which one was clicked. They have to be called in this
 * order. The last one may be called repeatedly, which happens when the player returns from the
 * deck selection without a choice.
 */
#include "client/scenes/cards/autotraining/AutoTrainingResultModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/screens/TemporaryModule.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/cards/autotraining/AutoTrainingCardUpgradeModule.h"
#include "client/scenes/cards/autotraining/WaitClick.h"
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::AutoTrainingResultModule)

namespace Zav {

void AutoTrainingResultModule::Initialize(AutoTrainingResultModel resultModel) {
    _titleText->SetText(ToText(DefinedGameTextType::AutoTrainingResultTitle));
    SetInt(*_expText, resultModel.RewardExp);
    SetInt(*_affectionText, resultModel.RewardAffection);
    for (const auto& button : Buttons())
        button->gameObject().SetActive(false);
    _bonusLabel->SetActive(true);
    AndroidBackKey::RegisterClickCallback(_cancelButton);
    // Moved last, because the texts above still read the parameter.
    _resultModel = std::move(resultModel);
}

Task<> AutoTrainingResultModule::AnimationAsync() {
    constexpr double PauseAfterGauges = 0.5;
    if (!_resultModel)
        co_return;
    // Each step has a `TryAsync` of its own, so that an error in one neither skips the following
    // steps nor keeps the buttons hidden. The steps are awaited one by one because they would
    // otherwise cover each other.
    co_await TryAsync(this, [this] { return PlayGaugeAnimationsAsync(*_resultModel); });
    co_await Delay(PauseAfterGauges, DestroyToken());
    co_await TryAsync(this, [this] { return ShowLevelUpAsync(*_resultModel); });
    co_await TryAsync(this, [this] { return ShowRanksByBondAsync(*_resultModel); });
    co_await TryAsync(this, [this] { return ShowAllAffectionRewards(*_resultModel); });
    for (const auto& button : Buttons())
        button->gameObject().SetActive(true);
}

Task<> AutoTrainingResultModule::PlayGaugeAnimationsAsync(AutoTrainingResultModel resultModel) {
    // The animations are collected and awaited together, so the gauges of the cards fill side by
    // side instead of in turn.
    std::vector<Task<>> animations;
    for (size_t i = 0; i < _cardViews.size(); ++i) {
        if (i < resultModel.ResultCardModels.size() && resultModel.ResultCardModels[i]) {
            const auto& card = *resultModel.ResultCardModels[i];
            animations.push_back(_cardViews[i]->ShowAutoTrainingResultGaugeAnimation(
                std::make_shared<Card>(card.CardAfter), card.ExpDiffModel, card.AffectionDiffModel,
                _gaugeAnimationDuration));
        } else
            _cardViews[i]->SetDataEmpty();
    }
    co_await WhenAll(std::move(animations));
}

Task<> AutoTrainingResultModule::ShowLevelUpAsync(AutoTrainingResultModel resultModel) {
    std::vector<AutoTrainingResultCardModel> cards;
    for (const auto& card : resultModel.ResultCardModels)
        if (card && card->ExpDiffModel.IsLevelUp())
            cards.push_back(*card);
    // Returns early so that the module isn't loaded with nothing to show.
    if (cards.empty())
        co_return;
    // A coroutine lambda reads its captures from the lambda object, not from its own frame. `Hold`
    // therefore has to keep that object until the last card has been shown.
    const auto showAll = [cards](Ptr<AutoTrainingCardUpgradeModule> module) {
        return engine::Hold([cards, module](Held) -> Task<> {
            for (const auto& card : cards)
                co_await module->ShowAsync(card);
        });
    };
    co_await UseModuleAsync<AutoTrainingCardUpgradeModule>(nullptr, showAll);
}

Task<> AutoTrainingResultModule::ShowRanksByBondAsync(AutoTrainingResultModel resultModel) {
    for (const auto& card : resultModel.ResultCardModels)
        if (card && !card->ExpDiffModel.IsLevelUp()) // the others were announced with their level
            co_await ShowCharacterRankRewards(card->CardBefore, card->PrevCharacterRank);
}

Task<> AutoTrainingResultModule::ShowAllAffectionRewards(AutoTrainingResultModel resultModel) {
    std::vector<Reward> rewards;
    for (const auto& card : resultModel.ResultCardModels) {
        if (!card || !card->AffectionDiffModel.IsLevelUp())
            continue;
        const auto [before, after] = card->AffectionDiffModel.Levels();
        const auto rows = card->CardAfter.Master()->GetAffectionRewardMasters();
        // For an episode the reward carries the id of the card instead of the row's `RewardId`.
        // Other categories use the row as it is.
        for (const auto& [isRepeated, row] : GetLevelUpRewards(rows, before, after))
            rewards.push_back({.Category = row->Category,
                               .Id = row->Category == RewardCategory::Episode ? card->CardAfter.Id : row->RewardId,
                               .Num = row->Amount,
                               .EpisodeCategory = EpisodeCategory::Card});
    }
    return RewardListPopup::ShowAsync(DefinedGameTextType::AffectionReachRewards, "", std::move(rewards));
}

Task<AutoTrainingResultFinishType> AutoTrainingResultModule::WaitSelectContinueAsync() {
    // Earlier subscriptions are cleared because this method can run several times for one result.
    // Without that, a click after the second call would play its sound twice.
    for (const auto& button : Buttons()) {
        button->OnClick().Clear();
        AddSE(button->OnClick(), button == _cancelButton ? OutgameSE::Cancel : OutgameSE::OK);
    }
    // The index of the clicked button becomes the enum value, so `Buttons` must keep the order of
    // `AutoTrainingResultFinishType`. The deck button is at 1, which is `DeckSelect`.
    co_return AutoTrainingResultFinishType(co_await WaitClickAsync(Buttons()));
}

} // namespace Zav
