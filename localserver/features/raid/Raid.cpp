// The raid event. Scores are damage. Who passes a threshold of the HP or of the points for one boss is paid at once.
// When a boss has fallen, the next one comes, and everybody who took part is paid for their rank.
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/autoloop/Series.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/live/AllStarDeck.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/features/raid/OwnBosses.h"
#include "localserver/game/Economy.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IEventRaidService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

// Points are what a player collects for one boss, apart from the damage. Special points are the
// event's stock, which lives against normal bosses bring and `StartAllStar` spends.
constexpr int ScorePerPoint = 1'000, SpecialPointsPerVoltage = 10;
// Upper limit of the head start in `GetPresent`, so that a player does not find a new boss
// untouched.
constexpr double MostHoursBeforeThePlayer = 2;

struct BossDrops {
    int BossId = 0;
    std::vector<RaidBossDropInfo> Drops;

    FIELDS(BossId, Drops)
};

/// What each live against a boss may bring, from `content/server/Raid.json`.
struct RaidSettings {
    static constexpr std::string_view Key = "Raid";

    std::vector<BossDrops> Bosses;

    FIELDS(Bosses)
};

// A boss that the settings do not list has no drops: its lives bring none, and `GetActive` leaves
// it out of the displayed ones.
std::vector<RaidBossDropInfo> GetDrops(Player& player, int bossId) {
    const auto& bosses = player.world.Settings<RaidSettings>().Bosses;
    const auto found = std::ranges::find(bosses, bossId, &BossDrops::BossId);
    return found == bosses.end() ? std::vector<RaidBossDropInfo>() : found->Drops;
}

/// What the results of a live show: the sums of a series of lives, since the present boss came.
struct RaidSums {
    // Stays 0 in fresh sums. Appearances count from 1, so fresh sums never match a boss and
    // `BeginSums` fills them.
    int number = 0; ///< of the boss
    int64_t hp = 0; ///< at the beginning
    // What the player had before the first live of the sums, so that the results can show the way
    // from there to the present points.
    int points = 0;
    int damage = 0;
    std::vector<Reward> bonuses, pointRewards;

    FIELDS(number, hp, points, damage, bonuses, pointRewards)
};

// The number goes up with each start, and the live is taken out when it finishes. Together they
// let `FinishAllStar` accept a live once, and only the latest one.
struct AllStarLive {
    int64_t playIdx = 0;                  ///< the number of the latest live
    std::optional<LiveStartRequest> live; ///< until it is finished
    std::vector<int> cardIds;

    FIELDS(playIdx, live, cardIds)
};

// What one player has done in the event, while the bosses themselves are in the shared
// `RaidRounds`. The inherited fields only serve to read what older accounts have stored;
// `ShareOwnBosses` empties them.
struct RaidState : OwnRaidBosses {
    static constexpr std::string_view Key = "Raid";

    DateTime start;                  ///< of the event
    // Set by `Aim` and read by `CountLive`, so that the damage goes to the appearance that was
    // there when the song began, even if another player has beaten it meanwhile.
    int target = 0;                  ///< the number of the boss that the running live attacks
    std::map<int, int> attacksToday; ///< by boss
    OrderedMap<int, int> points;     ///< by boss
    std::set<int> pointBonuses;      ///< those that were paid
    std::optional<RaidSums> series;  ///< of a series of lives that goes on
    std::vector<int> allStarDeck;
    AllStarLive allStarLive;

    MORE_FIELDS(OwnRaidBosses, start, target, attacksToday, points, pointBonuses, series, allStarDeck, allStarLive)
};

// ---- bosses

void ShareOwnBosses(Player& player) {
    // Taking the bosses out leaves empty ones behind, so later calls have nothing to join, and
    // every access to the state or the rounds can call this first. The stored bosses do not name
    // their event, so it is found through the first beaten or present one. The start comes from
    // the state and decides which round they join.
    RaidState& state = player.State<RaidState>();
    const OwnRaidBosses own = std::exchange(static_cast<OwnRaidBosses&>(state), {});
    const int id = !own.beaten.empty()    ? own.beaten.front().id
                   : !own.present.empty() ? own.present.begin()->second.id
                                          : 0;
    if (const auto boss = RaidBossMaster::GetOrDefault(id))
        own.Join(player.SharedState<RaidRounds>().Get(boss->EventId, state.start), player.now, player.id);
}

// The own bosses must leave before the state is fetched for an event, while it still has the start
// that they belong to.
RaidState& GetState(Player& player, const EventMaster& event) {
    ShareOwnBosses(player);
    return GetEventState<RaidState>(player, event);
}

RaidRound& GetRound(Player& player, const EventMaster& event) {
    ShareOwnBosses(player);
    return player.SharedState<RaidRounds>().Get(event.Id, event.StartDate);
}

// Brings the boss of a line up to date, so even a mere look at the bosses changes the shared
// round. Whoever needs the present HP has to come through here, as `GetActive` and `Aim` do.
RaidBoss& GetPresent(Player& player, RaidRound& round, const RaidLine& line) {
    RaidBoss& boss = round.present[line.id];
    // The id is 0 when the line had no boss yet. It differs from the line's when the running terms
    // have changed which boss has this number; then the right one comes with the same number.
    if (boss.id == 0 || line.GetBossId(boss.number) != boss.id) {
        const int number = std::max(boss.number, 1);
        // The dice are seeded with the line and the player, so the same pair gives the same share.
        // A roll of 55 makes 0.55 of 2 hours, which is 1.1 hours of earlier attacks.
        const double share = Dice(uint64_t(line.id), uint64_t(player.id)).Between(10, 100) / 100.0;
        boss = MakeRaidBoss(player, line, number, share * MostHoursBeforeThePlayer);
    } else {
        LetOthersAttack(player, boss);
    }
    return boss;
}

// Combines the shared bosses with the player's own counts of today. The answer's maps are keyed by
// boss and not by line.
RaidActiveBossesResponse GetActive(Player& player, const EventMaster& event, bool isSpecial) {
    const RaidState& state = GetState(player, event);
    RaidRound& round = GetRound(player, event);
    RaidActiveBossesResponse active{.TotalDefeatCount = round.CountBeaten(isSpecial)};
    for (const auto& line : GetRaidLines(event, isSpecial, player.now)) {
        const RaidBoss& boss = GetPresent(player, round, line);
        active.Bosses.push_back(Describe(player, boss));
        active.TodayAttackCounts[boss.id] = GetOrDefault(state.attacksToday, boss.id);
        if (auto drops = GetDrops(player, boss.id); !drops.empty())
            active.DisplayDropInfos[boss.id] = std::move(drops);
    }
    return active;
}

/// The latest first.
std::vector<RaidBossInfo> GetParticipated(Player& player, int eventId) {
    const auto event = EventMaster::Get(eventId);
    Require(event->Type == EventType::Raid);
    Require(IsValidTerm(*event, player.now), ApiStatusCode::TermsNotValid);
    const RaidRound& round = GetRound(player, *event);
    std::vector<RaidBossInfo> bosses;
    const auto add = [&](const RaidBoss& boss) {
        if (GetDamage(player, boss) > 0)
            bosses.push_back(Describe(player, boss));
    };
    // Present bosses come before the beaten ones. Those are appended as they fall, so walking them
    // backwards gives the latest first.
    for (const auto& [line, boss] : round.present)
        add(boss);
    std::for_each(round.beaten.rbegin(), round.beaten.rend(), add);
    return bosses;
}

// Works for a present or a beaten boss, as `Find` takes number 0 for the present one. The other
// players' shares and the player's own damage are passed separately to the ranking.
RaidRankingData GetRanking(Player& player, int bossId, int number) {
    const auto master = RaidBossMaster::Get(bossId);
    const auto event = EventMaster::Get(master->EventId);
    Require(IsValidTerm(*event, player.now), ApiStatusCode::TermsNotValid);
    const RaidBoss* boss = GetRound(player, *event).Find(bossId, number);
    Require(boss);
    RaidRankingData ranking{.RankingInfo = RankPlayers(player, *master->Aggregation(), GetRaidShares(player, *boss),
                                                       GetDamage(player, *boss))};
    for (const auto& [bonusId, passing] : boss->passings)
        ranking.HpBonusUsers.push_back({bonusId, GetProfile(player, passing.userId), passing.time});
    // The passings are ordered by bonus id, and a stable sort keeps that order for thresholds that
    // one hit has passed at the same time.
    std::ranges::stable_sort(ranking.HpBonusUsers, {}, &RaidBossHpBonusUser::ReachingTime);
    return ranking;
}

// ---- a live

/// The first lives of a day against a boss bring more.
void GiveDrops(Player& player, const EventLiveCounted& counted, RaidState& state, const RaidBossMaster& boss) {
    // The count before this live is the index of its multiplier. With multipliers 3 and 2, the
    // first live of the day gets 3, the second 2, and each later one 1.
    const auto attack = size_t(state.attacksToday[boss.Id]++);
    std::vector<Reward> drops;
    for (const RaidBossDropInfo& drop : GetDrops(player, boss.Id))
        if (constexpr int LowRate = 20; !drop.IsLowRate || player.world.dice.Chance(LowRate))
            drops.push_back(drop.Reward);
    const auto& multipliers = boss.DailyRewardMultipliers;
    GiveLiveRewards(player, drops, attack < multipliers.size() ? multipliers[attack] : 1, counted.live.result,
                    LiveDropRewardPlayType::Event);
}

/// Rewards that the results show in popups of their own.
void GivePopupRewards(Player& player, const EventLiveCounted& counted, const std::vector<Reward>& rewards,
                      std::vector<Reward>& sum) {
    // The rewards are given here and only noted in the sum. They do not go to the result's own
    // list, which would show them a second time beside the popups.
    AddChanges(*counted.live.result.Inventory, player.GiveOrSend(rewards, counted.event.Name));
    std::ranges::copy(rewards, std::back_inserter(sum));
}

// Serves the HP bonuses and the point bonuses alike, whose detail rows both name their bonus. A
// bonus without rows gives an empty list.
template <class Detail> std::vector<Reward> GetRewards(int bonusId) {
    std::vector<Reward> rewards;
    for (const auto& detail : Detail::GetList())
        if (detail->BonusId == bonusId)
            rewards.push_back(ToReward(*detail));
    return rewards;
}

/// All bosses of a group must have the points.
std::vector<Reward> TakePointRewards(RaidState& state, int bossId) {
    // Marks the bonuses as paid but only returns the rewards, so the caller has to give them. If a
    // group of two bosses needs 100 points and the player has 150 and 90, nothing comes until the
    // second boss reaches 100 as well.
    std::vector<Reward> rewards;
    for (const auto& bonus : RaidBossLocalPointBonusMaster::GetList()) {
        const auto& group = bonus->Group()->BossIds;
        const auto hasPoints = [&](int id) { return GetOrDefault(state.points, id) >= bonus->LocalPoint; };
        // The insertion must stay last: it marks the bonus, and that may only happen when the
        // other conditions hold. It fails for a bonus that was paid before.
        if (std::ranges::count(group, bossId) > 0 && std::ranges::all_of(group, hasPoints) &&
            state.pointBonuses.insert(bonus->Id).second)
            std::ranges::copy(GetRewards<RaidBossLocalPointBonusDetailMaster>(bonus->Id), std::back_inserter(rewards));
    }
    return rewards;
}

// Only bosses that form a point group of their own collect points. For others `CountLive` neither
// adds points nor shows them.
bool HasOwnPoints(const RaidBossMaster& boss) {
    return std::ranges::count(RaidBossLocalPointGroupMaster::GetSingleBossIds(boss.EventId), boss.Id) > 0;
}

/// Chooses the boss that a live attacks.
void Aim(Player& player, const LiveStarted& live) {
    // Lives that have nothing to do with a raid come here too and are left alone. For a raid boss,
    // the live is refused unless one of the running lines has that boss now.
    const auto master = RaidBossMaster::GetOrDefault(live.start.EventAggregationId);
    if (!master)
        return;
    const auto event = EventMaster::Get(master->EventId);
    RaidRound& round = GetRound(player, *event);
    for (const auto& line : GetRaidLines(*event, master->IsSpecial(), player.now))
        if (const RaidBoss& boss = GetPresent(player, round, line); boss.id == master->Id) {
            GetState(player, *event).target = boss.number;
            return;
        }
    throw Refusal(ApiStatusCode::TermsNotValid);
}

/// The boss has fallen. The next one comes, unless the song has ended after the term.
void Replace(Player& player, const EventMaster& event, const RaidBossMaster& master, int number) {
    // Must be called once for each appearance, by the live that took the last HP. Retiring gives
    // the line, and the next boss starts there without a head start of the made-up players. If the
    // line no longer runs, its place stays empty. The mission counts here for the last hitter, and
    // `Tell` counts it for the others.
    RaidRound& round = GetRound(player, event);
    const int lineId = round.Retire(master.Id, number);
    for (const auto& line : GetRaidLines(event, master.IsSpecial(), player.now))
        if (line.id == lineId)
            round.present[lineId] = MakeRaidBoss(player, line, number + 1);
    player.Emit(PlayerAction{MissionCondition::BeatRaidBosses});
}

/// In a series, the sums begin anew when another boss has come. The rewards of the last one are listed.
RaidSums BeginSums(const EventLiveCounted& counted, RaidState& state, const RaidBoss& boss) {
    // The series is taken out of the state, and `CountLive` puts it back only if it goes on.
    // Without a series, the fresh sums have no rewards to list.
    RaidSums sums = std::exchange(state.series, std::nullopt).value_or(RaidSums());
    if (sums.number == boss.number)
        return sums;
    for (const auto* rewards : {&sums.bonuses, &sums.pointRewards})
        for (const Reward& reward : *rewards)
            counted.live.result.Rewards.push_back({reward, LiveDropRewardPlayType::Event});
    // HP and points are those before the live, so this has to run before `Attack` and before
    // points are added.
    return {.number = boss.number, .hp = boss.hp, .points = GetOrDefault(state.points, boss.id)};
}

// Turns the score of a finished live into damage, rewards, points and what the results show. Lives
// without raid data or without a raid boss are ignored, and so is an appearance that the round
// does not have. The order matters: sums begin before the attack, and the boss is described before
// it is replaced.
void CountLive(Player& player, const EventLiveCounted& counted) {
    auto* data = std::get_if<EventRaidData>(&counted.response.EventData);
    const auto master = RaidBossMaster::GetOrDefault(counted.live.start.EventAggregationId);
    if (!data || !master)
        return;
    RaidState& state = GetState(player, counted.event);
    RaidRound& round = GetRound(player, counted.event);
    RaidBoss* boss = round.Find(master->Id, state.target);
    if (!boss)
        return;
    // Noted before the attack, because the boss may have fallen while the song was running. Then
    // the live still counts as taking part, but must not call the next boss a second time.
    const bool wasThere = boss->hp > 0;
    RaidSums sums = BeginSums(counted, state, *boss);

    const int voltage = counted.live.result.BoostMultiplier, score = counted.live.finish.ScoreData.Score;
    // Multiplied in 64 bits and then capped: a score of 900,000,000 with a voltage of 3 makes
    // 2,700,000,000, which an `int` cannot hold. The sum of a series is capped in the same way.
    const auto damage = int(std::min<int64_t>(int64_t(score) * voltage, INT_MAX));
    sums.damage = int(std::min<int64_t>(int64_t(sums.damage) + damage, INT_MAX));
    for (const auto& bonus : Attack(player, *boss, damage))
        GivePopupRewards(player, counted, GetRewards<RaidBossHpBonusDetailMaster>(bonus->Id), sums.bonuses);
    GiveDrops(player, counted, state, *master);
    const bool hasPoints = HasOwnPoints(*master);
    if (hasPoints) {
        // The division comes first and drops the rest: a score of 1,234,567 with a voltage of 3
        // gives 1,234 times 3, which is 3,702 points.
        state.points[master->Id] += score / ScorePerPoint * voltage;
        GivePopupRewards(player, counted, TakePointRewards(state, master->Id), sums.pointRewards);
    }
    // Special bosses do not bring the stock that is spent on them. An event with stock 0 has none
    // to give.
    if (!master->IsSpecial() && counted.event.StockId != 0)
        counted.live.result.Inventory->Merge(
            player.Give({{RewardCategory::Stock, counted.event.StockId, SpecialPointsPerVoltage}}, voltage));
    player.Emit(
        PlayerAction{master->IsSpecial() ? MissionCondition::AttackSpecialRaidBoss : MissionCondition::AttackRaidBoss});

    // A copy, taken while the reference to the boss is still good. `Replace` moves the boss to the
    // beaten ones, so `boss` must not be used after it. The HP before is that of the first live in
    // the sums, not of this one.
    RaidBossInfo target = Describe(player, *boss);
    target.BeforeHp = sums.hp;
    if (wasThere && target.Hp == 0)
        Replace(player, counted.event, *master, target.Number);
    data->TargetBossInfo = target;
    data->Damage = sums.damage;
    // Counted after `Replace`, so that a boss which has just fallen is included.
    data->TotalDefeatCount = round.CountBeaten(false);
    if (hasPoints)
        data->LocalPointInfo =
            RaidBossLocalPoint{sums.points, GetOrDefault(state.points, master->Id), sums.pointRewards};
    // Comes last, as the sums are moved away here and the results above still read them.
    if (counted.live.isContinued)
        state.series = std::move(sums);
}

// ---- beaten bosses

/// Tells the player once of each boss that has fallen. The last hit was counted at once, and the others are now.
template <class F> void Tell(Player& player, RaidRound& round, F pay) {
    // Taking the player out of `unpaid` is what makes this happen once, and it happens even if the
    // rank brings no rewards. How the rewards reach the player is up to `pay`: `Announce` gives
    // them when the event is looked at, and `SendRankRewards` sends them as a present.
    for (RaidBoss& boss : round.beaten) {
        if (boss.unpaid.erase(player.id) == 0)
            continue;
        const RaidBossInfo info = Describe(player, boss);
        pay(info, EventRankingRewardMaster::GetRewards(info.BossId, info.Rank));
        if (boss.beatenBy != player.id)
            player.Emit(PlayerAction{MissionCondition::BeatRaidBosses});
    }
}

void Announce(Player& player, const EventInfoAsked& asked) {
    auto* data = std::get_if<EventRaidData>(&asked.info.EventData);
    if (!data)
        return;
    RaidRound& round = GetRound(player, asked.event);
    data->TotalDefeatCount = round.CountBeaten(false);
    Tell(player, round, [&](const RaidBossInfo& boss, const std::vector<Reward>& rewards) {
        data->DefeatBosses.push_back(boss);
        GiveAtTheTop(player, asked.event, rewards);
    });
}

/// Sends what the player has not collected before the event's end.
void SendRankRewards(Player& player, const HomeVisited&) {
    // Own bosses from older accounts have to be in the rounds before these are searched for unpaid
    // ones.
    ShareOwnBosses(player);
    const auto isOver = [&](const RaidRound& round) {
        const auto event = EventMaster::GetOrDefault(round.eventId);
        // A round is over when its event is out of term, or when the event has another start by
        // now and so runs in a newer round. Rounds of an unknown event do not count as over and
        // stay.
        return event && !(event->StartDate == round.start && IsValidTerm(*event, player.now));
    };
    auto& rounds = player.SharedState<RaidRounds>().rounds;
    for (RaidRound& round : rounds)
        if (isOver(round))
            Tell(player, round, [&](auto&, const std::vector<Reward>& rewards) {
                if (!rewards.empty())
                    player.Emit(PresentSent{rewards, EventMaster::Get(round.eventId)->Name});
            });
    // The search for the latest round needs at least one.
    if (rounds.empty())
        return;
    const DateTime latest = std::ranges::max(rounds, {}, &RaidRound::start).start;
    std::erase_if(rounds, [&](const RaidRound& round) { // the latest may go on: the clock may only be ahead
        return isOver(round) && round.start != latest &&
               std::ranges::all_of(round.beaten, [](const RaidBoss& boss) { return boss.unpaid.empty(); });
    });
}

// Removes the account from the ranks, the payments and the passed thresholds of present and beaten
// bosses. The HP that it took stays gone. Without this, a deleted account would stay in `unpaid`
// and its round could never be dropped.
void Forget(Player& player, const AccountDeleted&) {
    for (RaidRound& round : player.SharedState<RaidRounds>().rounds) {
        const auto forget = [&](RaidBoss& boss) {
            boss.damages.erase(player.id);
            boss.unpaid.erase(player.id);
            std::erase_if(boss.passings, [&](auto& entry) { return entry.second.userId == player.id; });
        };
        for (auto& [line, boss] : round.present)
            forget(boss);
        std::ranges::for_each(round.beaten, forget);
    }
}

// ---- lives with a deck of 16 cards

void StoreDeck(Player& player, int eventId, std::vector<int> cardIds) {
    const auto event = RequireEvent(player, eventId, EventType::Raid);
    // An empty deck is accepted unchecked and clears the stored one.
    if (!cardIds.empty())
        RequireAllStarDeck(player, cardIds, [](auto&) { return true; });
    GetState(player, *event).allStarDeck = std::move(cardIds);
}

// Checks the boss, the chart and the deck before anything is spent, then stores the live and emits
// `LiveStarted`, through which `Aim` chooses the appearance to attack.
LiveStartResponse StartAllStar(Player& player, const RaidAllStarSoloLiveStartRequest& request) {
    const auto boss = RaidBossMaster::Get(request.EventAggregationId);
    const auto event = RequireEvent(player, boss->EventId, EventType::Raid);
    const auto special = RaidSpecialBossMaster::OfBoss(boss->Id);
    Require(special && special->RaidType == RaidType::AllStarRaid);
    RequirePlayable(player, request.ChartId);
    RequireAllStarDeck(player, request.CardIds, [](auto&) { return true; });
    // A card id of 0 is an empty place, and a deck of nothing but empty places cannot play.
    Require(std::ranges::any_of(request.CardIds, [](int id) { return id != 0; }));
    player.Spend(event->StockId, event->StockAmountPerUse);
    AbandonLive(player);
    AllStarLive& running = GetState(player, *event).allStarLive;
    // The new number is computed from the old live before that is overwritten. The stock spent is
    // stored as the boost count, from which `GetMultiplier` gets the multiplier when the live
    // finishes.
    running = {running.playIdx + 1,
               LiveStartRequest{.ChartIds = {request.ChartId},
                                .BoostUseCount = event->StockAmountPerUse,
                                .EventAggregationId = boss->Id,
                                .AssistStatus = request.AssistStatus},
               request.CardIds};
    player.Emit(LiveStarted{*running.live});
    return {running.playIdx, player.data.Stocks(), player.data.Staminas};
}

/// The answer has no room for experience, so nobody gains any.
RaidAllStarLiveResult FinishAllStar(Player& player, const LiveFinishRequest& request) {
    AllStarLive& running = player.State<RaidState>().allStarLive;
    // Refuses a second finish of the same live as well as one for a live that a later start has
    // replaced.
    Require(running.live && request.PlayIdx == running.playIdx, ApiStatusCode::LiveAlreadyEnded);
    CheckJudgements(request.ScoreData, running.live->ChartIds);
    // Taken out only after the checks, and before any rewards are given.
    const LiveStartRequest live = *std::exchange(running.live, std::nullopt);
    const bool isCleared = request.ScoreData.Hp > 0;
    const auto record = GetOrDefault(player.data.ChartClearInfos, live.ChartIds.front());
    LiveResult result{.BoostMultiplier = GetMultiplier(live), .Inventory = Inventory()};
    // Empty places and cards that the player does not have are left out.
    for (const int id : running.cardIds)
        if (const auto card = GetOrDefault(player.data.Cards(), id))
            result.Cards.push_back(card);
    if (isCleared)
        GiveLiveRewards(player, player.world.Settings<Economy>().Live, result.BoostMultiplier, result);
    // Emitted even if the song was not cleared. It has to come before the answer is built, which
    // takes event data and stamp cards that nothing here fills.
    player.Emit(LiveFinished{live, request, isCleared, result, false});
    return {.Rewards = std::move(result.Rewards),
            .ClearInfo = record ? record : std::make_shared<ClearInfo>(),
            .EventData = std::move(result.EventData),
            .EventAggregationId = live.EventAggregationId,
            .Inventory = std::move(*result.Inventory),
            .UpdatedStampCards = std::move(result.UpdatedStampCards)};
}

/// Enough for two lives against the special boss.
void PrepareVeteran(Player& player) {
    // Sets the stock instead of adding to it, for each raid event in the list whether it runs or
    // not. An event that takes 200 for a live gets 400.
    for (const auto& event : EventMaster::GetList())
        if (event->Type == EventType::Raid && event->StockAmountPerUse > 0)
            player.data.Stocks()[event->StockId] = 2 * event->StockAmountPerUse;
}

} // namespace

// A live passes through two handlers: `Aim` notes the target at its start, and `CountLive` deals
// the damage at its end. Ranks are paid later, by `Announce` or `SendRankRewards`, whichever comes
// first.
FEATURE(Raid) {
    feature.Answer(&IEventRaidService::GetActiveBossesAsync, [](Player& player, int eventId) {
        return GetActive(player, *RequireEvent(player, eventId, EventType::Raid), false);
    });
    feature.Answer(&IEventRaidService::GetActiveSpecialBossesAsync, [](Player& player, int eventId) {
        const auto event = EventMaster::Get(eventId); // a deck screen that was left open names the event that runs now
        const bool isOpen = event->Type == EventType::Raid && event->IsOpeningTerm(player.now);
        // Outside the term the answer is empty rather than a refusal.
        return isOpen ? GetActive(player, *event, true) : RaidActiveBossesResponse();
    });
    feature.Answer(&IEventRaidService::GetParticipatedBossesAsync, GetParticipated);
    feature.Answer(&IEventRaidService::GetRankingAsync, GetRanking);
    feature.Answer(&IEventRaidService::GetBossLocalPointsAsync, [](Player& player, int eventId) {
        return GetState(player, *RequireEvent(player, eventId, EventType::Raid)).points;
    });
    feature.Answer(&IEventRaidService::GetRaidAllStarDeckContentAsync, [](Player& player, int eventId) {
        return GetState(player, *RequireEvent(player, eventId, EventType::Raid)).allStarDeck;
    });
    feature.Answer(&IEventRaidService::ModifyRaidAllStarDeckContentAsync, StoreDeck);
    feature.Answer(&IEventRaidService::StartRaidAllStarSoloLiveAsync, StartAllStar);
    feature.Answer(&IEventRaidService::FinishRaidAllStarLiveAsync, FinishAllStar);
    feature.On<LiveStarted>(Aim);
    feature.On<EventLiveCounted>(CountLive);
    // Lists the rewards that are left in the sums of the series. The player has them already, so
    // they are only added to the result. Taking the sums out keeps them from running into the next
    // series.
    feature.On<LiveSeriesEnded>([](Player& player, const LiveSeriesEnded& series) {
        const auto unseen = std::exchange(player.State<RaidState>().series, std::nullopt).value_or(RaidSums());
        for (const auto* rewards : {&unseen.bonuses, &unseen.pointRewards})
            for (const Reward& reward : *rewards)
                series.result.Rewards.push_back({reward, LiveDropRewardPlayType::Event});
    });
    feature.On<EventInfoAsked>(Announce);
    feature.On<HomeVisited>(SendRankRewards);
    feature.On<AccountDeleted>(Forget);
    // Only the daily counts begin anew, which brings back the higher multipliers. Points and paid
    // bonuses stay.
    feature.On<DayBegan>([](Player& player, auto&) { player.State<RaidState>().attacksToday.clear(); });
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
