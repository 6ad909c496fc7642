// The slot event. Lives earn medals, and a spin costs some. A jackpot begins the bonus time, in which lives earn more
// points.
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "localserver/game/SpentStocks.h"
#include "shared/masters/SlotBonusTimeMaster.h"
#include "shared/masters/SlotMasters.h"
#include "shared/services/IEventSlotService.h"

namespace LocalServer {
namespace {

constexpr int MedalsPerLive = 100, ChanceTimeSpins = 10;
// The state stores positions in this list, in `spins` and `chanceTimeBet`, so a change of its
// order would give saved values to other bets.
constexpr auto& Bets = EventSlotData::SelectableMultipliers;

struct SlotState {
    static constexpr std::string_view Key = "Slot";

    DateTime start;                                         ///< of the event
    std::vector<int> spins = std::vector<int>(Bets.size()); ///< since the last chance time, by bet
    // Counted in units of the bet: at a bet of 3, chance time begins with 30 and each spin takes 3
    // away.
    int chanceTime = 0;                                     ///< spins left, times the bet
    int chanceTimeBet = 0;                                  ///< an index of `Bets`
    // Stays set after its end, because `ExtendBonusTime` needs the end date and the number of
    // extensions.
    std::optional<SlotBonusTime> bonusTime;
    bool isLiveInBonusTime = false; ///< the running live began in it

    // The end date itself is no longer part of the bonus time.
    bool IsBonusTime(DateTime now) const { return bonusTime && now < bonusTime->EndDate; }

    FIELDS(start, spins, chanceTime, chanceTimeBet, bonusTime, isLiveInBonusTime)
};

// ---- draws

/// One of the rows, by their weights; null when none has any.
template <class Row, class F> Row Draw(const std::vector<Row>& rows, Dice& dice, F weight) {
    int total = 0;
    for (const Row& row : rows)
        total += weight(*row);
    // With weights of 2, 0 and 3 the number lies between 0 and 4: 0 and 1 choose the first row, 2
    // to 4 the third.
    int left = dice.Between(0, total - 1);
    for (const Row& row : rows)
        if (const int share = weight(*row); share > 0 && (left -= share) < 0)
            return row;
    return nullptr;
}

SlotRewardMaster::Row DrawPrize(Dice& dice, bool isChanceTime) {
    const auto prize = Draw(SlotRewardMaster::GetList().ToList(), dice, [=](const SlotRewardMaster& row) {
        return isChanceTime ? row.ChanceTimeRate : row.NormalRate;
    });
    Require(prize != nullptr);
    return prize;
}

/// Whether the prize has all that the effect shows. A loss shows a card that was missed.
bool CanShow(const SlotEffectMaster& effect, const SlotRewardMaster& prize) {
    using enum SlotEffectPhase;
    // The phases that can't be shown without a card. An effect with any of them is ruled out if
    // the prize has none.
    const int needsCard = int(SD) | int(Reach) | int(UnitLogo) | int(FlavorText) | int(Card);
    const bool hasCard = prize.CardId > 0 || prize.EffectId == SlotOutcome::Loss;
    return effect.EffectId == prize.EffectId && (hasCard || !(effect.Phase & needsCard)) &&
           (prize.StampId > 0 || !effect.Has(Stamp));
}

SlotEffectMaster::Row DrawEffect(Dice& dice, const SlotRewardMaster& prize, bool isChanceTime, bool beginsChanceTime) {
    const auto effects = SlotEffectMaster::Where([&](auto& effect) { return CanShow(*effect, prize); }).ToList();
    const auto effect = Draw(effects, dice, [=](const SlotEffectMaster& row) {
        // The start of chance time comes first: that spin still draws its prize at the normal
        // rates, but its effect by `ToChanceRate`.
        return beginsChanceTime ? row.ToChanceRate : isChanceTime ? row.ChanceTimeRate : row.NormalRate;
    });
    Require(effect != nullptr);
    return effect;
}

// ---- a spin

void BeginBonusTime(const EventMaster& event, SlotState& state, DateTime now) {
    const auto step = EventSlot::GetSlotBonusTimeMaster(event.Id, 0);
    if (!step)
        return;
    // Must be read before `bonusTime` is replaced, as both the new end and the count depend on it.
    const bool isRunning = state.IsBonusTime(now);
    // A jackpot during the bonus time adds to its end. If it runs until 12:10 and the step brings
    // 600 seconds, it now ends at 12:20, unless the event's reception closes earlier.
    const DateTime begin = isRunning ? state.bonusTime->EndDate : now;
    // The extensions used so far are kept while the time is running and begin at 0 otherwise.
    state.bonusTime = {.EndDate = std::min(begin.AddSeconds(step->ExtendTime), event.ReceptionCloseDate),
                       .ExtendCount = isRunning ? state.bonusTime->ExtendCount : 0};
}

SlotResult Spin(Player& player, int eventId, int bet) {
    using enum EventPhase;
    // Medals can still be spent after the event has closed for points, so counting and results are
    // accepted too.
    const auto event = RequireEvent(player, eventId, EventType::Slot, {Open, Counting, Results});
    SlotState& state = GetEventState<SlotState>(player, *event);
    const auto found = std::ranges::find(Bets, bet);
    Require(found != Bets.end());
    const int betIndex = int(found - Bets.begin());
    const bool isChanceTime = state.chanceTime > 0;
    // The bet is fixed during chance time, since the remaining count was multiplied by it at the
    // start.
    Require(!isChanceTime || betIndex == state.chanceTimeBet);
    // Payment follows the checks of the bet, so a refused bet costs nothing.
    player.Spend(event->StockId, event->StockAmountPerUse * bet);

    Dice& dice = player.world.dice;
    int& spins = state.spins.at(size_t(betIndex));
    // The chance comes from the spins before this one, which is counted only further down.
    const auto chance = SlotVanticBonusGaugeMaster::CurrentChanceRateMaster(spins);
    // Chance time can't begin again while it is running, and the dice are not rolled for it then.
    const bool beginsChanceTime = !isChanceTime && chance && dice.Chance(chance->ChanceRate);
    const auto prize = DrawPrize(dice, isChanceTime);
    const auto effect = DrawEffect(dice, *prize, isChanceTime, beginsChanceTime);
    if (isChanceTime)
        state.chanceTime = std::max(0, state.chanceTime - bet);
    else if (beginsChanceTime) {
        // Takes effect with the next spin, because this one has already drawn its prize.
        state.chanceTime = ChanceTimeSpins * bet;
        state.chanceTimeBet = betIndex;
        // Only the gauge of this bet is emptied. `spins` refers to the stored entry, so the state
        // changes directly.
        spins = 0;
    } else
        ++spins;

    SlotResult result{.SlotRewardId = prize->Id, .SlotEffectId = effect->Id};
    result.Stocks =
        player.GiveOrSend({{RewardCategory::Stock, prize->StockId, prize->Amount * bet}}, event->Name).Stocks;
    // The prize may be another stock, so the balance of medals after the payment is added here in
    // any case.
    result.Stocks[event->StockId] = player.data.Stocks()[event->StockId];
    // Spins after the opening term still win the prize of a jackpot, but no bonus time.
    if (prize->EffectId == SlotOutcome::Jackpot && event->IsOpeningTerm(player.now)) {
        BeginBonusTime(*event, state, player.now);
        result.SlotBonusTime = state.bonusTime;
    }
    // Read after the update above, so a spin that begins chance time already reports the full
    // count.
    result.ChanceTimeCount = state.chanceTime;
    result.SlotPlayCounts = state.spins;
    player.Emit(PlayerAction{MissionCondition::SpinSlot});
    return result;
}

std::pair<Inventory, SlotBonusTime> ExtendBonusTime(Player& player, int eventId, int steps) {
    const auto event = RequireEvent(player, eventId, EventType::Slot);
    SlotState& state = GetEventState<SlotState>(player, *event);
    // Only a bonus time that has ended can be extended, and there must have been one.
    Require(steps > 0 && state.bonusTime && !state.IsBonusTime(player.now));
    // The offer to extend stays open for a set time after the end. With 300 seconds and an end at
    // 12:00, it is refused from 12:05 on.
    const DateTime close =
        state.bonusTime->EndDate.AddSeconds(GetValue(CommonValueType::EventSlotExtendableBonusTimeSeconds));
    Require(player.now < close);
    const auto extension = SlotBonusTimeMaster::GetExtendDate(*event, steps, state.bonusTime->ExtendCount,
                                                              player.data.Cards(), player.now);
    // If fewer steps are possible than asked for, the request is refused before anything is spent,
    // instead of granting a part.
    Require(extension.Steps == steps, ApiStatusCode::LimitExceed);
    const auto before = player.data.Stocks();
    for (const auto& [stockId, amount] : extension.Stocks)
        player.Spend(stockId, amount);
    state.bonusTime = {.EndDate = extension.EndDate, .ExtendCount = state.bonusTime->ExtendCount + steps};
    return {WithSpentStocks(player, before, {}), *state.bonusTime};
}

// ---- lives

void GiveMedals(Player& player, const EventLiveCounted& counted) {
    // Null if the response carries the data of another type of event, and then no medals are
    // given.
    auto* data = std::get_if<EventSlotData>(&counted.response.EventData);
    if (!data)
        return;
    LiveResult& result = counted.live.result;
    const int percent = GetCardBonusPercent(counted.event.Id, result.Cards);
    // With a card bonus of 25 percent this makes 125 medals. The division drops any fraction.
    const Reward medals{RewardCategory::Stock, counted.event.StockId, MedalsPerLive + MedalsPerLive * percent / 100};
    GiveLiveRewards(player, {medals}, result.BoostMultiplier, result, LiveDropRewardPlayType::Event);
    // The amount without the card bonus and the boost.
    data->ResultGetMedalBaseAmount = MedalsPerLive;
    data->SlotBonusTime = GetEventState<SlotState>(player, counted.event).bonusTime;
}

void AddBonusTime(Player& player, const EventFactorsAsked& counted) {
    // This reads the state without tying it to the event, so it may stem from an earlier one. The
    // comparison of the start dates below rules that out.
    const SlotState& state = player.State<SlotState>();
    if (counted.event.Type != EventType::Slot || state.start != counted.event.StartDate || !state.isLiveInBonusTime)
        return;
    // `bonusTime` can be read without a check, because `isLiveInBonusTime` becomes true only while
    // it is set.
    const auto step = EventSlot::GetSlotBonusTimeMaster(counted.event.Id, state.bonusTime->ExtendCount);
    if (step)
        counted.factors.BonusTimeRate = step->GetEventPointRate(player.data.Cards(), true);
}

/// A veteran's next spin at the smallest bet fills the gauge.
void PrepareVeteran(Player& player) {
    constexpr int Medals = 5'000;
    for (const auto& event : EventMaster::GetList())
        if (event->Type == EventType::Slot && player.now < event->EndDate && event->StockId != 0) {
            // Sets the balance instead of adding to it, so whatever was there is replaced.
            player.data.Stocks()[event->StockId] = Medals;
            // One below the border: if that is 100, the gauge stands at 99 and the next spin
            // brings it to 100.
            GetEventState<SlotState>(player, *event).spins[0] = SlotVanticBonusGaugeMaster::MaxChanceRateBorder() - 1;
        }
}

} // namespace

FEATURE(Slot) {
    feature.Answer(&IEventSlotService::PlaySlotAsync, Spin);
    feature.Answer(&IEventSlotService::ExtendBonusTimeAsync, ExtendBonusTime);
    feature.On<EventInfoAsked>([](Player& player, const EventInfoAsked& asked) {
        auto* data = std::get_if<EventSlotData>(&asked.info.EventData);
        if (!data)
            return;
        // `GetEventState` is given the event here, whereas the handler of `LiveStarted` below has
        // none at hand.
        const SlotState& state = GetEventState<SlotState>(player, asked.event);
        data->ChanceTimeCount = state.chanceTime;
        data->SelectedToggleIndexInChanceTime = state.chanceTimeBet;
        data->SlotPlayCounts = state.spins;
        data->SlotBonusTime = state.bonusTime;
    });
    feature.On<LiveStarted>([](Player& player, auto&) {
        SlotState& state = player.State<SlotState>();
        // Noted at the start, so a live that began in the bonus time still gets its rate if the
        // time runs out before the live ends. It is set anew for each live, which also clears it.
        state.isLiveInBonusTime = state.IsBonusTime(player.now);
    });
    feature.On<EventFactorsAsked>(AddBonusTime);
    feature.On<EventLiveCounted>(GiveMedals);
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
