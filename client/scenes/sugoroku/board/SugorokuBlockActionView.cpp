/*
 * Plays the effects for what happens on a block, one method for each kind of event. They are
 * coroutines whose end tells the caller that the board may go on. A guard object in each of them
 * hides its effect when the coroutine is left, be it by the normal end, an exception or
 * cancellation.
 */
#include "client/scenes/sugoroku/board/SugorokuBlockActionView.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/data/GameText.h"
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::SugorokuBonusAnimation)
COMPONENT(Zav::SugorokuBlockActionView)

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::PlayAndWaitFinishedAsync;
using Zarodor::Input::InputBlockController;

namespace {

/// Hides the object when the effect has ended in any way.
template <class T> Disposable HideAtEnd(const Ptr<T>& effect) {
    // The effect may have been destroyed together with the screen by the time this runs, hence the
    // check.
    return Disposable([effect] {
        if (effect)
            effect->gameObject().SetActive(false);
    });
}

} // namespace

// This is no coroutine: the text and the sound are set off by the call itself, and the returned
// task covers only the animation.
Task<> SugorokuBonusAnimation::PlayBonusAnimation(int lotBonusId) {
    const auto bonus = SugorokuBonusMaster::Get(lotBonusId);
    _bonusText->SetText(Format(bonus->BonusText()->BonusName, SugorokuHelper::GetBonusValue(*bonus)));
    SoundPlayer::SE().Play(OutgameSE::SideWindowScrollIn);
    return PlayAndWaitFinishedAsync(*_bonusAnimation);
}

Task<> SugorokuBlockActionView::PlayBonusAnimationAsync(std::vector<int> lotsBonusId) {
    // One guard serves the whole list, so the object is hidden after the last bonus and not
    // between two of them.
    const Disposing hide = HideAtEnd(_bonusAnimation);
    for (const int id : lotsBonusId) {
        _bonusAnimation->gameObject().SetActive(true);
        co_await _bonusAnimation->PlayBonusAnimation(id);
    }
}

Task<> SugorokuBlockActionView::PlayParticleAsync(SugorokuBlockType questionChangeBlockType,
                                                  std::function<Task<>()> action) {
    const Disposing hide = HideAtEnd(_questionEffect);
    // The cloud lies outside the scaled board, so it copies the board's current scale to fit the
    // blocks.
    _questionEffect->transform().SetLocalScale(_mapNodeContainer->LocalScale());
    _questionEffect->gameObject().SetActive(true);
    _questionEffect->Play();
    SoundPlayer::SE().Play(OutgameSE::Growth_Smoke);
    _decoyNodeBlock->SetBlockImage(questionChangeBlockType);
    // Waits 3000 / 1000.0 = 3 seconds. The action then runs to its end before the guard hides the
    // cloud, so what it changes on the board happens while the effect is still on.
    co_await Delay(QuestionActionDelay / 1000.0);
    co_await action();
}

Task<> SugorokuBlockActionView::PlayTreasureAnimationAsync(SugorokuTreasureBoxType treasureType,
                                                           std::vector<int> rewardIds) {
    // Types count from 1 and the list from 0, so type 1 plays entry 0. A type of 0 wraps around to
    // the largest `size_t`, fails the range check below and goes straight to the rewards.
    const size_t index = size_t(treasureType) - 1;
    std::vector<Reward> rewards;
    for (const int id : rewardIds)
        rewards.push_back(ToReward(*RewardMaster::Get(id)));
    // Declared outside the branch so that the box is hidden only when the method ends, after the
    // reward list, and not as soon as its animation is over.
    std::optional<Disposing> hide;
    if (index < _treasureEffectAnimations.size()) {
        const auto box = _treasureEffectAnimations[index];
        hide.emplace(HideAtEnd(box));
        SoundPlayer::SE().Play(treasureType == SugorokuTreasureBoxType::Default ? OutgameSE::Growth2_TreasureBox
                                                                                : OutgameSE::Growth3_TreasureBox);
        co_await PlayAndWaitFinishedAsync(*box);
    }
    // The list needs the player's input, so the release is held in a local until the popup has
    // been closed.
    const auto release = InputBlockController::ForceReleaseTemporary();
    co_await RewardListPopup::ShowAsync(Text::Rewards, Text::RewardReceived, rewards);
}

Task<> SugorokuBlockActionView::PlayGoalAnimationAsync() {
    const Disposing hide = HideAtEnd(_goalAnimation);
    _goalAnimation->gameObject().SetActive(true);
    SoundPlayer::SE().Play(OutgameSE::Growth3_Goal);
    co_await PlayAndWaitFinishedAsync(*_goalAnimation);
}

} // namespace Zav
