/*
 * Counts up the medals of a live in stages: the base amount, the bonus of the cards and the boost.
 * Initialize stores the starting total and the factors, and AddAsync moves the total and the gain
 * forward together, so each stage builds on the sum of those before it. For a loop of lives,
 * FindSeriesGain sets the total back to the start of the series, and a final correction replaces
 * the counted numbers with those of the whole series.
 */
#include "client/live/results/events/LiveResultEventSlotPointView.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/EventSE.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/EventPoints.h"

COMPONENT(Zav::LiveResultEventSlotPointView)

namespace Zav {

void LiveResultEventSlotPointView::Initialize(const EventMaster& master, int getStockMedal,
                                              const LiveResultData& result) {
    _slotStockId = master.StockId;
    _boostMultiplier = result.LiveResult.BoostMultiplier;
    _cardBonus = GetCardBonusPercent(master.Id, result.LiveResult.Cards);
    _getStockMedal = getStockMedal;
    _requiredStock = Zarodor::Extensions::GetOrDefault(result.PrevStocks, _slotStockId);
    // Has to come before the total is written, as it may replace _requiredStock.
    FindSeriesGain(result);
    _totalStockPointText->SetText(ToCommaString(_requiredStock));
    _getStockPointText->SetText("+ 0");
}

void LiveResultEventSlotPointView::FindSeriesGain(const LiveResultData& result) {
    const auto& loop = AutoLoopLiveStatus::Instance();
    if (!loop.IsEnabled || !loop.AutoLoopLiveResult)
        return;
    const int current = Player::GetStockNum(_slotStockId);
    int rewarded = 0;
    for (const auto& reward : result.LiveResult.Rewards)
        if (reward.Category == RewardCategory::Stock && reward.Id == _slotStockId)
            rewarded += reward.Num;
    const int gain = loop.GetAutoLoopSessionStockGainSinceStart(_slotStockId, current);
    // With 900 medals now and a session gain of 300, the count starts from 600. If the rewards of
    // this result add up to 320, the larger number is kept for the final text, while the starting
    // total still follows the session gain.
    _autoLoopTrueMedalGain = std::max(gain, rewarded);
    if (gain > 0)
        _requiredStock = current - gain;
}

Task<> LiveResultEventSlotPointView::AddAsync(int medals, float duration, CancellationToken skip) {
    // The members take their new values at once and the old ones serve as the start of the
    // animation, so the next stage calculates with full sums even if the counting is skipped.
    const int total = std::exchange(_requiredStock, _requiredStock + medals);
    const int got = std::exchange(_getStockMedal, _getStockMedal + medals);
    // Both numbers rise over the same duration. Waiting for the second is enough, and the sound is
    // turned off here so that it does not play twice.
    PlayRaiseDurationTimeAsync(*_totalStockPointText, _requiredStock,
                               {.beforeNumber = total, .duration = duration, .playSe = false, .isGrouped = true}, skip)
        .Forget();
    return PlayRaiseDurationTimeAsync(*_getStockPointText, _getStockMedal,
                                      {.beforeNumber = got, .duration = duration, .prefix = "+ ", .isGrouped = true},
                                      skip);
}

Task<> LiveResultEventSlotPointView::AnimateAsync(bool showBonus, float duration, CancellationToken skip) {
    const int pause = int(duration * 1000);
    _bonusView->SetActive(showBonus);
    if (duration > 0 && !skip.IsCanceled())
        SoundPlayer::SE().Play(EventSE::Medal);
    // Initialize left the whole base amount in _getStockMedal. It is taken out and added back, so
    // that the gain counts up from 0.
    co_await AddAsync(std::exchange(_getStockMedal, 0), duration, skip);
    if (showBonus && _cardBonus > 0) {
        co_await Delay(duration, DestroyToken()); // even a skipped sum stands for a moment
        PlayRaiseDurationTimeAsync(*_bonusStockPointText, _cardBonus,
                                   {.duration = duration, .prefix = "+ ", .postfix = "%", .playSe = false}, skip)
            .Forget();
        // 50 medals with a card bonus of 15% give 750 / 100, cut down to 7. The product is formed
        // in 64 bits because it can exceed an int before the division.
        co_await AddAsync(int(int64_t(_getStockMedal) * _cardBonus / 100), duration, skip);
    }
    if (_boostMultiplier > 1) {
        co_await DelayOrSkipAsync(pause, skip);
        Pulse(_boostMultipliers, duration, skip);
        // The boost applies to the sum including the cards: 57 medals at a multiplier of 3 add 57
        // * 2 = 114 and end at 171.
        co_await AddAsync(_getStockMedal * (_boostMultiplier - 1), duration, skip);
    }
    ApplyAutoLoopMedalDisplayCorrection();
}

void LiveResultEventSlotPointView::ApplyAutoLoopMedalDisplayCorrection() {
    // The gain stays at 0 outside a loop, and the counted numbers then stand. In a loop, the
    // stages add the medals of this result alone, so the texts are set to the player's real stock
    // and the gain of the series.
    if (_autoLoopTrueMedalGain <= 0)
        return;
    _totalStockPointText->SetText(ToCommaString(Player::GetStockNum(_slotStockId)));
    _getStockPointText->SetText("+ " + ToCommaString(_autoLoopTrueMedalGain));
}

} // namespace Zav
