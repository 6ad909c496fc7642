/*
 * Shows the remaining chance time as a number of spins and plays its opening and closing.
 * Initialize brings the banner in without an announcement when chance time is already running,
 * while PlayAsync compares the counts before and after a spin.
 */
#include "client/scenes/events/slot/SlotChanceTimeView.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/GameText.h"

COMPONENT(Zav::SlotChanceTimeView)

namespace Zav {

void SlotChanceTimeView::Initialize(int count, int multiplier) {
    Render(count, multiplier);
    if (count >= 1)
        _topAnimation->Play(0);
}

void SlotChanceTimeView::Render(int count, int multiplier) {
    // A spin uses up as many chances as the multiplier, rounded down: 10 chances at multiplier 3
    // are 3 spins. A multiplier of 0 shows 0 instead of dividing by it.
    _count->SetText(Format(DefinedGameTextType::SlotChanceTimeCount, multiplier > 0 ? count / multiplier : 0));
}

Task<> SlotChanceTimeView::PlayAsync(int prev, int current) {
    const CancellationToken destroyed = DestroyToken();
    // Any rise counts as a start, from 0 to 10 as well as from 3 to 8. A fall from 5 to 4 plays
    // nothing; only reaching 0 ends it.
    if (prev < current) {
        SoundPlayer::SE().Play(OutgameSE::SlotVanticBonusStart);
        _startPlayable->transform().Parent()->gameObject().SetActive(true);
        co_await PlayOrSkipAsync(_startPlayable, destroyed);
        _startPlayable->transform().Parent()->gameObject().SetActive(false);
        co_await _topAnimation->PlayAsync(0, destroyed);
    } else if (prev >= 1 && current == 0) {
        SoundPlayer::SE().Play(OutgameSE::SlotVanticBonusEnd);
        co_await PlayOrSkipAsync(_finishAnimation, destroyed);
        _finishAnimation->gameObject().SetActive(false);
        co_await _topAnimation->PlayAsync(1, destroyed);
    }
}

} // namespace Zav
