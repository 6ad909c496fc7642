// The poker event. Lives deal cards with coins on them. Seven cards make a hand, which multiplies its coins.
#include "localserver/features/autoloop/Series.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/live/AutoLoopLive.h"
#include "shared/masters/PokerCharacterHandMaster.h"
#include "shared/masters/TrumpCharacterMaster.h"
#include "shared/services/IEventPokerService.h"

namespace LocalServer {
namespace {

constexpr int CoinsPerCard = 10;

struct PokerHand {
    std::vector<EventTrump> cards;
    std::vector<EventTrump> deck; ///< the rest of its 52 cards; the last one is next
    int coins = 0;                ///< on the cards, without link bonuses

    bool IsFull() const { return int(cards.size()) >= EventPoker::UserCardNum; }

    FIELDS(cards, deck, coins)
};

struct PokerState {
    static constexpr std::string_view Key = "Poker";

    DateTime start; ///< of the event
    PokerHand hand;
    PokerHand next; ///< gets the cards that are dealt while the hand is full
    // What the running series of lives has settled by itself.
    OrderedMap<PokerHandCategory, int> seriesHands;
    PokerEventLinkBonusData seriesBonuses;

    FIELDS(start, hand, next, seriesHands, seriesBonuses)
};

// ---- cards

/// Each card always shows the same character.
int GetCharacter(int number, int suit) {
    const auto looks = TrumpCharacterMaster::Where([=](const auto& look) {
                           return std::ranges::find(look->NoOnly, number) != look->NoOnly.end();
                       }).ToList();
    return looks.empty() ? 0 : looks[size_t(number + suit * 3) % looks.size()]->CharacterId;
}

PokerHand MakeHand(Dice& dice) {
    PokerHand hand;
    for (int suit = 0; suit < 4; ++suit)
        for (int number = 1; number <= 13; ++number) {
            hand.deck.push_back({number, suit, GetCharacter(number, suit)});
            std::swap(hand.deck.back(), hand.deck[size_t(dice.Between(0, int(hand.deck.size()) - 1))]);
        }
    return hand;
}

EventTrump Draw(PokerHand& hand) {
    const EventTrump card = hand.deck.back();
    hand.deck.pop_back();
    return card;
}

/// The first two cards of a hand complete no link bonus, because the next live would count it as new.
void AddCard(PokerHand& hand) {
    hand.cards.push_back(Draw(hand));
    for (EventTrump& other : hand.deck) {
        if (hand.cards.size() > EventPoker::FixedCardNum || EventPoker::CalculateAllCharacterHands(hand.cards).empty())
            break;
        std::swap(hand.cards.back(), other);
    }
}

/// Adds the cards that every hand begins with. They bring no coins.
void DealFirstCards(PokerHand& hand) {
    while (hand.cards.size() < EventPoker::FixedCardNum)
        AddCard(hand);
}

PokerState& GetState(Player& player, const EventMaster& event, Dice& dice) {
    PokerState& state = GetEventState<PokerState>(player, event);
    if (state.hand.deck.empty()) {
        state.hand = MakeHand(dice);
        state.next = MakeHand(dice);
        DealFirstCards(state.hand);
    }
    return state;
}
PokerState& GetState(Player& player, const EventMaster& event) { return GetState(player, event, player.world.dice); }

/// Returns how many of the cards belong to the present hand. What does not fit into the next one either is lost.
int DealCards(PokerState& state, int count) {
    int dealt = 0;
    for (; count > 0; --count) {
        PokerHand& hand = state.hand.IsFull() ? state.next : state.hand;
        if (hand.IsFull())
            break;
        dealt += &hand == &state.hand;
        AddCard(hand);
        hand.coins += CoinsPerCard;
    }
    return dealt;
}

int GetBet(const PokerHand& hand) {
    return hand.coins + PokerCharacterHandMaster::CountCoins(EventPoker::CalculateAllCharacterHands(hand.cards));
}

int GetWin(const PokerHand& hand) {
    return PokerCoinMultiplierMaster::GetWin(EventPoker::GetHand(hand.cards).Category, GetBet(hand));
}

// ---- a full hand

/// Pays the hand out and begins the next one. Returns the old hand and all that was won.
std::pair<PokerHand, Inventory> Settle(Player& player, const EventMaster& event, PokerState& state,
                                       const std::vector<int>& changes) {
    PokerHand hand = std::exchange(state.hand, std::exchange(state.next, MakeHand(player.world.dice)));
    DealFirstCards(state.hand);
    for (const int index : changes)
        hand.cards[size_t(index)] = Draw(hand);
    const int win = GetWin(hand);
    if (const auto coins = event.GetAggregationOrDefault(EventAggregationType::EngineSpecific))
        AddEventPoints(player, coins->Id, win);
    Inventory won;
    if (event.StockId != 0 && win > 0)
        won = player.GiveOrSend({{RewardCategory::Stock, event.StockId, win}}, event.Name);
    player.Emit(PlayerAction{MissionCondition::SettlePokerHands});
    return {std::move(hand), std::move(won)};
}

/// Nobody is asked during a series, so full hands are kept as they are.
void SettleForSeries(Player& player, const EventLiveCounted& counted, PokerState& state) {
    while (state.hand.IsFull()) {
        const auto [hand, won] = Settle(player, counted.event, state, {});
        counted.live.result.Inventory->Merge(won);
        if (counted.event.StockId != 0)
            counted.live.result.Rewards.push_back(
                {{RewardCategory::Stock, counted.event.StockId, GetWin(hand)}, LiveDropRewardPlayType::Event});
        ++state.seriesHands[EventPoker::GetHand(hand.cards).Category];
        for (const auto& bonus : EventPoker::CalculateAllCharacterHands(hand.cards)) {
            ++state.seriesBonuses.PokerLinkBonuses[bonus->Name];
            state.seriesBonuses.TotalLinkBonus += bonus->CoinAmount;
        }
    }
}

void CountLive(Player& player, const EventLiveCounted& counted) {
    auto* data = std::get_if<EventPokerData>(&counted.response.EventData);
    if (!data)
        return;
    PokerState& state = GetState(player, counted.event);
    data->CardsToFlip = DealCards(state, counted.live.result.BoostMultiplier);
    if (counted.live.isContinued && state.hand.IsFull()) {
        SettleForSeries(player, counted, state);
        data->CardsToFlip = 0; // a player who stops the series now sees the next hand
    }
    data->DrawCards = state.hand.cards;
    data->TotalPoint = GetBet(state.hand);
    if (data->CardsToFlip > 0)
        data->ResultGetPoint = data->CardsToFlip * CoinsPerCard +
                               PokerCharacterHandMaster::CountCoins(
                                   EventPoker::CalculateCharacterHands(data->DrawCards, data->CardsToFlip));
}

// ---- calls

EventPokerHoldOrChangeResponse HoldOrChange(Player& player, std::vector<int> changes) {
    const auto event = FindOpenEvent(player);
    if (!event || event->Type != EventType::Poker)
        throw Refusal(ApiStatusCode::EventPokerHoldChangePeriodNotValid);
    PokerState& state = GetState(player, *event);
    std::ranges::sort(changes);
    Require(state.hand.IsFull());
    Require(std::ranges::adjacent_find(changes) == changes.end());
    Require(std::ranges::all_of(changes, [](int index) { return index >= 0 && index < EventPoker::UserCardNum; }));
    const auto [hand, won] = Settle(player, *event, state, changes);
    return {.DrawCards = hand.cards,
            .TotalPoint = GetBet(hand),
            .NewCards = state.hand.cards,
            .NewHandCoins = state.hand.coins,
            .Stocks = won.Stocks};
}

EventPokerFoldResponse Fold(Player& player, int eventId) {
    const auto event = RequireEvent(player, eventId, EventType::Poker);
    PokerState& state = GetState(player, *event);
    player.SpendStamina(StaminaCategory::Voltage, EventPokerFoldResponse::FoldVoltageUseCount);
    state.hand = MakeHand(player.world.dice);
    DealFirstCards(state.hand);
    return {.DrawCards = state.hand.cards, .Staminas = player.data.Staminas};
}

/// A veteran lacks one card. The dice are the hand's own, so that other draws stay the same.
void PrepareVeteran(Player& player) {
    for (const auto& event : EventMaster::GetList())
        if (event->Type == EventType::Poker && player.now < event->EndDate) {
            Dice dice(uint64_t(event->Id));
            PokerState& state = GetState(player, *event, dice);
            DealCards(state, EventPoker::UserCardNum - 1 - int(state.hand.cards.size()));
        }
}

} // namespace

FEATURE(Poker) {
    feature.Answer(&IEventPokerService::ConfirmHoldOrChangeAsync, HoldOrChange);
    feature.Answer(&IEventPokerService::PokerFoldAsync, Fold);
    feature.On<EventLiveCounted>(CountLive);
    feature.On<EventInfoAsked>([](Player& player, const EventInfoAsked& asked) {
        if (auto* data = std::get_if<EventPokerData>(&asked.info.EventData)) {
            const PokerHand& hand = GetState(player, asked.event).hand;
            data->DrawCards = hand.cards;
            data->TotalPoint = GetBet(hand);
        }
    });
    feature.On<LiveSeriesEnded>([](Player& player, const LiveSeriesEnded& series) {
        PokerState& state = player.State<PokerState>();
        series.result.PokerHandCount = std::exchange(state.seriesHands, {});
        const auto bonuses = std::exchange(state.seriesBonuses, {});
        if (!series.result.PokerHandCount.empty())
            series.result.PokerLinkBonusData = bonuses;
    });
    feature.On<HomeVisited>([](Player& player, const HomeVisited& visit) {
        const auto event = FindOpenEvent(player);
        if (event && event->Type == EventType::Poker && GetState(player, *event).hand.IsFull())
            visit.response.EventForcePopupType = EventForcePopupType::HoldOrChangeUnfixed;
    });
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
    feature.On<RivalPointsAsked>([](Player&, const RivalPointsAsked& asked) {
        const auto event = asked.aggregation.Event();
        if (event && event->Type == EventType::Poker &&
            asked.aggregation.AggregationType == EventAggregationType::EngineSpecific)
            asked.least = 50, asked.most = 12'000;
    });
}

} // namespace LocalServer
