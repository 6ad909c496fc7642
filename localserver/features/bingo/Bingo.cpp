// The bingo event. The points of songs draw balls, which open numbers of the player's card.
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/live/LiveResult.h"
#include "shared/masters/BingoCardMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/services/IEventBingoService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// The player's latest card of one type.
struct BingoSheet {
    BingoModel card;
    std::vector<uint8_t> balls; ///< those left for this card; the last one is the next
    bool isInPlay = false;      ///< it was dealt, and not only made to be shown

    FIELDS(card, balls, isInPlay)
};

struct BingoState {
    static constexpr std::string_view Key = "Bingo";

    // Tells `DrawRest` which event the state belongs to.
    DateTime start;                 ///< of the event
    std::vector<BingoSheet> sheets; ///< by type
    BingoCardType current = BingoCardType::Normal;
    BingoCardType next = BingoCardType::Normal; ///< the type of card that follows a full one, if the player has it
    // Shared by all cards: points that a full card leaves over count for the next one.
    int points = 0;                             ///< towards the next ball

    BingoSheet& Current() { return sheets.at(size_t(current)); }

    FIELDS(start, sheets, current, next, points)
};

// ---- cards

std::vector<uint8_t> Shuffle(int first, int last, Dice& dice) {
    std::vector<uint8_t> numbers;
    for (int number = first; number <= last; ++number) {
        numbers.push_back(uint8_t(number));
        // Swaps each new number with a random place so far, its own included, which mixes evenly
        // in one pass. For 1 to 3, [1] may become [2, 1] and then [3, 1, 2].
        std::swap(numbers.back(), numbers[size_t(dice.Between(0, int(numbers.size()) - 1))]);
    }
    return numbers;
}

// The order of the draws is part of the result: with seeded dice, as in `PrepareVeteran`, mixing
// the columns before the balls would give another card.
BingoSheet MakeSheet(BingoCardType type, int cardNumber, Dice& dice) {
    constexpr int Side = 5, NumbersPerColumn = EventBingo::BingoMaxNumber / Side;
    BingoSheet sheet{.card = {.CardNumber = cardNumber, .CardType = type},
                     .balls = Shuffle(1, EventBingo::BingoMaxNumber, dice)};
    std::vector<std::vector<uint8_t>> columns;
    // Each column has its own range of numbers. With 15 per column, the second would hold 16 to
    // 30, of which the first five in mixed order are used at most.
    for (int column = 0; column < Side; ++column)
        columns.push_back(Shuffle(column * NumbersPerColumn + 1, (column + 1) * NumbersPerColumn, dice));
    // Runs row by row: place 7 is column 2, row 1. Place 12 is left out, so the list has 24
    // numbers and place 13 is found at index 12.
    for (int place = 0; place < Side * Side; ++place)
        if (place != Side * Side / 2) // the free centre
            sheet.card.Numbers.push_back(columns[size_t(place % Side)][size_t(place / Side)]);
    return sheet;
}

/// Special cards are paid for with an item. Returns what the player has left.
Inventory Deal(Player& player, BingoState& state, BingoCardType type, Dice& dice) {
    Inventory changes;
    // The item is taken before anything is dealt, so a player without one keeps the current card.
    if (type == BingoCardType::Special) {
        player.Spend(StockMaster::SpecialBingoCardId, 1);
        changes.Stocks[StockMaster::SpecialBingoCardId] = player.data.Stocks()[StockMaster::SpecialBingoCardId];
    }
    // Must be set before `Current` is called, which looks up the sheet by this type and throws if
    // there is none.
    state.current = type;
    BingoSheet& sheet = state.Current();
    // A sheet that was only shown is dealt as it is, so the player gets the card already seen. One
    // that was in play is replaced: after card 1 comes card 2, with new balls and no rewards won.
    if (sheet.isInPlay)
        sheet = MakeSheet(type, sheet.card.CardNumber + 1, dice);
    sheet.isInPlay = true;
    return changes;
}

BingoState& GetState(Player& player, const EventMaster& event, Dice& dice) {
    BingoState& state = GetEventState<BingoState>(player, event);
    // Remembered before sheets are added, because only a new state gets its first card dealt
    // below.
    const size_t dealt = state.sheets.size();
    for (const BingoCardType type : {BingoCardType::Normal, BingoCardType::Special})
        if (size_t(type) == state.sheets.size() && EventBingo::ExistBingoCard(type))
            state.sheets.push_back(MakeSheet(type, 1, dice));
    // An event without cards leaves the list empty, which callers have to expect. The special card
    // stays out of play until it is paid for.
    if (dealt == 0 && !state.sheets.empty())
        Deal(player, state, BingoCardType::Normal, dice);
    return state;
}
BingoState& GetState(Player& player, const EventMaster& event) { return GetState(player, event, player.world.dice); }

BingoModel Describe(const BingoState& state, const BingoSheet& sheet) {
    // Works on a copy. The number of balls and the points are filled in only for the client, since
    // the sheet and the state hold the real values.
    BingoModel card = sheet.card;
    card.RemainingBingoBallNum = int(sheet.balls.size());
    card.RestPoint = state.points;
    return card;
}

BingoCardTypeData Describe(const BingoState& state) {
    BingoCardTypeData data{.CurrentCardType = state.current};
    for (const BingoSheet& sheet : state.sheets)
        data.BingoModels.push_back(Describe(state, sheet));
    return data;
}

// ---- draws

bool IsFull(const BingoModel& card) { return std::ranges::count(card.Numbers, 0) == EventBingo::BingoNumberCount; }

/// Wins one of the rewards of a category that the card still has.
void Win(BingoModel& card, BingoRewardCategory category, BingoLottery& lottery, Dice& dice) {
    const int phase = EventBingo::GetBingoCardMaster(card.CardNumber, card.CardType)->RewardPhaseId;
    std::vector<int> left;
    for (const auto& reward : BingoRewardMaster::GetList())
        if (reward->RewardPhaseId == phase && reward->Category == category)
            left.insert(left.end(), size_t(std::max(0, reward->MaxCount - GetOrDefault(card.GotRewards, reward->Id))),
                        reward->Id);
    // A category that is used up wins nothing, and the draw goes on.
    if (left.empty())
        return;
    const int won = dice.Pick(left);
    // The card's count limits later wins; the lottery's count says what to give now.
    ++card.GotRewards[won];
    ++lottery.Rewards[won];
}

void DrawBall(Player& player, BingoSheet& sheet, BingoLottery& lottery, Dice& dice) {
    using enum MissionCondition;
    BingoModel& card = sheet.card;
    // Must not be called without balls. A card with a number still to hit has one left, because
    // the balls cover all its numbers. A ball is gone even if it misses.
    const uint8_t number = sheet.balls.back();
    sheet.balls.pop_back();
    lottery.BallNumbers.push_back(number);
    // Hit numbers become 0, which no ball can match because they begin at 1.
    const auto hit = std::ranges::find(card.Numbers, number);
    if (hit == card.Numbers.end())
        return;
    const size_t linesBefore = EventBingo::CheckBingo(card.Numbers).Bingo.size();
    *hit = 0;
    // One number can finish several lines at once: 1 line before and 3 after win two line rewards.
    const size_t lines = EventBingo::CheckBingo(card.Numbers).Bingo.size() - linesBefore;
    Win(card, BingoRewardCategory::Hit, lottery, dice);
    for (size_t line = 0; line < lines; ++line)
        Win(card, BingoRewardCategory::Bingo, lottery, dice);
    // Sent once with the number of lines, while the rewards above are drawn line by line.
    if (lines > 0)
        player.Emit(PlayerAction{FillBingoLines, int64_t(lines)});
    if (IsFull(card)) {
        Win(card, BingoRewardCategory::Complete, lottery, dice);
        player.Emit(PlayerAction{FillBingoCards});
    }
}

/// Draws the balls that the points pay for, until the card is full.
BingoLottery DrawBalls(Player& player, BingoState& state) {
    BingoLottery lottery;
    BingoSheet& sheet = state.Current();
    const auto master = EventBingo::GetBingoCardMaster(sheet.card.CardNumber, sheet.card.CardType);
    // A price below 1 would draw balls without using up points.
    const int price = std::max(1, master->LotNumberNeedPoint);
    // With a price of 100, 250 points draw two balls and leave 50. If the card fills first, the
    // rest stays in the state.
    for (; state.points >= price && !IsFull(sheet.card); state.points -= price)
        DrawBall(player, sheet, lottery, player.world.dice);
    return lottery;
}

Inventory DealNext(Player& player, BingoState& state) {
    // Checks for the item here, so that dealing a special card does not fail for want of it. The
    // player's choice stays stored and is tried again after the next full card.
    const bool canBeSpecial =
        size_t(state.next) < state.sheets.size() && player.data.Stocks()[StockMaster::SpecialBingoCardId] > 0;
    return Deal(player, state, canBeSpecial ? state.next : BingoCardType::Normal, player.world.dice);
}

std::vector<Reward> GetRewards(const BingoLottery& lottery) {
    std::vector<Reward> rewards;
    for (const auto& [id, count] : lottery.Rewards) {
        const auto row = BingoRewardMaster::Get(id);
        // A reward won twice is entered twice with its own amount, not once with double.
        rewards.insert(rewards.end(), size_t(count), {row->RewardCategory, row->RewardId, row->RewardAmount});
    }
    return rewards;
}

void CountLive(Player& player, const EventLiveCounted& counted) {
    auto* data = std::get_if<EventBingoData>(&counted.response.EventData);
    if (!data)
        return;
    // May create the state and deal the first card. It stays without sheets if the event has no
    // cards.
    BingoState& state = GetState(player, counted.event);
    if (state.sheets.empty())
        return;
    // Added in 64 bits and capped, so that a very large total cannot turn negative.
    state.points = int(std::min<int64_t>(int64_t(state.points) + counted.points, INT_MAX));
    data->AutoNextCardType = state.next;
    // Taken before the draw, so the client gets the card as it was, with the drawn balls beside it
    // in `Lottery`.
    data->BingoData = Describe(state);
    if (counted.live.isContinued) // the last live of a series draws for all of them
        return;

    BingoLottery lottery = DrawBalls(player, state);
    // The cards were described before the balls were paid for, so only their points are brought up
    // to date.
    for (BingoModel& card : data->BingoData.BingoModels)
        card.RestPoint = state.points;
    AddChanges(*counted.live.result.Inventory, player.GiveOrSend(GetRewards(lottery), counted.event.Name));
    // The rewards are given before the next card is chosen. Points left after a full card wait for
    // the next live, as this one draws no more.
    if (IsFull(state.Current().card))
        counted.live.result.Inventory->Merge(DealNext(player, state));
    if (!lottery.BallNumbers.empty())
        data->Lottery = std::move(lottery);
}

/// Draws what a broken series or a full card has left, once no song can draw it any more. The rewards are sent.
void DrawRest(Player& player) {
    BingoState& state = player.State<BingoState>();
    const auto events = EventMaster::Where([](auto& event) { return event->Type == EventType::Bingo; }).ToList();
    // Finds the event by its start. It may be gone from the list, in which case the rest is drawn
    // at once.
    const auto own = std::ranges::find(events, state.start, &EventMaster::StartDate);
    if (events.empty() || (own != events.end() && GetPhase(**own, player.now) < EventPhase::Counting))
        return;
    std::vector<Reward> rewards;
    // Each round draws until the points run out or the card is full. The loop ends with the first
    // round that draws nothing.
    while (!state.sheets.empty()) {
        const BingoLottery lottery = DrawBalls(player, state);
        if (lottery.BallNumbers.empty())
            break;
        std::ranges::copy(GetRewards(lottery), std::back_inserter(rewards));
        if (IsFull(state.Current().card)) // nobody will see the next one, so it costs nothing
            Deal(player, state, BingoCardType::Normal, player.world.dice);
    }
    // An event that has returned since then has another start.
    if (!rewards.empty())
        player.Emit(PresentSent{rewards, (own == events.end() ? events.front() : *own)->Name});
}

// ---- calls

BingoCardTypeData GetCards(Player& player, int eventId) {
    using enum EventPhase;
    // The cards can still be looked at while points are counted and results are shown.
    return Describe(GetState(player, *RequireEvent(player, eventId, EventType::Bingo, {Open, Counting, Results})));
}

std::pair<BingoModel, Inventory> GiveUpCard(Player& player, int eventId, BingoCardType nextType) {
    BingoState& state = GetState(player, *RequireEvent(player, eventId, EventType::Bingo));
    Require(size_t(nextType) < state.sheets.size());
    // A card can be given up only with at least one line; it need not be full.
    Require(!EventBingo::CheckBingo(state.Current().card.Numbers).Bingo.empty());
    const Inventory changes = Deal(player, state, nextType, player.world.dice);
    return {Describe(state, state.Current()), changes};
}

void SetNextType(Player& player, int eventId, BingoCardType type) {
    BingoState& state = GetState(player, *RequireEvent(player, eventId, EventType::Bingo));
    // Keeps `next` a valid index of the sheets. Whether the player has the item is decided only
    // when the next card is dealt.
    Require(size_t(type) < state.sheets.size());
    state.next = type;
}

/// A veteran's card has its first line. The dice are the card's own, so that other draws stay the same.
void PrepareVeteran(Player& player) {
    for (const auto& event : EventMaster::GetList()) {
        // The event counts from its start up to, but not including, its end.
        if (event->Type != EventType::Bingo || player.now < event->StartDate || event->EndDate <= player.now)
            continue;
        // Seeded with the event's id, so a card newly made here is the same for each veteran.
        Dice dice(uint64_t(event->Id));
        BingoState& state = GetState(player, *event, dice);
        BingoLottery drawn;
        // Costs no points and gives out none of the rewards in `drawn`. The card still notes them
        // as won, so they no longer count as left. A card that already has a line is not touched.
        while (!state.sheets.empty() && EventBingo::CheckBingo(state.Current().card.Numbers).Bingo.empty())
            DrawBall(player, state.Current(), drawn, dice);
    }
}

} // namespace

FEATURE(Bingo) {
    feature.Answer(&IEventBingoService::GetBingoCardAsync, GetCards);
    feature.Answer(&IEventBingoService::UpdateBingoCardAsync, GiveUpCard);
    feature.Answer(&IEventBingoService::SetAutoNextBingoCardTypeAsync, SetNextType);
    feature.On<EventLiveCounted>(CountLive);
    feature.On<EventInfoAsked>([](Player& player, const EventInfoAsked& asked) {
        if (auto* data = std::get_if<EventBingoData>(&asked.info.EventData)) {
            // Asking for the event's information can deal the first card, just like a live.
            const BingoState& state = GetState(player, asked.event);
            data->BingoData = Describe(state);
            data->AutoNextCardType = state.next;
        }
    });
    // A visit home draws what is left once the event no longer takes songs.
    feature.On<HomeVisited>([](Player& player, auto&) { DrawRest(player); });
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
