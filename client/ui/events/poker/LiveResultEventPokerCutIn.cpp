#include "client/ui/events/poker/LiveResultEventPokerCutIn.h"

#include "client/app/extensions/Skippable.h"
#include "engine/core/Text.h"
#include "shared/masters/PokerCharacterHandMaster.h"

COMPONENT(Zav::LiveResultEventPokerCutIn)

namespace Zav {

Task<> LiveResultEventPokerCutIn::PlayAnimationAsync(PokerHandCategory hand, CancellationToken skip) {
    _rate->SetText(Format(DefinedGameTextType::PokerMultiplier, PokerCoinMultiplierMaster::GetMultiplier(hand)));
    gameObject().SetActive(true);
    SoundPlayer::SE().Play(_ses.at(size_t(hand)));
    return PlayOrSkipAsync(_handAnimations.at(size_t(hand)), std::move(skip));
}

void LiveResultEventPokerCutIn::ResetAnimation(PokerHandCategory hand) {
    const auto& animation = _handAnimations.at(size_t(hand));
    animation->SetTime(0);
    animation->gameObject().SetActive(false);
}

} // namespace Zav
