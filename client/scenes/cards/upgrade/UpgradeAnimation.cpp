#include "client/scenes/cards/upgrade/UpgradeAnimation.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/upgrades/UpgradeStageViews.h"
#include "client/ui/upgrades/UpgradingLevelView.h"
#include "engine/animation/AnimationEvent.h"
#include "shared/masters/CharacterRankRewardMaster.h"

COMPONENT(Zav::UpgradeAnimation)
COMPONENT(Zav::LevelUpgradeAnimation)
ANIMATION_EVENT(Zav::LevelUpgradeAnimation, PlayGaugeAnimation)

namespace Zav {

Task<> ShowCharacterRankRewards(const Card& card, int prevCharacterRank) {
    const auto character = card.Master()->Character();
    auto rewards = CharacterRankRewardMaster::GetRankUpRewards(character->IdHistories, prevCharacterRank,
                                                               *Player::Data(), DateTimeHelper::Now());
    return RewardListPopup::ShowAsync(DefinedGameTextType::CharacterRankUpRewards, "", std::move(rewards));
}

Task<> LevelUpgradeAnimation::AnimateAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                                           int prevCharacterRank) {
    auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    Initialize(*cardBefore, *cardAfter);
    co_await _character->ShowAsync(*cardAfter->Master(), 0);
    _character->Talk(Live2DUIChatCategory::Training);
    SoundPlayer::SE().Play(OutgameSE::CardUpgrade);
    co_await _animation->PlayAsync(_diffModel->IsLevelUp());
    ShowCharacterRankRewards(*cardAfter, prevCharacterRank).Forget();
    co_await SlideToXAsync(_okButton->gameObject().rect(), -80, 0.3f, {});
    block.Dispose();
    co_await _okButton->OnClick().First(DestroyToken());
}

void LevelUpgradeAnimation::PlayGaugeAnimation(float duration) {
    if (_diffModel)
        _upgradingLevelView->PlayGaugeAnimationAsync(*_diffModel, duration).Forget();
}

} // namespace Zav
