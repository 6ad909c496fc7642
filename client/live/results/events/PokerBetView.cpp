/*
 * Shows a bet and the coins added to it, and later empties the bet into a win. Show sets both
 * sums, Add counts on from them, and ShowWinAsync fades in the win that HideWin fades out.
 */
#include "client/live/results/events/PokerBetView.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/GameText.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::PokerBetView)

namespace Zav {

void PokerBetView::Show(int bet, std::optional<int> added) {
    _totalPoint = bet;
    _nowPoint = added.value_or(_nowPoint);
    _betTotal->SetText(ToCommaString(_totalPoint));
    _betNow->SetText(Format(DefinedGameTextType::PlusNumber, ToCommaString(_nowPoint)));
}

void PokerBetView::Add(int coins, CancellationToken skip) {
    PlayRaiseDurationTimeAsync(*_betTotal, _totalPoint + coins,
                               {.beforeNumber = _totalPoint, .playSe = false, .isGrouped = true}, skip)
        .Forget();
    PlayRaiseDurationTimeAsync(*_betNow, _nowPoint + coins,
                               {.beforeNumber = _nowPoint, .prefix = "+", .playSe = false, .isGrouped = true}, skip)
        .Forget();
    // The sums move on at once while the labels still count. After a bet of 100, Add(20) and
    // Add(30) therefore count to 120 and then from 120 to 150, even if the first count is
    // unfinished.
    _totalPoint += coins;
    _nowPoint += coins;
}

// The payout leaves both stored sums alone, so Show has to set them before the next hand uses Add.
Task<> PokerBetView::ShowWinAsync(int bet, int win, CancellationToken skip) {
    constexpr float CountDelay = 0.66f, CountSeconds = 0.5f;
    FadeTo(*_getCoinCanvas, 1, FadeSeconds);
    _getCoin->SetText("0");
    const auto count = [](const Ptr<Label>& label, int from, int to) {
        return Tween::Between<int>(from, to, CountSeconds, [label](int value) { label->SetText(ToCommaString(value)); })
            .TieTo(*label);
    };
    Sequence payout;
    payout.AppendInterval(CountDelay);
    payout.AppendCallback([flash = _getCoinTextFlash] { flash->Play(); });
    payout.Append(count(_betTotal, bet, 0));
    // Joined, not appended: the bet falls to 0 while the win rises.
    payout.Join(count(_getCoin, 0, win));
    payout.TieTo(*this);
    SoundPlayer::SE().Play(OutgameSE::PokerCoinDrop);
    co_await WhenAll(PlayOrSkipAsync(_coinAnimation, skip), payout.Wait(skip, WhenCanceled::CompleteQuietly));
}

void PokerBetView::HideWin() { FadeTo(*_getCoinCanvas, 0, FadeSeconds); }

} // namespace Zav
